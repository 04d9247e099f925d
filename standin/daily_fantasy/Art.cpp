// The game's pictures: a stadium at night, in blue and orange.

#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/sports/Dice.h"

namespace standin::fantasy {

namespace art_cpp {

using props::polygon;

constexpr uint32_t kNavy = 0x0A1F38, kSky = 0x5A9BD8, kGold = 0xFFCB00, kWhite = 0xFFFFFF;

void line(Brush& brush, std::initializer_list<Point> points, double width, const Paint& paint) {
  Path path;
  for (Point point : points) path.fEmpty() ? path.moveTo(point) : path.lineTo(point);
  brush.canvas.stroke(path, width, paint);
}

// A background. `to=` is the colour at the bottom; with `fade=up` it becomes transparent towards the top.
void paintGround(Brush& brush, const Look& look) {
  std::string stTo = look.option("to");
  uint32_t bottom = stTo.empty() ? look.color : uint32_t(std::stoul(stTo.substr(1), nullptr, 16));
  brush.box(brush.area(), look.number("radius", 0),
            upright(brush.area(), look.color, bottom, look.option("fade").empty()));
}

void paintPanel(Brush& brush, const Look&) {
  const Rect frame{20, 4, brush.width - 40, brush.height - 24}, head{0, 0, brush.width, 178};
  brush.canvas.save();
  brush.canvas.clip(Path::roundedRect(frame, 24));
  brush.fill(Path(frame), kNavy);
  brush.fill(Path(head), upright(head, 0x6FAEE6, 0x4B8BC7));
  brush.canvas.restore();
  brush.rim(frame, 24, 3, Paint(kSky, 0.6));
}

void paintTab(Brush& brush, const Look& look) {
  const Rect rect{3, 0, brush.width - 6, brush.height + 30};
  if (look.state != standin::State::Selected)
    return brush.box(rect, 22, upright(rect, theme::mix(look.lit(look.color), kSky, 0.25), look.lit(look.color)));
  brush.box(rect, 22, upright(brush.area(), 0xD5E4F3, kWhite));
}

// A button with its sign at the right end, or with `middle=on` in the middle.
void paintKey(Brush& brush, const Look& look) {
  const Rect rect = brush.area().grown(-2, -8);
  brush.box(rect, 18,
            upright(rect, theme::mix(look.lit(look.color), kWhite, 0.15), theme::mix(look.lit(look.color), 0, 0.15)));
  bool fMiddle = !look.option("middle").empty();
  double x = fMiddle ? brush.width / 2 : brush.width - 24, y = brush.height / 2, reach = fMiddle ? 24 : 13;
  if (look.option("sign") == "next") {
    return line(brush, {{x - reach / 2, y - reach}, {x + reach / 2, y}, {x - reach / 2, y + reach}}, reach / 2, kWhite);
  }
  line(brush, {{x - reach, y}, {x + reach, y}}, 7, kWhite);
  line(brush, {{x, y - reach}, {x, y + reach}}, 7, kWhite);
}

// A dropdown. Its sign is in the corner that isn't stretched.
void paintDropdown(Brush& brush, const Look& look) {
  brush.box(brush.area(), 10, look.lit(look.color));
  brush.fill(polygon({{brush.width - 50, 46}, {brush.width - 14, 46}, {brush.width - 32, 72}}), kWhite);
}

void paintSearch(Brush& brush, const Look&) {
  const Paint grey(0x7A8796);
  brush.box(brush.area(), 16, kWhite);
  brush.canvas.stroke(Path::ellipse({28, 34, 38, 38}), 7, grey);
  line(brush, {{60, 66}, {78, 86}}, 8, grey);
  line(brush, {{brush.width - 66, 44}, {brush.width - 34, 76}}, 7, grey);
  line(brush, {{brush.width - 66, 76}, {brush.width - 34, 44}}, 7, grey);
}

void paintSport(Brush& brush, const Look& look) {
  bool fSelected = look.state == standin::State::Selected;
  const Rect rect = brush.area().grown(-3, -3);
  brush.box(rect, 26, fSelected ? upright(rect, 0x3C8AD6, 0x1B5696) : upright(rect, 0x12345A, kNavy, 0.9, 0.9));
  brush.rim(rect, 26, fSelected ? 7 : 3, fSelected ? Paint(kGold) : Paint(kSky, 0.6));
  brush.symbol(look.stSymbol, {80, 18, 100, 100});
  brush.text(look.option("says"), {20, 128, 220, 38}, {.font = theme::kPlainFont, .top = kWhite, .bottom = kWhite});
}

void paintSign(Brush& brush, const Look& look) {
  const double w = brush.width, h = brush.height;
  const std::string sign = look.option("sign");
  if (sign == "tail") brush.fill(polygon({{0, 0}, {w, 0}, {w / 2, h}}), look.color);
  if (sign == "arrow") brush.fill(polygon({{0, 0}, {w, h / 2}, {0, h}}), look.color);
  if (sign == "cap") brush.fill(polygon({{0, 90}, {w, h / 2}, {0, h - 90}}), look.color);
  if (sign == "pencil") {
    brush.fill(polygon({{8, 82}, {14, 58}, {56, 16}, {74, 34}, {32, 76}}), look.color);
    brush.fill(polygon({{61, 11}, {70, 2}, {88, 20}, {79, 29}}), look.color);
  }
  if (sign == "bin") {
    brush.box({32, 6, 26, 14}, 5, look.color);
    brush.box({6, 17, 78, 13}, 6, look.color);
    brush.fill(polygon({{14, 36}, {76, 36}, {70, 104}, {20, 104}}), look.color);
    for (double x : {29, 42, 55}) brush.fill(Path::roundedRect({x, 47, 6, 46}, 3), 0, Blend::Erase);
  }
  if (sign == "nobody") {
    brush.canvas.clip(Path::roundedRect(brush.area(), 24));
    brush.fill(Path(brush.area()), upright(brush.area(), 0xE3EAF2, 0xC3CFDD));
    brush.fill(Path::ellipse({95, 48, 110, 130}), look.color);
    brush.fill(Path::ellipse({35, 190, 230, 220}), look.color);
  }
}

// The sign for an athlete's status: a letter, or else a cross.
void paintStatus(Brush& brush, const Look& look) {
  brush.fill(Path::ellipse(brush.area()), kWhite);
  brush.fill(Path::ellipse(brush.area().grown(-4, -4)), look.color);
  if (std::string st = look.option("says"); !st.empty()) {
    return brush.text(st, brush.area().grown(-15, -15),
                      {.font = theme::kHeavyFont, .top = kWhite, .bottom = kWhite, .alphaShadow = 0});
  }
  brush.box({29, 16, 12, 38}, 2, kWhite);
  brush.box({16, 29, 38, 12}, 2, kWhite);
}

void paintNew(Brush& brush, const Look&) {
  brush.box({0, 0, brush.width - 16, brush.height}, 14, 0xE8781C);
  brush.text("NEW", {14, 12, brush.width - 44, brush.height - 24},
             {.font = theme::kHeavyFont, .top = kWhite, .bottom = kWhite, .alphaShadow = 0});
}

void paintFlare(Brush& brush, const Look&) {
  props::glow(brush, brush.area(), 0x8CC6FF, 0.35);
}

void paintLogo(Brush& brush, const Look&) {
  props::glow(brush, brush.area(), kNavy, 0.8);
  Lettering white{.font = "Arvo Bold", .top = kWhite, .bottom = 0xCFE4F8, .edge = kNavy, .widthEdge = 0.08};
  brush.text("CORBANE", {200, 34, 360, 50}, white);
  brush.text("Daily Fantasy", {40, 92, 680, 116}, props::raisedGold("Arvo Bold"));
}

void drawStands(Brush& brush, double yGround) {
  constexpr uint32_t kShirts[] = {0xD9532A, 0xF2E8CF, 0x2B74BE, 0xE0A21B, 0x9DB4CC, 0xC62F3B};
  brush.fill(Path(brush.area()), upright({0, 0, 1, yGround}, 0x06122A, 0x1A3E6B));
  sports::Dice dice({});
  for (double y = 70; y < yGround - 24; y += 17) {
    for (double x = 0; x < brush.width; x += 14 + 10 * dice.fraction()) {
      brush.fill(Path::ellipse({x, y + 5 * dice.fraction(), 11, 13}),
                 Paint(kShirts[dice.below(6)], 0.1 + 0.3 * y / yGround));
    }
  }
  for (double x = 240; x < brush.width; x += 480) {
    props::glow(brush, props::around({x, 24}, 280, 130), 0xCFE6FF, 0.35);
    for (int i = -2; i <= 2; ++i) props::bulb(brush, {x + 26 * i, 24}, 9, kWhite);
  }
  brush.fill(Path({0, yGround - 14, brush.width, 14}), kNavy);
}

// A court, a diamond or a field, seen from the side line, in front of the stands.
void paintArena(Brush& brush, const Look& look) {
  constexpr double kYGround = 170, kMiddle = 1440;
  const Rect ground{0, kYGround, brush.width, brush.height - kYGround};
  const Paint chalk(kWhite, 0.75);
  bool fCourt = look.has("basketball");
  drawStands(brush, kYGround);
  brush.fill(Path(ground), fCourt ? upright(ground, 0xC98C48, 0x96602C) : upright(ground, 0x2F9A4C, 0x1B6A33));
  auto across = [&](double x, double spread) {
    return Point{kMiddle + (x - kMiddle) * spread, spread > 1 ? brush.height : kYGround};
  };
  for (double x = 0; x < brush.width; x += 320) {
    brush.fill(polygon({across(x, 1), across(x + 160, 1), across(x + 160, 1.6), across(x, 1.6)}), Paint(kWhite, 0.06));
  }
  if (fCourt) {
    line(brush, {across(kMiddle, 1), across(kMiddle, 1.6)}, 6, chalk);
    for (double x : {140.0, kMiddle, 2740.0})
      brush.canvas.stroke(Path::ellipse(props::around({x, 225}, x == kMiddle ? 230 : 620, 40)), 6, chalk);
  } else if (look.has("baseball")) {
    brush.fill(Path::ellipse(props::around({kMiddle, 250}, 560, 68)), 0xB9824C);
    brush.fill(polygon({{kMiddle, 198}, {kMiddle + 380, 236}, {kMiddle, 290}, {kMiddle - 380, 236}}), 0x2A8C45);
    line(brush, {{500, kYGround}, {kMiddle, 296}, {2380, kYGround}}, 5, chalk);
    for (Point base : {Point{kMiddle, 196}, {kMiddle + 400, 236}, {kMiddle - 400, 236}})
      brush.fill(Path::ellipse(props::around(base, 18, 6)), kWhite);
  } else {
    for (double x = 0; x <= brush.width; x += 160) line(brush, {across(x, 1), across(x, 1.6)}, 5, chalk);
  }
  const Rect foot{0, 250, brush.width, 151};
  brush.fill(Path(foot), upright(foot, 0x1B0E0C, 0x1B0E0C, 0, 1));
}

const Feature feature{
    Kind{"fantasy_ground", &paintGround},     Kind{"fantasy_panel", &paintPanel},
    Kind{"fantasy_tab", &paintTab},           Kind{"fantasy_key", &paintKey},
    Kind{"fantasy_dropdown", &paintDropdown}, Kind{"fantasy_search", &paintSearch},
    Kind{"fantasy_sport", &paintSport},       Kind{"fantasy_sign", &paintSign},
    Kind{"fantasy_status", &paintStatus},     Kind{"fantasy_new", &paintNew},
    Kind{"fantasy_flare", &paintFlare},       Kind{"fantasy_logo", &paintLogo},
    Kind{"fantasy_arena", &paintArena},
};

}  // namespace art_cpp

}  // namespace standin::fantasy
