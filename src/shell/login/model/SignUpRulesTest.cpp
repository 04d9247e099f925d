/*
 * Tests the password rules with the name "Anna", by comparing the last part of the fault's message
 * key with the expected one.
 */
#include "shell/login/model/SignUpRules.h"

#include <gtest/gtest.h>
#include <utility>

namespace shell {

namespace signUpRulesTest_cpp {

// The end of the key of the fault's message, or "ok".
std::string_view verdict(const std::optional<SignUpFault>& fault) {
  // "qy.login.password.enter_longer" gives "enter_longer".
  return fault ? fault->stkeyMessage.substr(fault->stkeyMessage.rfind('.') + 1) : "ok";
}

TEST(SignUpRules, passwords) {
  // The lengths lie on both sides of the limits: 5 is too short, 16 passes and 17 is too long.
  // "INFINITY" and "1.2.34" look like numbers to a careless check, and "SECREt" shows that one
  // small letter is enough.
  for (auto [password, expected] : {std::pair{"", "enter_new"},
                                    {"short", "enter_longer"},
                                    {"sixteen-letters6", "ok"},
                                    {"seventeen-letters", "enter_shorter"},
                                    {"MY-ANNA-1", "name"},
                                    {"SECRET", "uppercase"},
                                    {"SECRET1", "uppercase"},
                                    {"!?!?!?", "uppercase"},
                                    {"1.2.34", "uppercase"},
                                    {"INFINITY", "uppercase"},
                                    {"123456", "ok"},
                                    {"-1.5E10", "ok"},
                                    {"0XFF00", "ok"},
                                    {"SECREt", "ok"}}) {
    EXPECT_EQ(verdict(SignUpRules::checkPassword(password, "Anna")), expected) << password;
  }
}

}  // namespace signUpRulesTest_cpp

}  // namespace shell
