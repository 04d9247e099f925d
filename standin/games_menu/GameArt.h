#pragma once

#include <array>
#include <cstdint>
#include <string_view>
#include <vector>

#include "base/Geometry.h"

namespace standin {

class Brush;

// What a game's pictures are made of, wherever it is shown.
struct GameArt {
  enum class Ground { Rays, Stars, Bubbles, Lozenges, Sunset };

  // Throws an Error that names the game, if it has no row.
  static const GameArt& of(int32_t gameid);

  // Over the whole brush. What will lie on it hides no star in part.
  void drawGround(Brush& brush, const std::vector<base::Rect>& rgrcCovered = {}) const;

  int32_t gameid;
  uint32_t color;
  Ground ground;
  const char* font;
  // Symbols (art/Symbols.h), the one that stands for the game first.
  std::array<std::string_view, 5> symbols;
};

}  // namespace standin
