#pragma once

#include <string_view>

#include "standin/art/Brush.h"

// Tables for cards, dice and roulette, seen from above and a little from the front.

namespace standin {

struct GamingTable {
  enum class Shape {
    Oval,        // a rectangle with half circles at both ends: poker
    Box,         // a rectangle with round corners: roulette, dice
    RoundBelow,  // with a straight upper side for the dealer: blackjack
    RoundAbove,  // the same, seen from the dealer's side
  };

  // The box around the rail. It may exceed the picture.
  Rect rect;
  Shape shape = Shape::Oval;
  uint32_t felt = theme::kGreen, leather = 0x4A2420;
  double widthRail = 90;
  // The height of the table's front, below the rail.
  double thickness = 40;

  // The table's outline, moved inwards by `inset` from the rail's outer edge: for clipping, and for lines that follow
  // it.
  Path outline(double inset = 0) const;
  // Draws shadow, rail and cloth, and leaves the surroundings clear.
  void draw(Brush& brush) const;
  // Draws the rail alone, for a layer in front of cards or people.
  void drawRail(Brush& brush) const;
};

// The colour of everything that is printed on the cloth: a pale, translucent gold.
constexpr uint32_t kPrintOnFelt = 0xF6E3A8;

// Draws a place for a bet or a card, perhaps with a word in it. A `radius` of half its side makes it round.
void drawSpot(Brush& brush, const Rect& where, double radius, std::string_view stWord = {});
void printOnFelt(Brush& brush, std::string_view st, const Rect& where, const char* font = "Arvo Bold");
// Prints a text along an arc of this radius, centred at `middle`. It is bent like a smile, or with a negative radius
// like a bow.
void printOnArc(Brush& brush, std::string_view stEnglish, Point middle, double radius, double heightLetters,
                const char* font = "Arvo Bold");
// Things that belong to the dealer.
void drawChipTray(Brush& brush, const Rect& where);
void drawCardShoe(Brush& brush, const Rect& where);

}  // namespace standin
