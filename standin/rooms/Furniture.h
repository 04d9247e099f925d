#pragma once

#include "standin/rooms/Easel.h"

// Furniture and decorations that several clubs have.
namespace standin::furniture {

void door(Easel& easel, const Venue::Door& door);

// Functions that paint a `Thing`.
void sofa(Easel& easel, const Thing& thing);
void bench(Easel& easel, const Thing& thing);
void stool(Easel& easel, const Thing& thing);
void cocktailTable(Easel& easel, const Thing& thing);
void pottedPalm(Easel& easel, const Thing& thing);

// The area on the floor of a sofa or bench with so many seats. (a, b) is the middle of its front edge.
constexpr Rect footFor(int cseat, double a, double b) {
  return {a - cseat * 115 - 70, b, cseat * 230. + 140, 190};
}
constexpr Rect footAround(double a, double b, double radius) {
  return {a - radius, b - radius, 2 * radius, 2 * radius};
}

// Draws a palm leaf on a vertical plane.
void frond(Brush& brush, Point from, double rad, double length, uint32_t color);
void sconce(Brush& brush, Point at, uint32_t colorLight);
void glass(Brush& brush, Point foot, uint32_t colorDrink);
void bottle(Brush& brush, Point foot, double height, uint32_t color);
// The outline of an opening with a round top.
Path arch(const Rect& rect);

// Pictures for effects. They are white, so that any colour can be given to them.
void paintGlow(Brush& brush);
void paintBeam(Brush& brush);
void paintSparkle(Brush& brush);

}  // namespace standin::furniture
