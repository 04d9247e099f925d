/*
 * Defines the kinds of reward and reads rewards from two sources: server messages about the
 * player, and short texts about hotel floors. The player's rewards are shared objects that later
 * messages update, while each text gives a new object. Both ways turn the level into a value by
 * the same rule.
 */
#include "server/server_objects/loyalty_rewards/Loyalty.h"

#include "core/helpers/HelperNumber.h"
#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/Live.h"

namespace server {

const Kloyalty Kloyalty::PartyPass{1, "partypass", "features/fantasy_suites/icons/party_pass_small",
                                   "shared/icons/loyalty/party_pass_large"};
const Kloyalty Kloyalty::DailySpin{2, "dailyspin", "features/fantasy_suites/icons/free_spins_small",
                                   "shared/icons/loyalty/free_spins_large"};
const Kloyalty Kloyalty::BonusGems{3, "bonusgems", "features/fantasy_suites/icons/gems_small",
                                   "shared/icons/loyalty/gems_large"};
const Kloyalty Kloyalty::VIPForLife{4, "lifevip", "features/fantasy_suites/icons/vip_small",
                                    "shared/icons/loyalty/vip_large"};
const Kloyalty Kloyalty::EliteForLife{5, "lifeelite", "features/fantasy_suites/icons/elite_small",
                                      "shared/icons/loyalty/elite_large"};
const Kloyalty Kloyalty::LeaderboardLeague{6, "league", "", ""};

const Kloyalty* Kloyalty::fromNameIdentifier(std::string_view nameIdentifier) {
  for (const Kloyalty& kloyalty : rows()) {
    if (kloyalty.nameIdentifier == nameIdentifier) return kloyalty;
  }
  // An unknown name is logged and then treated as a party pass, so callers never get null.
  Output::error("Kloyalty", "Unknown value for enum: ", nameIdentifier);
  return PartyPass;
}

Loyalty::Loyalty(const Kloyalty* kloyalty, int32_t level) : kloyalty(kloyalty) {
  setLevel(level);
}

void Loyalty::setLevel(int32_t level) {
  // A daily spin's level is a percentage on top: 50 gives (50 + 100.0) / 100 = 1.5. The other
  // kinds use the level as it is.
  value_(kloyalty == Kloyalty::DailySpin ? (level + 100.0) / 100 : level);
}

Ref<Loyalty> Loyalty::readFromMessage(const MessageBody& msgbody) {
  const Kloyalty* kloyalty = Kloyalty::fromDbvalue(msgbody.getInteger(Tag::kDBType));
  int32_t level = msgbody.getInteger(Tag::kDBLevel);
  Ref<Loyalty> loyalty = Live<int32_t, Loyalty>::findOrMake(kloyalty->dbvalue(), kloyalty, level);
  // An object that already existed has ignored the level passed to `findOrMake`, so it has to be
  // set here.
  loyalty->setLevel(level);
  return loyalty;
}

Ref<Loyalty> Loyalty::createFromString(std::string_view stLoyalty) {
  std::size_t ichOpen = stLoyalty.find('('), ichClose = stLoyalty.find(')');
  if (ichOpen == stLoyalty.npos || ichClose == stLoyalty.npos) return nullptr;
  // For "dailyspin(50)" the brackets are at 9 and 12, and `parse` gets "50)", with the closing one
  // still on it. If the closing bracket comes first, the level is 0.
  int32_t level = ichClose < ichOpen ? 0 : HelperNumber::wrapToInt(HelperNumber::parse(stLoyalty.substr(ichOpen + 1)));
  // Not shared through `Live`, so a floor's level can't overwrite the player's own reward of that
  // kind.
  return make<Loyalty>(Kloyalty::fromNameIdentifier(stLoyalty.substr(0, ichOpen)), level);
}

Loyalty* Loyalty::getByKloyalty(const MvectorLoyalty_RO* rgloyalty, const Kloyalty* kloyalty) {
  for (Loyalty* loyalty : *rgloyalty) {
    if (loyalty->kloyalty == kloyalty) return loyalty;
  }
  return nullptr;
}

}  // namespace server
