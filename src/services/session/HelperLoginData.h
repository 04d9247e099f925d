#pragma once

#include <string>
#include <string_view>

#include "services/storage/HelperSharedObject.h"

namespace testing {
class GameContext;
}

namespace services {

// How the player last signed in, kept between runs. Never the password: its digest, which the web server takes instead,
// and its length. What signs the player in belongs in no log.
class HelperLoginData {
 public:
  // The kind of sign-in that the player has chosen. A page that signed him in to the social network has chosen for him.
  static bool fUseEmailSignIn() { return readBoolean(KstorageKey::FUseEmailSignIn); }
  static bool fUseFacebookSignIn();

  static std::string email() { return readString(KstorageKey::Email); }
  static std::string passHash() { return readString(KstorageKey::PasswordHash); }
  static int32_t passLength() { return readInt(KstorageKey::PasswordLength); }
  // What a password box shows for a remembered password.
  static std::string passAsterisks();
  // Sign in again without asking.
  static bool fRememberMe() { return readBoolean(KstorageKey::RememberMe); }
  static void fRememberMe(bool fRemember) { HelperSharedObject::write(KstorageKey::RememberMe, fRemember); }
  static bool fHasRememberMe() { return HelperSharedObject::hasValue(KstorageKey::RememberMe); }

  // An address that a sign-up found taken.
  static std::string emailAlreadyInUse() { return readString(KstorageKey::EmailAlreadyInUse); }
  static void emailAlreadyInUse(std::string_view stEmail) {
    HelperSharedObject::write(KstorageKey::EmailAlreadyInUse, stEmail, true);
  }
  static std::string characterName() { return readString(KstorageKey::Username); }
  static void characterName(std::string_view stName) { HelperSharedObject::write(KstorageKey::Username, stName, true); }

  // The registered account and this device's guest account; 0 is none.
  static int32_t userid() { return readInt(KstorageKey::UserId); }
  static int32_t useridGuest() { return readInt(KstorageKey::GuestUserId); }
  static bool fHasUseridGuest() { return useridGuest() != 0; }

  // The session to go on with: the hosting page's, else that of the last sign-in.
  static std::string sessionToken();
  static bool fHasSessionToken() { return !sessionToken().empty(); }

  static bool fHasLogout() { return HelperSharedObject::hasValue(KstorageKey::Logout); }
  static void clearLogout() { HelperSharedObject::remove(KstorageKey::Logout); }

  // The guest account that the web server confirmed after a sign-out. Known for this run only.
  static int32_t useridVerifiedGuest() { return s_state.useridVerifiedGuest; }
  static const std::string& sessionTokenVerifiedGuest() { return s_state.sessionTokenVerifiedGuest; }
  static bool fHasGuestVerification() { return useridVerifiedGuest() && !sessionTokenVerifiedGuest().empty(); }
  static void storeGuestVerification(int32_t userid, std::string_view sessionToken);
  static void clearGuestVerification() { storeGuestVerification(0, {}); }

  static void storeEmailSignIn(std::string_view stEmail, std::string_view stPasswordHash, int32_t cPasswordChars,
                               bool fRemember);
  static void storeFacebookSignIn();
  static void storeSignIn(int32_t userid, std::string_view sessionToken, bool fGuest);
  // What was given to that last in this run, also if the disk was too full to take it.
  struct SignIn {
    int32_t userid;
    std::string sessionToken;
  };
  static const SignIn& signInLatest() { return s_state.signIn; }

  static void clearGuestSignIn() { HelperSharedObject::remove(KstorageKey::GuestUserId); }
  // Forgets the registered account's session, also the one that the page brought.
  static void clearSession();
  // For a session that couldn't be tested: it isn't used in this run unless the player signs in anew, and stays stored.
  static void setSessionAside();
  static void signOut();
  static void clearAutoSignIn();
  static void clearEmailSignIn();
  static void clearAll();

 private:
  friend class testing::GameContext;
  struct State {
    int32_t useridVerifiedGuest = 0;
    std::string sessionTokenVerifiedGuest;
    SignIn signIn{};
    bool fPageSessionAside = false, fStoredSessionAside = false;
  };
  static State s_state;

  static std::string readString(const KstorageKey& key) { return HelperSharedObject::readString(key); }
  static bool readBoolean(const KstorageKey& key) { return HelperSharedObject::readBoolean(key); }
  static int32_t readInt(const KstorageKey& key);
};

}  // namespace services
