#pragma once

#include "app/room_interface/Outcome.h"
#include "games/slotmachine/model/DataSpinResult.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/slot_tournaments/Tourney.h"

// The machines' requests, all on Town. A change of place waits for their answers, so every bet is settled before the
// player leaves.
namespace slotmachine {
using namespace server;

// Reads the pay table: children kDBLine, each with kDBKind, kDBCount and kDBValue.
Paytable readPaytable(const MessageBody& msgbody);
// Reads a result from a child kTagSpin. It is whatever the server has sent, and has to be checked by
// `DataSpinResult::fitTo`.
DataSpinResult readSpinResult(const MessageBody& msgbody, const ConfigSlotMachine& config);

struct SretvalGetSlotMachineDetails : Sretval {
  explicit SretvalGetSlotMachineDetails(const Sretval& sretval);
  Kserror error = msgbody.getKserror();
  std::vector<int32_t> bets;  // per line, the lowest first; empty after an error
  double progressive = 0;
  int32_t retentionPoints = 0;
  Paytable paytable;
  // The player's credits and points in the tournament, if the request has named one.
  double credit = 0, score = 0;
};
struct SreqGetSlotMachineDetails : SreqTown<MsgTag::kTagMessageGetSlotMachineDetails, SretvalGetSlotMachineDetails> {
  SreqGetSlotMachineDetails(int32_t gameid, int32_t betRange, const Tourney* tourney) {
    msg.addInteger(Tag::kDBGameID, gameid);
    msg.addInteger(Tag::kTagLevel, betRange);
    msg.addLong(Tag::kDBContestID, tourney ? tourney->id : Long());
  }
};

struct SretvalPlaySlotMachine : Sretval {
  Kserror error = msgbody.getKserror();
  // The statistics of the spins that a developer has had tried out. There are no results then.
  std::string debugResult = msgbody.getString(Tag::kTagText, "");
  // The results of the paid spin, and of each free spin that it has won.
  std::vector<DataSpinResult> spinResults(const ConfigSlotMachine& config) const;
  app::Outcome outcome() const;
};
struct SreqPlaySlotMachine : SreqTown<MsgTag::kTagMessagePlaySlotMachine, SretvalPlaySlotMachine> {
  SreqPlaySlotMachine(int32_t gameid, int32_t cline, int32_t betPerLine, bool fMaxBet, int32_t debugPlays) {
    msg.addInteger(Tag::kDBGameID, gameid);
    msg.addInteger(Tag::kDBNumber, cline);
    msg.addInteger(Tag::kDBBet, betPerLine);
    msg.addBoolean(Tag::kTagMax, fMaxBet);
    msg.addInteger(Tag::kDBCount, debugPlays);
  }
};

// A bonus game as the server has decided it. Comes as an answer and as a push.
struct BonusGameResult {
  explicit BonusGameResult(const MessageBody& msgbody);
  Kserror error;
  KbonusGameAction gameAction = KbonusGameAction::Play;
  double coins = 0;
  int32_t multiplier = 1;
  std::vector<int32_t> seeds;  // the prizes in their order, which add up to `coins`
};
struct SretvalPlayBonusGame : Sretval {
  BonusGameResult result{msgbody};
  app::Outcome outcome() const { return app::Outcome::won({result.coins * result.multiplier}); }
};
struct SreqPlayBonusGame : SreqTown<MsgTag::kTagMessageSlotMachinePowerUp, SretvalPlayBonusGame> {
  SreqPlayBonusGame(int32_t gameid, KbonusGameAction action) {
    msg.addInteger(Tag::kDBGameID, gameid);
    msg.addInteger(Tag::kTagAction, int32_t(action));
  }
};
struct ServerpushPlayBonusGame : Serverpush<MsgTag::kTagMessageSlotMachinePowerUp> {
  BonusGameResult result{msgbody};
};

struct SretvalCurrentTournamentScores : Sretval {
  explicit SretvalCurrentTournamentScores(const Sretval& sretval);
  std::vector<Tourneyscore> scores;
  std::optional<int32_t> dtickBetweenUpdates;  // none after an error
};
struct SreqCurrentTournamentScores
    : SreqInfo<MsgTag::kTagMessageCurrentTournamentScores, SretvalCurrentTournamentScores> {
  explicit SreqCurrentTournamentScores(IdTourney id) { msg.addLong(Tag::kDBContestID, id); }
};

}  // namespace slotmachine
