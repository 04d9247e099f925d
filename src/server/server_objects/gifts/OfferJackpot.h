#pragma once

#include "core/data_structures/Kenum.h"
#include "core/data_structures/Long.h"

namespace server {

class MessageBody;

class KofferJackpot : public Kenum<KofferJackpot> {
 public:
  static const KofferJackpot BonusJackpot_2xJackpot, BonusJackpot_2xJackpot_2for1Charm,
      BonusJackpot_2xJackpot_2for1Charm_2for1CharmForAll, BonusJackpot_2xJackpot_JackpotForAll;

  static const KofferJackpot* fromValue(int32_t dbvalue) { return lookup(dbvalue); }
  // Returns null for an unknown value, instead of the first row.
  using Kenum::find;
  int32_t dbvalue() const { return valueBase(); }

 private:
  explicit KofferJackpot(int32_t dbvalue) : Kenum(dbvalue) {}
};

// An offer that comes with the gift of a jackpot's winner: to buy the charm with which he has won.
struct OfferJackpot {
  static OfferJackpot mk(const MessageBody& msgbody);

  const KofferJackpot* koffer = nullptr;
  Long jackpotid;
  int32_t useridFrom = 0, itemidCharm = 0;
  Long coinWon, coinBet;

  bool fMegaWin() const { return coinWon.toNumber() >= 30 * coinBet.toNumber(); }
};

}  // namespace server
