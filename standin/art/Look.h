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

// What a texture is to look like, as its name tells. data/looks.txt has the rules.
struct Look {
  std::string name;
  std::string kind;  // who draws it, see Paint.cpp
  double width = 100, height = 100;
  // What keeps its size at each edge when the client stretches the texture.
  double left = 0, top = 0, right = 0, bottom = 0;
  uint32_t color = 0;
  bool fColor = false;  // the name or a rule has a say in the colour
  State state = State::Up;
  std::vector<std::string> words;  // in small letters; of its own name, without state
  std::string stSymbol;            // an emoji, or one that Symbols.cpp draws; empty when no word is known
  std::map<std::string, std::string, std::less<>> options;  // all other words with a '=', for its kind to read

  // "says=Get_ready" as "Get ready".
  std::string option(std::string_view key, std::string_view otherwise = {}) const;
  double number(std::string_view key, double otherwise) const;
  bool has(std::string_view word) const;
  double leastSlice() const;
  // The colour of a control's face as it answers the pointer.
  uint32_t lit(uint32_t color) const;
};

Look lookOf(std::string_view stTexture);
// Of one armature of a skeleton: that of the texture, and over it the lines for "texture:armature". None without such.
std::optional<Look> lookOfArmature(const Look& skeleton, std::string_view stArmature);

// "fruit_shoot21" as "fruit", "shoot", "21"; and these as "Fruit Shoot 21"
std::vector<std::string> wordsOf(std::string_view text);
std::string titleOf(const std::vector<std::string>& words);

}  // namespace standin
