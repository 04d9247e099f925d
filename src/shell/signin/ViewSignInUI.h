#pragma once

#include "app/model_view/SpriteView.h"

namespace services {
class Klocale;
struct WretvalFacebookAuth;
}  // namespace services

namespace shell {

class DialogEmailSignIn;
class ViewSelectCharacter;

// Which ways to sign in the screens offer, by the environment and by what the hosting page says.
struct SignInEntry {
  SignInEntry();

  bool fDeepLinkBrannock, fFailedFacebookSignIn, fAllowFacebookSignIn, fAllowWindownLiveSignIn;
  bool fGoToChooseCharacter, fGoToEmailSignIn, fGoToGenderOnly;
  bool fSignUpWithGender, fSignUpWithName, fSignUpFull;
};

// The first screen: the logo, Play, and the other ways in. One of three panels may fade in over it: the figures to
// choose from, the choice of a gender, or the sign-in by e-mail. The screen takes no input while anything fades, or
// while a server is asked.
class ViewSignInUI : public SpriteView {
 public:
  using Complete = Callback<void()>;
  ViewSignInUI(Autocleaner* autocleanerParent, const SignInEntry& entry, double width, double height,
               const Complete& functionComplete);

  // The functions below are called by the panels.
  const SignInEntry& entry() const { return m_entry; }
  void lock(bool fLocked) { setTouchable(!fLocked); }
  void complete() { m_functionComplete(); }
  // Goes back to the first screen, and from there to the sign-in by e-mail.
  void gotoSignIn();
  // Returns false on the first screen.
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

  // Everything that depends on the language. It is built again when the player chooses another.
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
