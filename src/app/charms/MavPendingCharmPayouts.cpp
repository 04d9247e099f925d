/*
 * Collects the payouts that the server pushes after a bet, and books their coins when the game
 * asks for it. From its arrival until it is paid, each payout is recorded with the Ledger as owed.
 * The command marks the waiting entries as due, and payNext then works through them from the front
 * on a timer.
 */
#include "app/charms/MavPendingCharmPayouts.h"

#include "server/charm_interface/SreqTotems.h"
#include "server/server_objects/currency/Ledger.h"

namespace app {
MavPendingCharmPayouts::MavPendingCharmPayouts(Autocleaner* owner) : Mav(owner) {
  subscribeServerpush<ServerpushTotemReward>({this, &MavPendingCharmPayouts::onReward});
}

int32_t MavPendingCharmPayouts::ccharmpayout() const {
  return int32_t(m_rgpending.size());
}

void MavPendingCharmPayouts::onReward(const ServerpushTotemReward& serverpush) {
  if (serverpush.ksocket != Ksocket::Town) return;
  for (const Charmpayout& charmpayout : serverpush.rgcharmpayout) {
    m_rgpending.push_back({charmpayout});
    Ledger::owe({charmpayout.coin});
    if (!charmpayout.fPayImmediately) continue;
    // `pay` takes the entry out of the list.
    for (std::size_t i = 0; i < m_rgpending.size();) {
      // Earlier payouts of the same charm go first. With ranks 7, 3, 7 and the last one immediate,
      // both 7s are paid in order and the 3 stays.
      if (m_rgpending[i].rank == charmpayout.rank) {
        pay(i);
      } else {
        ++i;
      }
    }
  }
}

void MavPendingCharmPayouts::command_doCharmPayouts() {
  // Payouts that arrive later aren't due and wait for the next call.
  for (Pending& pending : m_rgpending) pending.fDue = true;
  if (!m_fPaying) payNext();
}

void MavPendingCharmPayouts::payNext() {
  auto fDue = [this] { return !m_rgpending.empty() && m_rgpending[0].fDue; };
  if (fDue()) pay(0);
  // The flag stays set while the timer runs, so another command only marks entries and doesn't
  // start a second timer.
  if ((m_fPaying = fDue())) after(this, dtickPayoutSpacing, {this, &MavPendingCharmPayouts::payNext});
}

// A payout's coins are the player's even if its charm has gone meanwhile.
void MavPendingCharmPayouts::pay(std::size_t ipending) {
  // A copy, because erasing destroys the entry.
  Charmpayout charmpayout = m_rgpending[ipending];
  m_rgpending.erase(m_rgpending.begin() + ipending);
  Ledger::owe({-charmpayout.coin});
  if (Ref<Charm> charm = Charm::getCharmFromMap(charmpayout.rank)) return charm->doPayout(charmpayout);
  Pcache::playerMe()->adjustCoinBalance("Charm Payout", charmpayout.coin, 1000);
}

}  // namespace app
