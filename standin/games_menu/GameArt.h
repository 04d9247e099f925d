#pragma once

#include <array>
#include <cstdint>
#include <string_view>
#include <vector>

#include "base/Geometry.h"

namespace standin {

class Brush;

// The ingredients of a game's pictures, wherever it is shown.
struct GameArt {
  enum class Ground { Rays, Stars, Bubbles, Lozenges, Sunset };

  // The art of a game. Throws an Error that names the game, if it has no row.
  static const GameArt& of(int32_t gameid);

  // Fills the brush with the game's background. Stars that would be partly covered by one of these boxes are left out.
  void drawGround(Brush& brush, const std::vector<base::Rect>& rgrcCovered = {}) const;

  int32_t gameid;
  uint32_t color;
  Ground ground;
  const char* font;
  // Symbols for the game (art/Symbols.h). The first stands for the game as a whole.
  std::array<std::string_view, 5> symbols;
};

}  // namespace standin
