/*
 * Derives what callers need from a definition's stored fields: the image folder's address, the
 * parameters of its action text and the sort orders.
 */
#include "server/server_objects/item_interface/DefItem.h"

#include "core/helpers/HelperNumber.h"
#include "core/helpers/sortingKey.h"
#include "services/game_context/URLs.h"

namespace server {

std::string DefItem::urlRoot() const {
  return URLs::urlImage() + urlDatabase;
}

std::vector<std::string> DefItemShop::rgstActionParam() const {
  std::size_t ichOpen = dbvalueAction.find('(');
  if (ichOpen == std::string::npos) return {};
  std::string stParams = dbvalueAction.substr(ichOpen + 1, dbvalueAction.rfind(')') - ichOpen - 1);
  std::vector<std::string> rgst;
  // For "set(11,12,13)", stParams is "11,12,13" and ich takes the values 0, 3 and 6; the next one,
  // 9, is past the size of 8 and ends the loop. Empty parentheses give no parameters, while a
  // trailing comma gives an empty last one.
  for (std::size_t ich = 0; !stParams.empty() && ich <= stParams.size(); ich += rgst.back().size() + 1)
    rgst.push_back(stParams.substr(ich, stParams.find(',', ich) - ich));
  return rgst;
}

std::vector<int32_t> DefItemShop::rgitemidClothingSetBox() const {
  std::vector<int32_t> rgitemid;
  if (!fClothingSetBox()) return rgitemid;
  for (const std::string& st : rgstActionParam()) rgitemid.push_back(HelperNumber::wrapToInt(HelperNumber::parse(st)));
  return rgitemid;
}

const KsortDefItem KsortDefItem::Alphabetical{
    "qy.sort.item.alphabetical", [](const DefItemShop* a, const DefItemShop* b) {
      return sortingKey(a->name.toString()).compare(sortingKey(b->name.toString()));
    }};
const KsortDefItem KsortDefItem::PriceLowToHigh{
    "qy.sort.item.price_low_high", [](const DefItemShop* a, const DefItemShop* b) {
      // The flag comes first in the pair: 900 coins make (false, 900), which sorts before 5 gems
      // as (true, 5).
      std::pair priceA(a->gemBuyPrice > 0, a->currencyBuyPrice()), priceB(b->gemBuyPrice > 0, b->currencyBuyPrice());
      return priceA < priceB ? -1 : int(priceB < priceA);
    }};
const KsortDefItem KsortDefItem::PriceHighToLow{
    "qy.sort.item.price_high_low",
    [](const DefItemShop* a, const DefItemShop* b) { return PriceLowToHigh.functionCompare(b, a); }};

}  // namespace server
