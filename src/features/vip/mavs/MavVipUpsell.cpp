/*
 * Chooses whether to invite the player to a higher membership, and what the invitation shows.
 * Unless a non-member has pending coins, it first asks the server for the amount and the charm.
 * Every way leads to decide(), which draws the offer, sets the remaining members and only then
 * reports readiness.
 */
#include "features/vip/mavs/MavVipUpsell.h"

#include "features/vip/model/OncePerDay.h"
#include "features/vip/server/SreqResidentCashBack.h"
#include "server/charm_interface/Charm.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/Player.h"
#include "server/server_objects/player_interface/zv/Vipinfo.h"
#include "services/game_context/Systeminfo.h"

namespace vip {

MavVipUpsell::MavVipUpsell(Autocleaner* owner, const Callback<void(bool)>& functionShouldShow,
                           const Callback<void()>& functionOnboardComplete,
                           const Callback<void()>& showPaymentCenterAsOnboardingTask)
    : MavOnboard(owner, functionShouldShow, functionOnboardComplete),
      fVip(Pcache::playerMe()->fMember()),
      coinsReward(fVip ? 0 : Vipinfo::instance()->coinPendingResident),
      m_showPaymentCenterAsOnboardingTask(showPaymentCenterAsOnboardingTask) {
  // This shortcut leaves nameCharm empty, so a charm that is drawn later gives way to the coins.
  if (coinsReward > 0) {
    decide();
  } else {
    SreqResidentCashBack().send(this, {this, &MavVipUpsell::onStatus}, {this, &MavVipUpsell::decide});
  }
}

void MavVipUpsell::onStatus(const SretvalResidentCashBack& sretval) {
  if (fSuccess(sretval.kserror)) {
    // A VIP is shown what Elite would pay, anyone else what has accumulated so far.
    coinsReward = (fVip ? sretval.coinLongPlatinumCashback : sretval.coinLongCurrentCashback).toNumber();
    nameCharm = sretval.nameTotem;
    urlCharm = sretval.urlMonthlyTotem;
  } else {
    stError_(LS("qy.vip_upsell.error", getCode(sretval.kserror)));
  }
  decide();
}

void MavVipUpsell::decide() {
  PlayerMe* me = Pcache::playerMe();
  Date date = Systeminfo::instance()->dateCurrent();
  Kupsell kupsell = me->fPlatinum() ? Kupsell::None : drawUpsell(fVip, me->level(), date);
  // The day is stamped only if an offer was drawn, so an unlucky draw leaves later tries open.
  bool fShow = kupsell != Kupsell::None && stampUpsell(date);
  fUpsellCharm = kupsell == Kupsell::Charm && nameCharm.length() > 0;
  fReady_(true);
  shouldShow(fShow);
}

void MavVipUpsell::command_upgrade() {
  m_showPaymentCenterAsOnboardingTask();
  command_close();
}

}  // namespace vip
