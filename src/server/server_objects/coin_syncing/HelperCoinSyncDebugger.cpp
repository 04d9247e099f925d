#include "server/server_objects/coin_syncing/HelperCoinSyncDebugger.h"

#include <cmath>

#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/currency/Ledger.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/Systeminfo.h"

namespace server {

struct SreqReportCoinMismatch : SreqInfo<MsgTag::kTagMessageReportCoinMismatch, Sretval> {
  static constexpr int32_t KactionReportMismatch = 1, KactionReportBackInSync = 2;

  explicit SreqReportCoinMismatch(int32_t kaction) { msg.addInteger(Tag::kDBAction, kaction); }
};

void HelperCoinSyncDebugger::init() {
  HelperCoinSyncDebugger* watcher = instance();
  Assert::check(!watcher->m_playerMe, "Why is this being called more than once?");
  PlayerMe* me = watcher->m_playerMe = Pcache::playerMe();
  for (Prop prop : {me->prop_coinBalance, me->prop_coinBalanceServer}) {
    watcher->subscribe(me, prop, {watcher, &HelperCoinSyncDebugger::checkCoinBalances});
  }
}

void HelperCoinSyncDebugger::notifyChange(std::string_view stDescription, double coinBalanceStart, double dcoin) {
  // The first changes are the important ones, and a field can't hold those of a whole evening.
  if (!m_playerMe || m_stDescription.size() > 60000) return;
  m_stDescription +=
      text(m_stDescription.empty() ? "" : "\r\n", stDescription, " Client[", coinBalanceStart, dcoin > 0 ? "+" : "-",
           std::abs(dcoin), " = ", coinBalanceStart + dcoin, "] Server[", m_playerMe->coinBalanceServer(), "]");
}

HelperCoinSyncDebugger::Balances HelperCoinSyncDebugger::balances() const {
  return {Systeminfo::instance()->dateCurrent(), m_playerMe->coinBalance(), m_playerMe->coinBalanceServer()};
}

void HelperCoinSyncDebugger::Balances::addTo(MessageBody msgbody) const {
  msgbody.addDate(Tag::kDBTime, date);
  msgbody.addLong(Tag::kDBPlayerID, Long::fromNumber(coinClient));
  msgbody.addLong(Tag::kDBServerID, Long::fromNumber(coinServer));
}

void HelperCoinSyncDebugger::checkCoinBalances() {
  if (m_playerMe->coinBalance() != m_playerMe->coinBalanceServer()) {
    if (m_cancellableSyncTimeout || m_idOutOfSync) return;
    m_cancellableSyncTimeout = Delayer::call(120000, {this, &HelperCoinSyncDebugger::onTimeout, balances()});
    return;
  }
  m_stDescription.clear();
  stopWaiting();
  if (!m_idOutOfSync) return;
  SreqReportCoinMismatch sreq(SreqReportCoinMismatch::KactionReportBackInSync);
  sreq.msg.addLong(Tag::kDBID, *std::exchange(m_idOutOfSync, std::nullopt));
  sreq.send();
}

void HelperCoinSyncDebugger::onTimeout(const Balances& start) {
  SreqReportCoinMismatch sreq(SreqReportCoinMismatch::KactionReportMismatch);
  sreq.msg.addString(Tag::kDBDescription, m_stDescription);
  start.addTo(sreq.msg.createChild(Tag::kDBStart));
  balances().addTo(sreq.msg.createChild(Tag::kDBEnd));
  sreq.send(this, {this, &HelperCoinSyncDebugger::onReported}, {this, &HelperCoinSyncDebugger::stopWaiting});
  if (Ledger* ledger = Ledger::current()) ledger->askAtRest();
}

void HelperCoinSyncDebugger::onReported(const Sretval& sretval) {
  stopWaiting();
  const MessageBody& msgbody = sretval.msgbody;
  if (fSuccess(msgbody.getKserror()) && msgbody.fHasField(Tag::kDBID)) m_idOutOfSync = msgbody.getLong(Tag::kDBID);
}

void HelperCoinSyncDebugger::onDispose() {
  stopWaiting();
  Cache::onDispose();
}

void HelperCoinSyncDebugger::stopWaiting() {
  cancelAndClear(m_cancellableSyncTimeout);
}

}  // namespace server
