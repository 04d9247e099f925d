// Pictures for the leaderboards.
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"

namespace standin {
namespace leaderboardsArt_cpp {

using namespace theme;

void ownRow(Brush& brush, const Look&) {
  Rect all = brush.area();
  brush.box(all, 30, upright(all, darker(kBrass, 0.35), darker(kBrass, 0.6)));
  brush.rim(all, 30, 6, Paint(lighter(kBrass, 0.4)));
}

void trayGround(Brush& brush, const Look&) {
  brush.fill(Path(brush.area()), Paint(darker(kPlum, 0.3)));
}

void chosenFrame(Brush& brush, const Look&) {
  brush.rim(brush.area(), 30, 10, Paint(0xFFDD66));
}

// A medal for one of the first places. The client writes the place on it.
void placeMedal(Brush& brush, const Look& look) {
  Rect disc = brush.area().grown(-4, -4);
  brush.fill(Path::ellipse(disc), metal(disc, look.color));
  brush.fill(Path::ellipse(disc.grown(-13, -13)), upright(disc, lighter(look.color, 0.65), lighter(look.color, 0.15)));
}

void leagueBadge(Brush& brush, const Look& look) {
  Rect all = brush.area().grown(-4, -4);
  brush.box(all, 60, upright(all, darker(look.color, 0.25), darker(look.color, 0.65)));
  brush.rim(all, 60, 7, metal(all, look.color));
  drawSymbol(brush, look.has("diamond") ? "💎" : "🏆", Rect{26, 22, 98, 98});
  brush.text(text(titleOf(look.words), " League"), Rect{134, 44, 305, 54}, {.font = kPlainFont});
}

void allGames(Brush& brush, const Look&) {
  Rect all = brush.area();
  brush.box(all, 40, upright(all, kPurple, darker(kWine, 0.4)));
  props::rays(brush, {320, 180}, 300, kCream, 0.3);
  drawSymbol(brush, "🎰", Rect{180, 30, 280, 280});
  brush.text("All Slots", Rect{50, 320, 540, 130}, props::signLetters());
}

void spotlight(Brush& brush, const Look&) {
  Rect all = brush.area();
  brush.box(all, 24, upright(all, darker(kWine, 0.55), darker(kWine, 0.15)));
  props::glow(brush, all.grown(0, -60), kBrass, 0.45);
}

const Feature feature{Kind{"traybg", &trayGround},       Kind{"ownrow", &ownRow},
                      Kind{"chosenframe", &chosenFrame}, Kind{"placemedal", &placeMedal},
                      Kind{"leaguebadge", &leagueBadge}, Kind{"allslots", &allGames},
                      Kind{"rankspotlight", &spotlight}};

}  // namespace leaderboardsArt_cpp
}  // namespace standin
