#pragma once

#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/marriage/Marriage.h"

namespace server {

enum class KactionMarriage { GetPendingProposalsAndMarriage = 1, RejectProposal = 2, ModifyStatus = 3, Propose = 4 };

struct SretvalMarriage : Sretval {
  Kserror kserror = msgbody.getKserror();
  // The marriages of the player for whom the request was made.
  std::vector<Ref<Marriage>> rgmarriage(Player* player) const;
};
struct SreqMarriage : SreqInfo<MsgTag::kTagMessageMarriage, SretvalMarriage> {
  SreqMarriage(Player* player, KactionMarriage kaction, const Kmarriage* kmarriage = nullptr, int32_t coin = -1,
               int32_t useridOther = 0);
};

}  // namespace server
