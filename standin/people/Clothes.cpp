#include <cmath>

#include "standin/art/Theme.h"
#include "standin/people/Fitting.h"

// The body and what covers it. A limb, or the trunk, is drawn whole and then cut at its joints.

namespace standin::people {

namespace clothes_cpp {

using namespace dye;
using theme::darker;
using theme::lighter;
constexpr Kavatarcolor kSkin = Kavatarcolor::Skin;
const Ink kCrease{0x2A0A24, 0.32};

// The body

struct Heights {
  double neck, chest, waist, hip, crotch;
};
Heights heights(const Fitting& f) {
  return f.fMale ? Heights{461, 414, 312, 274, 246} : Heights{453, 406, 324, 284, 256};
}

// clang-format off
Solid trunk(const Fitting& f) {
  if (f.fMale) return f.solid({{240, 44, 22, 1}, {258, 47, 25, 2}, {276, 48, 28, 3}, {300, 45, 27, 1}, {330, 44, 26}, {365, 46, 27, -1},
                               {400, 51, 30, -2}, {428, 56, 28, -2}, {443, 58, 24}, {452, 52, 21, 1}, {460, 33, 18, 1}, {467, 16, 16, 1}, {474, 15, 15, 1}});
  return f.solid({{250, 43, 22, 2}, {268, 45.5, 26, 4}, {285, 46, 29, 5}, {305, 42, 27, 4}, {326, 34, 23, 1}, {347, 30, 21}, {372, 33, 22, -1}, {390, 38, 27, -4},
                  {405, 41, 30, -5}, {423, 43, 24, -1}, {437, 45, 20, 1}, {445, 41, 17, 2}, {452, 24, 14, 1}, {459, 11.5, 11.5, 1}, {466, 11, 11, 1}});
}

// Both are the left one.
Solid arm(const Fitting& f) {
  if (f.fMale) return f.solid({{262, 8, 8.5, 4, 66}, {277, 8.3, 8.8, 5, 65}, {305, 10.5, 11, 10, 61.5}, {335, 13, 13.3, 15.5, 57.7}, {357, 12.5, 13, 19, 55},
                               {385, 14, 15, 13, 51.5}, {412, 15.5, 17, 7, 46.5}, {431, 16, 17, 2.5, 43.5}, {442, 13, 14, 1, 41}, {448, 7, 8, 0, 38.5}, {449.5, 0, 0, 0, 37}});
  return f.solid({{262, 6.3, 6.8, 2, 59}, {277, 6.5, 7, 3, 58}, {305, 8.2, 8.6, 8, 54.3}, {334, 10.3, 10.6, 13.5, 50.5}, {354, 10, 10.3, 17, 48},
                  {382, 11, 11.8, 11.5, 48}, {410, 12, 13, 6, 47.5}, {428, 12.5, 13.5, 2, 46.3}, {437.5, 10, 11, 1, 44.5}, {442, 5.5, 6, 0, 42.7}, {443, 0, 0, 0, 41.5}});
}

Solid leg(const Fitting& f) {
  if (f.fMale) return f.solid({{16, 10, 11, 0, 24}, {36, 10, 11, 0, 24}, {70, 12, 13, 1, 24}, {122, 16.5, 18, 3, 24}, {152, 15.5, 16.5, 1, 24}, {172, 16, 16.5, 0, 24},
                               {205, 19.5, 21, 0, 24}, {245, 23, 24.5, 1, 24}, {274, 23.5, 25, 1, 24}, {300, 20, 22, 1, 22}});
  return f.solid({{16, 8, 9, 0, 22}, {38, 8, 9, 0, 22}, {70, 10, 11, 1, 22}, {120, 14.5, 16, 3, 22}, {148, 13.5, 14.5, 1, 22}, {168, 14, 14.5, 0, 22},
                  {205, 18, 19.5, 0, 22}, {252, 22.5, 24.5, 1, 22}, {284, 23.5, 25, 2, 22}, {310, 18, 20, 2, 19}});
}
// clang-format on

struct Side {
  const char* stName;
  double sign;
  Marker armUpper, armLower, hand, legUpper, legLower, shoe;

  Solid of(const Solid& left) const { return sign > 0 ? left : left.mirrored(); }
  std::string named(const char* stPart) const { return std::string(stPart) + stName; }
};
using enum Marker;
constexpr Side kSides[] = {
    {"_left", 1, ArmUpperLeft, ArmLowerLeft, HandLeft, LegUpperLeft, LegLowerLeft, ShoeLeft},
    {"_right", -1, ArmUpperRight, ArmLowerRight, HandRight, LegUpperRight, LegLowerRight, ShoeRight}};

Line between(double cFrom, double cTo) {
  return box(-200, -cTo, 200, -cFrom);
}

Line ball(const Solid& solid, double c) {
  return oval(solid.middle(c), solid.radius(c), solid.radius(c));
}

// A piece that ends in round caps, so that joints stay closed when they bend.
Sketch piece(const Sketch& whole, const Lines& region, Sketch beneath = {}) {
  beneath.clip(region);
  beneath.add(whole);
  beneath.unclip();
  return beneath;
}

// Of two pieces at a joint, the one that lies beneath has the line around it.
Sketch capOutline(const Solid& solid, double c, const Ink& ink) {
  Sketch sketch;
  sketch.outline({ball(solid.grown(-0.2), c)}, edgeOf(ink));
  return sketch;
}

// Cloth

enum class Weave { Plain, Stripes, Dots, Check, Flowers, Sequins, Ribs, Pleats };

struct Cloth {
  Ink ink;
  Weave weave = Weave::Plain;
  uint32_t accent = kLinen;
};

Line blossom() {
  Line line;
  for (double deg = 0; deg < 360; deg += 12) {
    line.push_back(Point{std::sin(deg * kDegree), std::cos(deg * kDegree)} *
                   (3.6 + 4.4 * std::fabs(std::sin(2.5 * deg * kDegree))));
  }
  return line;
}

void weave(Sketch& sketch, const Solid& solid, const Cloth& cloth, const Rect& reach) {
  double low = -reach.bottom() - 8, high = -reach.y + 8;
  double girth = 2 * M_PI * solid.radius(std::min((low + high) / 2, solid.top() - 20));
  auto rows = [&](double step, auto each) {
    for (int row = int(low / step); row * step < high; ++row) each(row, row * step);
  };
  auto columns = [&](double step, double shift, auto each) {
    int count = std::max(3, int(girth / step));
    for (int i = 0; i < count; ++i) each(360 * (i + shift) / count);
  };
  auto scattered = [&](double step, const Line& shape) {
    Lines all;
    rows(step * 0.8, [&](int row, double c) {
      columns(step, row % 2 / 2., [&](double deg) { all = std::move(all) + solid.decal({deg, c}, shape); });
    });
    return all;
  };
  auto level = [&](double step) {
    Lines all;
    rows(step, [&](int, double c) { all = std::move(all) + solid.grown(3).ringAt(c); });
    return all;
  };
  auto upright = [&](double step) {
    Lines all;
    columns(step, 0.5, [&](double deg) { all = std::move(all) + solid.seam({{deg, low}, {deg, high}}); });
    return all;
  };
  switch (cloth.weave) {
    case Weave::Plain:
      return;
    case Weave::Stripes:
      return sketch.stroke(level(17), 6.5, cloth.accent);
    case Weave::Dots:
      return sketch.fill(scattered(21, oval({}, 3.2, 3.2)), cloth.accent);
    case Weave::Check:
      sketch.stroke(level(22), 9, {0x1A0A20, 0.28});
      return sketch.stroke(upright(22), 9, {0x1A0A20, 0.28});
    case Weave::Flowers:
      sketch.fill(scattered(32, blossom()), cloth.accent);
      return sketch.fill(scattered(32, oval({}, 2.2, 2.2)), 0xF3A23A);
    case Weave::Sequins:
      sketch.fill(scattered(11, star({}, 2, 2, 1)), {cloth.accent, 0.5});
      return sketch.fill(scattered(37, star({}, 5.5, 4, 0.25)), 0xFFFFFF);
    case Weave::Ribs:
      return sketch.stroke(upright(8), 1, {0x2A0A24, 0.13});
    case Weave::Pleats:
      return sketch.stroke(upright(22), 1.3, kCrease);
  }
}

// Fills an area of a solid, and leaves the sketch clipped to it for details.
void cover(Sketch& sketch, const Solid& solid, const Lines& area, const Cloth& cloth, bool fOutline = true) {
  if (fOutline) sketch.outline(area, edgeOf(cloth.ink));
  sketch.fill(area, cloth.ink);
  sketch.clip(area);
  weave(sketch, solid, cloth, boundsOf(area));
}

void finish(Sketch& sketch, const Solid& solid) {
  solid.shade(sketch);
  sketch.unclip();
}

void tube(Sketch& sketch, const Solid& solid, double cFrom, double cTo, const Cloth& cloth) {
  cover(sketch, solid, {solid.outline(cFrom, cTo)}, cloth);
  finish(sketch, solid);
}

// Tops

// The right half of an edge, from the middle outwards; heights count from the root of the neck, widths are a woman's.
const Line kCrew{{0, -11}, {10, -8}, {16, 0}, {16, 12}}, kVee{{0, -30}, {0, -30}, {11, -13}, {17, 0}, {17, 12}},
    kScoop{{0, -28}, {14, -24}, {23, -10}, {25, 12}}, kNape{{0, 1}, {10, 2}, {15, 4}, {15, 12}},
    kStraps{{0, -32}, {12, -27}, {21, -17}, {21, -17}, {22, 12}, {22, 12},
            {30, 12}, {30, 12},  {30, -18}, {35, -32}, {46, -40}},
    kSweetheart{{0, -38}, {0, -38}, {9, -30}, {22, -27}, {36, -33}, {46, -40}},
    kOpenFront{{9, -200}, {9, -200}, {8, -110}, {12, -50}, {19, -8}, {19, 12}},
    kButtoned{{13, -200}, {13, -200}, {0, -125}, {0, -125}, {0, -92}, {0, -92}, {14, -42}, {19, -8}, {19, 12}};

// What a top's details are drawn with.
struct Tailor {
  Fitting& f;
  Sketch& sketch;
  Solid solid;
  Heights at;

  // From a drawing in the measures of the edges above.
  Line fitted(const Line& drawing) const { return mapped(drawing, {f.fMale ? 1.2 : 1, 0, 0, 1, 0, at.neck}); }
  Lines front(const Line& drawing) const { return solid.patch(solid.front(fitted(drawing))); }
  Lines back(const Line& drawing) const { return solid.patch(solid.back(fitted(drawing))); }
  Lines both(const Line& right) const { return front(right) + front(mapped(right, Matrix::scaling(-1, 1))); }
  Lines seam(const Line& drawing) const { return solid.seam(solid.front(fitted(drawing), false)); }
  Lines seams(const Line& right) const { return seam(right) + seam(mapped(right, Matrix::scaling(-1, 1))); }

  void buttons(double from, double to, int count, uint32_t color) const {
    for (int i = 0; i < count; ++i) {
      sketch.shape(solid.decal({0, at.neck + from + (to - from) * i / std::max(count - 1, 1)}, oval({}, 1.9, 1.9)),
                   color, 0.6);
    }
  }
  void placket(double to, uint32_t colorButtons) const {
    sketch.stroke(seam({{3.5, -14}, {3.5, to}}), 1, kCrease);
    buttons(-26, to + 10, int(-to / 26), colorButtons);
  }
  void collar(uint32_t color) const {
    sketch.shape(back(symmetric({{0, 7}, {30, 7}, {22, 0}, {0, -2}})) +
                     both({{0, -14}, {12, -24}, {24, -3}, {24, 7}, {13, 7}, {10, -3}}),
                 color, 1.1);
  }
  void lapels(uint32_t color, double to) const {
    sketch.shape(
        back(symmetric({{0, 9}, {30, 9}, {26, -2}, {0, -4}})) +
            both({{to < -80 ? 0. : 11., to}, {29, -30}, {23, -23}, {30, -17}, {25, 2}, {18, 7}, {18, -8}, {13, -42}}),
        color, 1.1);
  }
  void band(double cFrom, double cTo, const Cloth& cloth) const { tube(sketch, solid.grown(0.3), cFrom, cTo, cloth); }
};

struct Top {
  Cloth cloth;
  const Line& neckline = kCrew;
  double sleeve = 0.3;  // of the arm
  double hem = -16;     // from the waist
  double ease = 1.5;
  std::optional<Cloth> clothSleeves;
  std::optional<uint32_t> cuffs;
  bool fCoat = false;
};

void putArms(Fitting& f, const Top& top, int layer) {
  Cloth cloth = top.clothSleeves.value_or(top.cloth);
  for (const Side& side : kSides) {
    Solid bare = side.of(arm(f)), sleeve = bare.grown(top.ease + 0.5);
    double elbow = f.joint(side.armLower).c, wrist = f.joint(side.hand).c;
    double cuff = bare.top() + (wrist + 5 - bare.top()) * top.sleeve;
    if (top.sleeve < 0.5) sleeve = sleeve.flared(430, 0.02);
    Sketch whole;
    if (f.fSkin && !top.fCoat) tube(whole, bare, bare.bottom(), std::min(cuff + 9, bare.top()), {kSkin});
    whole = piece(whole, {between(wrist, 500), ball(bare, wrist)});
    if (top.sleeve > 0) tube(whole, sleeve, cuff, sleeve.top(), cloth);
    if (top.cuffs) tube(whole, sleeve.grown(0.3), cuff, cuff + 8, {*top.cuffs});

    bool fCovered = cuff < elbow;
    const Solid& outer = fCovered ? sleeve : bare;
    Sketch line =
        fCovered || (f.fSkin && !top.fCoat) ? capOutline(outer, elbow, fCovered ? cloth.ink : kSkin) : Sketch();
    Lines region{between(elbow, 500), ball(outer, elbow)};
    if (side.sign * f.facing() < 0 && !f.fSide()) {
      // The near shoulder grows out of the chest without a line.
      double x = bare.middle(435).x + f.facing() * 4;
      region = {between(elbow, 416), ball(outer, elbow), box(x, -500, x - f.facing() * 100, -400),
                (top.sleeve > 0 ? sleeve : bare).grown(-0.4).outline(400, 460)};
    }
    f.put(side.named("arm"), side.armUpper, layer, piece(whole, region, line));
    f.put(side.named("forearm"), side.armLower, layer, piece(whole, {between(200, elbow), ball(outer, elbow)}));
  }
}

void putNeck(Fitting& f) {
  double root = heights(f).neck, width = f.fMale ? 15.5 : 11.5;
  Solid neck = f.solid(
      {{root - 10, width + 1, width + 1, 1}, {root + 12, width, width, 1}, {root + 44, width + 1, width + 1, 2}});
  Sketch sketch;
  cover(sketch, neck, {neck.outline()}, {kSkin});
  if (!f.fBack()) sketch.fill({oval({f.facing() * 8, -root - 26}, 30, 18)}, {0x3A0C34, 0.2});
  finish(sketch, neck);
  f.put("neck", Neck, 10, sketch);
}

void putTop(Fitting& f, const Top& top, void (*details)(const Tailor&) = nullptr) {
  Solid bare = trunk(f);
  Sketch whole;
  Tailor tailor{f, whole, bare.grown(top.ease), heights(f)};
  const Heights& at = tailor.at;
  if (top.ease > 2.5) tailor.solid = tailor.solid.flared(385, 0);
  double hem = at.waist + top.hem - at.neck;
  if (f.fSkin && !top.fCoat) {
    putNeck(f);
    // Only where it shows: beneath cloth it would gleam through at the edges of the pieces.
    Lines skin{bare.outline(at.neck - 50, at.neck + 4)};
    if (top.hem > 0) skin.push_back(bare.outline(at.waist, at.waist + top.hem + 4));
    // No line where the neck and the arms grow from it.
    whole.clip({between(200, at.neck - 34), box(-200, -at.neck - 2, -13, 9 - at.neck),
                box(13, -at.neck - 2, 200, 9 - at.neck)});
    whole.outline(skin, edgeOf(kSkin));
    whole.unclip();
    cover(whole, bare, skin, {kSkin}, false);
    whole.stroke(tailor.seams(curve("M6 -11 Q13 -8 22 -9")) +
                     tailor.seam({{0, at.waist + 12 - at.neck}, {0, at.waist + 15 - at.neck}}),
                 1, kCrease);
    finish(whole, bare);
  }
  auto half = [&](const Line& edge) {
    Line line = spline(edge);
    for (Point& point : line) point.y = std::clamp(point.y, hem, 4.);
    line.insert(line.end(), {{70, line.back().y}, {70, hem}, {line[0].x, hem}});
    return line;
  };
  bool fBareBack = &top.neckline == &kStraps || &top.neckline == &kSweetheart;
  Lines area = (top.fCoat ? tailor.both(half(top.neckline)) : tailor.front(symmetric(half(top.neckline)))) +
               tailor.back(symmetric(half(fBareBack ? top.neckline : kNape)));
  cover(whole, tailor.solid, area, top.cloth);
  if (!f.fMale && !top.fCoat) whole.stroke(tailor.seams(curve("M11 -64 Q22 -70 31 -61")), 1.2, {0x2A0A24, 0.2});
  finish(whole, tailor.solid);
  if (details) details(tailor);

  int layer = top.fCoat ? 90 : 40;
  double cut = f.joint(TorsoUpper).c;
  Line cap = oval(bare.middle(cut), tailor.solid.radius(cut), 22);
  f.put("waist", TorsoLower, layer, piece(whole, {between(200, cut + 4), cap}));
  f.put("chest", TorsoUpper, layer, piece(whole, {between(cut, 520), cap}));
  putArms(f, top, layer);
}

void drawTee(Fitting& f) {
  putTop(f, {{f.color}}, [](const Tailor& t) {
    t.sketch.stroke(t.seams(curve("M0 -15 Q15 -14 20 -1")), 1, kCrease);
    t.sketch.fill(t.front(mapped(star({}, 17, 5, 0.45), {t.f.fMale ? 0.85 : 1, 0, 0, -1, 0, -50})), t.f.accent);
  });
}

void drawStriped(Fitting& f) {
  putTop(f, {{f.color, Weave::Stripes, f.accent}, f.fMale ? kCrew : kScoop, f.fMale ? 1 : 0.75});
}

void drawHoodie(Fitting& f) {
  putTop(f, {{f.color}, kCrew, 1, -26, 3.5, {}, darker(f.color, 0.15)}, [](const Tailor& t) {
    double hem = t.at.waist - 26;
    t.band(hem, hem + 9, {darker(t.f.color, 0.15), Weave::Ribs});
    double low = hem + 14 - t.at.neck;
    t.sketch.stroke(t.seams({{0, low}, {25, low}, {25, low + 12}, {16, low + 34}, {0, low + 34}}), 1.3, kCrease);
    t.sketch.stroke(t.seams(curve("M7 -16 Q10 -32 8 -50")), 2, t.f.accent);
    Tailor hood{t.f, t.sketch, t.solid.grown(4), t.at};
    t.sketch.shape(hood.both(curve("M0 -22 Q24 -21 37 -3 L37 6 L16 6 Q13 -9 0 -13")) +
                       hood.back(symmetric(curve("M0 6 L37 6 L37 -3 Q30 -42 0 -48"))),
                   lighter(t.f.color, 0.12));
  });
}

void drawTurtleneck(Fitting& f) {
  putTop(f, {{f.color, Weave::Ribs}, kNape, 1, 0}, [](const Tailor& t) {
    double width = t.f.fMale ? 18 : 14.5;
    tube(t.sketch, t.f.solid({{400, width, width, 1}, {500, width, width, 1}}), t.at.neck + 1, t.at.neck + 16,
         {t.f.color, Weave::Ribs});
  });
}

void drawBlouse(Fitting& f) {
  putTop(f, {{f.color, Weave::Dots, f.accent}, kCrew, 0.26, 0, 2.2, {}, f.accent}, [](const Tailor& t) {
    t.buttons(-34, -112, 4, t.f.accent);
    t.sketch.shape(t.both(curve("M0 -11 C2 -28 28 -24 25 -1 L16 6 Q13 -8 0 -11")), t.f.accent, 1.1);
  });
}

void drawTank(Fitting& f) {
  putTop(f, {{f.color}, kStraps, 0, -8, 1});
}

void drawSequinTop(Fitting& f) {
  putTop(f, {{f.color, Weave::Sequins, f.accent}, kStraps, 0, 30, 1});
}

void drawWrapTop(Fitting& f) {
  putTop(f, {{f.color}, kVee, 0.75, -6}, [](const Tailor& t) {
    t.sketch.stroke(t.seam(curve("M0 -30 Q-14 -70 -28 -108")), 1.3, edgeOf(t.f.color));
    t.band(337, 348, {darker(t.f.color, 0.2)});
    t.sketch.shape(t.solid.decal({-45, 342}, lock({}, {-8, 12}, {-5, 32}, 9, 0.7)) +
                       t.solid.decal({-45, 342}, lock({}, {7, 10}, {8, 27}, 9, 0.7)),
                   darker(t.f.color, 0.2), 1.1);
  });
}

void drawPolo(Fitting& f) {
  putTop(f, {{f.color}, kCrew, 0.32, -14, 1.5, {}, f.accent}, [](const Tailor& t) {
    t.placket(-54, t.f.accent);
    t.sketch.fill(t.front(star({24, -46}, 4.5, 2, 0.7)), t.f.accent);
    t.collar(t.f.accent);
  });
}

void drawShirtAndTie(Fitting& f) {
  putTop(f, {{f.color}, kCrew, 1, 0, 1.5, {}, f.color}, [](const Tailor& t) {
    t.sketch.stroke(t.seam({{18, -42}, {18, -60}, {32, -60}, {32, -42}, {18, -42}}), 1, kCrease);
    t.sketch.shape(t.front(symmetric({{0, -20}, {2.5, -20}, {7, -108}, {0, -120}})), t.f.accent, 1);
    t.sketch.shape(t.front(symmetric({{0, -11}, {5, -11}, {3, -23}, {0, -23}})), t.f.accent, 1);
    t.collar(t.f.color);
  });
}

void drawHolidayShirt(Fitting& f) {
  putTop(f, {{f.color, Weave::Flowers, f.accent}, kVee, 0.38, -26, 2.6}, [](const Tailor& t) {
    t.sketch.stroke(t.seam({{0, -30}, {0, -174}}), 1.1, edgeOf(t.f.color));
    t.sketch.shape(t.both({{0, -32}, {20, -24}, {16, -17}, {27, -12}, {21, 5}, {15, 6}, {11, -13}}), t.f.color, 1.1);
  });
}

void drawCheckShirt(Fitting& f) {
  putTop(f, {{f.color, Weave::Check}, kCrew, 0.7, -22, 2, {}, lighter(f.color, 0.35)}, [](const Tailor& t) {
    t.placket(t.at.waist - 20 - t.at.neck, kLinen);
    t.collar(t.f.color);
  });
}

void bowTie(const Tailor& t, uint32_t color) {
  t.sketch.shape(t.both({{0, -14}, {11, -8}, {11, -22}, {0, -17}}), color, 0.9);
  t.sketch.shape(t.front(oval({0, -15.5}, 2.5, 3.2)), color, 0.9);
}

void drawWaistcoat(Fitting& f) {
  putTop(f, {{kLinen}, kCrew, 1, 0, 1.5, {}, kLinen}, [](const Tailor& t) {
    double hem = t.at.waist - t.at.neck;
    Lines area = t.both({{0, -66},
                         {17, -8},
                         {18, 4},
                         {33, -2},
                         {32, -40},
                         {46, -62},
                         {70, -62},
                         {70, hem},
                         {30, hem - 2},
                         {10, hem - 14},
                         {0, hem - 2}}) +
                 t.back(symmetric({{0, 0}, {18, 4}, {33, -2}, {32, -40}, {46, -62}, {70, -62}, {70, hem}, {0, hem}}));
    cover(t.sketch, t.solid, area, {t.f.color});
    t.sketch.stroke(t.seam({{0, -66}, {0, hem}}) + t.seams({{14, -118}, {29, -115}}), 1.2, edgeOf(t.f.color));
    finish(t.sketch, t.solid);
    t.buttons(-76, hem + 10, 4, kGilt);
    t.collar(kLinen);
    bowTie(t, kSoot);
  });
}

// Coats

void drawBlazer(Fitting& f) {
  putTop(f, {{f.color}, kButtoned, 0.97, -44, 4.2, {}, {}, true}, [](const Tailor& t) {
    t.sketch.stroke(t.seams({{20, -140}, {35, -138}}) + t.seam({{0, -92}, {0, -125}}), 1.5, edgeOf(t.f.color));
    t.sketch.shape(t.front({{26, -58}, {29, -49}, {33, -53}, {36, -49}, {38, -57}}), t.f.accent, 0.7);
    t.lapels(lighter(t.f.color, 0.13), -92);
    t.buttons(-99, -118, 2, kGilt);
  });
}

void drawLeatherJacket(Fitting& f) {
  putTop(f, {{f.color}, kOpenFront, 0.97, -8, 4.2, {}, darker(f.color, 0.25), true}, [](const Tailor& t) {
    t.sketch.stroke(t.seams({{12, -70}, {11, -132}}) + t.seams({{22, -100}, {29, -120}}), 1.6, 0xCFD3DC);
    t.lapels(lighter(t.f.color, 0.16), -66);
  });
}

void drawVarsityJacket(Fitting& f) {
  putTop(f, {{f.color}, kOpenFront, 0.97, -20, 4.2, Cloth{kLinen}, f.color, true}, [](const Tailor& t) {
    double hem = t.at.waist - 20 - t.at.neck;
    t.sketch.fill(t.both(box(10, hem + 3, 70, hem + 7)) + t.back(box(-70, hem + 3, 70, hem + 7)), kLinen);
    t.sketch.stroke(t.seam(curve("M33 -38 C19 -30 19 -62 33 -54")), 4, kGilt);
    t.sketch.fill(t.back(mapped(star({}, 22, 5, 0.45), {0.9, 0, 0, -1, 0, -56})), kGilt);
  });
}

// Bottoms

struct Legs {
  Cloth cloth;
  double hem = 32;
  double ease = 1.5;
  double slope = -1;  // how it widens below the thigh; at -1 it follows the leg
  void (*details)(const Fitting&, Sketch&, const Solid&, double sign) = nullptr;
};

void putLegs(Fitting& f, const Legs& legs) {
  for (const Side& side : kSides) {
    Solid bare = side.of(leg(f)),
          cloth = bare.grown(legs.ease).flared(legs.slope < 0 ? 150 : 215, std::max(legs.slope, -0.035));
    double hip = f.joint(side.legUpper).c, knee = f.joint(side.legLower).c;
    bool fLong = legs.hem < knee;
    Sketch whole;
    if (f.fSkin && !fLong) tube(whole, bare, 100, bare.top(), {kSkin});
    cover(whole, cloth, {cloth.outline(legs.hem, cloth.top())}, legs.cloth);
    if (legs.details) legs.details(f, whole, cloth, side.sign);
    finish(whole, cloth);

    const Solid& outer = fLong ? cloth : bare;
    f.put(side.named("thigh"), side.legUpper, 30,
          piece(whole, {between(knee, hip), ball(outer, knee), ball(cloth, hip)},
                capOutline(cloth.grown(-0.6), hip, legs.cloth.ink)));
    if (fLong) {
      f.put(side.named("shin"), side.legLower, 30,
            piece(whole, {between(0, knee), ball(cloth, knee)}, capOutline(cloth, knee, legs.cloth.ink)));
    }
  }
}

void putTrousers(Fitting& f, const Legs& legs, std::optional<uint32_t> belt, bool fPockets = true) {
  putLegs(f, legs);
  Sketch sketch;
  Tailor t{f, sketch, trunk(f).grown(std::min(legs.ease, 1.4)), heights(f)};
  const Heights& at = t.at;
  double low = at.hip - 10, waist = at.waist - at.neck;
  Lines area{
      t.solid.outline(low, at.waist),
      oval(t.solid.middle(low), t.solid.radius(low), low - at.crotch),
  };
  // It reaches up under the top, for when the trunk bends.
  if (f.fSkin) area.push_back(oval(t.solid.middle(at.waist - 4), t.solid.radius(at.waist) - 3, 18));
  // The legs go on from it without a line.
  sketch.clip({between(low, 400)});
  sketch.outline({area[0]}, edgeOf(legs.cloth.ink));
  sketch.unclip();
  cover(sketch, t.solid, area, legs.cloth, false);
  if (fPockets) {
    sketch.stroke(t.seams(mapped(curve("M21 -9 Q22 -27 38 -29"), Matrix::translation(0, waist))) +
                      t.seam(mapped(curve("M0 -9 L0 -62"), Matrix::translation(0, waist))),
                  1.2, kCrease);
    for (double sign : {-1, 1}) {
      Line pocket =
          mapped(Line{{9, -20}, {30, -20}, {29, -38}, {19, -43}, {10, -38}, {9, -20}}, {sign, 0, 0, 1, 0, at.waist});
      sketch.stroke(t.solid.seam(t.solid.back(pocket, false)), 1.2, kCrease);
    }
  }
  finish(sketch, t.solid);
  t.band(at.waist - 9, at.waist + 1, {belt ? Ink(*belt) : legs.cloth.ink});
  if (belt) sketch.shape(t.solid.decal({0, at.waist - 4.5}, box(-5.5, -4, 5.5, 4)), kGilt, 0.9);
  f.put("hips", Pelvis, 30, sketch);
}

// It hangs from the pelvis and can't follow the legs, so they wear the same cloth beneath it.
void putSkirt(Fitting& f, const Cloth& cloth, double hem, double slope, std::optional<uint32_t> trim = {}) {
  // From the side a stride would show a long one as a third leg: there it is all on the legs, as if it were slit.
  bool fLong = hem < 150, fSlit = fLong && f.fSide();
  auto border = [](const Fitting& f, Sketch& sketch, const Solid& cloth, double) {
    sketch.stroke(cloth.ringAt(33), 4, f.accent);
  };
  putLegs(f, fSlit ? Legs{cloth, hem, 3, 0.17, border} : Legs{cloth, hem + 12, 1, fLong ? 0.05 : -1});
  double width = 49 + (280 - hem) * slope, depth = 32 + (280 - hem) * slope * 1.15;
  Solid skirt =
      f.solid({{hem, width, depth, 3}, {282, 48.5, 31.5, 5}, {305, 43.5, 28.5, 4}, {326, 35, 24, 1}, {340, 31, 21.5}});
  Line edge{{-180, 326}, {180, 326}};
  for (int deg = 180; deg >= -180; deg -= 5)
    edge.push_back({double(deg), hem + (slope > 0.1 ? 2 * std::cos(deg * M_PI / 20) : 0)});
  Lines area = skirt.patch(edge);
  Sketch sketch;
  if (f.fSkin) sketch.fill({oval(skirt.middle(320), skirt.radius(326) - 3, 18)}, cloth.ink);
  cover(sketch, skirt, area, cloth);
  if (trim) sketch.stroke(skirt.seam(mapped(Line(edge.begin() + 2, edge.end()), Matrix::translation(0, 7))), 4, *trim);
  for (int deg = -160; slope > 0.1 && cloth.weave != Weave::Pleats && deg < 180; deg += 40) {
    sketch.fill(skirt.patch({{deg - 5., hem - 4}, {deg + 5., hem - 4}, {double(deg), 292}}), {0x3A0C34, 0.13});
  }
  finish(sketch, skirt);

  // The client takes a part of this name away from somebody who sits.
  if (!fSlit) f.put("skirt_gap", Pelvis, 35, sketch);
  f.put("hips", Pelvis, 30, piece(sketch, {between(276, 400), oval(skirt.middle(276), skirt.radius(276), 22)}));
}

void outerSeam(const Fitting& f, Sketch& sketch, const Solid& cloth, double sign) {
  sketch.stroke(cloth.seam({{sign * 80, 20}, {sign * 80, 290}}), 1, {f.accent, 0.7});
  sketch.stroke(cloth.ringAt(38), 12, {0xFFFFFF, 0.25});
  sketch.stroke(cloth.ringAt(44), 1, kCrease);
}

void drawJeans(Fitting& f) {
  putTrousers(f, {{f.color}, 34, 1.4, -1, &outerSeam}, 0x6B3F26);
}

void drawSlacks(Fitting& f) {
  auto crease = [](const Fitting&, Sketch& sketch, const Solid& cloth, double) {
    sketch.stroke(cloth.seam({{0, 20}, {0, 250}}), 1.1, {0x2A0A24, 0.22});
  };
  putTrousers(f, {{f.color}, 28, 1.4, f.fMale ? -1 : 0.005, crease}, kSoot);
}

void drawShorts(Fitting& f) {
  auto cuff = [](const Fitting& f, Sketch& sketch, const Solid& cloth, double) {
    sketch.stroke(cloth.ringAt(f.fMale ? 197 : 232), 9, {0xFFFFFF, 0.3});
  };
  putTrousers(f, {{f.color}, f.fMale ? 193. : 228., 1.6, f.fMale ? 0. : -1., cuff}, 0x6B3F26);
}

void drawTrackPants(Fitting& f) {
  auto stripe = [](const Fitting& f, Sketch& sketch, const Solid& cloth, double sign) {
    sketch.fill(cloth.patch(box(sign * 50, 20, sign * 64, 300)) + cloth.patch(box(sign * 76, 20, sign * 92, 300)),
                f.accent);
  };
  putTrousers(f, {{f.color}, 34, 1.4, -1, stripe}, {}, false);
}

void drawPleatedSkirt(Fitting& f) {
  putSkirt(f, {f.color, Weave::Pleats}, 218, 0.2, f.accent);
}

void drawPencilSkirt(Fitting& f) {
  putSkirt(f, {f.color}, 196, 0);
}

void drawFlowerSkirt(Fitting& f) {
  putSkirt(f, {f.color, Weave::Flowers, f.accent}, 186, 0.2);
}

// Dresses

void sash(const Tailor& t) {
  t.band(321, 333, {t.f.accent});
}

void drawSummerDress(Fitting& f) {
  putSkirt(f, {f.color, Weave::Dots, f.accent}, 190, 0.24, f.accent);
  putTop(f, {{f.color, Weave::Dots, f.accent}, kStraps, 0, 0, 1}, &sash);
}

void drawCocktailDress(Fitting& f) {
  putSkirt(f, {f.color, Weave::Sequins, f.accent}, 212, 0.02);
  putTop(f, {{f.color, Weave::Sequins, f.accent}, kScoop, 0.16, 0, 1}, &sash);
}

void drawJumpsuit(Fitting& f) {
  putTrousers(f, {{f.color}, 26, 1.2, 0.05}, {}, false);
  putTop(f, {{f.color}, kVee, 0, 0, 1}, &sash);
}

void drawGown(Fitting& f) {
  putSkirt(f, {f.color}, 26, 0.11, f.accent);
  putTop(f, {{f.color}, kSweetheart, 0, 0, 1}, [](const Tailor& t) {
    sash(t);
    for (double deg = -90; deg <= 90; deg += 18) {
      t.sketch.shape(t.front(oval({14 * std::sin(deg * kDegree), -1 - 16 * std::cos(deg * kDegree)}, 2.1, 2.1)), kLinen,
                     0.5);
    }
  });
}

// Feet

// Toes point a little outwards, and lie lower on the screen the nearer they are.
struct Foot {
  Foot(const Fitting& f, const Side& side, double ease) : solid(rings(f, side, ease), f.angle()) { solid.tilt = 0.16; }

  static std::vector<Ring> rings(const Fitting& f, const Side& side, double ease) {
    double size = f.fMale ? 1.18 : 1.02, a = f.joint(side.shoe).a, ankle = f.fMale ? 10 : 8;
    auto ring = [&](double c, double width, double depth, double b) {
      return Ring{c, width * size + ease, depth * size + ease, b * size, a - b * 0.12 * side.sign};
    };
    return {ring(2, 12, 27, -16),
            ring(8, 12.6, 27.5, -16),
            ring(14, 11.5, 23, -12),
            ring(21, 9.6, 15, -4.5),
            {29, ankle + ease, ankle + 1.5 + ease, -0.5, a},
            {44, ankle + ease, ankle + 1 + ease, 0, a}};
  }

  Solid solid;
};

template <class Draw>
void putShoes(Fitting& f, Draw draw) {
  for (const Side& side : kSides) {
    Sketch sketch;
    draw(sketch, Foot(f, side, 1.3).solid);
    f.put(side.named("shoe"), side.shoe, 20, sketch);
  }
}

// Up to the heights at the instep, at the sides and at the heel.
void upper(Sketch& sketch, const Solid& foot, uint32_t color, double instep, double sides, double heel) {
  Line edge = symmetric(spline({{0, instep}, {40, (instep + sides) / 2}, {90, sides}, {180, heel}}));
  edge.insert(edge.end(), {{180, 2}, {-180, 2}});
  cover(sketch, foot, foot.patch(edge), {color});
  sketch.fill(foot.decal({-22, 12}, oval({}, 4, 1.8)), {0xFFFFFF, 0.35});
  finish(sketch, foot);
}

void laces(Sketch& sketch, const Solid& foot, uint32_t color) {
  for (double c : {17., 21., 25.5}) sketch.stroke(foot.seam({{-32, c}, {32, c}}), 1.7, color);
}

void drawSneakers(Fitting& f) {
  putShoes(f, [&](Sketch& sketch, const Solid& foot) {
    upper(sketch, foot, f.color, 31, 27, 31);
    for (double sign : {-1, 1})
      sketch.stroke(foot.seam({{sign * 62, 10}, {sign * 100, 13}, {sign * 130, 22}}), 3, f.accent);
    laces(sketch, foot, f.color == kLinen ? 0x9AA0AE : kLinen);
    tube(sketch, foot.grown(0.4), 1, 7, {kLinen});
  });
}

void drawBrogues(Fitting& f) {
  putShoes(f, [&](Sketch& sketch, const Solid& foot) {
    upper(sketch, foot, f.color, 28, 23, 26);
    laces(sketch, foot, darker(f.color, 0.55));
    tube(sketch, foot.grown(0.4), 1, 3.5, {kSoot});
  });
}

void drawPumps(Fitting& f) {
  putShoes(f, [&](Sketch& sketch, const Solid& foot) {
    upper(sketch, foot, f.color, 13, 12, 23);
    if (f.fSkin) tube(sketch, foot.grown(-0.6), 27, 29.5, {f.color});
    sketch.shape(foot.decal({0, 13}, oval({}, 3, 2.4)), f.accent, 0.7);
  });
}

void drawBoots(Fitting& f) {
  putShoes(f, [&](Sketch& sketch, const Solid& foot) {
    Lines area{foot.outline(2, 34)};
    sketch.clip({between(-20, 32)});
    sketch.outline(area, edgeOf(f.color));
    sketch.unclip();
    cover(sketch, foot, area, {f.color}, false);
    finish(sketch, foot);
    if (f.fMale) laces(sketch, foot, f.accent);
    tube(sketch, foot.grown(0.6), 1, 5, {kSoot});
  });
  for (const Side& side : kSides) {
    Solid shaft = side.of(leg(f)).grown(1.2);
    double top = f.fMale ? 62 : 128;
    Sketch sketch;
    tube(sketch, shaft, 22, top, {f.color});
    tube(sketch, shaft, top - 10, top, {lighter(f.color, 0.2)});
    f.put(side.named("shaft"), side.legLower, 19, sketch);
  }
}

void drawTattoo(Fitting& f) {
  Solid bare = arm(f);
  Sketch sketch;
  Line shape = f.variant ? curve("M0 8 C-14 -2 -6 -11 0 -4 C6 -11 14 -2 0 8") : star({}, 7, 5, 0.45);
  sketch.clip({bare.outline()});
  sketch.fill(bare.decal({20, 328}, shape) + bare.decal({20, 311}, mapped(shape, Matrix::scaling(0.6, 0.6))),
              {f.color, 0.85});
  sketch.stroke(bare.ringAt(298) + bare.ringAt(293), 2, {f.color, 0.85});
  f.put("ink", ArmLowerLeft, 41, sketch);
}

}  // namespace clothes_cpp

Point Fitting::project(const avatar::Position& point, double tilt) const {
  avatar::Projection projection(fMale, {}, angle());
  return projection.toScreen(point) - Point{0, tilt * projection.depth(point)};
}

Part& Fitting::put(std::string stName, Marker marker, int layer, Sketch sketch) {
  bool fLong = marker != Marker::Base && marker != Marker::HandLeft && marker != Marker::HandRight;
  return rgpart.emplace_back(
      Part{std::move(stName), marker, layer, std::move(sketch), project(joint(marker)), {}, false, fLong});
}

Part& Fitting::putOnHead(std::string stName, int layer, const Sketch& sketch) {
  return rgpart.emplace_back(Part{std::move(stName), Marker::Head, layer, sketch});
}

void drawVest(Fitting& f) {
  clothes_cpp::putTop(f, {{0xF4EFE8, clothes_cpp::Weave::Ribs}, clothes_cpp::kStraps, 0, -6, 1});
}

void drawBriefs(Fitting& f) {
  clothes_cpp::putTrousers(f, {{0xA9B4CC}, f.fMale ? 212. : 234., 0.8}, {}, false);
}

void drawBareFeet(Fitting& f) {
  using namespace clothes_cpp;
  for (const Side& side : kSides) {
    Solid bare = side.of(leg(f)), foot = Foot(f, side, 0).solid;
    double knee = f.joint(side.legLower).c;
    Sketch shin, sketch;
    tube(shin, bare, 24, 220, {kSkin});
    f.put(side.named("shin"), side.legLower, 10,
          piece(shin, {between(0, knee), ball(bare, knee)}, capOutline(bare, knee, kSkin)));

    Lines area{foot.outline(3, 33)};
    sketch.clip({between(-20, 31)});
    sketch.outline(area, edgeOf(kSkin));
    sketch.unclip();
    cover(sketch, foot, area, {kSkin}, false);
    for (double deg : {-14., 8., 28., 46.})
      sketch.stroke(foot.seam({{deg * side.sign, 3}, {deg * side.sign, 8}}), 0.9, kCrease);
    finish(sketch, foot);
    f.put(side.named("foot"), side.shoe, 10, sketch);
  }
}

void drawHands(Fitting& f) {
  using namespace clothes_cpp;
  for (const Side& side : kSides) {
    // Drawn with the thumb to the right. It points forwards, and from the front or the back towards the body.
    Point wrist = f.project(f.joint(side.hand));
    double size = f.fMale ? 1.2 : 0.98, thumb = f.facing() ? f.facing() : wrist.x > 0 ? -1 : 1;
    Matrix matrix{thumb * size * (f.fSide() ? 1.08 : 0.95), 0, 0, size, wrist.x, wrist.y};
    Lines area{
        curve("M-6.3 -6 L-6.6 1 C-10 9 -11 18 -9.5 26 C-8.5 33 -4 37.5 1 37.5 C5 37.5 7 35 7.3 31 L7.6 20 C9 23 10.5 "
              "27 13.5 26 "
              "C16 25 14.5 20 13.5 16 C12 9 9 5 6.6 1 L6.3 -6")};
    Sketch hand, sketch;
    hand.shape(area, kSkin);
    hand.clip(area);
    hand.stroke({curve("M-5.2 23 Q-5.2 30 -3.4 35"), curve("M-1 24 Q-1 31 0.4 37"), curve("M3.2 24 Q3.2 31 4 36"),
                 curve("M7.6 20 L6.4 15")},
                0.9, {edgeOf(kSkin), 0.6});
    hand.fill({curve(thumb > 0 ? "M3.5 -6 Q5 10 9 16 L9 40 L20 40 L20 -6" : "M-3 -6 Q-8 18 -3 40 L-20 40 L-20 -6")},
              {0x3A0C34, 0.16});
    hand.unclip();
    if (f.variant && side.sign < 0) {
      // Upright when the forearm is level, which it is seen to be from the side.
      Sketch mug;
      mug.shape({curve("M-12 -16 L12 -16 L13 20 Q0 24 -13 20")}, 0xE9A62E);
      mug.stroke({{{-6, -10}, {-6, 16}}, {{1, -9}, {1, 17}}}, 2, {0xFFFFFF, 0.35});
      mug.shape({oval({-8, -18}, 6.5, 6), oval({1, -21}, 7.5, 7), oval({9, -17}, 6, 6)}, kLinen, 1);
      hand.add(mug, Matrix::rotation(f.facing() ? M_PI / 2 : 0)
                        .then(Matrix::translation(f.facing() ? 3 : 16, f.facing() ? 40 : 20)));
    }
    sketch.add(hand, matrix);
    f.put(side.named("hand"), side.hand, 10, sketch);
  }
}

// clang-format off
std::span<const Cut> tops() {
  using namespace clothes_cpp;
  static const Cut cuts[] = {
      {Cut::kAll, "Star T-Shirt", &drawTee, {kCoral, kWhite, kBlack, kBlue}},
      {Cut::kAll, "Striped Top", &drawStriped, {kNavy, kRed, kGreen, kYellow}},
      {Cut::kAll, "Hoodie", &drawHoodie, {kTeal, kOrange, kLilac, kGrey}},
      {Cut::kAll, "Turtleneck", &drawTurtleneck, {kBlack, kWine, kYellow, kWhite}},
      {Cut::kAll, "Check Shirt", &drawCheckShirt, {kRed, kSky, kGreen, kYellow}},
      {Cut::kWomen, "Polka Dot Blouse", &drawBlouse, {kPink, kNavy, kRed, kMint}},
      {Cut::kWomen, "Tank Top", &drawTank, {kWhite, kYellow, kTeal, kBlack}},
      {Cut::kWomen, "Sequin Top", &drawSequinTop, {kPurple, kGold, kPink, kTeal}},
      {Cut::kWomen, "Wrap Top", &drawWrapTop, {kGreen, kCoral, kSky, kWine}},
      {Cut::kMen, "Polo Shirt", &drawPolo, {kGreen, kPink, kNavy, kYellow}},
      {Cut::kMen, "Shirt and Tie", &drawShirtAndTie, {{kWhite, {"Sky Blue", 0xB4D6F4, 0x2C3C6E}, kBlack, {"Lilac", 0xD3C2F0, 0x5B2F96}}}},
      {Cut::kMen, "Holiday Shirt", &drawHolidayShirt, {kTeal, kRed, kNavy, kOrange}},
      {Cut::kMen, "Waistcoat", &drawWaistcoat, {kWine, kBlack, kGreen, kGold}},
  };
  return cuts;
}

std::span<const Cut> bottoms() {
  using namespace clothes_cpp;
  static const Cut cuts[] = {
      {Cut::kAll, "Jeans", &drawJeans, {kDenim, kFaded, kBlack, kWhite}},
      {Cut::kAll, "Trousers", &drawSlacks, {kBlack, kSand, kNavy, kGrey}},
      {Cut::kAll, "Shorts", &drawShorts, {kDenim, kSand, kWhite, kOlive}},
      {Cut::kAll, "Track Pants", &drawTrackPants, {kNavy, kRed, kBlack, kGreen}},
      {Cut::kWomen, "Pleated Skirt", &drawPleatedSkirt, {kNavy, kWine, kWhite, kPink}},
      {Cut::kWomen, "Pencil Skirt", &drawPencilSkirt, {kBlack, kRed, kGrey, kBrown}},
      {Cut::kWomen, "Flower Skirt", &drawFlowerSkirt, {kTeal, kCoral, kNavy, kLilac}},
  };
  return cuts;
}

std::span<const Cut> dresses() {
  using namespace clothes_cpp;
  static const Cut cuts[] = {
      {Cut::kWomen, "Summer Dress", &drawSummerDress, {kRed, kYellow, kSky, kNavy}},
      {Cut::kWomen, "Cocktail Dress", &drawCocktailDress, {kBlack, kGold, kPurple, kTeal}},
      {Cut::kWomen, "Evening Gown", &drawGown, {{kWine, {"Emerald", 0x1F9465, kGilt}, kNavy, {"Ivory", kLinen, kGilt}}}},
      {Cut::kWomen, "Jumpsuit", &drawJumpsuit, {kBlack, kCoral, kTeal, kWhite}},
  };
  return cuts;
}

std::span<const Cut> coats() {
  using namespace clothes_cpp;
  static const Cut cuts[] = {
      {Cut::kAll, "Blazer", &drawBlazer, {kNavy, kBlack, kWhite, kWine}},
      {Cut::kAll, "Leather Jacket", &drawLeatherJacket, {kBlack, kBrown, kRed, kDenim}},
      {Cut::kAll, "Varsity Jacket", &drawVarsityJacket, {kRed, kBlue, kGreen, kPurple}},
  };
  return cuts;
}

std::span<const Cut> shoes() {
  using namespace clothes_cpp;
  static const Cut cuts[] = {
      {Cut::kAll, "Sneakers", &drawSneakers, {kWhite, kRed, kBlue, kBlack}},
      {Cut::kAll, "Boots", &drawBoots, {kBrown, kBlack, kSand, kWine}},
      {Cut::kWomen, "Dancing Shoes", &drawPumps, {kRed, kBlack, kGold, kWhite}},
      {Cut::kMen, "Brogues", &drawBrogues, {kBrown, kBlack, kWine, kWhite}},
  };
  return cuts;
}

std::span<const Cut> tattoos() {
  using namespace clothes_cpp;
  static const Cut cuts[] = {
      {Cut::kAll, "Star Tattoo", &drawTattoo, {kNavy, kBlack}},
      {Cut::kAll, "Heart Tattoo", &drawTattoo, {kRed, kBlack}, 1},
  };
  return cuts;
}
// clang-format on

}  // namespace standin::people
