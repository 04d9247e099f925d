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
  // In gems if it has a price in them.
  static Ref<DisplayObject> mkPrice(SpriteXAbstract* sprite, const DefItemShop* def,
                                    const Ref<StyleText>& styleText = nullptr);

  SpriteItemForSale(Autocleaner* owner, DefItemShop* def, double width, double height,
                    const Callback<void(DefItemShop*)>& functionClick, bool fShowFrameBehindPrice = true);

 protected:
  // None unless it is a charm or a box of food.
  SpriteDefCharm* spriteDefCharm() const;

 private:
  Ref<SpriteXAbstract> m_picture;
};

}  // namespace app
