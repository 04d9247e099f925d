#pragma once

#include "app/room_interface/Outcome.h"
#include "games/bingo/solo/model/BingoSoloStatics.h"
#include "games/bingo/solo/model/KmsgtagBingoSolo.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace bingo::solo {

using namespace app;

struct SretvalBuyCards : Sretval {
  Kserror kserror = msgbody.getKserror();
  BingoSoloStatics round =
      fSuccess() ? BingoSoloStatics::parseBuyCards(msgbody, Pcache::useridMe()) : BingoSoloStatics();

  bool fSuccess() const { return kserror == Kserror::Success; }
  // The whole win is owed from now on: the server pays what isn't claimed when the player leaves.
  Outcome outcome() const {
    if (!fSuccess()) return Outcome::refused();
    return round.fSound() ? Outcome::won({round.getCoinTotal()}) : Outcome::unknown();
  }
};
struct SreqBuyCards : SreqTown<KmsgtagBingoSolo::BuyCards, SretvalBuyCards> {
  SreqBuyCards(int32_t ccard, int32_t coinBetTotal) {
    msg.addInteger(Tag::kDBCount, ccard);
    msg.addInteger(Tag::kDBBet, coinBetTotal);
  }
};

struct SreqCallBingoSolo : SreqTown<KmsgtagBingoSolo::CallBingo> {
  SreqCallBingoSolo(int32_t id, Long coinsTotal) {
    msg.addInteger(Tag::kDBID, id);
    msg.addLong(Tag::kDBCanWin, coinsTotal);
  }
};

}  // namespace bingo::solo
