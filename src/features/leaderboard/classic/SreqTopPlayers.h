#pragma once

#include <string>
#include <vector>

#include "features/leaderboard/model/Kleaderboard_Old.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace leaderboard::classic {

using namespace server;

struct Topscore : virtual Object {
  static Ref<Topscore> read(const MessageBody& msgbody) { return make<Topscore>(msgbody); }
  explicit Topscore(const MessageBody& msgbody);

  const int32_t userID;
  const std::string name, imageURL, stDescription;
  const bool fOnline;
  const int32_t versionImage;
  const Long cWinnings;
  // Only the server uses these.
  const Long state, stats;
};

// The request has failed if the answer has no result, whatever the status says.
struct SretvalTopPlayers : Sretval {
  explicit SretvalTopPlayers(const Sretval& sretval);

  Kserror kserror = Kserror::UnexpectedError;
  int32_t total = 0;
  int32_t rank = 0;  // the signed-in player's rank, counted from 0
  std::vector<Ref<Topscore>> rgTopscores;
};

struct SreqTopPlayers : SreqInfo<MsgTag::kTagMessageGetTopPlayers, SretvalTopPlayers> {
  SreqTopPlayers(const Kleaderboard_Old* kleaderboard, int32_t cStartPos, bool fDayQuery, bool fFriendFilter,
                 int32_t cQuerySize = 60);
};

}  // namespace leaderboard::classic
