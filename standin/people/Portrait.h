#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "base/Geometry.h"

// Pictures of people: dealers, hosts, athletes, the characters of a story.

namespace standin {

class Brush;
struct Look;

enum class Mood { Friendly, Laughing, Sad, Stern, Blinking };

struct Sitter {
  enum class Sex { BySeed, Woman, Man };
  enum class Crop { Head, Bust, Waist, Whole };
  enum class Pose { Relaxed, Waving, Cheering, Presenting, Dealing, HandsOnHips };

  // Decides who it is: the same seed always gives the same person.
  uint32_t seed = 0;
  Sex sex = Sex::BySeed;
  // What the person is: a row of kRoles in Portrait.cpp, such as "dealer", "host" or "athlete". Without a role they
  // wear clothes of their own.
  std::string stRole;
  // The colour of the costume's main parts, for a team or a table.
  std::optional<uint32_t> color;
  Crop crop = Crop::Bust;
  Pose pose = Pose::Relaxed;
  Mood mood = Mood::Friendly;
  // A number on the chest.
  std::string stNumber;
};

// Draws a person, as high as the box and in its middle. If they are cropped, the cut is at the lower edge.
void drawPortrait(Brush& brush, const base::Rect& where, const Sitter& sitter);

// Reads a person from a line of looks.txt: see art/README.md.
Sitter sitterOf(const Look& look);
// The person for an emoji that shows one; none for any other symbol.
std::optional<Sitter> sitterOf(std::string_view stSymbol);

}  // namespace standin
