#pragma once

#include <span>

#include "app/model_view/SpriteView.h"
#include "app/payment_system/Product.h"
#include "core/broadcasting/Mvector.h"
#include "core/display_strings/FString.h"
#include "core/helpers/Delayer.h"
#include "display/SpriteX.h"
#include "display/text_rendering/Label.h"

namespace payment_center {

using namespace app;

class MavPaymentCenter;
class MavProduct;

// What a tab sells, and the benefits that it lists.
struct Ktab {
  struct Benefit {
    const char *stIcon, *stkey;
  };
  using Rows = MvectorOf<MavProduct>;

  static const Ktab Membership, Gems;

  const char *txnameIcon, *stkey, *stkeyBenefits, *txnameBenefits;
  std::span<const Benefit> (*rgbenefit)();
  const Ref<Rows>& (MavPaymentCenter::*rgmavProduct)() const;
  // Whether campaigns and the loyalty reward add something to these products.
  bool fRewarded;
};

// The page of a tab: the benefits at the left, the list of products at the right.
class ViewListboxProducts : public SpriteView {
 public:
  ViewListboxProducts(Autocleaner* owner, MavPaymentCenter* mav, double width, double height, const Ktab& ktab);

 private:
  Label* mkStrip(const Rect& rc, const Ref<StyleText>& styleText);
  void buildBenefits(const Rect& rc, const Ktab& ktab);
  void updateTimeLeft(Label* label, MavPaymentCenter* mav);

  Timer m_timerSecond{this};
};

// Parts that both the list and the checkout show of a product.
struct ProductParts {
  // The product's picture: a heap that grows with the number of gems, or a member's card.
  static Ref<DisplayObject> mkPicture(SpriteXAbstract* sprite, const Product& product);
  // The number of gems, including the loyalty reward's, or for a membership how often it is paid.
  static Ref<DisplayObject> mkAmount(SpriteXAbstract* sprite, const Product& product);
  // The sticker that says what a campaign adds, or null.
  static Ref<DisplayObject> mkSticker(SpriteXAbstract* sprite, const MavProduct& mav);
  static FString stPrice(const Product& product);
};

}  // namespace payment_center
