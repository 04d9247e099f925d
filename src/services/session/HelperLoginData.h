#pragma once

#include <string>
#include <string_view>

#include "services/storage/HelperSharedObject.h"

namespace testing {
class GameContext;
}

namespace services {

// How the player last signed in; kept between runs. The password isn't stored, only its hash, which the web server
// accepts instead, and its length. Whatever signs the player in must appear in no log.
class HelperLoginData {
 public:
  // The kind of sign-in that the player has chosen. If the hosting page has signed him in at the social network, that
  // counts as his choice.
  static bool fUseEmailSignIn() { return readBoolean(KstorageKey::FUseEmailSignIn); }
  static bool fUseFacebookSignIn();

  static std::string email() { return readString(KstorageKey::Email); }
  static std::string passHash() { return readString(KstorageKey::PasswordHash); }
  static int32_t passLength() { return readInt(KstorageKey::PasswordLength); }
  // The text that a password field shows for a remembered password.
  static std::string passAsterisks();
  // Whether to sign in again without asking.
  static bool fRememberMe() { return readBoolean(KstorageKey::RememberMe); }
  static void fRememberMe(bool fRemember) { HelperSharedObject::write(KstorageKey::RememberMe, fRemember); }
  static bool fHasRememberMe() { return HelperSharedObject::hasValue(KstorageKey::RememberMe); }

  // An e-mail address that belonged to another account when the player tried to sign up.
  static std::string emailAlreadyInUse() { return readString(KstorageKey::EmailAlreadyInUse); }
  static void emailAlreadyInUse(std::string_view stEmail) {
    HelperSharedObject::write(KstorageKey::EmailAlreadyInUse, stEmail, true);
  }
  static std::string characterName() { return readString(KstorageKey::Username); }
  static void characterName(std::string_view stName) { HelperSharedObject::write(KstorageKey::Username, stName, true); }

  // The registered account, and this device's guest account; 0 if there is none.
  static int32_t userid() { return readInt(KstorageKey::UserId); }
  static int32_t useridGuest() { return readInt(KstorageKey::GuestUserId); }
  static bool fHasUseridGuest() { return useridGuest() != 0; }

  // The session to continue: the hosting page's, or else that of the last sign-in.
  static std::string sessionToken();
  static bool fHasSessionToken() { return !sessionToken().empty(); }

  static bool fHasLogout() { return HelperSharedObject::hasValue(KstorageKey::Logout); }
  static void clearLogout() { HelperSharedObject::remove(KstorageKey::Logout); }

  // The guest account that the web server has confirmed after a sign-out; kept only for this run.
  static int32_t useridVerifiedGuest() { return s_state.useridVerifiedGuest; }
  static const std::string& sessionTokenVerifiedGuest() { return s_state.sessionTokenVerifiedGuest; }
  static bool fHasGuestVerification() { return useridVerifiedGuest() && !sessionTokenVerifiedGuest().empty(); }
  static void storeGuestVerification(int32_t userid, std::string_view sessionToken);
  static void clearGuestVerification() { storeGuestVerification(0, {}); }

  // Without `fRemember` neither password nor session is kept: the next person at this machine mustn't get in.
  static void storeEmailSignIn(std::string_view stEmail, std::string_view stPasswordHash, int32_t cPasswordChars,
                               bool fRemember);
  static void storeFacebookSignIn();
  static void storeSignIn(int32_t userid, std::string_view sessionToken, bool fGuest);
  // The latest arguments of `storeSignIn` in this run. They are known even if the disk was full.
  struct SignIn {
    int32_t userid;
    std::string sessionToken;
  };
  static const SignIn& signInLatest() { return s_state.signIn; }

  static void clearGuestSignIn() { HelperSharedObject::remove(KstorageKey::GuestUserId); }
  // Deletes the registered account's session, and ignores the hosting page's.
  static void clearSession();
  // Ignores a session that couldn't be checked for the rest of this run, unless the player signs in anew. It stays
  // stored.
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
