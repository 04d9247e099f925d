#pragma once

#include <string_view>

#include "standin/art/Brush.h"

// Tables for cards, dice and roulette, seen from above and a little from the front.

namespace standin {

struct GamingTable {
  enum class Shape {
    Oval,        // two half circles and straight sides: poker
    Box,         // round corners: roulette, dice
    RoundBelow,  // straight at the top, where the dealer stands: blackjack
    RoundAbove,  // the same from the dealer's side
  };

  // Around the rail. It may reach out of the picture.
  Rect rect;
  Shape shape = Shape::Oval;
  uint32_t felt = theme::kGreen, leather = 0x4A2420;
  double widthRail = 90;
  // Of its front, below the rail.
  double thickness = 40;

  // So far inside the rail's outer edge: for clips, and for lines that follow it.
  Path outline(double inset = 0) const;
  // Shadow, rail and cloth. All around it stays clear.
  void draw(Brush& brush) const;
  // The rail alone, for a layer in front of cards or people.
  void drawRail(Brush& brush) const;
};

// What is printed on cloth is this pale gold, and lets it shine through.
constexpr uint32_t kPrintOnFelt = 0xF6E3A8;

// A place for a bet or a card, with a word in it if there is one. Half its side as the radius makes it round.
void drawSpot(Brush& brush, const Rect& where, double radius, std::string_view stWord = {});
void printOnFelt(Brush& brush, std::string_view st, const Rect& where, const char* font = "Arvo Bold");
// Upright around `middle`, bent like a smile along a circle of that radius; a negative one bends it like a bow.
void printOnArc(Brush& brush, std::string_view st, Point middle, double radius, double heightLetters,
                const char* font = "Arvo Bold");
// The dealer's things.
void drawChipTray(Brush& brush, const Rect& where);
void drawCardShoe(Brush& brush, const Rect& where);

}  // namespace standin
