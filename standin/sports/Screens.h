#pragma once

#include "standin/rooms/Furniture.h"

// What stands in the rooms where sport is watched.
namespace standin::sports {

// A television that shows a field, a diamond or a court, in turn by the channel.
void drawScreen(Brush& brush, const Rect& screen, int channel);
void drawCounter(Easel& easel, const Thing& thing);

}  // namespace standin::sports
