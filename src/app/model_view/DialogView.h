#pragma once

#include "core/broadcasting/Subscriptions.h"
#include "display/dialogs/Dialog.h"

namespace app {

// The base of views that are dialogs. It subscribes to its Mav as a `SpriteView` does. Unlike a plain `Dialog` it
// leaves room for buttons at the bottom, unless the style says otherwise.
class DialogView : public Dialog, protected Subscriptions {
 public:
  DialogView(Autocleaner* autocleanerParent, const Ref<StyleDialog>& style, DisplayObject* dobContent,
             double widthContent = -1, double heightContent = -1, const FString& stTitle = {},
             bool fBottomButtons = true, bool fHeader = true);

 protected:
  void onDispose() override;
};

}  // namespace app
