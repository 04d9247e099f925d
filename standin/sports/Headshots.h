#pragma once

#include "base/Geometry.h"
#include "standin/sports/Leagues.h"

namespace standin {
class Brush;
}

namespace standin::sports {

constexpr int kSizeHeadshot = 144;

// Head and chest in his team's colour, on nothing; for a defence, the team's crest.
void drawAthlete(Brush& brush, const base::Rect& where, const Athlete& athlete);
// The same on a square ground, below the folder of the dynamic content. One in fifteen has none, and an empty path.
std::string pathOfHeadshot(const Athlete& athlete);

}  // namespace standin::sports
