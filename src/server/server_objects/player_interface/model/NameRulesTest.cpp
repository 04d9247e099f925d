/*
 * Runs typed names through `clean` and then `stkeyFault`, and compares both results with a table.
 */
#include "server/server_objects/player_interface/model/NameRules.h"

#include <gtest/gtest.h>

namespace server {

TEST(NameRules, cleanAndCheck) {
  struct {
    const char *typed, *name, *fault;
  } cases[] = {{" Jo-Ann  Lee ", "Jo-Ann Lee", ""},
               {"J\xC3\xB6rg_7", "Jrg7", ""},
               {"  ", "", "enter"},
               {"A", "A", "enter_longer"},
               {"Sixteen letters6", "Sixteen letters6", ""},
               {"Seventeen letters", "Seventeen letters", "enter_shorter"},
               {"a  b c", "a b c", ""},
               {"a b c d", "a b c d", "enter_words"}};
  for (auto& expected : cases) {
    std::string name = NameRules::clean(expected.typed);
    EXPECT_EQ(name, expected.name);
    std::string_view stkey = NameRules::stkeyFault(name);
    // Only the part after the last dot is compared. In an empty key `rfind` gives npos, and npos +
    // 1 wraps to 0, so the result is empty too.
    EXPECT_EQ(stkey.substr(stkey.rfind('.') + 1), expected.fault) << name;
  }
}

}  // namespace server
