#pragma once

#include "app/model_view/SpriteView.h"
#include "shell/login/views/DialogFulfillBase.h"

namespace shell {

class ViewSignInUI;

// The figures that a new player chooses from. A choice makes a guest at once, or opens the form where one is wanted.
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
  Ref<Container> m_cover;  // with the form, or the sign of waiting
  Ref<DialogFulfillBase> m_dialogFulfill;
};

// The shorter way: a guest in any figure of the chosen gender.
class DialogChooseGender : public Dialog {
 public:
  DialogChooseGender(Autocleaner* autocleanerParent, ViewSignInUI* screen);

 private:
  void onChosen(int32_t bodyType, Triggering* button);
  void onError(DisplayObject* button, const FString& stError);

  ViewSignInUI* const m_screen;
};

}  // namespace shell
