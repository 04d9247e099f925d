#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace standin {

class Player;
class World;

// The value of a setting; empty if it has none.
struct Setting {
  std::string st;

  explicit operator bool() const { return !st.empty(); }
  bool operator==(std::string_view other) const { return st == other; }
  int64_t number() const;
  bool fOn() const { return st == "on"; }
};

struct SettingRow {
  std::string_view key, form, stHelp;
  void (*applyToWorld)(World& world, const Setting& value) = nullptr;
  void (*applyToPerson)(Player& player, const Setting& value) = nullptr;

  bool fAccepts(std::string_view value) const;
  void add() const;
};

// Rows for settings, which `--set key=value` and walks choose. `form` is "NUMBER" (0 or more), "TEXT", or the words
// that are allowed, as in "on|off". Several features may have rows with the same key.
//
// Without a function, the value waits for `world.setting(key)`. A function that takes a player is called for each
// person, also for those who come later.
SettingRow setting(std::string_view key, std::string_view form, std::string_view stHelp);
SettingRow setting(std::string_view key, std::string_view form, std::string_view stHelp,
                   void (*apply)(World& world, const Setting& value));
SettingRow setting(std::string_view key, std::string_view form, std::string_view stHelp,
                   void (*apply)(Player& player, const Setting& value));

// The help for all settings, one line for each.
std::string helpOfSettings();

}  // namespace standin
