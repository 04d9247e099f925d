// The frames of the profile. The dialog's background has each player's colour, so everything on it only consists of
// light and shade.
#include "standin/Feature.h"
#include "standin/art/Paint.h"

namespace standin {
namespace profileArt_cpp {

using namespace theme;

constexpr double kRadius = 36;

// The background is nearly white, since the client tints it.
void ground(Brush& brush, const Look&) {
  brush.box(brush.area(), kRadius, upright(brush.area(), 0xF0F0F0, 0xB4B4B4));
  brush.rim(brush.area(), kRadius, 5, Paint(0xFFFFFF));
}

// A dark bar, with the dialog's round corners at one edge and a brass line at the other.
void bar(Brush& brush, const Look& look) {
  bool fTop = look.has("topbar");
  Rect all = brush.area(), tall{0, fTop ? 0 : -kRadius, all.width, all.height + kRadius};
  brush.box(tall, kRadius, upright(all, darker(kPlum, 0.35), darker(kPlum, 0.7)));
  if (fTop) brush.rim(tall, kRadius, 5, Paint(darker(kBrass, 0.2)));
  brush.box({0, fTop ? all.height - 6 : 0, all.width, 6}, 0, Paint(kBrass));
}

// A pane of dark or light glass.
void glass(Brush& brush, const Look& look) {
  bool fLight = look.has("light") || look.has("prof");
  double alphaLight = look.state == State::Over ? 0.26 : 0.12;
  brush.box(brush.area(), 26, fLight ? Paint(0xFFFFFF, alphaLight) : Paint(0x000000, 0.38));
  brush.rim(brush.area(), 26, 3, fLight ? Paint(0xFFFFFF, 0.2) : Paint(kBrass, 0.35));
}

// Shade that gets denser towards the bottom, or with `from=top` towards the top.
void dusk(Brush& brush, const Look& look) {
  Rect all = brush.area();
  double alpha = look.number("alpha", 0.3), radius = look.has("rounded") ? kRadius : 0;
  bool fTop = look.option("from") == "top";
  brush.box({0, -radius, all.width, all.height + radius}, radius,
            upright(all, 0, 0, fTop ? alpha : 0, fTop ? 0 : alpha));
  if (fTop) brush.box({0, 0, all.width, 4}, 0, Paint(kBrass, 0.8));
}

void rule(Brush& brush, const Look&) {
  brush.box(brush.area(), 0, Paint(0xFFFFFF, 0.2));
}

void tab(Brush& brush, const Look& look) {
  bool fStrip = look.name.find("top_tab") != std::string::npos, fSelected = look.state == State::Selected;
  Rect face = fStrip ? brush.area().grown(-4, -2) : Rect{0, 24, brush.width, brush.height};
  if (fSelected) {
    brush.box(face, 24, upright(face, lighter(kWine, 0.15), darker(kWine, 0.15)));
    brush.rim(face, 24, 4, Paint(kBrass));
  } else if (look.state == State::Over) {
    brush.box(face, 24, Paint(0xFFFFFF, 0.14));
  } else {
    brush.box(face, 24, Paint(0x000000, fStrip ? 0.01 : 0.3));
  }
}

// A niche in which a figure stands in the light. `foot=` is the height below its floor, where the name is.
void niche(Brush& brush, const Look& look) {
  Rect all = brush.area();
  bool fOnline = look.has("online"), fOffline = look.has("offline");
  double foot = look.number("foot", 0), yFloor = all.height - foot - look.number("floor", 40);
  brush.box(all, 28, upright(all, darker(kPlum, 0.55), darker(kPlum, fOffline ? 0.45 : 0.1)));
  brush.light({all.width / 2, yFloor * 0.55}, all.width * 0.5, lighter(kBrass, 0.4), fOffline ? 0.12 : 0.38);
  brush.fill(Path::ellipse(Rect{all.width / 2, yFloor, 0, 0}.grown(all.width * 0.34, all.width * 0.06)),
             Paint(0x000000, 0.35));
  if (foot > 0) brush.box({10, all.height - foot + 10, all.width - 20, foot - 20}, 20, Paint(0x000000, 0.4));
  brush.rim(all, 28, fOnline ? 6 : 4, fOnline ? Paint(lighter(kGreen, 0.25)) : Paint(kBrass, fOffline ? 0.3 : 0.7));
  if (fOnline || fOffline) {
    brush.fill(Path::ellipse({all.width - 70, 26, 44, 44}), Paint(kCream));
    brush.fill(Path::ellipse({all.width - 66, 30, 36, 36}), Paint(fOnline ? 0x2FCB6E : kGrey));
  }
}

// The paper of a photo. `ring` marks the chosen one.
void paper(Brush& brush, const Look&) {
  brush.box(brush.area(), 10, upright(brush.area(), 0xFFFDF8, kCream));
  brush.box({20, 20, brush.width - 40, (brush.width - 40) * 0.75}, 0, Paint(darker(kPlum, 0.4)));
}

void ring(Brush& brush, const Look&) {
  brush.rim(brush.area(), 34, 10, Paint(lighter(kBrass, 0.3)));
}

// A round control, and the arrows on its halves.
void dial(Brush& brush, const Look& look) {
  double w = brush.width, h = brush.height;
  if (look.has("bg")) {
    brush.box(brush.area(), w / 2, upright(brush.area(), lighter(kStay, 0.1), darker(kStay, 0.4)));
    brush.rim(brush.area(), w / 2, 5, Paint(kBrass));
    return brush.box({5, h / 2 - 2, w - 10, 4}, 0, Paint(kBrass, 0.7));
  }
  double yTip = look.has("top") ? 0.3 * h : 0.7 * h, yBase = look.has("top") ? 0.75 * h : 0.25 * h;
  Path arrow;
  arrow.moveTo({w / 2, yTip}).lineTo({w / 2 + 38, yBase}).lineTo({w / 2 - 38, yBase});
  brush.fill(arrow.close(), Paint(kCream));
}

// The paper on which an opened message is shown.
void stationery(Brush& brush, const Look& look) {
  Rect all = brush.area();
  brush.box(all, 26, upright(all, darker(look.color, 0.4), darker(look.color, 0.72)));
  brush.rim(all, 26, 3, Paint(kBrass, 0.6));
}

const Feature feature{
    Kind{"profileground", &ground}, Kind{"profilebar", &bar},        Kind{"profileglass", &glass},
    Kind{"profiledusk", &dusk},     Kind{"profilerule", &rule},      Kind{"profiletab", &tab},
    Kind{"profileniche", &niche},   Kind{"profilepaper", &paper},    Kind{"profilering", &ring},
    Kind{"profiledial", &dial},     Kind{"stationery", &stationery},
};

}  // namespace profileArt_cpp
}  // namespace standin
