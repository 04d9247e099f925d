#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "base/Geometry.h"

// People for any picture: dealers, hosts, athletes, the figures of a story.

namespace standin {

class Brush;
struct Look;

enum class Mood { Friendly, Laughing, Sad, Stern, Blinking };

struct Sitter {
  enum class Sex { BySeed, Woman, Man };
  enum class Crop { Head, Bust, Waist, Whole };
  enum class Pose { Relaxed, Waving, Cheering, Presenting, Dealing, HandsOnHips };

  // The same seed is always the same person.
  uint32_t seed = 0;
  Sex sex = Sex::BySeed;
  // A row of kRoles in Portrait.cpp: "dealer", "host", "athlete" … None wears its own clothes.
  std::string stRole;
  // Of the costume's chief pieces: a team's, a table's.
  std::optional<uint32_t> color;
  Crop crop = Crop::Bust;
  Pose pose = Pose::Relaxed;
  Mood mood = Mood::Friendly;
  // On the chest.
  std::string stNumber;
};

// As high as the place, in its middle. Whoever is cut off stands on its lower edge.
void drawPortrait(Brush& brush, const base::Rect& where, const Sitter& sitter);

// From a line of looks.txt: see art/README.md.
Sitter sitterOf(const Look& look);
// Who sits for an emoji of a person; nobody for any other symbol.
std::optional<Sitter> sitterOf(std::string_view stSymbol);

}  // namespace standin
