#include "features/coin_sale/MavCoinSale.h"

#include <vector>

#include "app/charms/PromisedGems.h"
#include "app/payment_system/Purchase.h"
#include "app/room_interface/Outcome.h"
#include "app/shell_communication/Linkshell.h"
#include "core/display_strings/FString.h"
#include "server/daily_specials/CacheDailyspecial.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/prize_wheel/SreqSpinPrizeWheel.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/Player.h"

namespace coin_sale {

struct SretvalCoinMachinePlay : Sretval {
  Outcome outcome() const {
    if (!fSuccess(kserror)) return Outcome::refused();
    if (rgprizeWon.empty() || rgprizeWon[0].coin < 0) return Outcome::unknown();
    return Outcome::won({double(rgprizeWon[0].coin), -msgbodyRequest.getInteger(Tag::kDBGems)});
  }
  std::vector<Prize> readPrizesWon() const {
    std::vector<Prize> rgprize;
    for (const MessageBody& child : msgbody.getChildByTag(Tag::kDBCanWin).getChildren()) {
      rgprize.push_back(Prize::readFromMessage(child));
    }
    return rgprize;
  }

  Kserror kserror = msgbody.getKserror();
  std::vector<Prize> rgprizeWon = readPrizesWon();
};

struct SreqCoinMachinePlay : SreqInfo<MsgTag::kTagMessageCoinMachinePlay, SretvalCoinMachinePlay> {
  SreqCoinMachinePlay(int32_t machinetype, int32_t gemsPrice, int32_t valueSpecial = 0) {
    msg.addInteger(Tag::kDBType, machinetype);
    msg.addInteger(Tag::kDBGems, gemsPrice);
    msg.addInteger(Tag::kDBCount, 25);
    msg.addInteger(Tag::kDBSpecial, valueSpecial);
  }
};

MavCoinSale::MavCoinSale(Autocleaner* owner) : Mav(owner) {
  requestDailySpecial();
}

void MavCoinSale::requestDailySpecial(bool fForceUpdate) {
  fLoading_(true);
  CacheDailyspecial::instance()->getSpecials(this, {this, &MavCoinSale::onSpecials}, fForceUpdate);
}

void MavCoinSale::onSpecials(const Dailyspecial& dailyspecial) {
  m_percentBoost = dailyspecial.percentCoinMachineBoost;
  pctSpecial_(m_percentBoost / 100.);
  fLoading_(false);
}

void MavCoinSale::buyCoins(const DataCoinBuyOption& data) {
  if (fBuying()) return;
  if (Pcache::playerMe()->gemBalance() < data.gemCost) {
    return Linkshell::instance().showNoticeGems(LS("qy.broke.gems.title"), LS("qy.broke.gems.message"));
  }
  if (fNeedsPromisedGems(data.gemCost)) return;
  coinsReceived_(0);
  stError_({});
  fBuying_(true);
  // No stake is taken: the gems leave the balance together with the coins' arrival.
  m_round->bet({}, SreqCoinMachinePlay(INSTANT_COIN_MACHINE_SERVER_VALUE, data.gemCost, m_percentBoost),
               {this, &MavCoinSale::onAnswer}, {this, &MavCoinSale::fail, LS("qy.buycoins.error.lost")});
}

void MavCoinSale::onAnswer(const SretvalCoinMachinePlay& sretval) {
  if (sretval.kserror == Kserror::InvalidPrice) return fail(LS("qy.buycoins.error.special_over"));
  if (!fSuccess(sretval.kserror)) return fail(LS("qy.buycoins.error.failed"));
  settleWithClink(*m_round);
  fBuying_(false);
  coinsReceived_(sretval.rgprizeWon[0].coin);
}

void MavCoinSale::fail(const FString& stErrorGiven) {
  fBuying_(false);
  stError_(stErrorGiven);
  requestDailySpecial(true);
}

}  // namespace coin_sale
