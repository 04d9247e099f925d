/*
 * Checks the entries of a sign-up form one at a time, and returns a fault with the field and the
 * keys of its texts, or nothing. The functions keep no state, so a form may call them in the order
 * in which it wants faults shown.
 */
#include "shell/login/model/SignUpRules.h"

#include <algorithm>
#include <cstdlib>

#include "core/helpers/HelperString.h"
#include "server/server_objects/player_interface/model/NameRules.h"

namespace shell {

namespace signUpRules_cpp {

// Whether the text is a number: decimal, with or without an exponent, or hexadecimal after "0x".
bool fNumber(const std::string& st) {
  // Expects lower case, so the caller must convert "0XFF00" first. A bare "0x" is too short for
  // this branch.
  if (st.size() > 2 && st.starts_with("0x")) return st.find_first_not_of("0123456789abcdef", 2) == st.npos;
  char* end;
  std::strtod(st.c_str(), &end);
  // The number must reach the end of the text, which refuses "1.2.34". The list of characters
  // refuses words that `strtod` takes, such as "infinity".
  return !*end && st.find_first_not_of("0123456789+-.e") == st.npos;
}

}  // namespace signUpRules_cpp

std::optional<SignUpFault> SignUpRules::checkName(std::string_view stName) {
  std::string_view stkey = server::NameRules::stkeyFault(stName);
  if (stkey.empty()) return {};
  return SignUpFault{Kloginerror::Name,
                     stName.empty() ? "qy.login.character_name.missing" : "qy.login.character_name.invalid", stkey};
}

std::optional<SignUpFault> SignUpRules::checkEmail(std::string_view stEmail) {
  if (HelperString::isEmailValid(stEmail)) return {};
  return SignUpFault{Kloginerror::Email, stEmail.empty() ? "qy.login.email.missing" : "qy.login.email.invalid",
                     "qy.login.email.enter"};
}

std::optional<SignUpFault> SignUpRules::checkPassword(std::string_view stPassword, std::string_view stName) {
  auto invalid = [](const char* stkey) {
    return SignUpFault{Kloginerror::Password, "qy.login.password.invalid", stkey};
  };
  if (stPassword.empty())
    return SignUpFault{Kloginerror::Password, "qy.login.password.missing", "qy.login.password.enter_new"};
  // Lengths from 6 to 16 pass.
  if (countCodeUnits(stPassword) < 6) return invalid("qy.login.password.enter_longer");
  if (countCodeUnits(stPassword) > kCcharPasswordMax) return invalid("qy.login.password.enter_shorter");
  std::string stLower = lowerCase(stPassword);
  // The name is looked for regardless of case: "MY-ANNA-1" contains "Anna". An empty name is left
  // out, as it is contained in every text.
  if (!stName.empty() && HelperString::contains(stLower, lowerCase(stName)))
    return invalid("qy.login.password.invalid.name");
  // Letters beyond ASCII count as lower case, since they may be.
  bool fSmallLetter =
      std::ranges::any_of(stPassword, [](unsigned char c) { return (c >= 'a' && c <= 'z') || c > 127; });
  // Without a small letter just a number passes: "SECRET1" is refused, "123456" is not.
  if (!fSmallLetter && !signUpRules_cpp::fNumber(stLower)) return invalid("qy.login.password.invalid.uppercase");
  return {};
}

std::optional<SignUpFault> SignUpRules::checkAge(bool fAdult) {
  if (fAdult) return {};
  return SignUpFault{Kloginerror::Age, "qy.login.age_requirement.missing", "qy.login.age_requirement.enter"};
}

}  // namespace shell
