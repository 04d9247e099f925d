// The three themes of Speed 21. Their art, sounds and layouts are made from one table.

#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"

namespace standin {
namespace themes_cpp {

using namespace theme;

// One row of the table below. The folder is part of each path that is made here, and the other
// strings are pasted into the lines as they are, so they must already have the form that a line
// needs.
struct Theme {
  std::string_view folder, stLogo;
  int32_t gameid;
  std::string_view colorPanel, colorButton, symbolLeft, symbolRight, mascot, music, ambience;
};
// A new theme needs just a row here, as the functions below go through the whole table.
constexpr Theme kThemes[] = {
    {"casino", "Speed_21", 662, "#5A1622", "#8A3040", "BLACKJACK", "⏱️", "role=dealer sex=woman seed=3",
     "run_for_your_life", "casino"},
    {"pixie_panic", "Pixie_Panic_21", 528, "#3F2466", "#6A45A8", "🍄", "🦋", "role=elf sex=woman seed=1",
     "wood_whistles", "birds"},
    {"surfs_up", "Surf's_Up_21", 539, "#12476B", "#2673A8", "🌴", "🌊", "role=islander sex=man seed=2", "coconut_run2",
     "sea"},
};

// Lists the same pictures for every theme under a heading with its folder, for example
// "[games/speed21/casino] casino". A picture added here is needed in all of them.
std::string textures() {
  std::string lines;
  for (const Theme& theme : kThemes) {
    lines += text("[games/speed21/", theme.folder, "] ", theme.folder, R"(
animations/mascot: mascot (idle, deal, cheer, clap, shrug, wave)
buttons: primary_down, primary_over, primary_up, secondary_down, secondary_over, secondary_up
cards: gold, wild
game_ui: background, background_powerup, burst, bust, lane, plate
menus: logo, panel, powerup_0, powerup_1, powerup_3, powerup_5
particles: ambient
)");
  }
  return lines;
}

std::string looks() {
  std::string lines;
  for (const Theme& theme : kThemes) {
    // Puts the theme's path in front and ends the line, so the calls below give just the rest.
    auto add = [&](const auto&... parts) { lines += text("games/speed21/", theme.folder, "/", parts..., "\n"); };
    // The star covers background and background_powerup, and likewise secondary_* below covers the
    // three states of that button.
    add("game_ui/background* game=", theme.gameid);
    add("game_ui/lane color=", theme.colorPanel);
    add("menus/panel color=", theme.colorPanel);
    // Spaces part the entries of a line, and the logos in the table have underscores between their
    // words.
    add("menus/logo game=", theme.gameid, " says=", theme.stLogo, " left=", theme.symbolLeft,
        " right=", theme.symbolRight);
    add("buttons/secondary_* color=", theme.colorButton);
    add("cards/wild color=", theme.colorButton, " shows=", theme.symbolRight);
    add("animations/mascot ", theme.mascot);
  }
  return lines;
}

// The lines for the sounds. The music is as long as the longest game.
std::string sounds() {
  std::string lines;
  for (const Theme& theme : kThemes) {
    lines += text("*/speed21/", theme.folder, "/*/music music \"", theme.music, "\" 150s\n");
    lines += text("*/speed21/", theme.folder, "/*/ambience_loop ", theme.ambience, "\n");
  }
  return lines;
}

// The path is ignored: all themes share one layout, which works because their pictures have the
// same names.
std::optional<std::string> layout(std::string_view) {
  return dataText("speed21_layout.json");
}

// A wild card. Its corner is marked, since other cards may cover the rest.
void paintWild(Brush& brush, const Look& look) {
  // The cloth leaves a white border of 12 on all sides.
  Rect all = brush.area(), cloth = all.grown(-12, -12);
  brush.box(all, 18, Paint(0xFFFFFF));
  brush.box(cloth, 12, upright(cloth, lighter(look.color, 0.25), darker(look.color, 0.3)));
  // The rays reach as far as the card is high, so without this they would run over the white
  // border. It has to follow the boxes, which draw that border.
  brush.canvas.clip(Path::roundedRect(cloth, 12));
  props::rays(brush, all.center(), all.height, kCream, 0.25);
  // Moved down by 40, to make room for the word at the top.
  drawSymbol(brush, look.stSymbol, props::around(all.center() + Point{0, 40}, 95, 95));
  brush.text("WILD", {30, 30, all.width - 60, 100}, props::signLetters());
}

// The gold frame over the face of a card.
void paintGold(Brush& brush, const Look&) {
  // Nothing is filled in the middle, so that the card's face stays visible. The star ends 15 from
  // the right edge.
  Rect all = brush.area();
  brush.rim(all, 18, 10, metal(all, kBrass));
  drawSymbol(brush, "STAR", {all.width - 95, 14, 80, 80});
}

// A star with many points, dark enough for white letters.
void paintBurst(Brush& brush, const Look& look) {
  // Corners, which lie outside and inside by turns, so there are 14 tips. The number must be even,
  // or two outer corners would meet where the star closes.
  constexpr int kPoints = 28;
  Point center = brush.area().center();
  auto corner = [&](int i) {
    // 6.2832 is a full turn. Tips lie at 0.48 of the width from the center, and the notches at
    // 0.38.
    return center + Matrix::rotation(i * 6.2832 / kPoints).apply(Point{brush.width * (i % 2 ? 0.38 : 0.48), 0});
  };
  Path star;
  star.moveTo(corner(0));
  for (int i = 1; i < kPoints; ++i) star.lineTo(corner(i));
  // The gradient's radius is half the width, a little more than the tips reach, so it doesn't run
  // out within the star.
  brush.fill(star.close(), Paint::radial(center, brush.width / 2, {{0, look.color}, {1, darker(look.color, 0.45)}}));
  brush.canvas.stroke(star, 10, Paint(lighter(kBrass, 0.4)));
}

// Ties the functions above to the names under which they are asked for. The star in the layout's
// path stands for the theme's folder.
const Feature feature{
    DataLines{"textures.txt", &textures}, DataLines{"looks.txt", &looks},
    DataLines{"sounds.txt", &sounds},     Content{"/i/zv/world/speed21/*/layout.json", &layout},
    Kind{"speed21_wild", &paintWild},     Kind{"speed21_gold", &paintGold},
    Kind{"speed21_burst", &paintBurst},
};

}  // namespace themes_cpp
}  // namespace standin
