#pragma once

#include <string>

#include "base/Callback.h"
#include "core/display_strings/FString.h"
#include "core/object_cleanup/Autoclean.h"

namespace testing {
class GameContext;
}

namespace services {

struct WretvalCheckSession;
struct WretvalFacebookAuth;
struct WretvalVerifyGuest;

// Signs the player in when the client starts, without asking where that is possible: with the session of the last time,
// with the remembered password, with the social network, or as this device's guest, in this order. Where nothing is
// stored or the server refuses, the sign-in screens open. Either way the user id and the session id stand in URLs when
// the callback is called, once.
//
// The server's refusal makes the client forget what was refused. A server that can't be reached, or that answers with
// something unreadable, takes nothing from the player: the next start tries again.
class HelperLogin : public virtual Object {
 public:
  explicit HelperLogin(const Callback<void()>& callbackLoggedIn) : m_callbackLoggedIn(callbackLoggedIn) {}
  // Once.
  void login();

  // Forgets the session, on the server too, and then ends the client's run: iOS forbids that, and calls back instead. A
  // browser build starts anew. Each start opens the sign-in screens until somebody has signed in.
  static void logout(const Callback<void()>& functionMobileLogoutComplete = nullptr);
  // Forgets every stored sign-in.
  static void reset();

  // Whether the signed-in player is new. The onboarding finds out, once.
  static bool fFirstTimeUser();
  static void fFirstTimeUser(bool fFirstTime);

  // Installed by the floor that draws: loads the sign-in screens and shows them above everything until the result is
  // disposed. They call back once, when the player has signed in.
  using SignInComplete = Callback<void(int32_t userid, const std::string& sessionid)>;
  using ShowSignIn = Callback<Ref<Disposable>(const SignInComplete& functionSignInComplete)>;
  static void functionShowSignIn(const ShowSignIn& function) { s_state.showSignIn = function; }

 private:
  friend class testing::GameContext;
  struct State {
    bool fFirstTimeUser = false, fFirstTimeUserSet = false;
    ShowSignIn showSignIn;
  };
  static State s_state;

  void autoLogin();
  void onSessionChecked(const std::string& sessionid, const WretvalCheckSession& wretval);
  void loginWithSavedPassword();
  void loginWithFacebook();
  void onFacebookAuthenticated(const WretvalFacebookAuth& wretval);
  void signInError(const FString& fsError);
  void verifyGuest();
  void onGuestVerified(const WretvalVerifyGuest& wretval);
  void tellOfUnverifiedGuest(const Callback<void()>& functionAgain);
  void verifyGuestAfterSignOut();
  void onGuestVerifiedAfterSignOut(const WretvalVerifyGuest& wretval);
  void loadLoginUI();
  void onSignedIn(int32_t userid, const std::string& sessionid);
  void callLoggedIn();

  KeptCallback<void()> m_callbackLoggedIn;
  Ref<Disposable> m_signIn;  // the screens, while they are shown
  bool m_fSavedPasswordUseless = false;
};

}  // namespace services
