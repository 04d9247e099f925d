#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Namespaces.h"

namespace standin {

enum class State { Up, Over, Down, Selected, Disabled };

// What a texture looks like, according to its name and the rules in data/looks.txt.
struct Look {
  std::string name;
  std::string kind;  // names its painter: see Paint.cpp
  double width = 100, height = 100;
  // The margins that keep their size when the client stretches the texture.
  double left = 0, top = 0, right = 0, bottom = 0;
  uint32_t color = 0;
  bool fColor = false;  // whether the colour comes from the name or a rule
  State state = State::Up;
  std::vector<std::string> words;  // the words of its name in lower case, without the state
  std::string stSymbol;            // an emoji, or a symbol that Symbols.cpp draws; empty if no word is known
  std::map<std::string, std::string, std::less<>> options;  // all other words with a '=', for its painter to read

  // The value of an option: "says=Get_ready" gives "Get ready".
  std::string option(std::string_view key, std::string_view otherwise = {}) const;
  double number(std::string_view key, double otherwise) const;
  bool has(std::string_view word) const;
  double leastSlice() const;
  // A control's colour in this state, as it reacts to the pointer.
  uint32_t lit(uint32_t color) const;
};

Look lookOf(std::string_view stTexture);
// The look of a skeleton's armature: that of the texture, changed by the lines for "texture:armature". None if there
// are no such lines.
std::optional<Look> lookOfArmature(const Look& skeleton, std::string_view stArmature);

// The first splits "fruit_shoot21" into "fruit", "shoot", "21", and the second makes "Fruit Shoot 21" of these.
std::vector<std::string> wordsOf(std::string_view text);
std::string titleOf(const std::vector<std::string>& words);

}  // namespace standin
