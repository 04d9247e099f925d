/*
 * Runs the room from the choice of a bet through one game after another. command_play stores the
 * bet and places it through the round. The answer goes to onDealt; a lost answer leads to
 * askForDeal, whose own answer goes to onDealt as well. Success, refusal and a second lost answer
 * all end in setGame, which clears the starting state, so that the play command works again.
 */
#include "games/solitaire/klondike/mavs/MavRoomKlondike.h"

#include "app/room_interface/Round.h"
#include "app/room_interface/Unanswered.h"
#include "app/shell_communication/Linkshell.h"
#include "core/helpers/HelperNumber.h"
#include "games/solitaire/klondike/server/SreqKlondike.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/storage/HelperSharedObject.h"

namespace solitaire::klondike {

MavRoomKlondike::MavRoomKlondike(Autocleaner* owner, Room* room)
    : MavRoom(owner, room), m_round(make<Round>(this, "Klondike bet")) {
  coinBet(HelperNumber::wrapToInt(HelperSharedObject::readNumber(KstorageKey::KlondikeSolitaireBetSize)));
  room->functionAtStake = {this, &MavRoomKlondike::stAtStake};
}

FString MavRoomKlondike::stAtStake() {
  // Playing and Scripted are the phases before AutomaticFinish, so the order of the enum matters
  // here.
  return game() && game()->phase() < GameModel::Phase::AutomaticFinish ? Room::stGameOpen() : FString();
}

void MavRoomKlondike::command_play() {
  if (fStarting() || (game() && game()->phase() != GameModel::Phase::Over)) return;
  if (Pcache::playerMe()->coinBalance() < coinBet()) {
    Linkshell::instance().showNoticeCoins();
    return setGame(nullptr);
  }
  HelperSharedObject::write(KstorageKey::KlondikeSolitaireBetSize, double(coinBet()));
  fStarting_(true);
  // The callbacks are bound to this copy, so the game is made with the bet that was placed,
  // whatever coinBet() holds by then.
  int32_t bet = coinBet();
  m_round->bet({.coins = double(bet)}, SreqStartGameKlondike(bet), {this, &MavRoomKlondike::onDealt, bet},
               {this, &MavRoomKlondike::askForDeal, bet});
}

void MavRoomKlondike::command_changeBet() {
  if (!fStarting()) setGame(nullptr);
}

void MavRoomKlondike::onDealt(int32_t bet, const SretvalStartGameKlondike& sretval) {
  if (!fSuccess(sretval.kserror)) {
    showRefusal(this, sretval.kserror);
    return setGame(nullptr);
  }
  setGame(make<GameModel>(this, bet, sretval));
  coinBet(bet);  // the chosen bet may have been lowered with the balance
}

// Asks for the deal again after a lost answer: the server has probably dealt, and taken the bet.
void MavRoomKlondike::askForDeal(int32_t bet) {
  SreqGetDeal().send(this, {this, &MavRoomKlondike::onDealt, bet}, {this, &MavRoomKlondike::onDealLost});
}

void MavRoomKlondike::onDealLost() {
  showNoAnswer(this);
  setGame(nullptr);
}

void MavRoomKlondike::setGame(Ref<GameModel> gameNew) {
  Ref<GameModel> gameOld = game();
  // The new game is published before the old one is disposed, and gameOld keeps the old one alive
  // until then.
  game_(gameNew);
  fStarting_(false);
  if (gameOld) gameOld->dispose();
}

}  // namespace solitaire::klondike
