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

// What the offer that came with a gift means to the signed-in player.
struct JackpotBenefits {
  explicit JackpotBenefits(const Charmgift& charmgift);

  OfferJackpot offer;
  bool fOwn;  // he won the jackpot himself
  double coinsOffered;
  bool fTwoForOne;
};

// Buys the charm of a jackpot offer. From the press until the server is asked the offer is stored, and again once it
// has refused, so that one which failed or was broken off can be shown again.
class MavBuyJackpotBenefits : public Mav {
 public:
  using Mav::Mav;

  // The gift must carry an offer.
  void command_buy(Charmgift* charmgift);

  static void deleteOffer();
  // With the stored offer; none without one.
  static Ref<Charmgift> mkCharmgiftStored();

 private:
  void onDef(Charmgift* charmgift, DefItemShop* def);
  void onProgress(MavBuyItem* purchase);
  void credit(double coins);
  static void store(Charmgift* charmgift);
};

}  // namespace slotmachine
