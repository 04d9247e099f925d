#include "standin/people/Wardrobe.h"

#include <algorithm>
#include <charconv>
#include <utility>

#include "base/Text.h"
#include "standin/art/Theme.h"
#include "standin/people/Item.h"

namespace standin {

namespace wardrobe_cpp {

using namespace people;

// A kind of garment. The client recognises it by words in its path, so these have to stay as they are. In a path, "%"
// is the sex, "#" the number of the cut ("###" with three digits), and "*" that of the colour. All colours of a cut are
// in one folder. Players own garments by their paths, so new cuts and colours go to the end of their lists.
struct Shelf {
  std::string_view stKind, stLocation, stPath;
  std::span<const Cut> (*cuts)();
};

template <void (*draw)(Fitting&), int variant = 0>
std::span<const Cut> only() {
  static const Cut cut{Cut::kAll, nullptr, draw, {}, variant};
  return {&cut, 1};
}

constexpr Shelf kShelves[] = {
    {"head", "head", "i/zv/avatars/bodies/heads/%head###", &heads},
    {"beard", "bear", "i/zv/avatars/bodies/beard###/00*", &beards},
    {"eye", "eyes", "i/zv/avatars/faces/%eye#", &eyes},
    {"eyebrow", "brow", "i/zv/avatars/faces/%eyebrow#", &brows},
    {"nose", "nose", "i/zv/avatars/faces/%nose#", &noses},
    {"mouth", "mout", "i/zv/avatars/faces/%mouth#", &mouths},
    {"hair", "hair", "i/zv/avatars/hair/%hair#", &hairstyles},
    {"shirt", "top", "i/zv/avatars/attire/outfit_###/%shirt*", &tops},
    {"pants", "bott", "i/zv/avatars/attire/outfit_###/%pants*", &bottoms},
    {"dress", "full", "i/zv/avatars/attire/outfit_###/%dress*", &dresses},
    {"coat", "coat", "i/zv/avatars/attire/outfit_###/%coat*", &coats},
    {"shoes", "shoe", "i/zv/avatars/attire/outfit_###/%shoes*", &shoes},
    {"hat", "hat", "i/zv/avatars/attire/outfit_###/%hat*", &hats},
    {"glasses", "glas", "i/zv/avatars/attire/outfit_###/%glasses*", &glasses},
    {"glove", "hand", "i/zv/avatars/attire/outfit_###/%glove*", &gloves},
    {"tattoo", "ta01", "i/zv/avatars/attire/outfit_###/%tattoo*", &tattoos},
    {"board", "boar", "i/zv/avatars/boardwalk/ministores_vehicles/skateboard/%board*", &boards},
    {"car", "vehi", "i/zv/avatars/boardwalk/ministores_vehicles/car/%car*", &cars},
    {"potion", "potg", "i/zv/avatars/potions/%potion*", &potions},
};

// Garments that the client requests by itself.
constexpr std::pair<const char*, Shelf> kBasics[] = {
    {"Vest", {"shirt", "top", "i/zv/avatars/starter/underwear/outfit_001/%shirt1", &only<&drawVest>}},
    {"Briefs", {"pants", "bott", "i/zv/avatars/starter/underwear/outfit_001/%pants1", &only<&drawBriefs>}},
    {"Bare Feet", {"socks", "sock", "i/zv/avatars/starter/underwear/outfit_001/%socks1", &only<&drawBareFeet>}},
    {"Bare Hands", {"glove", "hand", "i/zv/avatars/starter/underwear/outfit_001/%glove1", &only<&drawHands>}},
    {"Sailor's Top",
     {"shirt", "top", "i/zv/avatars/human_npcs/shipwreck/%shirt1", [] { return tops().subspan(1, 1); }}},
    {"Sailor's Trousers",
     {"pants", "bott", "i/zv/avatars/human_npcs/shipwreck/%pants1", [] { return bottoms().subspan(1, 1); }}},
    {"Tankard", {"glove", "hand", "i/zv/avatars/human_npcs/shipwreck/%glove1", &only<&drawHands, 1>}},
    {"Vest", {"shirt", "top", "i/avatars/attire/skindeep/%shirt1", &only<&drawVest>}},
    {"Briefs", {"pants", "bott", "i/avatars/attire/skindeep/%pants1", &only<&drawBriefs>}},
    {"Vest", {"shirt", "top", "i/avatars/attire/underwear/%shirt1", &only<&drawVest>}},
    {"Briefs", {"pants", "bott", "i/avatars/attire/underwear/%pants1", &only<&drawBriefs>}},
    {"Bare Feet", {"socks", "sock", "i/avatars/attire/underwear/%sock1", &only<&drawBareFeet>}},
    {"Bare Hands", {"glove", "hand", "i/avatars/attire/underwear/%glove1", &only<&drawHands>}},
    {"Quest Sign", {"npc", "npc", "i/avatars/items/npc_markers/%npc1", &only<&drawSign>}},
    {"Help Sign", {"npc", "npc", "i/avatars/items/npc_markers/%npc2", &only<&drawSign, 1>}},
};
constexpr int kcunderwear = 4;

std::vector<Cut> cutsFor(const Shelf& shelf, bool fMale) {
  std::vector<Cut> cuts;
  for (const Cut& cut : shelf.cuts()) {
    if (cut.sex != (fMale ? Cut::kWomen : Cut::kMen)) cuts.push_back(cut);
  }
  return cuts;
}

// The number of colours. For a beard, it also includes the versions for each head.
int countColorways(const Shelf& shelf, const Cut& cut) {
  if (shelf.stKind == "beard") return int(heads().size());
  return std::max(1, int(std::ranges::count_if(cut.colorways, [](const Cut::Colorway& way) { return way.stName; })));
}

std::string pathOf(const Shelf& shelf, bool fMale, int cut, int colorway) {
  std::string st(shelf.stPath);
  auto replace = [&st](std::string_view stSign, const std::string& stValue) {
    if (std::size_t at = st.find(stSign); at != st.npos) st.replace(at, stSign.size(), stValue);
  };
  replace("%", fMale ? "m" : "f");
  replace("###", text(1000 + cut).substr(1));
  replace("#", text(cut));
  replace("*", text(colorway));
  return st;
}

std::optional<Item> itemOn(const Shelf& shelf, std::string_view stPath) {
  bool fMale = true;
  int cut = 1, colorway = 1;
  std::string_view rest = stPath;
  for (std::size_t i = 0; i < shelf.stPath.size(); ++i) {
    char sign = shelf.stPath[i];
    if (rest.empty()) return {};
    if (sign == '#' || sign == '*') {
      int& number = sign == '#' ? cut : colorway = 0;
      if (sign == '#') number = 0, i = shelf.stPath.rfind('#');
      rest.remove_prefix(std::from_chars(rest.data(), rest.data() + rest.size(), number).ptr - rest.data());
      if (number < 1 || number > 999) return {};
      continue;
    }
    if (sign == '%') fMale = rest[0] == 'm', sign = fMale ? 'm' : 'f';
    if (rest[0] != sign) return {};
    rest.remove_prefix(1);
  }
  std::vector<Cut> cuts = cutsFor(shelf, fMale);
  if (!rest.empty() || cuts.empty()) return {};
  Item item{
      {std::string(stPath), std::string(shelf.stLocation), "", fMale}, shelf.stKind, cuts[(cut - 1) % cuts.size()]};
  item.icolorway = (colorway - 1) % countColorways(shelf, item.cut);
  if (shelf.stKind == "beard") item.cut.variant = std::exchange(item.icolorway, 0);
  const char* stColor = item.cut.colorways[item.icolorway].stName;
  item.garment.stName = text(stColor, stColor ? " " : "", item.cut.stName);
  return item;
}

// People

constexpr int32_t kSkins[] = {0xFBDCC6, 0xF4C9A6, 0xEBB88E, 0xDDA472, 0xC68A5A, 0xA96E45, 0x8B5636, 0x6D4129};
constexpr int32_t kBlack = 0x382D38, kDark = 0x4B2F26, kChestnut = 0x7C4526, kGinger = 0xC95A26, kHoney = 0xCF9A4C,
                  kBlond = 0xEFCB78, kSilver = 0xCBCBD6, kRose = 0xE8749E, kIndigo = 0x4A4FA8;
constexpr int32_t kBrownEyes = 0x7A4622, kHazel = 0x9A7A32, kGreenEyes = 0x3E9160, kBlueEyes = 0x3F86CE;

struct Person {
  int skin;
  int32_t hair, eyes;
  // The kinds that the person wears, with their cuts and colours: "shirt3.2".
  std::string_view stWears;
};

// clang-format off
constexpr Person kFigures[2][12] = {{
    {1, kChestnut, kGreenEyes, "head1 eye1 eyebrow1 nose1 mouth1 hair1 shirt1.1 pants1.1 shoes1.1"},
    {6, kBlack, kBrownEyes, "head2 eye4 eyebrow2 nose3 mouth1 hair5 dress1.2 shoes3.4"},
    {0, kBlond, kBlueEyes, "head1 eye2 eyebrow2 nose1 mouth3 hair7 dress3.1 shoes3.3"},
    {2, kBlack, kBrownEyes, "head2 eye2 eyebrow1 nose1 mouth2 hair2 shirt2.2 pants5.1 shoes2.2"},
    {4, kDark, kHazel, "head1 eye1 eyebrow3 nose2 mouth4 hair3 shirt7.1 coat2.1 pants1.2 shoes1.2"},
    {0, kGinger, kGreenEyes, "head3 eye4 eyebrow1 nose1 mouth1 hair8 shirt5.3 pants3.1 shoes2.1"},
    {7, kBlack, kBrownEyes, "head1 eye2 eyebrow2 nose3 mouth3 hair4 dress2.2 shoes3.2"},
    {1, kRose, kBlueEyes, "head3 eye1 eyebrow1 nose1 mouth4 hair6 shirt3.3 pants4.3 shoes1.1"},
    {3, kDark, kBrownEyes, "head1 eye3 eyebrow3 nose2 mouth1 hair7 shirt9.1 pants2.2 shoes3.3"},
    {1, kSilver, kBlueEyes, "head2 eye3 eyebrow2 nose2 mouth3 hair2 shirt4.1 coat1.3 pants6.2 shoes3.2 glasses1.3"},
    {5, kIndigo, kHazel, "head1 eye2 eyebrow1 nose3 mouth2 hair1 shirt8.3 pants1.3 shoes1.1"},
    {2, kHoney, kHazel, "head3 eye1 eyebrow1 nose1 mouth1 hair1 shirt6.1 pants7.1 shoes3.4 hat4.1"},
}, {
    {1, kChestnut, kBlueEyes, "head1 eye1 eyebrow1 nose2 mouth1 hair2 shirt1.4 pants2.2 shoes1.1"},
    {6, kBlack, kBrownEyes, "head2 eye1 eyebrow3 nose3 mouth1 hair3 beard3.2 shirt7.1 coat1.1 pants2.3 shoes3.1"},
    {2, kBlack, kBrownEyes, "head1 eye2 eyebrow3 nose1 mouth3 hair5 shirt3.2 pants4.1 shoes1.4"},
    {0, kGinger, kGreenEyes, "head3 eye4 eyebrow1 nose2 mouth4 hair6 beard1.3 shirt5.3 pants1.1 shoes2.1"},
    {4, kDark, kHazel, "head1 eye3 eyebrow3 nose2 mouth3 hair2 beard2.1 shirt1.2 coat2.1 pants1.2 shoes2.2"},
    {2, kBlond, kBlueEyes, "head1 eye1 eyebrow1 nose1 mouth1 hair8 shirt8.1 pants3.2 shoes1.1"},
    {7, kBlack, kBrownEyes, "head1 eye4 eyebrow1 nose3 mouth4 hair4 shirt1.2 coat3.1 pants1.1 shoes1.2"},
    {1, kDark, kGreenEyes, "head2 eye3 eyebrow2 nose2 mouth2 hair1 shirt9.1 pants2.1 shoes3.2"},
    {3, kBlack, kBrownEyes, "head1 eye2 eyebrow3 nose2 mouth1 hair7 beard1.1 shirt4.3 pants2.4 shoes3.1"},
    {1, kSilver, kBlueEyes, "head2 eye3 eyebrow3 nose3 mouth2 hair1 beard1.2 shirt7.3 coat1.3 pants2.1 shoes3.2 glasses1.2"},
    {5, kDark, kHazel, "head1 eye1 eyebrow1 nose3 mouth1 hair3 shirt6.2 pants3.3 shoes1.3 hat3.1"},
    {0, kHoney, kHazel, "head3 eye4 eyebrow2 nose1 mouth2 hair1 shirt2.1 pants2.2 shoes1.2 glasses1.1"},
}};
// clang-format on

const Shelf& shelfOf(std::string_view stKind) {
  return *std::ranges::find(kShelves, stKind, &Shelf::stKind);
}

struct Worn {
  const Shelf& shelf;
  int cut, colorway;
};
std::vector<Worn> wornOf(std::string_view stWears) {
  std::vector<Worn> all;
  for (std::string_view rest = stWears; !rest.empty();) {
    std::string_view stWord = rest.substr(0, rest.find(' '));
    rest.remove_prefix(std::min(stWord.size() + 1, rest.size()));
    std::size_t digit = stWord.find_first_of("123456789");
    int colorway = stWord.find('.') == stWord.npos ? 1 : stWord.back() - '0';
    all.push_back({shelfOf(stWord.substr(0, digit)), stWord[digit] - '0', colorway});
  }
  return all;
}

}  // namespace wardrobe_cpp

std::optional<people::Item> people::Item::at(std::string_view stPath) {
  using namespace wardrobe_cpp;
  for (const Shelf& shelf : kShelves) {
    if (std::optional<Item> item = itemOn(shelf, stPath)) return item;
  }
  for (const auto& [stName, shelf] : kBasics) {
    if (std::optional<Item> item = itemOn(shelf, stPath)) return item->garment.stName = stName, item;
  }
  return {};
}

const std::vector<people::Part>& people::Item::parts(int view, bool fSkin) const {
  static std::map<std::string, std::vector<Part>> mp_stKey_parts;
  auto [entry, fNew] = mp_stKey_parts.try_emplace(text(garment.stPath, ' ', view, fSkin));
  if (fNew) {
    Fitting fitting{garment.fMale, view, cut.colorways[icolorway].color, cut.colorways[icolorway].accent,
                    cut.variant,   fSkin};
    cut.draw(fitting);
    entry->second = std::move(fitting.rgpart);
  }
  return entry->second;
}

std::optional<Garment> garmentAt(std::string_view stPath) {
  std::optional<people::Item> item = people::Item::at(stPath);
  return item ? std::optional(item->garment) : std::nullopt;
}

std::span<const Garment> wardrobe() {
  using namespace wardrobe_cpp;
  static const std::vector<Garment> all = [] {
    std::vector<Garment> all;
    for (bool fMale : {false, true}) {
      for (const Shelf& shelf : kShelves) {
        for (int number = 1; const Cut& cut : cutsFor(shelf, fMale)) {
          for (int colorway = 1; colorway <= countColorways(shelf, cut); ++colorway) {
            all.push_back(itemOn(shelf, pathOf(shelf, fMale, number, colorway))->garment);
          }
          ++number;
        }
      }
      for (int i = 0; i < kcunderwear; ++i) all.push_back(*garmentAt(pathOf(kBasics[i].second, fMale, 1, 1)));
    }
    return all;
  }();
  return all;
}

Palette palette() {
  using namespace wardrobe_cpp;
  return {{std::begin(kSkins), std::end(kSkins)},
          {kBlack, kDark, kChestnut, kBrownEyes, kHazel, kGinger, kHoney, kBlond, 0x8E2B25, 0x6F7078, kSilver,
           kGreenEyes, kBlueEyes, 0x5FB0B7, kIndigo, kRose},
          {0xF7F3EA, 0xE5263C, 0xFF9F1C, 0x6FDB4B, 0x1FD1E8, 0xA03DE0}};
}

Design designOf(bool fMale, int32_t number) {
  using namespace wardrobe_cpp;
  using avatar::Kavatarcolor;
  // People with higher numbers are combinations. They have the looks of one figure, the hair of another, and the outfit
  // of a third in different colours.
  uint32_t index = uint32_t(number) - 1, round = index / 12;
  const Person &looks = kFigures[fMale][index % 12], &hair = kFigures[fMale][(index + round * 4) % 12],
               &outfit = kFigures[fMale][(index + round * 7) % 12];
  Design design{fMale};
  auto wear = [&](const Person& person, auto fTakes) {
    for (auto [shelf, cut, colorway] : wornOf(person.stWears)) {
      if (shelf.stKind == "shirt" || shelf.stKind == "dress") colorway = (colorway - 1 + round) % 4 + 1;
      if (fTakes(&shelf - &shelfOf("hair"))) design.rgstPath.push_back(pathOf(shelf, fMale, cut, colorway));
    }
  };
  wear(looks, [](std::ptrdiff_t fromHair) { return fromHair < 0; });
  wear(hair, [](std::ptrdiff_t fromHair) { return fromHair == 0; });
  wear(outfit, [](std::ptrdiff_t fromHair) { return fromHair > 0; });
  design.colors[Kavatarcolor::Skin] = kSkins[looks.skin ^ (round % 2)];
  design.colors[Kavatarcolor::Hair] = looks.hair;
  design.colors[Kavatarcolor::Eye] = looks.eyes;
  design.colors[Kavatarcolor::Eyebrow] = int32_t(theme::darker(looks.hair, 0.38));
  return design;
}

Design dressedIn(Design design, std::string_view stWears) {
  using namespace wardrobe_cpp;
  std::erase_if(design.rgstPath, [](const std::string& stPath) { return stPath.find("/attire/") != stPath.npos; });
  for (const Worn& worn : wornOf(stWears))
    design.rgstPath.push_back(pathOf(worn.shelf, design.fMale, worn.cut, worn.colorway));
  return design;
}

}  // namespace standin
