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
class CancelableTimeout;

// Signs the player in when the client starts, if possible without asking: with the last session, the remembered
// password, the social network, or the device's guest account, in this order. If nothing is stored, or the server
// refuses, the sign-in screens open. In any case `URLs` has the user id and the session id when the callback is called,
// once.
//
// What the server refuses is forgotten. If the server can't be reached, or its answer can't be read, everything stays
// stored, and the next start tries again. If no answer comes at all, the player is told after 20 seconds, and can let
// it ask again.
class HelperLogin : public virtual Object {
 public:
  explicit HelperLogin(const Callback<void()>& callbackLoggedIn) : m_callbackLoggedIn(callbackLoggedIn) {}
  // To be called once.
  void login();

  // Ends the session, on the server too, and then quits the client. iOS forbids quitting, so there the callback is
  // called instead; a browser build restarts. Every start then shows the sign-in screens until somebody has signed in.
  static void logout(const Callback<void()>& functionMobileLogoutComplete = nullptr);
  // Deletes every stored sign-in.
  static void reset();

  // Whether the signed-in player is new. The onboarding sets it, once.
  static bool fFirstTimeUser();
  static void fFirstTimeUser(bool fFirstTime);

  // Loads the sign-in screens and shows them above everything until the result is disposed. They call back once, when
  // the player has signed in. Installed by a higher floor, which can draw.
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

  void signIn();
  void askAgain();
  void endTimeout();
  void autoLogin();
  void onSessionChecked(const std::string& sessionid, const WretvalCheckSession& wretval);
  void loginWithSavedPassword();
  void loginWithFacebook();
  void onFacebookAuthenticated(const WretvalFacebookAuth& wretval);
  void signInError(const FString& fsError);
  void verifyGuest();
  void onGuestVerified(const WretvalVerifyGuest& wretval);
  void tellOfUnverifiedGuest();
  void verifyGuestAfterSignOut();
  void onGuestVerifiedAfterSignOut(const WretvalVerifyGuest& wretval);
  void loadLoginUI();
  void onSignedIn(int32_t userid, const std::string& sessionid);
  void callLoggedIn();

  KeptCallback<void()> m_callbackLoggedIn;
  Ref<CancelableTimeout> m_timeout;  // null unless the server is to answer
  Ref<Cancellable> m_wreq;
  Ref<Disposable> m_signIn;  // null unless the sign-in screens are shown
  bool m_fSavedPasswordUseless = false;
};

}  // namespace services
