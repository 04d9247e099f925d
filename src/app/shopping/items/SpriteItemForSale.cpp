#include "app/shopping/items/SpriteItemForSale.h"

#include "app/charms/views/SpriteDefCharm.h"
#include "app/charms/views/ViewCharm.h"
#include "display/buttons/Button.h"
#include "display/currency/LabelCurrency.h"
#include "display/layout/HelperDob.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "server/charm_interface/DefCharm.h"
#include "server/server_objects/item_interface/DefItem.h"

namespace app {

Ref<DisplayObject> SpriteItemForSale::mkPrice(SpriteXAbstract* sprite, const DefItemShop* def,
                                              const Ref<StyleText>& styleText) {
  if (def->kcurrencyBuy() == Kcurrency::Gem) return sprite->mkLabelGem(def->gemBuyPrice, styleText);
  return sprite->mkLabelCoin(def->coinBuyPrice, styleText);
}

SpriteItemForSale::SpriteItemForSale(Autocleaner* owner, DefItemShop* def, double width, double height,
                                     const Callback<void(DefItemShop*)>& functionClick, bool fShowFrameBehindPrice)
    : SpriteRow(owner) {
  // The margins leave room for the name above, and for stars and price below. Our pictures contain none of these.
  static constinit StyleRow<StyleButton> kStyle{[]() -> Ref<StyleButton> {
    return StyleButtonColors::build()
        .alphaUp(0)
        .margins(40, 60, 40, 122)
        .fScaleContentToFit(true)
        .centerXY()
        .pctMouseZoom(0.06)
        .finish();
  }};
  constexpr double kHeightPrice = 80;

  if (fShowFrameBehindPrice) {
    Ref<SpriteSlice> frame =
        mkSlice("features/party_favors_tray/price_background", Slice3(50, 50), width - 160, kHeightPrice);
    frame->setPosition(80, height - kHeightPrice);
    addChild(frame);
  }
  m_picture = SpriteDefCharm::mkForItem(this, def, width - 80, height - 182);
  auto onClick = [](SpriteItemForSale*, const Callback<void(DefItemShop*)>& functionClick, DefItemShop* def) {
    functionClick(def);
  };
  addChild(mkButton(kStyle, m_picture, width, height, {this, onClick, functionClick, def}));

  Ref<DisplayObject> name = mkLabel(def->name, KstyleText::SmallButton->clone().size(42).finish()),
                     price = mkPrice(this, def);
  HelperDob::addFitted(this, name, {10, 0, width - 20, 60});
  HelperDob::addFitted(this, price, {95, height - kHeightPrice + 4, width - 190, kHeightPrice - 8});
  if (def->kitemcat == Kitemcat::Charm || def->kitemtype->fFoodBox()) {
    auto stars = make<SpriteRow>(this);
    ViewCharm::addStars(stars, Kstarrate::fromCharmPurchase(def), {0, height - kHeightPrice - 40, width, 36});
    stars->setTouchable(false);
    addChild(stars);
  }
  name->setTouchable(false);
  price->setTouchable(false);
}

SpriteDefCharm* SpriteItemForSale::spriteDefCharm() const {
  return dynamic_cast<SpriteDefCharm*>(m_picture.get());
}

}  // namespace app
