#include "features/vip/mavs/MavVipRewards.h"

#include <algorithm>

#include "app/payment_system/Purchase.h"
#include "features/vip/model/OncePerDay.h"
#include "features/vip/server/SreqResidentCashBack.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/currency/SreqCoinAccounts.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/Player.h"
#include "server/server_objects/player_interface/zv/Vipinfo.h"
#include "services/game_context/Systeminfo.h"
#include "services/localization/TimeHelper.h"

namespace vip {

MavVipRewards::MavVipRewards(Autocleaner* owner, const Callback<void(bool)>& functionShouldShow,
                             const Callback<void()>& functionOnboardComplete)
    : MavOnboard(owner, functionShouldShow, functionOnboardComplete),
      fBonusReady(Vipinfo::instance()->coinPendingResident > 0) {
  if (fBonusReady) {
    coinsReward = Vipinfo::instance()->coinPendingResident;
    decide();
  } else {
    SreqResidentCashBack().send(this, {this, &MavVipRewards::onStatus}, {this, &MavVipRewards::decide});
  }
}

void MavVipRewards::onStatus(const SretvalResidentCashBack& sretval) {
  if (fSuccess(sretval.kserror)) {
    coinsReward = std::max(sretval.coinLongCurrentCashback.toNumber(), 0.);
    double dtickLeft = sretval.dateNextPayout.milliseconds - Systeminfo::instance()->timeCurrent();
    daysLeftUntilNextBonus = int32_t(std::clamp<double>(dtickLeft / TimeHelper::DAY_IN_MILLISECONDS, 1, INT32_MAX));
  }
  decide();
}

void MavVipRewards::decide() {
  PlayerMe* me = Pcache::playerMe();
  fShowDialog = (fBonusReady || me->fMember() || me->fPlatinum()) &&
                stampRewards(Systeminfo::instance()->dateCurrent(), me->userid());
  fReady_(true);
  shouldShow(fShowDialog);
}

void MavVipRewards::command_giveVipReward() {
  if (fCollecting()) return;
  kserror_(std::nullopt);
  fCollecting_(true);
  Ref<Stake> stake = m_round->take({});
  SreqCoinAccounts(SreqCoinAccounts::KtypeResidentCashBack)
      .send(nullptr, {this, &MavVipRewards::onCollected, stake},
            {this, &MavVipRewards::onFailed, stake, Outcome::unknown(), Kserror::Unknown});
}

void MavVipRewards::onCollected(const Ref<Stake>& stake, const SretvalCoinAccounts& sretval) {
  if (!fSuccess(sretval.kserror)) return onFailed(stake, Outcome::refused(), sretval.kserror);
  stake->decide(sretval.dcoinTransfer < 0 ? Outcome::unknown() : Outcome::won({.coins = sretval.dcoinTransfer}));
  Vipinfo::instance()->coinPendingResident = 0;
  settleWithClink(*m_round);
  fCloseDialogSuccess_(true);
}

void MavVipRewards::onFailed(const Ref<Stake>& stake, const Outcome& outcome, Kserror kserrorCollect) {
  stake->decide(outcome);
  fCollecting_(false);
  kserror_(kserrorCollect);
}

}  // namespace vip
