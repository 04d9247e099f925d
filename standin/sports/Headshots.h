#pragma once

#include "base/Geometry.h"
#include "standin/sports/Leagues.h"

namespace standin {
class Brush;
}

namespace standin::sports {

constexpr int kSizeHeadshot = 144;

// Draws an athlete's head and chest in his team's colour, without a background; for a defence, the team's crest.
void drawAthlete(Brush& brush, const base::Rect& where, const Athlete& athlete);
// The path of an athlete's picture on a square background, relative to the folder of dynamic content. One athlete in
// fifteen has no picture, and an empty path.
std::string pathOfHeadshot(const Athlete& athlete);

}  // namespace standin::sports
