#pragma once

#include "app/model_view/SpriteView.h"
#include "shell/login/views/DialogFulfillBase.h"

namespace shell {

class ViewSignInUI;

// The figures that a new player chooses from. A click makes a guest's account at once, or opens the sign-up form if
// this environment requires it.
class ViewSelectCharacter : public SpriteView {
 public:
  ViewSelectCharacter(Autocleaner* autocleanerParent, ViewSignInUI* screen, double width, double height);

  bool fFulfillingCharacter() const { return bool(m_dialogFulfill); }
  void hideFulfillCharacter();

 private:
  void onChosen(int32_t bodyType, int32_t idesign, Triggering* button);
  void onError(DisplayObject* button, const FString& stError);
  void cover(DisplayObject* dob);

  ViewSignInUI* const m_screen;
  const double m_width, m_height;
  Ref<Container> m_cover;  // contains the form, or the sign of waiting
  Ref<DialogFulfillBase> m_dialogFulfill;
};

// A shorter way in: the player chooses a gender, and becomes a guest with any figure of it.
class DialogChooseGender : public Dialog {
 public:
  DialogChooseGender(Autocleaner* autocleanerParent, ViewSignInUI* screen);

 private:
  void onChosen(int32_t bodyType, Triggering* button);
  void onError(DisplayObject* button, const FString& stError);

  ViewSignInUI* const m_screen;
};

}  // namespace shell
