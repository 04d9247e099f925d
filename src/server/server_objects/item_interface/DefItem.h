#pragma once

#include <optional>

#include "core/broadcasting/Mvector.h"
#include "core/data_structures/Date.h"
#include "core/display_strings/HasNameUI.h"
#include "server/server_objects/currency/Kcurrency.h"
#include "server/server_objects/item_interface/Kitem.h"

namespace server {

// The catalogue's data about an item. There is one definition for each id, which never changes, so they are compared by
// identity. They come from `CacheDefItem`, or are read by `HelperDefItem`.
class DefItem : public virtual Object {
 public:
  const int32_t itemid;
  const LString name;
  const std::string urlDatabase;   // the item's folder below the image server's address
  const Kitemcat* const kitemcat;  // may be null

  std::string urlRoot() const;
  // The address of the item's picture.
  std::string urlItemCask() const { return urlRoot() + "/item.cask"; }

 protected:
  DefItem(int32_t itemid, std::string_view stkeyName, std::string_view urlDatabase, const Kitemcat* kitemcat)
      : itemid(itemid), name(stkeyName), urlDatabase(urlDatabase), kitemcat(kitemcat) {}
};

struct FieldsShop {
  std::string stkeyDescription;  // may be empty
  bool fNew = false, fForSale = false;
  std::optional<Date> dateStartSale, dateEndSale;
  double coinBuyPrice = 0, coinSellPrice = 0;
  int32_t gemBuyPrice = 0;
  int32_t levelMinimumToBuy = 0;
  int32_t secondsDuration = 0;  // for items that expire
  int32_t canwear = 0;          // 1 for a woman's body, 4 for a man's
  int32_t partnerid = 0;        // one bit for each brand that sells it
  std::string dbvalueLocation;  // where on the body it is worn, such as "top"
  std::string dbvalueAction;    // what using it does, such as "set(11,12,13)"
  std::string dbvalueSubtype;   // its section in inventories and shops, such as "shai"
  const Kitemtype* kitemtype = Kitemtype::NotSpecified;
  const Kshopgroup* kshopgroup = Kshopgroup::Unknown;

  friend bool operator==(const FieldsShop&, const FieldsShop&) = default;
};

// A definition that also has the shop's fields.
class DefItemShop : public DefItem, public FieldsShop {
 public:
  DefItemShop(int32_t itemid, std::string_view stkeyName, std::string_view urlDatabase, const Kitemcat* kitemcat)
      : DefItem(itemid, stkeyName, urlDatabase, kitemcat) {}

  // Gems if it has a price in gems, otherwise coins.
  const Kcurrency* kcurrencyBuy() const { return gemBuyPrice > 0 ? Kcurrency::Gem : Kcurrency::Coin; }
  double currencyBuyPrice() const { return gemBuyPrice > 0 ? gemBuyPrice : coinBuyPrice; }
  bool fEliteOnlyCanBuy() const { return kitemtype == Kitemtype::FoodBoxElite; }

  std::string stActionType() const { return dbvalueAction.substr(0, dbvalueAction.find('(')); }
  std::vector<std::string> rgstActionParam() const;
  // Whether it is a box with a set of clothes, and the ids of these.
  bool fClothingSetBox() const { return stActionType() == "set"; }
  std::vector<int32_t> rgitemidClothingSetBox() const;

 private:
  friend class HelperDefItem;

  bool m_fHasFieldsShop = false;
};
using DefItemFull = DefItemShop;

using MvectorDefItem = MvectorOf<DefItemShop>;
using MvectorDefItem_RO = MvectorOf_RO<DefItemShop>;

// A sort order for definitions. Any price in coins is lower than any in gems.
class KsortDefItem : public TableRow<KsortDefItem>, public HasNameUI {
 public:
  using Compare = int (*)(const DefItemShop* a, const DefItemShop* b);

  static const KsortDefItem Alphabetical, PriceLowToHigh, PriceHighToLow;

  FString nameUI() const override { return LS(valueBase()); }

  const Compare functionCompare;

 private:
  KsortDefItem(std::string_view stkey, Compare functionCompare) : TableRow(stkey), functionCompare(functionCompare) {}
};

}  // namespace server
