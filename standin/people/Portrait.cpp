/*
 * Turns the description of a person into a picture. A look or an emoji becomes a Sitter through
 * one of the two sitterOf functions; dressed picks a design by its seed and, if there is a role,
 * wear swaps the clothes for a costume from kRoles, whose pieces itemOf finds by name on the
 * shelves. drawPortrait then combines the items with a stance, scales the figure to the crop and
 * draws it. An unknown role, cut or option word throws an Error, while an unknown emoji just gives
 * no Sitter.
 */
#include "standin/people/Portrait.h"

#include <algorithm>

#include "base/Error.h"
#include "base/Text.h"
#include "standin/Feature.h"
#include "standin/art/Paint.h"
#include "standin/people/Item.h"
#include "standin/people/Stance.h"

namespace standin {
namespace portrait_cpp {

using namespace people;
using namespace people::dye;

// A piece of a costume, by the name of its cut. Without a colour it has the costume's.
struct Worn {
  std::string_view stCut;
  // Zero stands for no colour, so a piece can't ask for pure black.
  uint32_t color = 0, accent = kLinen;
};

struct Role {
  std::string_view name;
  uint32_t color;
  // Slots that aren't filled have an empty cut name, and wear skips them.
  std::array<Worn, 4> worn;
  // What women wear instead, if it is different.
  std::array<Worn, 2> wornByWomen = {};
  int32_t skin = 0, hair = 0;
};

constexpr Worn kSlacks{"Trousers", kSoot}, kShirt{"Shirt and Tie", kLinen, 0x8F2547};
constexpr int32_t kWhiteHair = 0xE4E4EC;

// clang-format off
constexpr Role kRoles[] = {
    {"dealer", 0x8F2547, {{{"Waistcoat"}, kSlacks}}},
    {"host", 0x7D4BC0, {{kShirt, {"Blazer", 0, kGilt}, kSlacks}}, {{{"Evening Gown", 0, kGilt}}}},
    {"athlete", 0x3B76D1, {{{"Jersey"}, {"Shorts", kLinen}}}},
    {"ballplayer", 0xD8393F, {{{"Jersey"}, {"Trousers", kLinen}, {"Cap"}}}},
    {"footballer", 0x1F9465, {{{"Jersey"}, {"Trousers", kLinen}, {"Football Helmet"}}}},
    {"islander", 0x1F9DA6, {{{"Holiday Shirt"}, {"Shorts", 0xD9BE90}, {"Garland", 0xF2609A, 0xFFD84E}}}},
    {"king", 0x9C1F38, {{{"Turtleneck", kLinen}, {"Blazer", 0, kGilt}, kSlacks, {"Crown", kGilt}}},
     {{{"Evening Gown", 0, kGilt}, {"Crown", kGilt}}}},
    {"detective", 0xC2A070, {{kShirt, {"Blazer"}, kSlacks, {"Fedora", 0x6B4A33, kSoot}}}},
    {"butler", 0x35303F, {{{"Waistcoat", 0x8F95A3}, {"Blazer"}, kSlacks}}, {}, 0, kWhiteHair},
    {"gentleman", 0x35303F, {{kShirt, {"Blazer"}, kSlacks, {"Top Hat", 0, 0x8F2547}}},
     {{{"Evening Gown", 0x1F9465, kGilt}, {"Sun Hat", kLinen, 0x1F9465}}}},
    {"elder", 0x6C5A8E, {{{"Turtleneck"}, kSlacks, {"Glasses", kGilt}}}, {}, 0, kWhiteHair},
    {"cook", kLinen, {{{"Polo Shirt", 0, 0xD8393F}, kSlacks, {"Toque"}}}},
    {"officer", 0x2C3C6E, {{{"Shirt and Tie", 0x7FA6DC, 0x1C2648}, kSlacks, {"Peaked Cap", 0, kGilt}, {"Badge", kGilt}}}},
    {"captain", kLinen, {{kShirt, {"Blazer", 0x2C3C6E}, kSlacks, {"Peaked Cap", 0, kGilt}}}},
    {"builder", 0xF6B82E, {{{"Check Shirt", 0xD8393F}, {"Jeans", 0x4670A8}, {"Hard Hat"}}}},
    {"cowboy", 0x9A6136, {{{"Check Shirt", 0x3B76D1}, {"Jeans", 0x4670A8}, {"Stetson", 0, kSoot}, {"Kerchief", 0xD8393F}}}},
    {"doctor", kLinen, {{{"Shirt and Tie", 0x8FD4D0, 0x2C3C6E}, {"Blazer"}, kSlacks, {"Stethoscope", kSoot}}}},
    {"astronaut", 0xEEF0F6, {{{"Turtleneck"}, {"Trousers"}, {"Space Helmet", 0, 0xF08A2C}, {"Badge", 0xF08A2C}}}},
    {"wizard", 0x4A3FB0, {{{"Hoodie", 0, kGilt}, kSlacks, {"Pointed Hat", 0, kGilt}, {"Long Beard", kWhiteHair}}}, {}, 0, kWhiteHair},
    {"genie", 0xC62F6B, {{{"Waistcoat"}, kSlacks, {"Turban", kLinen, 0xD8393F}}}, {}, 0x6FB4F0, 0x26203A},
    {"elf", 0x2F9A5C, {{{"Wrap Top"}, kSlacks, {"Wreath", 0x4FB65A, 0xFFD84E}}}, {}, 0, 0xEFCB78},
    {"mermaid", 0x1FB5B0, {{{"Sequin Top"}, kSlacks, {"Wreath", 0xF67F68, kLinen}}}, {}, 0, 0xD8452E},
    {"vampire", 0x26202E, {{{"Waistcoat", 0xA01F30}, {"Blazer", 0, 0xA01F30}, kSlacks}}, {}, 0xDDD8EA, 0x26202E},
    {"devil", 0xC4213F, {{{"Turtleneck"}, kSlacks, {"Horns", 0xE8402E}}}, {}, 0, 0x382D38},
    {"angel", kLinen, {{{"Wrap Top"}, kSlacks, {"Halo", 0xFFD84E}}}, {}, 0, 0xEFCB78},
    {"dancer", 0xD8393F, {{{"Holiday Shirt", 0x7D4BC0}, {"Trousers", kLinen}}}, {{{"Cocktail Dress", 0, kGilt}}}},
};
// clang-format on

struct Shelf {
  std::string_view stKind, stLocation;
  std::span<const Cut> (*cuts)();
};
// The kinds here also tell wear what counts as clothing, so a new shelf changes what a costume
// takes off. itemOf searches in this order, and the first cut with the name wins.
constexpr Shelf kShelves[] = {
    {"shirt", "top", &tops},     {"shirt", "top", &costumeTops}, {"pants", "bott", &bottoms},
    {"dress", "full", &dresses}, {"coat", "coat", &coats},       {"hat", "hat", &hats},
    {"hat", "hat", &headgear},   {"glasses", "glas", &glasses},  {"trimming", "neck", &trimmings}};

Item itemOf(const Worn& worn, bool fMale, uint32_t color) {
  for (const Shelf& shelf : kShelves) {
    // A copy, since its first colourway is overwritten below; the wardrobe's own cuts stay as they
    // are.
    for (Cut cut : shelf.cuts()) {
      if (cut.stName != worn.stCut) continue;
      // For the host in 0x7D4BC0, the blazer has colour 0 and becomes 0x7D4BC0, while the shirt
      // keeps kLinen.
      cut.colorways[0] = {"", worn.color ? worn.color : color, worn.accent};
      // The path distinguishes the drawings, which are kept by it.
      std::string stPath = text(worn.stCut, ' ', fMale, ' ', cut.colorways[0].color, ' ', worn.accent);
      return {{stPath, std::string(shelf.stLocation), "", fMale}, shelf.stKind, cut};
    }
  }
  throw Error("There is nothing to wear that is called ", worn.stCut);
}

void wear(const Role& role, std::optional<uint32_t> color, Dressed& person) {
  // Items whose kind is on no shelf stay on, and glasses do too, although they have a shelf.
  std::erase_if(person.rgitem, [](const Item& item) {
    return std::ranges::count(kShelves, item.stKind, &Shelf::stKind) && item.stKind != "glasses";
  });
  std::span<const Worn> costume = role.worn;
  // The women's list replaces the other one as a whole, which is why the king's crown stands in
  // both. It counts only if its first slot is filled.
  if (!person.fMale && !role.wornByWomen[0].stCut.empty()) costume = role.wornByWomen;
  for (const Worn& worn : costume) {
    if (!worn.stCut.empty()) person.rgitem.push_back(itemOf(worn, person.fMale, color.value_or(role.color)));
  }
  if (role.skin) person.colors[Kavatarcolor::Skin] = role.skin;
  if (!role.hair) return;
  person.colors[Kavatarcolor::Hair] = role.hair;
  person.colors[Kavatarcolor::Eyebrow] = int32_t(theme::darker(role.hair, 0.38));
}

Stance stanceOf(Sitter::Pose pose, bool fMale) {
  constexpr Stance::Arm kOnHip{0, 36, 14, -42}, kWaving{10, 40, 0, 166}, kUp{0, 135, 0, 165}, kOpen{5, 22, 20, 105},
      kOnTable{10, 20, 30, -66};
  const Stance::Arm atEase = relaxed(fMale).left;
  // The rows follow the order of Sitter::Pose, whose value is the index. Each has the left arm
  // first: waving keeps the left hand on the hip and raises the right.
  const Stance::Arm arms[][2] = {{atEase, atEase}, {kOnHip, kWaving},    {kUp, kUp},
                                 {kOpen, kOnHip},  {kOnTable, kOnTable}, {kOnHip, kOnHip}};
  Stance stance = relaxed(fMale);
  stance.left = arms[int(pose)][0];
  stance.right = arms[int(pose)][1];
  return stance;
}

// The index of the word that a look's option names, or `otherwise` without the option.
int choiceOf(const Look& look, std::string_view key, std::initializer_list<std::string_view> words, int otherwise = 0) {
  std::string word = look.option(key);
  if (word.empty()) return otherwise;
  auto found = std::ranges::find(words, word);
  if (found == words.end()) throw Error("looks.txt: there is no ", key, "=", word);
  // Callers cast this index to an enum, so the order of their words must be that of the
  // enumerators.
  return int(found - words.begin());
}

void paintPortrait(Brush& brush, const Look& look) {
  drawPortrait(brush, brush.area(), sitterOf(look));
}

// A portrait on a disc, in a brass ring.
void paintCameo(Brush& brush, const Look& look) {
  // The ring is stroked half outside the disc and needs the margin: in a box of 100 the disc is 94
  // wide and the ring 4.7, so together they take 98.7.
  double side = std::min(brush.width, brush.height) * 0.94;
  Rect disc{(brush.width - side) / 2, (brush.height - side) / 2, side, side};
  brush.canvas.save();
  brush.canvas.clip(Path::ellipse(disc));
  brush.fill(Path(disc), upright(disc, theme::lighter(theme::kBrass, 0.7), theme::lighter(theme::kWine, 0.25)));
  drawPortrait(brush, {disc.x, disc.y + side * 0.05, side, side * 0.95}, sitterOf(look));
  brush.canvas.restore();
  // Stroked after restore, because the clip would cut off the outer half of the ring.
  brush.canvas.stroke(Path::ellipse(disc), side * 0.05, metal(disc, theme::kBrass));
}

const Feature feature{Kind{"portrait", &paintPortrait}, Kind{"cameo", &paintCameo}};

}  // namespace portrait_cpp

people::Dressed people::dressed(const Sitter& sitter) {
  using namespace portrait_cpp;
  // Without a given sex, odd seeds are men and even ones women.
  bool fMale = sitter.sex == Sitter::Sex::BySeed ? sitter.seed % 2 : sitter.sex == Sitter::Sex::Man;
  // Any seed is mapped to 1 to 10000: 1 gives 1, 0 gives 10000, and 10001 gives 1 again. The sum
  // is unsigned, so even a hash near the upper limit wraps round and stays in that range.
  Design design = designOf(fMale, int32_t((sitter.seed + 9999) % 10000) + 1);
  Dressed person{fMale, {}, design.colors};
  for (const std::string& stPath : design.rgstPath) person.rgitem.push_back(*Item::at(stPath));
  // Without a role the sitter's colour has no effect.
  if (sitter.stRole.empty()) return person;
  auto role = std::ranges::find(kRoles, sitter.stRole, &Role::name);
  if (role == std::end(kRoles)) throw Error("Nobody has a costume for the role ", sitter.stRole);
  wear(*role, sitter.color, person);
  return person;
}

void drawPortrait(Brush& brush, const Rect& where, const Sitter& sitter) {
  using namespace portrait_cpp;
  // Heights on the figure: where each crop ends, and the top that is always included, so that all heads have the same
  // size.
  constexpr double kBottoms[] = {452, 392, 262, -16}, kTop = 612;
  Dressed person = dressed(sitter);
  avatar::Pose pose = poseOf(stanceOf(sitter.pose, person.fMale), person.fMale);
  Sketch sketch = figure(person.rgitem, person.fMale, pose, 0, true, {.mood = sitter.mood});
  // Upwards is negative in the sketch. One that reaches -580 keeps the top of 612, while a tall
  // hat up to -650 moves it to 653 and makes the whole person smaller.
  double top = std::max(kTop, 3 - sketch.bounds().y), bottom = kBottoms[int(sitter.crop)];
  double scale = where.height / (top - bottom);
  // Puts the height at which the crop ends on the lower edge. A bust in a box 110 high has the
  // scale 110 / (612 - 392) = 0.5, so the origin is 196 below the box.
  Point origin{where.center().x, where.bottom() + bottom * scale};
  brush.canvas.save();
  // Widened to the sides, so that only the upper and lower edges cut and a stretched arm may leave
  // the box.
  brush.canvas.clip(Path(where.grown(where.width, 0)));
  brush.canvas.transform({scale, 0, 0, scale, origin.x, origin.y});
  sketch.draw(brush.canvas, person.colors);
  brush.canvas.restore();
  if (sitter.stNumber.empty() || sitter.crop == Sitter::Crop::Head) return;
  // The transform is gone after restore, so the place on the chest is scaled by hand. It covers
  // the heights 428 to 392, and thus just fits above the cut of a bust.
  brush.text(sitter.stNumber, {origin.x - 24 * scale, origin.y - 428 * scale, 48 * scale, 36 * scale},
             {.font = theme::kHeavyFont, .widthEdge = 0.04, .alphaShadow = 0});
}

Sitter sitterOf(const Look& look) {
  using portrait_cpp::choiceOf;
  // The hash of the name stands in for a missing seed, so a look shows the same person every time.
  // An optional colour keeps black apart from none. Blinking has no word, so no look can ask for
  // it.
  return {
      .seed = uint32_t(look.number("seed", hashOf(look.name))),
      .sex = Sitter::Sex(choiceOf(look, "sex", {"any", "woman", "man"})),
      .stRole = look.option("role"),
      .color = look.fColor ? std::optional(look.color) : std::nullopt,
      .crop = Sitter::Crop(choiceOf(look, "crop", {"head", "bust", "waist", "whole"}, int(Sitter::Crop::Bust))),
      .pose = Sitter::Pose(choiceOf(look, "pose", {"relaxed", "waving", "cheering", "presenting", "dealing", "hips"})),
      .mood = Mood(choiceOf(look, "mood", {"friendly", "laughing", "sad", "stern"})),
      .stNumber = look.option("says")};
}

std::optional<Sitter> sitterOf(std::string_view stSymbol) {
  using enum Sitter::Sex;
  static constexpr struct {
    std::string_view stEmoji, stRole;
    Sitter::Sex sex;
    uint32_t seed;
    Mood mood = Mood::Friendly;
  } kPeople[] = {
      {"🕵️", "detective", Man, 5, Mood::Stern},
      {"👷‍♂️", "builder", Man, 4},
      {"👮‍♂️", "officer", Man, 2},
      {"🤠", "cowboy", Man, 6},
      {"👨‍⚕️", "doctor", Man, 1},
      {"👩‍🚀", "astronaut", Woman, 4},
      {"🧙", "wizard", Man, 8},
      {"🧞", "genie", Man, 2},
      {"🧝‍♀️", "elf", Woman, 1},
      {"🧚", "elf", Woman, 8},
      {"🧜‍♀️", "mermaid", Woman, 3},
      {"🧛", "vampire", Man, 8, Mood::Stern},
      {"😈", "devil", Woman, 9},
      {"😇", "angel", Woman, 3},
      {"🤵", "dealer", Man, 1},
      {"👩", "dealer", Woman, 9},
      {"👸", "king", Woman, 1},
      {"🤴", "king", Man, 4},
      {"💃", "dancer", Woman, 9},
      {"🕺", "dancer", Man, 7},
      {"🤹", "gentleman", Man, 4},
      {"🏄", "islander", Man, 6},
      {"👮", "officer", Man, 2},
      {"👩‍⚕️", "doctor", Woman, 5},
      {"🧑", "", Man, 8},
      {"👨", "", Man, 1},
      {"💇‍♀️", "", Woman, 3},
  };
  for (const auto& row : kPeople) {
    // Compared as a whole, so an emoji with and without a gender sign needs a row each, as the
    // officer has.
    if (row.stEmoji != stSymbol) continue;
    return Sitter{.seed = row.seed, .sex = row.sex, .stRole = std::string(row.stRole), .mood = row.mood};
  }
  return std::nullopt;
}

}  // namespace standin
