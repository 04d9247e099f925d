#pragma once

#include "app/model_view/SpriteView.h"

namespace services {
class Klocale;
struct WretvalFacebookAuth;
}  // namespace services

namespace shell {

class DialogEmailSignIn;
class ViewSelectCharacter;

// How the sign-in screens were come to: by the environment, and by what a hosting page says.
struct SignInEntry {
  SignInEntry();

  bool fDeepLinkBrannock, fFailedFacebookSignIn, fAllowFacebookSignIn, fAllowWindownLiveSignIn;
  bool fGoToChooseCharacter, fGoToEmailSignIn, fGoToGenderOnly;
  bool fSignUpWithGender, fSignUpWithName, fSignUpFull;
};

// The first screen: the logo, Play, and the other ways in. One of three panels may fade in over it: the figures to
// choose from, the choice of a gender, or the sign-in by e-mail. It takes no input while anything fades, or while a
// server is asked.
class ViewSignInUI : public SpriteView {
 public:
  using Complete = Callback<void()>;
  ViewSignInUI(Autocleaner* autocleanerParent, const SignInEntry& entry, double width, double height,
               const Complete& functionComplete);

  // For the panels.
  const SignInEntry& entry() const { return m_entry; }
  void lock(bool fLocked) { setTouchable(!fLocked); }
  void complete() { m_functionComplete(); }
  // Back to the top, and from there to the sign-in by e-mail.
  void gotoSignIn();
  // False at the top.
  bool goBackOneStep();

 private:
  enum class Step { Top, Characters, Gender, Email };

  void build(bool fAfterLanguageChange);
  void buildColumn();
  void buildFooter();
  void buildLanguageChoice();
  void start(bool fAfterLanguageChange);

  void play();
  void onSignInOrBack();
  void show(Step step, bool fAnimated = true);
  void onShown(DisplayObject* dobGone);
  DisplayObject* panelOf(Step step);
  void setMessage(const FString& st, double y = 0);
  void onMessageGone(const FString& st, double y);
  FString stTagline() const;

  void signInWithFacebook();
  void onFacebookAnswer(const WretvalFacebookAuth& wretval);
  void endFacebookSignIn(const FString& stError);
  void signInWithPortal();
  void onLanguageChosen(Dropdown* dropdown);
  void onLanguage(const Klocale* klocale);

  SignInEntry m_entry;
  const double m_width, m_height;
  const Complete m_functionComplete;

  // All that the language shows in belongs to the page, which is made anew for another.
  Ref<SpriteView> m_page;
  Ref<Container> m_body, m_waysIn;
  Ref<DisplayObject> m_scrim, m_dialogGender;
  Ref<DialogEmailSignIn> m_dialogEmail;
  Ref<ViewSelectCharacter> m_viewCharacters;
  Ref<ButtonText> m_buttonSignIn, m_buttonGuest, m_buttonNetwork;
  Ref<Label> m_labelMessage;
  Ref<Tweener> m_tweenerMessage;
  double m_yMessageTop = 0;
  Step m_step = Step::Top;
};

}  // namespace shell
