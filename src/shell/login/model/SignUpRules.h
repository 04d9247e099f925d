#pragma once

#include <optional>
#include <string_view>

#include "base/Namespaces.h"

namespace shell {

enum class Kloginerror { None = 0, Name = 1, Email = 2, Password = 3, Age = 4 };

// What is wrong with an entry of a sign-up form.
struct SignUpFault {
  Kloginerror field;
  std::string_view stkeyTitle, stkeyMessage;
};

// The rules for the entries of a sign-up form. Each function takes a cleaned entry, and returns the first fault.
struct SignUpRules {
  static constexpr int kCcharPasswordMax = 16;
  // The reward for saving a guest's account.
  static constexpr int coinSignUpIncentive = 100'000;

  static std::optional<SignUpFault> checkName(std::string_view stName);
  static std::optional<SignUpFault> checkEmail(std::string_view stEmail);
  static std::optional<SignUpFault> checkPassword(std::string_view stPassword, std::string_view stName);
  static std::optional<SignUpFault> checkAge(bool fAdult);
};

}  // namespace shell
