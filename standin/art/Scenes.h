#pragma once

#include "standin/art/Brush.h"

namespace standin {

// Draws a place in or around the hotel, in shades of a colour: "lobby", "skyline", "curtain", "felt", "pool", "meadow"
// or "map". The seed decides where its lamps, houses and clouds are.
void drawScene(Brush& brush, std::string_view stScene, const Rect& where, uint32_t color, uint32_t seed);

}  // namespace standin
