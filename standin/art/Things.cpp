/*
 * Draws single things, each with a function that takes a brush and the look that was worked out
 * for a name. The look may bring a colour, a symbol, words and options; where one is absent, the
 * functions fall back to defaults or derive something from the name. What is derived depends only
 * on the name, so the same name gets the same picture each time. The feature at the end ties the
 * functions to the names of their kinds. Several of them leave a transformation on the canvas when
 * they return, so nothing should be drawn after it in the old coordinates.
 */
#include <algorithm>
#include <cmath>

#include "base/Text.h"
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/art/Props.h"
#include "standin/art/Symbols.h"

// Things that stand alone: icons, balls, numbers, flags, people, and the light of effects.
namespace standin {

namespace things_cpp {

using namespace theme;

// The text that a name stands for, if there is no picture for it.
std::string labelOf(const Look& look) {
  // Works on a copy, since the idle words are taken out of it.
  std::vector<std::string> words = look.words;
  for (const char* idle : {"skeleton", "armature", "animation", "animations", "default", "overlay", "ic"}) {
    // The size is checked before each removal, so a name that consists of a single idle word, such
    // as "default", keeps it as its label.
    if (words.size() > 1) std::erase(words, idle);
  }
  return titleOf(words);
}

// A brass coin with something on it.
void medal(Brush& brush, const Look& look) {
  // Each disc lies inside the one before. With a side of 100, the brass ring is 96 wide, its dark
  // inner edge 82, the coloured face 79 and the symbol's square 49.
  Rect disc = squareIn(brush.area()).grown(-brush.width * 0.02, -brush.width * 0.02);
  uint32_t color = look.fColor ? look.color : kWine;
  double side = disc.width;
  brush.fill(Path::ellipse(disc), Paint(darker(kBrass, 0.65)));
  Rect ring = disc.grown(-side * 0.02, -side * 0.02);
  brush.fill(Path::ellipse(ring), metal(ring, kBrass));
  Rect face = disc.grown(-side * 0.09, -side * 0.09);
  brush.fill(Path::ellipse(face), Paint(darker(color, 0.6)));
  face = face.grown(-side * 0.015, -side * 0.015);
  brush.fill(Path::ellipse(face), Paint::radial({face.center().x, face.y + side * 0.15}, side * 0.7,
                                                {{0, lighter(color, 0.35)}, {0.5, color}, {1, darker(color, 0.45)}}));
  Rect inside = face.grown(-side * 0.15, -side * 0.15);
  if (look.stSymbol.empty()) {
    // Without a symbol, the label gets a box that is wider than it is high, about 65 by 39 for a
    // side of 100, since words need the width.
    brush.text(labelOf(look), face.grown(-side * 0.07, -side * 0.2), {.font = kPlainFont});
  } else {
    drawSymbol(brush, look.stSymbol, inside);
  }
}

// Without a symbol, the icon becomes a medal with a label. The colour matters only for the signs
// that use it, since emojis and portraits ignore it.
void icon(Brush& brush, const Look& look) {
  if (look.stSymbol.empty()) return medal(brush, look);
  double margin = std::min(brush.width, brush.height) * 0.04;
  drawSymbol(brush, look.stSymbol, brush.area().grown(-margin, -margin),
             look.fColor ? lighter(look.color, 0.3) : kCream);
}

// Puts a letter on the ball if the last word is exactly one of the letters of "bingo". Other
// names, and those without words, give a ball with an empty text. A colour in the look takes
// precedence over the letter's.
void ball(Brush& brush, const Look& look) {
  // The colours of the letters, each of which has its own in bingo.
  static constexpr uint32_t kLetters[] = {kBlue, kRed, kPurple, kGreen, kOrange};
  std::string letter = look.words.empty() ? "" : look.words.back();
  // The position in "bingo" is also the index into kLetters: "n" is at 2 and gets purple. Both
  // must keep the same order and length.
  std::size_t iletter = letter.size() == 1 ? std::string_view("bingo").find(letter) : std::string_view::npos;
  bool fLetter = iletter != std::string_view::npos;
  uint32_t color = look.fColor ? look.color : fLetter ? kLetters[iletter] : kWine;
  // Subtracting 32 turns a small ASCII letter into a capital. This works because only the small
  // letters of "bingo" get here.
  drawBall(brush, squareIn(brush.area()), fLetter ? std::string(1, char(letter[0] - 32)) : "", color);
}

// Shows the last word as it is, so the look must have at least one word.
void number(Brush& brush, const Look& look) {
  uint32_t color = look.fColor ? look.color : kCream;
  // Cream runs from white to cream. Other colours run from a lighter to a darker shade of
  // themselves.
  bool fDark = color == kCream;
  brush.text(look.words.back(), brush.area().grown(-brush.width * 0.06, -brush.height * 0.06),
             {.font = kHeavyFont,
              .top = fDark ? 0xFFFFFF : lighter(color, 0.15),
              .bottom = fDark ? kCream : darker(color, 0.1),
              .alphaShadow = 0.3});
}

// Words as a picture, such as "Last Call".
void words(Brush& brush, const Look& look) {
  // Words that only describe the picture's role aren't shown. The copy leaves the look's own words
  // as they were.
  std::vector<std::string> shown = look.words;
  std::erase_if(shown, [](const std::string& word) {
    return word == "text" || word == "title" || word == "logo" || word == "main" || word == "url" || word == "long";
  });
  Lettering lettering{.top = 0xFFF6C9, .bottom = 0xEFAE3A, .edge = darker(kWine, 0.6), .widthEdge = 0.05};
  // Cream replaces the whole lettering and not just its colours, so the wine-red edge goes too.
  if (look.fColor && look.color == kCream) lettering = {.top = 0xFFFFFF, .bottom = kCream};
  // The option "says" wins over the words of the name.
  std::string st = look.option("says", titleOf(shown));
  if (st.empty() && look.has("logo")) st = "Corvella";
  if (st.empty()) {
    // If nothing is left to show, the last folder of the name is used. From "a/b/title", `folder`
    // is first "a/b" and then "b". Without a slash, rfind gives npos, and the whole name is kept.
    std::string_view folder = std::string_view(look.name).substr(0, look.name.rfind('/'));
    st = titleOf(wordsOf(folder.substr(folder.rfind('/') + 1)));
  }
  brush.text(st, brush.area().grown(-brush.width * 0.04, -brush.height * 0.06), lettering);
}

void flag(Brush& brush, const Look& look) {
  // The first word is read even if the option is there, so the look needs at least one word.
  std::string code = look.option("country", look.words[0]), st;
  // Each small letter becomes a regional indicator, and a pair of these is the emoji of a flag:
  // "fr" gives U+1F1EB and U+1F1F7. Capitals would end up outside that range.
  for (char letter : code) base::appendCharacter(st, char32_t(0x1F1E6 + letter - 'a'));
  const Picture& drawn = emoji(st);
  // For an unknown country, the font shows two letters side by side, which are wider than a flag.
  bool fKnown = code.size() == 2 && drawn.width() < drawn.height() * 1.8;
  if (fKnown) {
    brush.picture(drawn, brush.area());
  } else {
    // The code in letters on a plain plate stands in for a flag that the font doesn't have.
    brush.box(brush.area().grown(-4, -8), 8, upright(brush.area(), lighter(kStay, 0.2), kStay));
    brush.text(code, brush.area().grown(-16, -16), {.font = kPlainFont});
  }
}

// Reads the first run of digits and ignores what follows: "wolf12_3" gives 12. Text without digits
// gives 0, so callers can't tell it from a written 0.
int numberIn(std::string_view text) {
  std::size_t i = text.find_first_of("0123456789");
  return i == std::string_view::npos ? 0 : std::atoi(std::string(text.substr(i)).c_str());
}

// A mascot: the friends of the hotel's parrot.
void mascot(Brush& brush, const Look& look) {
  // Only the part after the last slash counts, so digits in a folder's name don't change the pose.
  int i = numberIn(std::string_view(look.name).substr(look.name.rfind('/') + 1));
  constexpr const char* kFriends[] = {"🦊", "🐻", "🦉", "🐯", "🐰", "🐨"};
  // The hash picks the animal, so a name keeps its animal as long as the list stays the same.
  std::string symbol = look.stSymbol.empty() ? kFriends[hashOf(look.name) % std::size(kFriends)] : look.stSymbol;
  double w = brush.width, h = brush.height;
  brush.canvas.save();
  // The shadow is a round light in the night colour, flattened to 12% of its height. It is drawn
  // first, to lie under the feet.
  brush.canvas.transform(Matrix::scaling(1, 0.12).then(Matrix::translation(w / 2, h * 0.945)));
  brush.light({0, 0}, w * 0.38, kNight, 0.8);
  brush.canvas.restore();
  brush.canvas.save();
  // Every second mascot looks the other way, and no two have the same pose.
  Matrix pose = Matrix::translation(-w / 2, -h * 0.9).then(Matrix::rotation((i * 5 % 7 - 3) * 0.035));
  if (i % 2) pose = pose.then(Matrix::scaling(-1, 1));
  brush.canvas.transform(pose.then(Matrix::translation(w / 2, h * 0.9)));
  drawSymbol(brush, symbol, {w * 0.06, h * 0.18, w * 0.88, h * 0.77});
  brush.canvas.restore();
}

// The badge that players have beside their names: grey for everybody, and in colour for members.
void nameTag(Brush& brush, const Look& look) {
  static constexpr const char* kTags[] = {
      "🌟", "🌹", "🍀", "🔥", "🌙", "☀️", "⚡", "❄️", "🎸",      "🎩", "👑",       "💎", "🏆",    "🎯",    "🎲", "🎈",
      "🎁", "🍒", "🍓", "🍉", "🍕", "🍩",      "☕", "🍷",      "🐱",      "🐶", "🦊",    "🐼", "🦁", "🦄", "🐢", "🦋",
      "🐝", "🐬", "⚽", "🏀", "🏈", "⚾",      "🎾", "🚀",      "✈️", "⛵", "🏍️", "🌈", "🎨",    "📚"};
  int i = numberIn(std::string_view(look.name).substr(look.name.rfind('/') + 1));
  // A name without a number, or with 0, gets the shield and no disc.
  if (!i) return drawSymbol(brush, "🛡️", brush.area());
  // Numbers start at 1 and wrap around: with 46 tags, 47 shows the first one again.
  Picture tag = emoji(kTags[std::size_t(i - 1) % std::size(kTags)]);
  if (look.has("bw")) {
    uint32_t* pixels = tag.pixelsForWriting();
    for (int j = 0; j < tag.width() * tag.height(); ++j) {
      // The weights add up to 256, so the shift by 8 brings the sum back to the range from 0 to
      // 255.
      uint32_t light = ((pixels[j] >> 16 & 255) * 77 + (pixels[j] >> 8 & 255) * 150 + (pixels[j] & 255) * 29) >> 8;
      // Keeps the alpha and writes the same value to all three channels, at three fifths of the
      // brightness. White becomes 255 * 3 / 5 = 153, or 0x999999. A value never exceeds one byte,
      // so the multiplication can't carry into the next channel.
      pixels[j] = (pixels[j] & 0xFF000000) | light * 3 / 5 * 0x010101;
    }
  }
  // The badge is drawn on a disc, so that its shape is visible on any background.
  Rect disc = squareIn(brush.area());
  brush.fill(Path::ellipse(disc), Paint(look.has("bw") ? kInk : darker(kBrass, 0.35)));
  brush.fill(Path::ellipse(disc.grown(-disc.width * 0.05, -disc.width * 0.05)), Paint(0xFFFFFF));
  // The symbol fills as much of the disc as it can, since it is as small as a letter beside a name.
  brush.picture(tag, disc.grown(-disc.width * 0.09, -disc.width * 0.09));
}

// A symbol of a machine's reels.
void piece(Brush& brush, const Look& look) {
  // The royals have three spellings each, in the order of kRoyalColors and kLetters, so i / 3
  // finds both: "queen" is at 7 and gives 2, the purple Q. A new spelling must keep these groups
  // equal in size.
  static constexpr std::string_view kRoyals[] = {"10", "ten",  "royal10", "j", "jack", "royalj", "q", "queen", "royalq",
                                                 "k",  "king", "royalk",  "a", "ace",  "royala"};
  static constexpr uint32_t kRoyalColors[] = {0x3E7FD0, 0x27A06A, 0xA34FC4, 0xE0742A, 0xD6344B};
  static constexpr const char* kLetters[] = {"10", "J", "Q", "K", "A"};
  Rect all = brush.area();
  for (std::size_t i = 0; i < std::size(kRoyals); ++i) {
    // Royals are tested before the specials, so a name with words of both kinds shows the letter.
    if (!look.has(kRoyals[i])) continue;
    uint32_t color = kRoyalColors[i / 3];
    return brush.text(kLetters[i / 3], all.grown(-all.width * 0.14, -all.height * 0.06),
                      {.font = kHeavyFont,
                       .top = lighter(color, 0.55),
                       .bottom = darker(color, 0.1),
                       .edge = 0xFFF3CF,
                       .widthEdge = 0.03});
  }
  struct Special {
    std::string_view word;
    const char *symbol, *text;
  };
  static constexpr Special kSpecials[] = {{"wild", "🃏", "Wild"},       {"superwild", "🌟", "Super Wild"},
                                          {"scatter", "💫", "Scatter"}, {"jackpot", "👑", "Jackpot"},
                                          {"bonus", "🎁", "Bonus"},     {"freespins", "🎡", "Free Spins"}};
  for (const Special& special : kSpecials) {
    if (!look.has(special.word)) continue;
    brush.light(all.center(), all.width * 0.5, 0xFFD76A, 0.8);
    // The symbol takes the height from 5% to 77% and the text below starts at 64%, so the text
    // must be drawn last to lie over the symbol.
    brush.symbol(special.symbol, all.grown(-all.width * 0.2, -all.height * 0.14).moved(0, -all.height * 0.09));
    return brush.text(special.text, {all.width * 0.04, all.height * 0.64, all.width * 0.92, all.height * 0.32},
                      {.top = 0xFFF6C9, .bottom = 0xF0A42C, .edge = darker(kWine, 0.55), .widthEdge = 0.06});
  }
  constexpr const char* kPrizes[] = {"🍒", "🍋", "🍇", "🍉", "🔔", "💎", "🍀", "🎩", "🥂", "🌹", "🐚", "🌟"};
  // The symbols of one machine are numbered or lettered. Neighbours get different pictures.
  std::size_t islash = look.name.rfind('/');
  // Without a number, the first character of the last word takes its place, so names that end in
  // "b" and "c" are neighbours too.
  int iname = numberIn(look.name.substr(islash + 1));
  // The folder's hash sets where a machine starts in the list, and the number counts on from
  // there. With twelve prizes, numbers 1 and 13 share a picture.
  std::size_t iprize =
      (hashOf(look.name.substr(0, islash)) + uint32_t(iname ? iname : look.words.back()[0])) % std::size(kPrizes);
  brush.symbol(look.stSymbol.empty() ? kPrizes[iprize] : look.stSymbol,
               all.grown(-all.width * 0.08, -all.height * 0.08));
}

// Builds the face from pairs of eyes. A 5 is the middle one and both diagonals, and a 6 is both
// diagonals and the two at the sides. A name without a number leaves the die blank.
void die(Brush& brush, const Look& look) {
  Rect box = squareIn(brush.area()).grown(-6, -6);
  double side = box.width;
  brush.shadow(box, side * 0.2, side * 0.12, 0.5);
  brush.box(box, side * 0.2, upright(box, 0xFFFFFF, 0xD9CFC8));
  int eyes = numberIn(look.words.back());
  auto eye = [&](double x, double y) {
    brush.fill(
        Path::ellipse({box.x + side * x - side * 0.085, box.y + side * y - side * 0.085, side * 0.17, side * 0.17}),
        Paint(kWine));
  };
  if (eyes % 2) eye(0.5, 0.5);
  if (eyes > 1) eye(0.25, 0.25), eye(0.75, 0.75);
  if (eyes > 3) eye(0.75, 0.25), eye(0.25, 0.75);
  if (eyes == 6) eye(0.25, 0.5), eye(0.75, 0.5);
}

// A coin that turns. The number in the name is the frame of the animation.
void turningCoin(Brush& brush, const Look& look) {
  // The number of frames in a whole turn. It has to match the animation, or the coin would jump
  // when it starts again.
  double cframe = look.name.find("coin_spin") != std::string::npos ? 24 : 8;
  // Frames count from 1, which shows the full face. Frame 3 of 8 is a quarter turn, where the
  // cosine is 0.
  double turn = std::cos((numberIn(look.words.back()) - 1) / cframe * M_PI * 2);
  // A coin seen from its edge would have no width at all, so it keeps at least 12%. The back looks
  // like the front, hence the absolute value.
  double share = std::max(std::fabs(turn), 0.12);
  // The coin is narrowed around the vertical middle line, since scaling alone would pull it to the
  // left edge.
  brush.canvas.transform(Matrix::translation(-brush.width / 2, 0)
                             .then(Matrix::scaling(share, 1))
                             .then(Matrix::translation(brush.width / 2, 0)));
  drawSymbol(brush, "COIN", brush.area());
}

// Light for effects. It is white, since the effects have colours of their own.
void spark(Brush& brush, const Look& look) {
  // A coin or chip is drawn as such. Everything else is a soft round light, and some names get a
  // star with four rays on top.
  Point center = brush.area().center();
  double reach = std::min(brush.width, brush.height) / 2;
  if (look.has("coin") || look.has("coins") || look.has("chip")) return drawSymbol(brush, "COIN", brush.area());
  brush.fill(
      Path::ellipse(brush.area()),
      Paint::radial(center, reach, {{0, 0xFFFFFF, 1}, {0.18, 0xFFFFFF, 0.8}, {0.5, 0xFFFFFF, 0.2}, {1, 0xFFFFFF, 0}}));
  // Names that don't suggest a star get one if their hash is divisible by three, so the lights
  // vary, but each name keeps its shape.
  bool fStar = look.name.find("star") != std::string::npos || look.has("shimmer") || look.has("win") ||
               hashOf(look.name) % 3 == 0;
  if (!fStar) return;
  for (double turn : {0., M_PI / 2}) {
    Path ray;
    // `across` is `along` turned by a quarter and shortened to 7%. The four corners thus form a
    // long thin diamond through the centre, and the two turns together give the four rays.
    Point along{std::cos(turn) * reach, std::sin(turn) * reach}, across{-along.y * 0.07, along.x * 0.07};
    ray.moveTo(center + along).lineTo(center + across).lineTo(center - along).lineTo(center - across).close();
    brush.fill(ray, Paint::radial(center, reach, {{0, 0xFFFFFF, 1}, {1, 0xFFFFFF, 0.1}}));
  }
}

// Rays of light behind something.
void burst(Brush& brush, const Look& look) {
  // A quarter has its centre in the lower right corner and reaches as far as the longer side.
  // Otherwise the centre is in the middle and half of that side is enough.
  Point center = look.has("quarter") ? Point{brush.width, brush.height} : brush.area().center();
  double reach = std::max(brush.width, brush.height) * (look.has("quarter") ? 1 : 0.5);
  uint32_t color = look.fColor ? lighter(look.color, 0.3) : 0xFFE08A;
  if (!look.has("quarter")) {
    // The rays fade towards all four edges, even if the picture isn't square.
    brush.canvas.transform(Matrix::scaling(brush.width / reach / 2, brush.height / reach / 2));
    // In the scaled coordinates, the picture is a square with sides of 2 * reach. At 200 by 100,
    // reach is 100 and the scales are 1 and 0.5, so {100, 100} lands on {100, 50}, the middle.
    center = {reach, reach};
  }
  // The 16 rays start about 0.39 apart and are 0.2 wide, so the gaps are nearly as wide as the
  // rays. They end at 1.2 times the reach, beyond the point where the gradient is transparent,
  // which hides their straight ends.
  for (int i = 0; i < 16; ++i) {
    double rad = i * M_PI / 8;
    Path ray;
    ray.moveTo(center).lineTo(center + Point{std::cos(rad), std::sin(rad)} * reach * 1.2);
    ray.lineTo(center + Point{std::cos(rad + 0.2), std::sin(rad + 0.2)} * reach * 1.2).close();
    brush.fill(ray, Paint::radial(center, reach, {{0, color, 0.7}, {1, color, 0}}));
  }
  brush.light(center, reach * 0.8, color, 0.9);
}

// Draws a round light as wide as the picture and squeezes it around the centre to the picture's
// height, so it ends at all four edges.
void glow(Brush& brush, const Look& look) {
  uint32_t color = look.fColor ? lighter(look.color, 0.2) : 0xFFD76A;
  Point center = brush.area().center();
  brush.canvas.transform(Matrix::translation(-center.x, -center.y)
                             .then(Matrix::scaling(1, brush.height / brush.width))
                             .then(Matrix::translation(center.x, center.y)));
  brush.light(center, brush.width / 2, color, 0.95);
}

// A glow around something that lies on it, and that leaves `reach` free at each edge.
void aura(Brush& brush, const Look& look) {
  double reach = look.number("reach", 40), radius = look.number("radius", 40);
  for (double inset = 0; inset < reach; inset += 3) {
    // The corners get tighter with each step, from radius + reach at the outside to nearly
    // `radius` where the thing begins, so the bands stay parallel to its edge.
    brush.box(brush.area().grown(-inset, -inset), radius + reach - inset,
              Paint(look.fColor ? look.color : 0xFFE566, 0.04 + 0.3 * inset / reach));
  }
}

// Draws a ticket with a perforated left and right edge, and a symbol on it. The hole's size is
// also the measure for the corners and the inner rim.
void ticket(Brush& brush, const Look& look) {
  uint32_t color = look.fColor ? look.color : kBrass;
  if (look.state == State::Over) color = lighter(color, 0.2);
  Rect all = brush.area();
  double hole = std::min(all.width, all.height) * 0.09;
  // The group keeps the erasing to the ticket itself. Without it, the holes would also be cut into
  // whatever is on the canvas already.
  brush.canvas.beginGroup();
  brush.box(all, hole, upright(all, lighter(color, 0.4), darker(color, 0.1)));
  brush.rim(all.grown(-hole * 0.9, -hole * 0.9), hole * 0.6, std::max(3., hole * 0.16), Paint(darker(color, 0.5), 0.6));
  // The holes are centred on the edges, so half of each cuts into the ticket. If the shorter side
  // is 100, `hole` is 9, and circles 12.6 wide follow each other every 23.4.
  for (double y = hole; y < all.height; y += hole * 2.6) {
    for (double x : {0., all.width})
      brush.fill(Path::ellipse({x - hole * 0.7, y, hole * 1.4, hole * 1.4}), Paint(0), Blend::Erase);
  }
  brush.canvas.endGroup();
  brush.symbol(look.stSymbol.empty() ? "🎁" : look.stSymbol, all.grown(-all.width * 0.22, -all.height * 0.2));
}

// An arrow that points down, for tutorials.
void arrow(Brush& brush, const Look& look) {
  // The tips stay 8 away from the edges, because half of the stroke's width of 8 lies outside the
  // path. At 100 by 200, the shaft goes from x = 30 to 70 and the head from y = 100 down to 192.
  double w = brush.width, h = brush.height;
  Path path = props::polygon({{w * 0.3, 8},
                              {w * 0.7, 8},
                              {w * 0.7, h * 0.5},
                              {w - 8, h * 0.5},
                              {w / 2, h - 8},
                              {8, h * 0.5},
                              {w * 0.3, h * 0.5}});
  brush.fill(path, upright(brush.area(), lighter(look.color, 0.5), look.color));
  brush.canvas.stroke(path, 8, Paint(darker(look.color, 0.85)));
}

// Each entry pairs the name of a kind with the function that draws it. The functions share one
// signature, so a new kind needs a function of that form and an entry here.
const Feature feature{
    Kind{"icon", &icon},   Kind{"medal", &medal}, Kind{"ball", &ball},     Kind{"number", &number},
    Kind{"words", &words}, Kind{"flag", &flag},   Kind{"mascot", &mascot}, Kind{"nametag", &nameTag},
    Kind{"piece", &piece}, Kind{"die", &die},     Kind{"spark", &spark},   Kind{"turningcoin", &turningCoin},
    Kind{"burst", &burst}, Kind{"glow", &glow},   Kind{"aura", &aura},     Kind{"ticket", &ticket},
    Kind{"arrow", &arrow},
};

}  // namespace things_cpp

}  // namespace standin
