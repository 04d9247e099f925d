/*
 * Gives the table's messages their C++ types. Pushes are plain aliases that differ in their tag,
 * while a request fills its msg in the constructor and names the type that decodes the answer.
 * Card requests share one template, to which a trade adds its flag.
 */
#pragma once

#include "games/fivecarddraft/model/ModelHand.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace fivecarddraft {

// The server's pushes. Their bodies are read by the game logic.
using ServerpushSyncGameState = Serverpush<Msg::kCustomMessageSyncGameState>;
using ServerpushOutOfCoins = Serverpush<Msg::kCustomMessageOutOfCoins>;
using ServerpushPlayerJoinedSyncData = Serverpush<Msg::kCustomMessagePlayerJoinedSyncData>;
using ServerpushStartRoundRecap = Serverpush<Msg::kCustomMessageStartRoundRecap>;
using ServerpushGoToNewRoom = Serverpush<Msg::kCustomMessageGoToNewRoom>;
using ServerpushPlayerDropped = Serverpush<Msg::kCustomMessagePlayerDropped>;
using ServerpushKickPlayer = Serverpush<Msg::kCustomMessageKickPlayer>;
using ServerpushShowGameAboutToStart = Serverpush<Msg::kCustomMessageShowGameAboutToStart>;
using ServerpushMVPGracePeriodEnded = Serverpush<Msg::kCustomMessageMVPGracePeriodEnded>;
using ServerpushNewJackpotWinner = Serverpush<Msg::kCustomMessageNewJackpotWinner>;
using ServerpushShowReadyWidget = Serverpush<Msg::kCustomMessageShowReadyWidget>;
using ServerpushSetReadyStatus = Serverpush<Msg::kCustomMessageSetReadyStatus>;

struct SretvalSimple : Sretval {
  // Read while the object is being made, from the msgbody of the base class, which is complete by
  // then. Derived answers can therefore use kserror in their own initializers.
  Kserror kserror = msgbody.getKserror();
};

// A request without fields, whose type alone says how far the client has come.
template <MsgTag msgtag>
using SreqSimple = SreqTown<msgtag, SretvalSimple>;

template <MsgTag msgtag>
struct SreqCardSelected : SreqSimple<msgtag> {
  SreqCardSelected(int32_t icard, const ModelCard& card) {
    // The base class depends on the template's argument, so its msg is found only through this->.
    this->msg.addInteger(Tag::kDBPosition, icard);
    this->msg.addInteger(Field::kCustomTagAthletePosition, int32_t(card.kposition));
    this->msg.addString(Field::kCustomTagAthleteName, card.stName);
    this->msg.addString(Field::kCustomTagAthleteTeam, card.stTeam);
  }
};
using SreqMVPCardSelected = SreqCardSelected<Msg::kCustomMessageMVPCardSelected>;
struct SreqTradeCardSelected : SreqCardSelected<Msg::kCustomMessageTradeCardSelected> {
  SreqTradeCardSelected(int32_t icard, const ModelCard& cardOfPool) : SreqCardSelected(icard, cardOfPool) {
    // The base constructor has already written slot and athlete. The flag carries the card's
    // present state, so one request type serves for a selected and an unselected card.
    msg.addBoolean(Tag::kDBActive, cardOfPool.fSelected);
  }
};

struct SreqPowerUpActivated : SreqSimple<Msg::kCustomMessagePowerupActivated> {
  explicit SreqPowerUpActivated(KPowerup kpowerup) {
    // The number sits in a child body under kDBPowerID, not directly in the message.
    msg.createChild(Tag::kDBPowerID).addInteger(Tag::kDBValue, int32_t(kpowerup));
  }
};

struct SretvalAwardJackpot : SretvalSimple {
  // The order of these two members matters, because the amount below depends on this flag. After
  // an error the flag is false, and the amount 0.
  bool fClientIsSpinner = fSuccess(kserror) && msgbody.getBoolean(Tag::kDBJackpotTry);
  double coinAmount = fClientIsSpinner ? msgbody.getLong(Tag::kTagMoney).toNumber() : 0;
};
struct SreqAwardJackpot : SreqTown<Msg::kCustomMessageAwardJackpot, SretvalAwardJackpot> {
  SreqAwardJackpot(double coinJackpot, bool fSpinnerIsClient) {
    // A sum named by the client is no proof of a win; the answer states its own amount, which
    // SretvalAwardJackpot reads.
    msg.addLong(Tag::kTagMoney, Long::fromNumber(coinJackpot));
    msg.addBoolean(Tag::kDBJackpotTry, fSpinnerIsClient);
  }
};

}  // namespace fivecarddraft
