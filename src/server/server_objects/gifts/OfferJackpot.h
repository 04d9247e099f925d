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
  // None for a value that no row has.
  using Kenum::find;
  int32_t dbvalue() const { return valueBase(); }

 private:
  explicit KofferJackpot(int32_t dbvalue) : Kenum(dbvalue) {}
};

// What comes with the gift of somebody who has won a jackpot: buy this charm, and win as he did.
struct OfferJackpot {
  static OfferJackpot mk(const MessageBody& msgbody);

  const KofferJackpot* koffer = nullptr;
  Long jackpotid;
  int32_t useridFrom = 0, itemidCharm = 0;
  Long coinWon, coinBet;

  bool fMegaWin() const { return coinWon.toNumber() >= 30 * coinBet.toNumber(); }
};

}  // namespace server
