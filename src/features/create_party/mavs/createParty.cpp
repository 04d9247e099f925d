#include "features/create_party/mavs/createParty.h"

#include "app/room_interface/Round.h"
#include "server/server_objects/parties/CacheParty.h"
#include "server/server_objects/parties/SreqParties.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace create_party {

namespace createParty_cpp {

// One request to schedule a party. No stake is taken: the price leaves the balance only when the party is confirmed.
class Creation : public CancellableCallback<Kserror> {
 public:
  Creation(Autocleaner* owner, const PartyPlan& plan, const Callback<void(Kserror)>& functionComplete)
      : CancellableCallback(owner, functionComplete), m_plan(plan), m_partyBefore(findPlanned()) {}

  void onAnswer(const SretvalUserEventManage& sretval) {
    Money price = m_plan.itemidBoughtWith == PartyPlan::GEMITEMID ? Money{.gems = PartyPlan::gemPrice}
                                                                  : Money{PartyPlan::coinPrice};
    if (sretval.partyNew) CacheParty::instance()->insertCreatedParty(sretval.partyNew);
    m_stake->decide(sretval.partyNew ? Outcome::won(-price) : Outcome::refused());
    m_round->settle();
    doCallback(sretval.kserror);
  }

  void onNoAnswer() {
    m_stake->decide(Outcome::unknown());
    CacheParty::instance()->updateCurrentParties(nullptr, true, {this, &Creation::onList});
  }

 private:
  void onList() {
    Party* party = findPlanned();
    doCallback(party && party != m_partyBefore ? Kserror::Success : Kserror::Unknown);
  }

  // Finds the host's party in the list. A host has one at a time.
  Party* findPlanned() const {
    for (Party* party : *CacheParty::instance()->rgpartyUnfiltered()) {
      if (party->useridHost == Pcache::useridMe() && party->dateStart == m_plan.dateStart) return party;
    }
    return nullptr;
  }

  const PartyPlan m_plan;
  const Ref<Party> m_partyBefore;
  const Ref<Round> m_round = make<Round>(nullptr, "Create Party");
  const Ref<Stake> m_stake = m_round->take({});
};

}  // namespace createParty_cpp

void createParty(Autocleaner* owner, const PartyPlan& plan, const Callback<void(Kserror)>& functionComplete) {
  using createParty_cpp::Creation;
  auto creation = make<Creation>(owner, plan, functionComplete);
  SreqUserEventManage::createEvent(plan).send(nullptr, {creation.get(), &Creation::onAnswer},
                                              {creation.get(), &Creation::onNoAnswer});
}

}  // namespace create_party
