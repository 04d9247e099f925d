#pragma once

#include <span>
#include <string_view>

#include "standin/art/Brush.h"

// The parts of gaming machines, in a game's colour: for slot machines, video poker and bingo boards.

namespace standin {

// Draws a bevelled frame with bulbs around windows, which stay clear. The frame is `width` wide; windows that are
// nearer to each other share a bar.
void drawCabinetFrame(Brush& brush, std::span<const Rect> windows, double width, uint32_t color);
// Draws the lit bulbs of a cabinet's frame: all of them, or every second.
void drawCabinetLights(Brush& brush, std::span<const Rect> windows, double width, int every = 1);

// Draws a ribbon with folded ends. The title is left out if the client writes it.
void drawRibbon(Brush& brush, const Rect& where, uint32_t color, std::string_view stTitle = {},
                const char* font = theme::kSignFont);
// Draws a machine's deck, on which keys and numbers lie. It has a rounded brass lip along its top.
void drawDeck(Brush& brush, const Rect& where, uint32_t color);
// Draws a recess in a deck, for a number or a key.
void drawWell(Brush& brush, const Rect& where, double radius);
// Draws a glossy key in a metal ring, of any shape. It may have a word or a sign (Symbols.h) on it.
void drawKey(Brush& brush, const Rect& where, uint32_t color, std::string_view stLabel = {});

}  // namespace standin
