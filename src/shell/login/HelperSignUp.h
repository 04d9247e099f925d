#pragma once

#include <string>

#include "base/Callback.h"
#include "core/display_strings/FString.h"

namespace shell {

// Makes accounts, and turns a guest's into a registered one. Each call ends in one of its two callbacks. When
// `functionSuccess` is called, a new account is signed in, and a saved one is stored on this device and reported to the
// game server. Calls can't be cancelled, so screens take no input meanwhile.
//
// The servers get a password's digest, never the password.
class HelperSignUp {
 public:
  static constexpr int32_t kBodyTypeFemale = 1, kBodyTypeMale = 4;
  // How many figures of each sex a new player can choose from.
  static constexpr int32_t kCdesign = 12;
  static constexpr int32_t idAvatarDesign(int32_t bodyType, int32_t idesign) {
    return 10400 + 2 * idesign + (bodyType != kBodyTypeFemale);
  }
  // The error when a name is taken and the server suggests no other.
  static constexpr std::string_view INVALID_NAME = "No Alternative Name";

  using Success = Callback<void()>;
  using Failure = Callback<void(const FString& stError)>;

  // Make a guest's account.
  static void signUpAvatarOnly(int32_t idAvatarDesign, int32_t bodyType, const Success& functionSuccess,
                               const Failure& functionError);
  static void signUpGenderOnly(int32_t bodyType, const Success& functionSuccess, const Failure& functionError);
  // Makes the account of a guest with a name.
  static void signUpName(int32_t idAvatarDesign, int32_t bodyType, const std::string& name,
                         const Success& functionSuccess, const Failure& functionError);
  static void signUpFull(int32_t idAvatarDesign, int32_t bodyType, const std::string& name, const std::string& email,
                         const std::string& password, const Success& functionSuccess, const Failure& functionError);
  static void saveGuest(const std::string& name, const std::string& email, const std::string& password,
                        const Success& functionSuccess, const Failure& functionError);
};

}  // namespace shell
