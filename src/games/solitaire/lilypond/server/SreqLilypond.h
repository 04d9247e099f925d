#pragma once

#include "games/solitaire/lilypond/model/KmapData.h"
#include "games/solitaire/lilypond/model/Wire.h"
#include "games/solitaire/server/SretvalSolitaire.h"

namespace solitaire::lilypond {

struct SretvalGetLevels : SretvalSolitaire {
  LevelsCleared cleared = fSuccess(kserror) ? uint32_t(msgbody.getInteger(Tag::kDBLevel)) : 0;
};
struct SreqGetLevels : SreqTown<MsgTagLilypond::GetLevels, SretvalGetLevels> {};

struct SretvalGetLayout : SretvalSolitaire {
  DataBoard board = fSuccess(kserror) ? DataBoard::read(msgbody) : DataBoard();
  // The bonus for each card that is left in the draw pile.
  int64_t deckBonus = fSuccess(kserror) ? readCoins(msgbody, Tag::kDBReward) : 0;
};
struct SreqGetLayout : SreqTown<MsgTagLilypond::GetLayout, SretvalGetLayout> {
  SreqGetLayout(KactionLayout kaction, int32_t betCoins, int32_t idMap = 0, int32_t idLevel = 0) {
    msg.addInteger(Tag::kDBAction, int32_t(kaction));
    msg.addLong(Tag::kDBBet, Long::fromInt(betCoins));
    if (idMap) msg.addInteger(Tag::kDBGroupID, idMap);
    if (idLevel) msg.addInteger(Tag::kDBLevel, idLevel);
  }
};

struct SretvalGetPowerupCount : SretvalSolitaire {
  int32_t cPowerups = fSuccess(kserror) ? msgbody.getInteger(Tag::kDBCount) : 0;
  bool fReceivedDailyPowerup = fSuccess(kserror) && msgbody.getBoolean(Tag::kDBGift);
};
struct SreqGetPowerupCount : SreqTown<MsgTagLilypond::GetPowerupCount, SretvalGetPowerupCount> {};
struct SreqBuyPowerups : SreqTown<MsgTagLilypond::BuyPowerups, SretvalGetPowerupCount> {
  explicit SreqBuyPowerups(const PowerupPackage& package) {
    msg.addInteger(Tag::kDBCount, package.cgame);
    msg.addInteger(Tag::kDBGems, package.gems);
  }
};

// The answer to a match. For the board's last card it includes the bonuses.
using SretvalMatchCard = SretvalSolitaire;
struct SreqMatchCard : SreqTown<MsgTagLilypond::MatchCard, SretvalMatchCard> {
  explicit SreqMatchCard(std::string_view cardName) { msg.addString(Tag::kDBName, cardName); }
};
using SretvalTurnCard = SretvalSolitaire;
struct SreqTurnCard : SreqTown<MsgTagLilypond::TurnCard, SretvalTurnCard> {};

// The answer to a power-up or an undo: the cards as they are now, and the winnings that an undo has taken back.
struct SretvalUsePowerup : SretvalSolitaire {
  app::Outcome outcome() const {
    return fSuccess(kserror) ? app::Outcome::won({-double(refund)}) : app::Outcome::refused();
  }

  DataBoard board = fSuccess(kserror) ? DataBoard::read(msgbody) : DataBoard();
  int64_t refund = fSuccess(kserror) ? readCoins(msgbody, Tag::kDBLongCoins) : 0;
};
struct SreqUsePowerup : SreqTown<MsgTagLilypond::UsePowerup, SretvalUsePowerup> {
  explicit SreqUsePowerup(Ksolitairepowerup kpowerup, const std::vector<std::string>& rgcardName = {}) {
    msg.addInteger(Tag::kDBPowerID, int32_t(kpowerup));
    for (const std::string& name : rgcardName) msg.createChild(Tag::kTagBoard).addString(Tag::kDBName, name);
  }
  SreqUsePowerup(Ksolitairepowerup kpowerup, int32_t cardIndex) : SreqUsePowerup(kpowerup) {
    msg.addInteger(Tag::kDBPosition, cardIndex);
  }
};
using SretvalUndo = SretvalUsePowerup;
struct SreqUndo : SreqTown<MsgTagLilypond::Undo, SretvalUndo> {};
// Asks for the last answer again, for a client that has missed it.
struct SreqGetBoard : SreqTown<MsgTagLilypond::GetBoard, SretvalUsePowerup> {};

}  // namespace solitaire::lilypond
