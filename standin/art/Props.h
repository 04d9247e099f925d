#pragma once

#include <initializer_list>
#include <span>

#include "standin/art/Brush.h"

// Things from a casino, for pictures that consist of several.
namespace standin::props {

Rect around(Point center, double radiusX, double radiusY);
Path polygon(std::initializer_list<Point> points);
// A gradient from left to right, as on a lit column or chip.
Paint rounded(const Rect& rect, uint32_t color);
// The style of gold letters with a dark edge.
Lettering signLetters(const char* font = theme::kSignFont);
// The style of raised gold letters, for announcements.
Lettering raisedGold(const char* font = theme::kHeavyFont);

void sparkle(Brush& brush, Point center, double radius, uint32_t color = 0xFFF6D8);
// Draws light that fills an ellipse and fades towards its edge.
void glow(Brush& brush, const Rect& where, uint32_t color, double alpha);
void rays(Brush& brush, Point center, double reach, uint32_t color, double alpha, int cray = 14);
void bulb(Brush& brush, Point center, double radius, uint32_t color = 0xFFD98A);
// Draws bulbs at equal distances along the edge of a box with round corners.
void bulbsAround(Brush& brush, const Rect& rect, double radius, double step, double radiusBulb);
// Draws a symbol (Symbols.h) that leans to the right by `rad`.
void leaning(Brush& brush, std::string_view stSymbol, Point center, double side, double rad = 0);

// Draws a sign with lamps around it.
void marquee(Brush& brush, const Rect& where, std::string_view stTitle, uint32_t color);
// Draws a round plate, seen from the front and a little from above. `top` is its upper face.
void dais(Brush& brush, const Rect& top, double thickness, uint32_t color, uint32_t colorRim = theme::kBrass);
// Draws a stack of chips that stands on the point.
void chips(Brush& brush, Point foot, double radius, int cchip, uint32_t color);
void rouletteWheel(Brush& brush, const Rect& where);
// Draws a gaming machine. Returns the box of its screen, which the caller fills.
Rect cabinet(Brush& brush, const Rect& where, uint32_t color, bool fLever);
// Draws white reels with these symbols, row by row; "7" is a red seven.
void reels(Brush& brush, const Rect& where, int creel, std::span<const std::string_view> symbols);

}  // namespace standin::props
