#pragma once

#include "standin/art/Brush.h"

namespace standin {

// Draws the hotel at night, with its name and without guests, into a box of 4:3.
void drawHotel(Brush& brush, const Rect& where);

}  // namespace standin
