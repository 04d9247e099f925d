#pragma once

#include <optional>

#include "app/model_view/SpriteView.h"

namespace shell {

// A bubble that points at a control and says what is wrong with it. A screen makes one, and everything on that screen
// shows and clears it by the static functions. If there are several, the latest is used.
class SpriteSignInError : public SpriteView {
 public:
  explicit SpriteSignInError(Autocleaner* autocleanerParent);

  // Shows an error beside a control. If that is a text field, it gets the focus. With `functionSignIn` the bubble has a
  // button that leads to the sign-in.
  static void setFeedback(const FString& stMessage, DisplayObject* dobTarget,
                          const Callback<void()>& functionSignIn = nullptr);
  static void clearFeedback();

 private:
  struct Showing {
    FString stMessage;
    Weak<DisplayObject> dobTarget;
    Callback<void()> functionSignIn;
  };

  void show(const Showing& showing);
  void scaleTo(double scale, const Callback<void(Tweener*)>& functionComplete = nullptr);
  void onCleared();
  void onSignIn();

  Ref<Label> m_label;
  Ref<ButtonText> m_buttonSignIn;
  Ref<Tweener> m_tweener;
  Callback<void()> m_functionSignIn;
  std::optional<Showing> m_showingNext;  // the next error, which waits until the last one has faded out
  bool m_fClearing = false;
};

}  // namespace shell
