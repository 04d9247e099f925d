#pragma once

#include "app/room_interface/Outcome.h"
#include "games/solitaire/model/Bets.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace solitaire {

using namespace server;

// The base of both games' answers: whether the request was accepted, and what it has paid.
struct SretvalSolitaire : Sretval {
  SretvalSolitaire(const Sretval& sretval) : Sretval(sretval) {}

  app::Outcome outcome() const {
    if (!fSuccess(kserror)) return app::Outcome::refused();
    return coinWon >= 0 && coinWon <= kCoinsMost ? app::Outcome::won({coinWon}) : app::Outcome::unknown();
  }

  Kserror kserror = msgbody.getKserror();
  double coinWon = msgbody.getLong(Tag::kDBWin, {}).toNumber();
};

}  // namespace solitaire
