#pragma once

#include "games/brannock/model/StaticSettings.h"
#include "standin/art/Brush.h"

// Drawings that several of the game's pictures need.
namespace standin::football {

constexpr uint32_t kLime = ::brannock::StaticSettings::PRIMARY_YELLOW_COLOR, kNavy = 0x0D1A3A;
constexpr uint32_t kColorsOfSigns[] = {0xD8402F, 0x2287DC, 0x1F9E55};

Lettering plainLetters(uint32_t color = 0xFFFFFF);
void drawDisc(Brush& brush, const Rect& where, uint32_t color);
void drawFootball(Brush& brush, Point center, double length);
void drawShield(Brush& brush, const Rect& where);
// Draws the shield above the game's name.
void drawLogo(Brush& brush, const Rect& where);
// Draws a pack of cards, 680 by 960 units large.
void drawPack(Brush& brush);

}  // namespace standin::football
