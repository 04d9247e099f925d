#pragma once

#include "standin/art/Brush.h"

namespace standin {

// A place around the hotel: "lobby", "skyline", "curtain", "felt", "pool", "meadow", "facade" or "map", in shades of a
// colour. Another seed moves its lamps, houses and clouds.
void drawScene(Brush& brush, std::string_view stScene, const Rect& where, uint32_t color, uint32_t seed);

}  // namespace standin
