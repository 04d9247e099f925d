#pragma once

#include "standin/suites/Suite.h"

// The kinds of furniture and decorations. Those on a wall have their foot at its depth.
namespace standin::pieces {

extern const PieceKind kSofa, kStool, kLounger, kBed, kTable, kVase, kCocktails, kLamp, kPalm, kRug, kPainting,
    kChandelier, kShelves, kBar, kFireplace, kAquarium;
// These are defined in Decorations.cpp.
extern const PieceKind kGarland, kBalloons, kColumn, kRunner, kMirrorBall, kFir, kPresents, kAmplifier, kKeg, kJukebox,
    kTrophy, kAmphora, kCake;

constexpr double kHeightTable = 130;

}  // namespace standin::pieces
