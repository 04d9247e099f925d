#pragma once

#include <span>
#include <string_view>

#include "standin/art/Brush.h"

// What a gaming machine is built of, in a game's colour: for reels, video poker and bingo boards.

namespace standin {

// A bevelled frame with bulbs, which follows the outline of what it holds and leaves that clear. It reaches `width`
// outwards; windows that are nearer to each other share a bar.
void drawCabinetFrame(Brush& brush, std::span<const Rect> windows, double width, uint32_t color);
// The same bulbs, lit: every one, or every second.
void drawCabinetLights(Brush& brush, std::span<const Rect> windows, double width, int every = 1);

// With folded ends. An empty title leaves it to the client's text.
void drawRibbon(Brush& brush, const Rect& where, uint32_t color, std::string_view stTitle = {},
                const char* font = theme::kSignFont);
// The desk that keys and numbers lie on, with a rounded brass lip along its top.
void drawDeck(Brush& brush, const Rect& where, uint32_t color);
// Sunk into a deck, for a number or a key.
void drawWell(Brush& brush, const Rect& where, double radius);
// A glossy key in a metal ring, of any shape. It bears a word, a sign (Symbols.h) or nothing.
void drawKey(Brush& brush, const Rect& where, uint32_t color, std::string_view stLabel = {});

}  // namespace standin
