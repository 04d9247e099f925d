#pragma once

#include <optional>

#include "app/model_view/SpriteView.h"

namespace shell {

// The bubble that points at a control and says what is wrong with it. A screen makes one; whatever is on that screen
// then shows and clears it. The one made last counts.
class SpriteSignInError : public SpriteView {
 public:
  explicit SpriteSignInError(Autocleaner* autocleanerParent);

  // A text field that it points at gets the focus. With an action the bubble has a button that leads to the sign-in.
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
  std::optional<Showing> m_showingNext;  // waits until the last one has gone
  bool m_fClearing = false;
};

}  // namespace shell
