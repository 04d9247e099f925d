#pragma once

#include <initializer_list>
#include <span>

#include "standin/art/Brush.h"

// Things of a casino, for pictures that are put together from several.
namespace standin::props {

Rect around(Point center, double radiusX, double radiusY);
Path polygon(std::initializer_list<Point> points);
// From the left edge to the right one, as a column or a chip is lit.
Paint rounded(const Rect& rect, uint32_t color);
// Gold letters with a dark edge.
Lettering signLetters(const char* font = theme::kSignFont);
// The same, raised: for what is announced.
Lettering raisedGold(const char* font = theme::kHeavyFont);

void sparkle(Brush& brush, Point center, double radius, uint32_t color = 0xFFF6D8);
// Light that fills an ellipse and fades towards its edge.
void glow(Brush& brush, const Rect& where, uint32_t color, double alpha);
void rays(Brush& brush, Point center, double reach, uint32_t color, double alpha, int cray = 14);
void bulb(Brush& brush, Point center, double radius, uint32_t color = 0xFFD98A);
// Evenly along the edge of a box with round corners.
void bulbsAround(Brush& brush, const Rect& rect, double radius, double step, double radiusBulb);
// A symbol (Symbols.h) that leans to the right by so many radians.
void leaning(Brush& brush, std::string_view stSymbol, Point center, double side, double rad = 0);

// A sign with lamps around it.
void marquee(Brush& brush, const Rect& where, std::string_view stTitle, uint32_t color);
// A round plate, seen from above and in front; `top` is its upper face.
void dais(Brush& brush, const Rect& top, double thickness, uint32_t color, uint32_t colorRim = theme::kBrass);
// A stack that stands on the point.
void chips(Brush& brush, Point foot, double radius, int cchip, uint32_t color);
void rouletteWheel(Brush& brush, const Rect& where);
// A gaming machine, whose screen is left to the caller: that is the result.
Rect cabinet(Brush& brush, const Rect& where, uint32_t color, bool fLever);
// White reels with these symbols, row by row; "7" is a red seven.
void reels(Brush& brush, const Rect& where, int creel, std::span<const std::string_view> symbols);

}  // namespace standin::props
