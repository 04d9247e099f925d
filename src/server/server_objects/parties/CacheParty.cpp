#include "server/server_objects/parties/CacheParty.h"

#include <algorithm>

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/parties/SreqParties.h"
#include "services/game_context/Systeminfo.h"

namespace server {

struct SretvalUserEventList : Sretval {
  int32_t gemPartyPassPlayer = msgbody.getInteger(Tag::kDBPartyPasses);
  double dtickValid = msgbody.getDate(Tag::kTagNext).milliseconds - msgbody.getDate(Tag::kTagTime).milliseconds;
};

struct SreqUserEventList : SreqInfo<MsgTag::kTagMessageUserEventList, SretvalUserEventList> {
  explicit SreqUserEventList(int32_t cpartyMaxToReturn) { msg.addInteger(Tag::kTagMax, cpartyMaxToReturn); }
};

void CacheParty::updateCurrentParties(Autocleaner* owner, bool fForceUpdate,
                                      const Callback<void(int32_t)>& functionComplete) {
  auto complete = make<Complete>(owner, functionComplete);
  if (fForceUpdate || !m_dateNextUpdate || Systeminfo::instance()->dateCurrent() > *m_dateNextUpdate) {
    SreqUserEventList(100).send(nullptr, {this, &CacheParty::onList, complete}, {this, &CacheParty::finish, complete});
  } else {
    complete->doCallbackNextFrame(m_gemPartyPassPlayer);
  }
}

void CacheParty::onList(const Ref<Complete>& complete, const SretvalUserEventList& sretval) {
  if (fRefused(sretval.msgbody)) return finish(complete);
  std::vector<Ref<Party>> rgparty;
  for (const MessageBody& msgbody : sretval.msgbody.getChildren(Tag::kDBUserEvents))
    rgparty.push_back(Party::parseFromMessage(msgbody));
  std::ranges::stable_sort(rgparty, {}, [](const Ref<Party>& party) { return party->dateStart; });
  m_dateNextUpdate = Date{Systeminfo::instance()->timeCurrent() + sretval.dtickValid};
  m_gemPartyPassPlayer = sretval.gemPartyPassPlayer;
  m_rgparty->load(rgparty);
  finish(complete);
}

void CacheParty::getRunningCharmParty(Autocleaner* owner, int32_t useridHost, int32_t placeid,
                                      const Callback<void(Party*)>& functionCallback) {
  auto search = [](CancellableCallback<Party*>* found, int32_t useridHost, int32_t placeid) {
    for (Party* party : *instance()->m_rgparty) {
      if (party->useridHost == useridHost && party->placeid == placeid && party->fCurrentlyRunning())
        return found->doCallback(party);
    }
    found->doCallback(nullptr);
  };
  auto found = make<CancellableCallback<Party*>>(owner, functionCallback);
  if (m_dateNextUpdate) {
    after(this, 1, {found.get(), search, useridHost, placeid});
  } else {
    updateCurrentParties(nullptr, true, {found.get(), search, useridHost, placeid});
  }
}

void CacheParty::deleteParty(Autocleaner* owner, Party* party, const Callback<void()>& functionComplete) {
  auto onAnswer = [](CancellableCallback<>* complete, Long partyid, const SretvalUserEventManage& sretval) {
    if (fSuccess(sretval.kserror)) instance()->removeParty(partyid);
    complete->doCallback();
  };
  auto onNoAnswer = [](CancellableCallback<>* complete) {
    instance()->updateCurrentParties(nullptr, true, {complete, &CancellableCallback<>::doCallback});
  };
  auto complete = make<CancellableCallback<>>(owner, functionComplete);
  SreqUserEventManage::deleteEvent(party).send(nullptr, {complete.get(), onAnswer, party->partyid},
                                               {complete.get(), onNoAnswer});
}

void CacheParty::insertCreatedParty(Party* party) {
  std::vector<Ref<Party>> rgparty = m_rgparty->vectorClone();
  std::erase(rgparty, party);
  rgparty.insert(std::ranges::upper_bound(rgparty, party->dateStart, {}, [](Party* each) { return each->dateStart; }),
                 party);
  m_rgparty->replaceAll(rgparty);
}

void CacheParty::removeParty(Long partyid) {
  for (Party* party : *m_rgparty) {
    if (party->partyid == partyid) return void(m_rgparty->remove(party));
  }
}

}  // namespace server
