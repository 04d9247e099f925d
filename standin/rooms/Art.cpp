// Pictures that social rooms have besides their scenery: effects around avatars, the control bar, the jukebox.

#include <cmath>

#include "standin/Feature.h"
#include "standin/art/Motion.h"
#include "standin/art/Paint.h"
#include "standin/art/Scenes.h"
#include "standin/art/Symbols.h"
#include "standin/rooms/Furniture.h"
#include "standin/sign_in/HotelArt.h"

namespace standin {

namespace roomsArt_cpp {

using namespace theme;

void drawRing(Brush& brush, const Rect& where) {
  // The inset of 12 keeps the wide stroke, which reaches 11 beyond the path, inside the rectangle.
  // The faint stroke comes first, so that the solid one lies on top of its own glow.
  Path ring = Path::ellipse(where.grown(-12, -12));
  brush.canvas.stroke(ring, 22, Paint(0xFFFFFF, 0.25));
  brush.canvas.stroke(ring, 9, 0xFFFFFF);
}

void paintRing(Brush& brush) {
  drawRing(brush, brush.area());
}

// Draws the water around somebody who wades. The client cuts the avatar off at the origin, so the part of the body
// below the water is drawn here, behind some foam.
void drawWaterline(Brush& brush) {
  // The control points are at a depth of 120, and such a curve gets three quarters of the way
  // there. So the body ends at 90, just where the gradient has faded out.
  Path body = Path().moveTo({-52, 0}).curveTo({-60, 120}, {80, 120}, {72, 0}).close();
  brush.fill(body, upright({0, 0, 1, 90}, 0x0A4F78, 0x0A4F78, 0.6, 0));
  // The square term lifts the ellipses towards the ends, from y = 9 in the middle to -5.4 at i =
  // 4, so the foam curves around the body.
  for (int i = -4; i <= 4; ++i) {
    brush.fill(Path::ellipse(props::around({10. + i * 19, 9 - i * i * 0.9}, 17, 9 + i % 2 * 2)), Paint(0xEAFDFF, 0.9));
  }
}

// Two rings share one timeline of 1.4. The inner one ends with the scale 0.85 and alpha 0.7 with
// which the outer one starts, so a repeat shows rings that spread without a jump. Change these
// keys together. The waterline likewise ends as it began.
Rig makeRipple(const Look&, std::span<const services::ListedArmature>) {
  constexpr Rect kRing{-170, -50, 340, 100};
  auto ring = [](double at, double scale, double alpha) {
    return Rig::Key{.at = at, .scaleX = scale, .scaleY = scale, .alpha = alpha, .fEvenly = true};
  };
  return {{{"ring", kRing, [=](Brush& brush) { drawRing(brush, kRing); }},
           {"waterline", {-90, -20, 200, 115}, &drawWaterline}},
          {{"pool_ripple",
            {{"inner", "", {10, 0}, "ring"}, {"outer", "", {10, 0}, "ring"}, {"waterline", "", {}, "waterline"}},
            {{"on",
              1.4,
              0,
              {{"inner", {ring(0, 0.5, 0), ring(1.4, 0.85, 0.7)}},
               {"outer", {ring(0, 0.85, 0.7), ring(1.4, 1.2, 0)}},
               {"waterline", {{0}, {.at = 0.7, .scaleX = 1.08}, {1.4}}}}}}}}};
}

// The drop has its point at the bottom centre, where the curve starts and ends. The control points
// are outside the picture, but the curve itself stays within: it peaks at 2.5% of the height and
// spreads over about three quarters of the width.
void paintDrop(Brush& brush) {
  double x = brush.width / 2, height = brush.height;
  brush.fill(Path().moveTo({x, height}).curveTo({-x * 1.6, -height * 0.3}, {x * 3.6, -height * 0.3}, {x, height}),
             upright(brush.area(), 0xFFFFFF, 0x9FE8F5, 1, 0.6));
}

void paintThought(Brush& brush, const Look& look) {
  // From here on, coordinates are those of a picture of 230 by 226, whatever the real size is.
  brush.canvas.transform(Matrix::scaling(brush.width / 230, brush.height / 226));
  Rect body{4, 0, 222, 192};
  // The tail starts 14 above the bubble's lower edge, so that no gap shows between the two.
  brush.fill(props::polygon({{body.center().x - 28, body.bottom() - 14},
                             {body.center().x, 226},
                             {body.center().x + 28, body.bottom() - 14}}),
             0xFFFFFF);
  brush.box(body, 70, 0xFFFFFF);
  if (look.has("afk")) brush.symbol("💤", body.grown(-30, -30), 0);
}

void paintShadow(Brush& brush, const Look&) {
  props::glow(brush, brush.area(), 0x000000, 0.75);
  props::glow(brush, brush.area(), 0x000000, 0.4);
}

// The left half of the control bar. The client mirrors it for the right one.
void paintBar(Brush& brush, const Look&) {
  // The top 64 units are left to a shadow that gets denser towards the bar, so the bar itself
  // starts below them.
  Rect bar{0, 64, brush.width, brush.height - 64};
  brush.fill(Path(Rect{0, 0, brush.width, bar.y}), upright({0, 0, 1, bar.y}, kNight, kNight, 0, 0.45));
  brush.fill(Path(bar), upright(bar, kPlum, darker(kPlum, 0.6)));
  brush.fill(Path(Rect{0, bar.y, brush.width, 5}), kBrass);
}

void paintBarIcon(Brush& brush, const Look& look) {
  drawSymbol(brush, look.stSymbol, {brush.width - 94, brush.height - 94, 84, 84});
}

void paintDivider(Brush& brush, const Look&) {
  brush.box(brush.area(), 2, Paint(kBrass, 0.5));
}

void paintStation(Brush& brush, const Look& look) {
  bool fLit = look.state == State::Over;
  brush.fill(Path(brush.area()),
             fLit ? upright(brush.area(), 0xFFE9A8, 0xF0BE58) : upright(brush.area(), kCream, darker(kCream, 0.1)));
}

void paintSpeaker(Brush& brush, const Look&) {
  Rect cabinet = brush.area().grown(-6, -6);
  brush.box(cabinet, 36, upright(cabinet, kBrown, darker(kBrown, 0.45)));
  brush.rim(cabinet, 36, 8, metal(cabinet, kBrass));
  // The heights and radii are fixed, and just x follows the picture's width. The lowest cone
  // reaches down to 700 + 132 = 832, so a lower picture would cut it off.
  for (auto [y, radius] : {std::pair{140., 76.}, {390., 132.}, {700., 132.}}) {
    Point center{brush.width / 2, y};
    Rect cone = props::around(center, radius, radius);
    brush.fill(Path::ellipse(cone),
               Paint::radial(center, radius, {{0, kGrey}, {0.28, kNight}, {0.8, kPlum}, {1, kNight}}));
    brush.canvas.stroke(Path::ellipse(cone), 12, metal(cone, kBrass));
  }
}

// A backdrop of the photo booth. Its number decides its scene and colour, as on its small picture.
void paintBackdrop(Brush& brush, const Look& look) {
  constexpr const char* kScenes[] = {"skyline", "pool", "curtain", "meadow", "lobby", "hotel"};
  constexpr uint32_t kColors[] = {kBlue, kTeal, kWine, kOrange, kPurple, kPink, kGreen};
  // The name must contain "snaps_", whose six characters are skipped, and then a number that
  // counts from 1. For "snaps_9" the number is 8, which gives scene 8 % 6 = 2, the curtain, and
  // colour 8 % 7 = 1, teal. As 6 and 7 have no common divisor, a pair comes back after 42 numbers.
  int number = std::atoi(look.name.c_str() + look.name.find("snaps_") + 6) - 1;
  const char* stScene = kScenes[number % std::size(kScenes)];
  // The hotel is drawn to the real area, so this has to come before the scaling to 1160 by 870
  // that the other scenes need. It takes no colour.
  if (stScene == std::string_view("hotel")) return drawHotel(brush, brush.area());
  brush.canvas.transform(Matrix::scaling(brush.width / 1160, brush.height / 870));
  drawScene(brush, stScene, {0, 0, 1160, 870}, kColors[number % std::size(kColors)], hashOf(text(number)));
}

const Feature feature{
    Kind{"boothbackdrop", &paintBackdrop}, Kind{"thought", &paintThought},     Kind{"footshadow", &paintShadow},
    Kind{"controlbar", &paintBar},         Kind{"baricon", &paintBarIcon},     Kind{"bardivider", &paintDivider},
    Kind{"station", &paintStation},        Kind{"loudspeaker", &paintSpeaker}, RigKind{"ripple", &makeRipple},
};

}  // namespace roomsArt_cpp

std::vector<Effect> effectsOfAvatars() {
  using namespace roomsArt_cpp;
  // The empty braces are the list of copies, which the loop below fills.
  Effect appear{"shared/avatar/animations/avatar_appear_animation",
                {-45, -45, 90, 90},
                &furniture::paintSparkle,
                0.9,
                {{0, 0.3}, {.alpha = 1, .y = -50}, {.alpha = 0, .scaleX = 0.4, .turn = 60, .y = -110}},
                {},
                false,
                "avatar_appear",
                "on"};
  // The sparkles form a column from y = -50 up to -490, at most 120 to either side. Their last
  // number staggers them in the order of height, from 0 to 11 / 24.
  for (int i = 0; i < 12; ++i) appear.copies.push_back({{240 * (noise(i) - 0.5), -50. - 40 * i}, 1, 0xFFE9A8, i / 24.});

  Effect splash{"clubs/poolside/animations/pool_splash_animation",
                {-30, -200, 60, 200},
                &paintDrop,
                1.1,
                {{1, 0.3}, {1, 1.1, 1.2}, {.alpha = 0.9, .y = -60}, {.alpha = 0, .scaleX = 0.7, .y = -90}},
                {},
                false,
                "pool_splash",
                "splash_on"};
  // Eleven drops fan out from -60 to 60, both in place and in turn. The scale falls from at least
  // 1.2 in the middle to between 0.65 and 0.85 at the ends, so the splash is highest at its
  // centre.
  for (int i = -5; i <= 5; ++i)
    splash.copies.push_back({{12. * i, 0}, 1.2 - 0.11 * std::abs(i) + 0.2 * noise(i), 0xFFFFFF, 0, 12. * i});

  return {appear,
          splash,
          {"shared/avatar/animations/avatar_click_animation",
           {-130, -60, 260, 120},
           &paintRing,
           0.9,
           {{0, 0.2}, {1, 0.7}, {0, 1.1}},
           {{{}, 1, 0xFFD98A}, {{}, 0.7, 0xFFFFFF, 0.3}},
           false,
           "avatar_click",
           "on"}};
}

}  // namespace standin
