#pragma once

#include <optional>

#include "core/helpers/Delayer.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/gifts/OfferJackpot.h"

namespace server {

struct Sretval;

// Today's promotions. Fields of those that aren't running are 0, false or null.
struct Dailyspecial {
  enum Ktype : int32_t {
    KtypeJackpotBonus = 1,
    KtypeCoinMachineBoost,
    KtypeCharmPayoutBoost,
    KtypePachinkoBonus,
    KtypeFindingPelloraInSlots,
    kBonusFreeSpinsInSlots,
    kChanceOfDoubleFoodCharms,
    k2xFreeSpinPayouts,
  };

  const KofferJackpot* kofferJackpot = nullptr;
  int32_t percentJackpotOffer = 0, percentCoinMachineBoost = 0, percentCharmPayoutBoost = 0, percentPachinkoBonus = 0;
  bool fFindPelloraActive = false;
  int32_t slotGameIdWithBonusSpins = 0, slotGameIdWith2xFreeSpinPayout = 0;
  int32_t percentChanceOfDoubleFoodCharms = 0;
};

// Caches the promotions for an hour.
class CacheDailyspecial : public Cache<CacheDailyspecial> {
 public:
  Ref<Cancellable> getSpecials(Autocleaner* autocleaner = nullptr,
                               const Callback<void(const Dailyspecial&)>& functionCallback = nullptr,
                               bool fForceLatestFromServer = false);

 private:
  using Reply = CancellableCallback<const Dailyspecial&>;

  void onSpecials(Reply* reply, const Sretval& sretval);

  std::optional<Dailyspecial> m_dailyspecial;
  int32_t m_tickArrived = 0;
};

}  // namespace server
