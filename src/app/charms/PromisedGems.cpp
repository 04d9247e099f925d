/*
 * Compares a price with the gems left after a promise to a charm party, and shows a notice if they
 * fall short.
 */
#include "app/charms/PromisedGems.h"

#include "app/shell_communication/Linkshell.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace app {

bool fNeedsPromisedGems(int32_t gemPrice) {
  const PlayerMe* me = Pcache::playerMe();
  int32_t gemPromised = me->gemCharmPartyCommitment();
  // With 10 gems, 6 of them promised, and a price of 5, only 4 are free and the result is true.
  // Without a promise it is false, even if the gems are too few.
  if (gemPromised == 0 || me->gemBalance() - gemPromised >= gemPrice) return false;
  Linkshell::instance().showNoticeGems(LS("qy.broke.gems.title"),
                                       LS("qy.item_purchase.error.charm_commitment", gemPromised));
  return true;
}

}  // namespace app
