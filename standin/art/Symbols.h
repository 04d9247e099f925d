#pragma once

#include <initializer_list>
#include <string_view>

#include "standin/art/Brush.h"

namespace standin {

// The smallest size of an ornament. A smaller one would be a smudge on a small screen, and is left out.
constexpr double kLeastSymbol = 72;

// The largest square in the middle of a rectangle.
Rect squareIn(const Rect& where);

// Draws an emoji, or one of the signs from Symbols.cpp: "COIN", "LEFT", … Signs take the colour, except coins and gems.
// For a person's emoji, a portrait is drawn.
void drawSymbol(Brush& brush, std::string_view stSymbol, const Rect& where, uint32_t color = theme::kCream,
                double alphaShadow = 0.35);

// True for a sign that consists of a few lines, as they are on buttons.
bool fSign(std::string_view stSymbol);

// Draws a lottery ball, perhaps with a letter or number on it.
void drawBall(Brush& brush, const Rect& where, std::string_view stText, uint32_t color);

// Draws playing cards in a fan: "spade_1", "heart_queen".
void drawHand(Brush& brush, const Rect& where, std::initializer_list<const char*> cards);

}  // namespace standin
