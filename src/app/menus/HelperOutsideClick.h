#pragma once

#include <vector>

#include "core/broadcasting/SubscriberBase.h"
#include "core/helpers/Delayer.h"
#include "platform/glaze/DisplayObject.h"

namespace platform {
struct KeyInput;
}

namespace app {

// Tells when the player turns away from something that is shown: by a touch that begins beside it, or by Escape, which
// neither rooms nor dialogs hear meanwhile.
class HelperOutsideClick : public SubscriberBase {
 public:
  // Touches of the objects to ignore, of which some may be none, count as inside. A button among them has opened what
  // is shown, and takes no touches for a moment, so that a double click doesn't close it again.
  HelperOutsideClick(Autocleaner* owner, glaze::DisplayObject* dob,
                     const std::vector<glaze::DisplayObject*>& rgdobIgnore, const Callback<void()>& functionOutside);

  // While a dialog is open on the Shell layer, touches and Escape are meant for that.
  void leaveToDialogs();

  // Something is shown that the next Escape is meant for, and not the room beneath it.
  static bool fAwaitsEscape() { return s_cwatching > 0; }

 protected:
  void onDispose() override;

 private:
  void restOpener(glaze::DisplayObject* opener);
  void watch();
  void unwatch();
  void onTouch(glaze::TouchEvent& event);
  void onKey(const platform::KeyInput& key);
  void onEscape();

  inline static int s_cwatching = 0;

  std::vector<Weak<glaze::DisplayObject>> m_rgdobInside;  // the watched one first
  Weak<glaze::Stage> m_stage;
  Ref<Delayer> m_rest;
  bool m_fLeaveToDialogs = false;
  const Callback<void()> m_functionOutside;
};

}  // namespace app
