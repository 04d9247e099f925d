#pragma once

#include "display/lazy_list/SpriteRow.h"

namespace server {
class DefItemShop;
}

namespace app {

class SpriteDefCharm;

// An article in a shop's grid: its name, its picture and its price. It buys nothing itself. The price's frame is of the
// manifest "features/party_favors_tray", which the shell has loaded.
class SpriteItemForSale : public SpriteRow {
 public:
  // Makes the price with its icon: in gems if the article has a price in them, else in coins.
  static Ref<DisplayObject> mkPrice(SpriteXAbstract* sprite, const DefItemShop* def,
                                    const Ref<StyleText>& styleText = nullptr);

  SpriteItemForSale(Autocleaner* owner, DefItemShop* def, double width, double height,
                    const Callback<void(DefItemShop*)>& functionClick, bool fShowFrameBehindPrice = true);

 protected:
  // The picture, or null unless the article is a charm or a box of food.
  SpriteDefCharm* spriteDefCharm() const;

 private:
  Ref<SpriteXAbstract> m_picture;
};

}  // namespace app
