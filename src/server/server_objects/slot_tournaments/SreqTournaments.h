/*
 * Pairs the requests for listing tournaments, entering one and fetching past results with the
 * types that read their answers. The status is read while the answer is constructed, so callers
 * can test `kserror` as soon as they receive it.
 */
#pragma once

#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/slot_tournaments/Tourney.h"

namespace server {

// Reading the answer fills the list in `TourneyMan` with new objects. After a failure, the list is unchanged.
struct SretvalGetTournaments : Sretval {
  explicit SretvalGetTournaments(const Sretval& sretval);
  // Initialised before the constructor's body, which relies on it to stop early after a failure.
  Kserror kserror = msgbody.getKserror();
};
struct SreqGetTournaments : SreqInfo<MsgTag::kTagMessageGetTournaments, SretvalGetTournaments> {
  // The answer reads this value back from the request to choose which list to fill, so both places
  // must agree on 0 for open.
  explicit SreqGetTournaments(bool fGetOpenTourneys) { msg.addInteger(Tag::kDBType, fGetOpenTourneys ? 0 : 1); }
};

struct SretvalEnterTournament : Sretval {
  Kserror kserror = msgbody.getKserror();
};
struct SreqEnterTournament : SreqInfo<MsgTag::kTagMessageEnterTournament, SretvalEnterTournament> {
  // The fee and the kind are sent as this object holds them, so they are as recent as its last
  // `update`.
  explicit SreqEnterTournament(const Tourney& tourney) {
    msg.addLong(Tag::kDBContestID, tourney.id);
    msg.addLong(Tag::kDBBet, tourney.coinEntry);
    msg.addInteger(Tag::kDBType, tourney.ktourneyslots->dbvalue());
  }
};

struct SretvalMyTournaments : Sretval {
  explicit SretvalMyTournaments(const Sretval& sretval);
  Kserror kserror = msgbody.getKserror();
  std::vector<TourneyResult> rgtourneyResult;
};
struct SreqMyTournaments : SreqInfo<MsgTag::kTagMessageMyTournaments, SretvalMyTournaments> {
  explicit SreqMyTournaments(int32_t cresultsMax) { msg.addInteger(Tag::kDBMaximum, cresultsMax); }
};

}  // namespace server
