#pragma once

#include "app/room_interface/Outcome.h"
#include "games/slotmachine/model/DataSpinResult.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/slot_tournaments/Tourney.h"

// What a machine asks is asked on Town: a change of place waits for those answers, so every bet is settled before the
// player leaves.
namespace slotmachine {
using namespace server;

// Children kDBLine, each with kDBKind, kDBCount and kDBValue.
Paytable readPaytable(const MessageBody& msgbody);
// One child kTagSpin. It is whatever the server sent: see `DataSpinResult::fitTo`.
DataSpinResult readSpinResult(const MessageBody& msgbody, const ConfigSlotMachine& config);

struct SretvalGetSlotMachineDetails : Sretval {
  explicit SretvalGetSlotMachineDetails(const Sretval& sretval);
  Kserror error = msgbody.getKserror();
  std::vector<int32_t> bets;  // per line, rising; none after an error
  double progressive = 0;
  int32_t retentionPoints = 0;
  Paytable paytable;
  // Where the player stands in the tournament, if one was named.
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
  // What a developer's run of many spins came to, in place of results.
  std::string debugResult = msgbody.getString(Tag::kTagText, "");
  // The paid spin, then each free spin that it won.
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

// How a bonus game is to end, as an answer and as a push tell it.
struct BonusGameResult {
  explicit BonusGameResult(const MessageBody& msgbody);
  Kserror error;
  KbonusGameAction gameAction = KbonusGameAction::Play;
  double coins = 0;
  int32_t multiplier = 1;
  std::vector<int32_t> seeds;  // the prizes in order, which add up to the coins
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
