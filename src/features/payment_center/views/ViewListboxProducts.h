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

// What a tab sells, and what that is good for.
struct Ktab {
  struct Benefit {
    const char *stIcon, *stkey;
  };
  using Rows = MvectorOf<MavProduct>;

  static const Ktab Membership, Gems;

  const char *txnameIcon, *stkey, *stkeyBenefits, *txnameBenefits;
  std::span<const Benefit> (*rgbenefit)();
  const Ref<Rows>& (MavPaymentCenter::*rgmavProduct)() const;
  // A campaign and the loyalty reward add to it.
  bool fRewarded;
};

// One tab: what its products are good for at the left, their list at the right.
class ViewListboxProducts : public SpriteView {
 public:
  ViewListboxProducts(Autocleaner* owner, MavPaymentCenter* mav, double width, double height, const Ktab& ktab);

 private:
  void buildBenefits(const Rect& rc, const Ktab& ktab);
  void updateTimeLeft(Label* label, Campaign* campaign);

  Timer m_timerSecond{this};
};

// What the list and the checkout both show of a product.
struct ProductParts {
  // A heap that grows with the gems, or a member's card.
  static Ref<DisplayObject> mkPicture(SpriteXAbstract* sprite, const Product& product);
  // Its gems with the loyalty reward's, or how it is paid.
  static Ref<DisplayObject> mkAmount(SpriteXAbstract* sprite, const Product& product);
  // None unless a campaign adds something.
  static Ref<DisplayObject> mkSticker(SpriteXAbstract* sprite, const MavProduct& mav);
  static FString stPrice(const Product& product);
};

}  // namespace payment_center
