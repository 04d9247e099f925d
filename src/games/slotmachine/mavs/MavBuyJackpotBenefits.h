#pragma once

#include "app/model_view/Mav.h"
#include "server/charm_interface/DefCharm.h"

namespace app {
class MavBuyItem;
}
namespace server {
class DefItemShop;
}

namespace slotmachine {
using namespace app;

// An offer of jackpot benefits, which came with a gift, from the signed-in player's point of view.
struct JackpotBenefits {
  explicit JackpotBenefits(const Charmgift& charmgift);

  OfferJackpot offer;
  bool fOwn;  // whether he has won the jackpot himself
  double coinsOffered;
  bool fTwoForOne;
};

// Buys the charm of a jackpot offer. The offer is stored while the purchase isn't certain: until the server has been
// asked, and again if it has refused. So it can be shown again after a failure or a break.
class MavBuyJackpotBenefits : public Mav {
 public:
  using Mav::Mav;

  // Buys the offer that the gift carries. It must carry one.
  void command_buy(Charmgift* charmgift);

  static void deleteOffer();
  // Makes a gift that carries the stored offer; none if no offer is stored.
  static Ref<Charmgift> mkCharmgiftStored();

 private:
  void onDef(Charmgift* charmgift, DefItemShop* def);
  void onProgress(MavBuyItem* purchase);
  void credit(double coins);
  static void store(Charmgift* charmgift);
};

}  // namespace slotmachine
