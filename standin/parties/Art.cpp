// Pictures of the kinds of parties and of the themes: a subject in a spotlight, with confetti.

#include <algorithm>
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Symbols.h"
#include "standin/rooms/Easel.h"

namespace standin {

namespace partiesArt_cpp {

using namespace theme;

struct Subject {
  std::string_view word;
  uint32_t color;
  std::string_view main, left, right;
};
// The subjects of pictures, by a word in the texture's name. The last one is for all others.
constexpr Subject kSubjects[] = {
    {"wedding", 0xC8588A, "💍", "💐", "🥂"},
    {"charm", kGreen, "🍀", "🍩", "💎"},
    {"charms", kGreen, "🍀", "🍩", "💎"},
    {"admin", kBlue, "🛎️", "🔑", "⭐"},
    {"meet", kPink, "💘", "🌹", "🍹"},
    {"holiday", 0x1F6B45, "🎄", "🎁", "❄️"},
    {"girls", kPink, "👠", "💄", "🍸"},
    {"stag", kBrown, "🍻", "🎯", "🎱"},
    {"rock", 0x5A2E8C, "🎸", "🥁", "🎤"},
    {"carpet", 0xB01830, "🏆", "🎬", "📸"},
    {"toga", 0x3A78B8, "🏛️", "🍇", "🏺"},
    {"sock", kTeal, "🧦", "📻", "🥤"},
    {"celebrity", kPurple, "🌟", "🕶️", "🍾"},
    {"", kOrange, "🎉", "🎈", "🍹"},
};

const Subject& subjectOf(const Look& look) {
  return *std::ranges::find_if(kSubjects,
                               [&](const Subject& subject) { return subject.word.empty() || look.has(subject.word); });
}

// Draws the background, and leaves the brush clipped to the picture's round corners.
void paintGround(Brush& brush, uint32_t color, Point light, double radius) {
  constexpr uint32_t kConfetti[] = {kCream, kYellow, kPink, 0x7FD8F0};
  brush.canvas.clip(Path::roundedRect(brush.area(), radius));
  brush.fill(Path(brush.area()), upright(brush.area(), darker(color, 0.45), darker(color, 0.1)));
  props::rays(brush, light, brush.width * 0.8, lighter(color, 0.6), 0.3);
  props::glow(brush, props::around(light, brush.width * 0.5, brush.width * 0.5), lighter(color, 0.5), 0.6);
  for (int i = 0; i < 30; ++i) {
    Point at{brush.width * noise(i, 1), light.y + (noise(i, 2) - 0.5) * brush.width};
    Point along = Point{noise(i, 3) - 0.5, noise(i, 4) - 0.5} * (brush.width / 22);
    brush.canvas.stroke(lineOf(at, at + along), brush.width / 70, Paint(kConfetti[i % 4], 0.8));
  }
}

void paintSubject(Brush& brush, const Subject& subject, Point center, double size, double spread) {
  props::leaning(brush, subject.left, center + Point{-spread, size * 0.28}, size * 0.52, -0.25);
  props::leaning(brush, subject.right, center + Point{spread, size * 0.28}, size * 0.52, 0.25);
  props::leaning(brush, subject.main, center, size);
}

void paintTile(Brush& brush, const Look& look) {
  const Subject& subject = subjectOf(look);
  Point center{brush.width / 2, brush.height * 0.45};
  paintGround(brush, subject.color, center, 20);
  paintSubject(brush, subject, center, brush.height * 0.56, brush.width * 0.31);
  brush.rim(brush.area(), 20, 5, Paint(kBrass, 0.9));
}

// A small picture. The client writes the party's type along its lower edge.
void paintThumbnail(Brush& brush, const Look& look) {
  const Subject& subject = subjectOf(look);
  Point center{brush.width / 2, brush.height * 0.36};
  paintGround(brush, subject.color, center, 20);
  paintSubject(brush, subject, center, brush.height * 0.54, brush.width * 0.3);
  brush.fill(Path(Rect{0, brush.height * 0.7, brush.width, brush.height}), Paint(kNight, 0.7));
}

// A card. The client writes between 400 and 700 units from the top.
void paintCard(Brush& brush, const Look& look) {
  const Subject& subject = subjectOf(look);
  Point center{brush.width / 2, 1120};
  paintGround(brush, subject.color, center, 40);
  Rect medal = props::around({center.x, 220}, 130, 130);
  brush.fill(Path::ellipse(medal), Paint(kNight, 0.45));
  brush.canvas.stroke(Path::ellipse(medal), 10, metal(medal, kBrass));
  drawSymbol(brush, subject.main, medal.grown(-50, -50));
  brush.fill(Path(Rect{0, 385, brush.width, 340}), Paint(kNight, 0.5));
  props::dais(brush, props::around({center.x, 1340}, 290, 60), 40, darker(subject.color, 0.3));
  paintSubject(brush, subject, center, 400, 205);
  brush.rim(brush.area(), 40, 10, metal(brush.area(), kBrass));
}

void paintLogo(Brush& brush, const Look&) {
  props::marquee(brush, brush.area().grown(-130, -50), "Charm Party", kGreen);
  props::leaning(brush, "🍀", {120, brush.height / 2}, 210, -0.25);
  props::leaning(brush, "💎", {brush.width - 120, brush.height / 2}, 190, 0.25);
}

const Feature feature{Kind{"partytile", &paintTile}, Kind{"partythumbnail", &paintThumbnail},
                      Kind{"partycard", &paintCard}, Kind{"partylogo", &paintLogo}};

}  // namespace partiesArt_cpp

}  // namespace standin
