#pragma once

#include "standin/rooms/Furniture.h"

// Furniture for rooms in which people watch sports.
namespace standin::sports {

// Draws a television with a field, a diamond or a court, depending on the channel.
void drawScreen(Brush& brush, const Rect& screen, int channel);
void drawCounter(Easel& easel, const Thing& thing);

}  // namespace standin::sports
