/*
 * Decides whether the cash back dialog is shown, and collects the coins. Pending coins are known
 * from Vipinfo at once; otherwise the server is asked for the accumulated amount and the payout
 * date. Both ways end in decide(), which publishes the result. Collecting then ends in success or
 * in fail(), which allows another attempt.
 */
#include "features/vip/mavs/MavVipRewards.h"

#include <algorithm>

#include "app/payment_system/Purchase.h"
#include "features/vip/model/OncePerDay.h"
#include "features/vip/server/SreqResidentCashBack.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/currency/Ledger.h"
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
    // Part days are cut off, and the result is at least 1: 2.9 days left give 2, while 5 hours or
    // a date already past give 1.
    daysLeftUntilNextBonus = int32_t(std::clamp<double>(dtickLeft / TimeHelper::DAY_IN_MILLISECONDS, 1, INT32_MAX));
  }
  decide();
}

void MavVipRewards::decide() {
  PlayerMe* me = Pcache::playerMe();
  // The stamp comes last, so that a player who isn't entitled to the dialog doesn't use up the
  // day's showing.
  fShowDialog = (fBonusReady || me->fMember() || me->fPlatinum()) &&
                stampRewards(Systeminfo::instance()->dateCurrent(), me->userid());
  fReady_(true);
  shouldShow(fShowDialog);
}

void MavVipRewards::command_giveVipReward() {
  // A second press is ignored while a request is under way, or after a success, which leaves
  // fCollecting set.
  if (fCollecting()) return;
  kserror_(std::nullopt);
  fCollecting_(true);
  // The request has no owner, so closing the dialog doesn't cancel it and the coins still arrive.
  SreqCoinAccounts(SreqCoinAccounts::KtypeResidentCashBack)
      .send(nullptr, {this, &MavVipRewards::onCollected}, Ledger::whenKnown({this, &MavVipRewards::onKnown}));
}

void MavVipRewards::onCollected(const SretvalCoinAccounts& sretval) {
  if (!fSuccess(sretval.kserror)) return fail(sretval.kserror);
  Vipinfo::instance()->coinPendingResident = 0;
  m_round->owe({.coins = std::max(sretval.dcoinTransfer, 0.)});
  settleWithClink(*m_round);
  fCloseDialogSuccess_(true);
}

// Called after a lost answer, when the player's record has been loaded. It tells whether there is still something to
// collect.
void MavVipRewards::onKnown() {
  // If nothing is pending any more, the lost answer is taken as a success.
  Vipinfo::instance()->coinPendingResident > 0 ? fail(Kserror::Unknown) : fCloseDialogSuccess_(true);
}

void MavVipRewards::fail(Kserror kserrorCollect) {
  fCollecting_(false);
  kserror_(kserrorCollect);
}

}  // namespace vip
