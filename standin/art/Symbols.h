#pragma once

#include <initializer_list>
#include <string_view>

#include "standin/art/Brush.h"

namespace standin {

// An ornament that would be smaller is a smudge on a small screen: leave it out.
constexpr double kLeastSymbol = 72;

// The largest square in the middle of a rectangle.
Rect squareIn(const Rect& where);

// An emoji, or one of the signs that are drawn here: "COIN", "LEFT", … Signs take the colour, coins and gems have their
// own. For the emoji of a person, one of the hotel's people sits.
void drawSymbol(Brush& brush, std::string_view stSymbol, const Rect& where, uint32_t color = theme::kCream,
                double alphaShadow = 0.35);

// A sign of a few lines, which stands on buttons.
bool fSign(std::string_view stSymbol);

// A ball of a lottery, with a letter or number on it if there is one.
void drawBall(Brush& brush, const Rect& where, std::string_view stText, uint32_t color);

// Playing cards in a fan: "spade_1", "heart_queen".
void drawHand(Brush& brush, const Rect& where, std::initializer_list<const char*> cards);

}  // namespace standin
