// The item table's rows for everything that is worn: the wardrobe with prices, and boxes with whole outfits.
#include <algorithm>

#include "standin/Feature.h"
#include "standin/art/Brush.h"
#include "standin/items/Clothes.h"
#include "standin/items/ItemTable.h"
#include "standin/people/Item.h"
#include "standin/people/Stance.h"

namespace standin {

namespace garments_cpp {

struct Shelf {
  std::string_view location, stInName;
  std::string_view subtype, stCatalogue;
  int32_t coins, gems = 0, level = 0;
};

// Shelves of the store. An item is on the first that fits. Items that are on none are parts of the face.
constexpr Shelf kShelves[] = {
    {"top", "Hoodie", "long", "spor", 9'000},
    {"top", "Polo", "slee", "spor", 6'000},
    {"top", "Tank", "less", "beac", 3'000},
    {"top", "Holiday", "slee", "beac", 5'000},
    {"top", "T-Shirt", "slee", "styl", 2'500},
    {"top", "Sequin", "less", "vip", 0, 12},
    {"top", "Waistcoat", "long", "vip", 0, 12},
    {"top", "", "long", "styl", 7'500},
    {"bott", "Track", "pant", "spor", 6'000},
    {"bott", "Shorts", "shor", "beac", 3'500},
    {"bott", "Skirt", "skir", "styl", 8'000},
    {"bott", "", "pant", "styl", 8'000},
    {"full", "Starlight", "drss", "vip", 0, 65},
    {"full", "Dinner", "ecos", "vip", 0, 40},
    {"full", "Showman", "ecos", "vip", 0, 65},
    {"full", "Gown", "drss", "vip", 0, 40},
    {"full", "Swimsuit", "drss", "beac", 4'500},
    {"full", "Trunks", "shor", "beac", 4'000},
    {"full", "", "drss", "styl", 18'000},
    {"coat", "Varsity", "jack", "spor", 20'000},
    {"coat", "Leather", "jack", "vip", 0, 25},
    {"coat", "", "jack", "styl", 24'000},
    {"shoe", "Sneakers", "shoe", "spor", 5'000},
    {"shoe", "Boots", "boot", "styl", 11'000},
    {"shoe", "", "shoe", "styl", 12'000},
    {"hat", "Tiara", "hats", "vip", 0, 35},
    {"hat", "Golden Crown", "hats", "vip", 0, 80},
    {"hat", "Top Hat", "hats", "vip", 0, 15},
    {"hat", "", "hats", "hats", 4'000},
    {"hand", "", "glov", "neck", 3'000},
    {"glas", "", "deco", "neck", 4'500},
    {"ta01", "", "ta01", "fun", 0, 5},
    {"boar", "", "misc", "spor", 0, 30},
    {"vehi", "", "misc", "vip", 0, 90, 10},
    {"potg", "", "poti", "fun", 9'500},
    {"bear", "", "fhai", "fhai", 3'000},
    {"hair", "Big Curls", "xhai", "xhai", 0, 8},
    {"hair", "Braids", "xhai", "xhai", 0, 8},
    {"hair", "Spikes", "xhai", "xhai", 0, 8},
    {"hair", "Top Knot", "xhai", "xhai", 0, 8},
    {"hair", "Long", "lhai", "lhai", 6'000},
    {"hair", "Waves", "lhai", "lhai", 7'000},
    {"hair", "Ponytail", "lhai", "lhai", 5'000},
    {"hair", "Surfer", "lhai", "lhai", 6'000},
    {"hair", "Mop", "lhai", "lhai", 5'000},
    {"hair", "", "shai", "shai", 4'000},
};

struct Box {
  int32_t numberDesign;
  std::string_view stNameWomen, stNameMen, stCatalogue;
  int32_t coins, gems;
  // In place of the figure's own clothes.
  std::string_view stWomenWear, stMenWear;

  Design design(bool fMale) const {
    Design design = designOf(fMale, numberDesign);
    std::string_view stWears = fMale ? stMenWear : stWomenWear;
    return stWears.empty() ? design : dressedIn(design, stWears);
  }
};

constexpr Box kBoxes[] = {
    {5, "City Lights Outfit", "City Lights Outfit", "styl", 35'000, 0},
    {6, "Country Weekend Outfit", "Island Holiday Outfit", "beac", 15'000, 0},
    {7, "Cocktail Hour Outfit", "College Hero Outfit", "fun", 28'000, 0},
    {8, "Morning Run Outfit", "Card Dealer Outfit", "spor", 16'000, 0},
    {3, "Gala Night Outfit", "Gala Night Outfit", "vip", 0, 45, "", "dress2.1 shoes3.2"},
    {10, "High Roller Outfit", "High Roller Outfit", "vip", 0, 85, "dress6.1 shoes3.3 hat5.1",
     "dress3.1 shoes3.2 hat4.1"},
};
constexpr int32_t kItemidBoxes = 28000;

int32_t itemidOf(std::string_view stPath) {
  return 100'000'000 + int32_t(hashOf(stPath) % 900'000'000);
}

// The name under which the store groups the colours of a cut: the words with which all of their names end.
std::string nameOfCut(const Garment& garment) {
  auto cutOf = [](const std::string& stPath) { return stPath.substr(0, stPath.find_last_not_of("0123456789")); };
  std::string stName = garment.stName;
  if (garment.stLocation == "hair" || garment.stLocation == "potg") return stName;
  for (const Garment& other : wardrobe()) {
    if (other.stLocation != garment.stLocation || cutOf(other.stPath) != cutOf(garment.stPath)) continue;
    while (!other.stName.ends_with(stName) && stName.find(' ') != stName.npos) stName.erase(0, stName.find(' ') + 1);
  }
  return stName;
}

ItemRow rowOf(const Garment& garment) {
  ItemRow row{.itemid = itemidOf(garment.stPath),
              .stName = garment.stName,
              .url = garment.stPath,
              .category = "c",
              .location = garment.stLocation,
              .canwear = garment.fMale ? 4 : 1};
  if (fMatches("*/underwear/*", row.url)) return row.type = "unde", row;
  auto shelf = std::ranges::find_if(kShelves, [&](const Shelf& shelf) {
    return shelf.location == row.location && row.stName.find(shelf.stInName) != std::string::npos;
  });
  if (shelf == std::end(kShelves)) return row.category = "s", row.type = row.location, row;

  row.stName = nameOfCut(garment);
  row.subtype = shelf->subtype;
  if (row.location == "hair") row.type = "hair";
  if (row.location == "potg") row.seconds = 120, row.stkeyDescription = "item.potion.description";
  row.coinsSell = shelf->coins / 4 + shelf->gems * 250;
  // A beard has a version for each head, and the avatar uses the one that fits. So only the first is for sale.
  if (row.location == "bear" && !row.url.ends_with("/001")) return row;
  row.stCatalogue = shelf->stCatalogue;
  row.coins = shelf->coins, row.gems = shelf->gems, row.level = shelf->level;
  return row;
}

ItemRow rowOf(const Box& box, bool fMale) {
  std::string stPieces;
  for (const std::string& stPath : box.design(fMale).rgstPath) {
    if (fMatches("*/attire/*", stPath)) stPieces += text(stPieces.empty() ? "" : ",", itemidOf(stPath));
  }
  return {.itemid = kItemidBoxes + 100 * fMale + box.numberDesign,
          .stName = std::string(fMale ? box.stNameMen : box.stNameWomen),
          .url = text("i/zv/sets/", fMale ? "m" : "f", box.numberDesign),
          .category = "x",
          .subtype = "sets",
          .action = text("set(", stPieces, ")"),
          .coins = box.coins,
          .gems = box.gems,
          .coinsSell = box.coins / 4 + box.gems * 250,
          .canwear = fMale ? 4 : 1,
          .fNew = true,
          .stCatalogue = std::string(box.stCatalogue)};
}

void addRows(std::vector<ItemRow>& rows) {
  for (const Garment& garment : wardrobe()) rows.push_back(rowOf(garment));
  for (const Box& box : kBoxes) {
    for (bool fMale : {false, true}) rows.push_back(rowOf(box, fMale));
  }
}

std::optional<std::string> pictureOfBox(std::string_view stPath) {
  const ItemRow* row = findRow(stPath.substr(1, stPath.rfind('/') - 1));
  if (!row) return {};
  using namespace people;
  Design design = std::ranges::find(kBoxes, row->itemid % 100, &Box::numberDesign)->design(row->fFits(true));
  return iconFile(figure(design, poseOf(relaxed(design.fMale), design.fMale), 0), design.colors);
}

const Feature feature{onItemTable(&addRows), Content{"/i/zv/sets/*/item.cask", &pictureOfBox}};

}  // namespace garments_cpp

std::vector<int32_t> piecesOf(const ItemRow& row) {
  std::vector<int32_t> rgitemid;
  if (!row.action.starts_with("set(")) return rgitemid;
  for (std::size_t at = 3; at != row.action.npos; at = row.action.find(',', at + 1))
    rgitemid.push_back(std::atoi(&row.action[at + 1]));
  return rgitemid;
}

bool fHasArticle(Player& player, const ItemRow& row) {
  if (row.stCatalogue.empty() || player.findItem(row.itemid)) return !row.stCatalogue.empty();
  std::vector<int32_t> pieces = piecesOf(row);
  return !pieces.empty() && std::ranges::all_of(pieces, [&](int32_t itemid) { return player.findItem(itemid); });
}

}  // namespace standin
