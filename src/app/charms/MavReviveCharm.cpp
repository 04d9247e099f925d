/*
 * Offers the ways to revive a cracked charm and carries out the player's choice. doRevive checks
 * the charm's state and the free gems before it hands the request to the charm; onRevived turns
 * the answer into trig_success, an error text or the notice about gems. Selling is the other way
 * out, if it was offered.
 */
#include "app/charms/MavReviveCharm.h"

#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace app {

MavReviveCharm::MavReviveCharm(Autocleaner* owner, Charm* charm, bool fOfferSellOption)
    : Mav(owner), charm(charm), fOfferSellOption(fOfferSellOption), m_rgrevive(charm->rgrevive()) {
  Assert::check(charm->fCrackBonusPaid(), "Crack bonus has not yet been paid for this Charm");
  Assert::check(charm->def()->fReviveSupported(), "This Charm cannot be revived.");
  std::erase_if(m_rgrevive,
                [&](const Revive& revive) { return revive.kstarrate->count() < charm->kstarrate()->count(); });
}

bool MavReviveCharm::fRecommended(const Revive& revive) const {
  const Revive* recommended = Revive::getRecommendedRevive(charm->kstarrate(), charm->rgrevive());
  // Ways are matched by their price.
  return recommended && recommended->gemCost == revive.gemCost;
}

void MavReviveCharm::doRevive(const Revive& revive) {
  if (charm->fReviveInProgress() || !charm->fReadyToRevive()) return;
  if (charm->fDiscardInProgress() || charm->fDiscarded())
    return Assert::check(false, "Cannot revive a Charm that is being discarded");
  const PlayerMe* me = Pcache::playerMe();
  // Promised gems can't be spent here: with 10 gems, 6 of them promised, a price of 5 is turned
  // down without asking the server.
  if (me->gemBalance() - me->gemCharmPartyCommitment() < revive.gemCost) return doGemError();
  command_clearError();
  charm->doRevive(this, revive, {this, &MavReviveCharm::onRevived});
}

void MavReviveCharm::onRevived(Kserror kserror) {
  if (fSuccess(kserror)) return fire(trig_success);
  // The server may still find too few gems, as its balance can differ from the client's.
  if (kserror == Kserror::InsufficientMoney) return doGemError();
  stError_(LS("qy.charm_revive.error_unknown", getCode(kserror)));
}

void MavReviveCharm::doGemError() {
  int32_t gemCommitted = Pcache::playerMe()->gemCharmPartyCommitment();
  // If the free gems cover the first way on the list, the notice points to a cheaper choice.
  // Otherwise it blames the promised gems, if there are any.
  bool fCheaper = !m_rgrevive.empty() && m_rgrevive[0].gemCost <= Pcache::playerMe()->gemBalance() - gemCommitted;
  Linkshell::instance().showNoticeGems(LS("qy.charm_revive.error_title"),
                                       fCheaper           ? LS("qy.charm_revive.error_not_enough_gems.cheaper")
                                       : gemCommitted > 0 ? LS("qy.item_purchase.error.charm_commitment", gemCommitted)
                                                          : LS("qy.charm_revive.error_not_enough_gems"));
}

void MavReviveCharm::command_clearError() {
  stError_({});
}

void MavReviveCharm::command_sellCharm() {
  if (!fOfferSellOption || charm->fReviveInProgress() || !charm->fReadyToRevive()) return;
  charm->discard();
  // Fires at once, without waiting for the server's answer to the sale.
  fire(trig_success);
}

}  // namespace app
