// Backgrounds and titles for a game's own screens, in the style of its tile. Lines of looks.txt name the game:
// game=458.

#include <cstdio>

#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"
#include "standin/games_menu/GameArt.h"

namespace standin {
namespace gameScreens_cpp {

const GameArt& artOf(const Look& look) {
  return GameArt::of(int32_t(look.number("game", 0)));
}

// The game's background. With `dim=0.4` it is less bright, for what is in front of it. `covered=x,y,width,height` is a
// box without stars, for what would show only parts of them.
void paintGround(Brush& brush, const Look& look) {
  std::vector<Rect> covered(1);
  auto& [x, y, width, height] = covered[0];
  if (std::sscanf(look.option("covered").c_str(), "%lf,%lf,%lf,%lf", &x, &y, &width, &height) != 4) covered.clear();
  artOf(look).drawGround(brush, covered);
  brush.fill(Path(brush.area()), Paint(look.fColor ? look.color : theme::kNight, look.number("dim", 0)));
}

// The text of `says` between two symbols. They are the game's first two, unless `left` and `right` name others.
void paintName(Brush& brush, const Look& look) {
  const GameArt& art = artOf(look);
  Rect all = brush.area();
  double side = all.height * 0.62;
  brush.tint = art.color;
  props::glow(brush, all, theme::lighter(art.color, 0.5), 0.55);
  props::leaning(brush, look.option("left", art.symbols[0]), {side * 0.62, all.center().y}, side, -0.2);
  props::leaning(brush, look.option("right", art.symbols[1]), {all.right() - side * 0.62, all.center().y}, side, 0.2);
  brush.text(look.option("says"), all.grown(-side * 1.1, -all.height * 0.1), props::raisedGold(theme::kSignFont));
}

const Feature feature{Kind{"game_ground", &paintGround}, Kind{"game_name", &paintName}};

}  // namespace gameScreens_cpp
}  // namespace standin
