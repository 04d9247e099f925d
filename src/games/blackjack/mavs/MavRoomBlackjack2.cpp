/*
 * Joins the second table's game, makes its state from the first push that describes the table, and
 * hands later pushes on to it. A visit object listens to the same pushes and owes the round what
 * the player's seats get back when a hand ends. The joins are counted, because a solo player's
 * first hand has to wait for them as well as for the state.
 */
#include "games/blackjack/mavs/MavRoomBlackjack2.h"

#include <algorithm>

#include "app/place_navigation/model/Gameconfig.h"
#include "app/place_navigation/model/KgameCorvella.h"
#include "app/room_interface/Visit.h"
#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "games/blackjack/server/SreqBlackjack2.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace blackjack::second {

namespace mavRoomBlackjack2_cpp {

// The account of a visit. The server pays at the end of a hand, while the screen credits the coins hand by hand, and
// may be left before that is done.
class VisitSecond : public Visit {
 public:
  VisitSecond() : Visit("Blackjack2") { subscribeServerpush<ServerpushGameState>({this, &VisitSecond::onGameState}); }

 private:
  void onGameState(const ServerpushGameState& serverpush) {
    if (!serverpush.state) return;
    // Only the change to "over" counts. Several pushes may describe the same finished hand, and
    // its coins must be owed once.
    bool fWasOver = std::exchange(m_fHandOver, fHandOver(serverpush.state->kgamestatus));
    if (fWasOver || !m_fHandOver) return;
    for (const DataSeat& seat : serverpush.state->seats) {
      // The player can hold several seats at a solo table, and each of them owes its own sum.
      if (seat.userid == Pcache::useridMe()) round->owe({seat.coinsReturned(serverpush.state->dealer.rgid)});
    }
  }

  // True at first, so that arriving after a hand's end doesn't owe the coins of that hand.
  bool m_fHandOver = true;
};

}  // namespace mavRoomBlackjack2_cpp

MavRoomBlackjack2::MavRoomBlackjack2(Autocleaner* owner, Room* room)
    : MavRoomSocial(owner, room),
      fMultiplayer(KgameCorvella::Blackjack::fMultiplayer(room->defGame)),
      m_round(make<mavRoomBlackjack2_cpp::VisitSecond>()->round) {
  room->functionAtStake = {this, &MavRoomBlackjack2::stAtStake};
  subscribeServerpush<ServerpushGameState>({this, &MavRoomBlackjack2::onGameState});
  for (int32_t ijoin = 0; ijoin < (fMultiplayer ? 1 : kCseat); ++ijoin) {
    // Either callback raises the count by one, as onJoinGame calls countJoin itself.
    SreqJoinGame().send(this, {this, &MavRoomBlackjack2::onJoinGame}, {this, &MavRoomBlackjack2::countJoin});
  }
}

FString MavRoomBlackjack2::stAtStake() {
  MavGameState* state = mavGameState();
  // An empty text means that nothing is at stake, as when there is no state yet.
  if (!state || fHandStart(state->kgamestatus()) || fHandOver(state->kgamestatus())) return {};
  bool fPlays = std::ranges::any_of(state->mvectorMavPlayer()->vectorClone(),
                                    [](MavPlayer* player) { return player->fMine() && player->countHands() > 0; });
  return fPlays ? Room::stGameOpen() : FString();
}

void MavRoomBlackjack2::command_back() {
  Linkshell::instance().command_openGamesMenuBlackjack();
}

void MavRoomBlackjack2::onJoinGame(const SretvalJoinGame& sretval) {
  // Counted before the success is looked at, so a refused seat doesn't hold back takeCenterSeat.
  countJoin();
  Output::info(this, "onJoinGame:", sretval.success);
  if (!sretval.success) fUnexpectedServerResponse(true);
}

void MavRoomBlackjack2::countJoin() {
  ++m_countJoins;
  takeCenterSeat();
}

void MavRoomBlackjack2::onGameState(const ServerpushGameState& serverpush) {
  if (!serverpush.state) return;
  if (mavGameState()) {
    mavGameState()->updateFromMessage(*serverpush.state);
  } else {
    const Betsize& betsize = *room->gameconfigAs<GameconfigSimple>()->betsize;
    // m_round belongs to the visit, so the state and the visit work on the same account.
    mavGameState_(make<MavGameState>(this, betsize, fMultiplayer, m_round, *serverpush.state));
  }
  takeCenterSeat();
}

// Lets a solo player begin with one hand, once all answers and a game state have arrived, in any order.
void MavRoomBlackjack2::takeCenterSeat() {
  // A shared table sends one join, so its count stays below kCseat and no seat is played by
  // itself. At a solo table the count stays at kCseat, and each later push tests countSeats()
  // again.
  if (m_countJoins == kCseat && mavGameState() && mavGameState()->countSeats() == 0) mavGameState()->playSeats(1);
}

}  // namespace blackjack::second
