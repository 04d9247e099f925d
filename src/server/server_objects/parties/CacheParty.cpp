#include "server/server_objects/parties/CacheParty.h"

#include <algorithm>

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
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
  std::vector<Ref<Party>> rgparty;
  for (const MessageBody& msgbody : sretval.msgbody.getChildren(Tag::kDBUserEvents))
    rgparty.push_back(Party::parseFromMessage(msgbody));
  std::ranges::stable_sort(rgparty, {}, [](const Ref<Party>& party) { return party->dateStart; });
  m_dateNextUpdate = Date{Systeminfo::instance()->timeCurrent() + sretval.dtickValid};
  m_gemPartyPassPlayer = sretval.gemPartyPassPlayer;
  m_rgparty->replaceAll(rgparty);
  finish(complete);
}

}  // namespace server
