#pragma once

#include "standin/Player.h"

namespace standin {

// A kind of item. Answers, catalogue files and pictures are all made of these rows.
struct ItemRow {
  int32_t itemid = 0;
  std::string stName;  // "Top Hat" reads as the text item.top_hat
  std::string url;     // below the images' address
  std::string category, type, subtype, location, action;
  // The prices. An item without one isn't for sale.
  int32_t coins = 0, gems = 0, coinsSell = 0;
  int32_t level = 0, seconds = 0;
  int32_t canwear = 0;  // a mask: 1 for women, 4 for men
  bool fNew = false;
  std::string stkeyDescription;  // may be empty
  std::string stCatalogue;       // the file of the outfit store that lists it: "styl"
  std::string stSymbol;          // of its "item.cask", unless somebody else draws that

  bool fForSale() const { return coins || gems; }
  bool fFits(bool fMale) const { return !canwear || canwear == (fMale ? 4 : 1); }
  std::string stkeyName() const;
};

// Fired once, so that every feature adds its rows. Players own items by their ids, so each keeps its own in all
// versions: where a list counts them, new ones go to its end.
inline Hook<std::vector<ItemRow>&> onItemTable;
const std::vector<ItemRow>& itemTable();
// Finds an item by its id or url; none for an unknown one.
const ItemRow* findRow(int32_t itemid);
const ItemRow* findRow(std::string_view url);

// These functions describe an item in a new child kDBItems. The second throws if the item is no longer in the table.
MessageBody addItemRow(MessageBody parent, const ItemRow& row);
MessageBody addOwnedItem(MessageBody parent, const OwnedItem& item);

// Gives a player so many items of a kind. Emoticons are owned as one item with a count. Returns the item that was added
// or increased.
OwnedItem& giveItems(Player& player, const ItemRow& row, int32_t count = 1, int32_t useridGiver = 0);

}  // namespace standin
