#pragma once

#include <string>

#include "base/Callback.h"
#include "core/display_strings/FString.h"

namespace shell {

// Makes accounts, and turns a guest's into a registered one. Each call ends in one of its two callbacks: a new account
// is signed in by then, a saved one stored on this device and told to the game server. Nothing cancels it, so screens
// take no input meanwhile.
//
// The servers get a password's digest, never the password.
class HelperSignUp {
 public:
  static constexpr int32_t kBodyTypeFemale = 1, kBodyTypeMale = 4;
  // The figures that a new player chooses from, twelve of each sex.
  static constexpr int32_t kCdesign = 12;
  static constexpr int32_t idAvatarDesign(int32_t bodyType, int32_t idesign) {
    return 10400 + 2 * idesign + (bodyType != kBodyTypeFemale);
  }
  // Stands in the error when a name is taken and the server offers no other.
  static constexpr std::string_view INVALID_NAME = "No Alternative Name";

  using Success = Callback<void()>;
  using Failure = Callback<void(const FString& stError)>;

  // A guest.
  static void signUpAvatarOnly(int32_t idAvatarDesign, int32_t bodyType, const Success& functionSuccess,
                               const Failure& functionError);
  static void signUpGenderOnly(int32_t bodyType, const Success& functionSuccess, const Failure& functionError);
  // A guest with a name.
  static void signUpName(int32_t idAvatarDesign, int32_t bodyType, const std::string& name,
                         const Success& functionSuccess, const Failure& functionError);
  static void signUpFull(int32_t idAvatarDesign, int32_t bodyType, const std::string& name, const std::string& email,
                         const std::string& password, const Success& functionSuccess, const Failure& functionError);
  static void saveGuest(const std::string& name, const std::string& email, const std::string& password,
                        const Success& functionSuccess, const Failure& functionError);
};

}  // namespace shell
