/*
 * Runs the client's side of a roulette table and keeps an account of its coins. The same game
 * state push goes to two subscribers: the room stores the state and tells its listeners, and the
 * visit enters newly booked coins in the round. Changes that the room makes to the player's
 * balance are entered there with the opposite sign.
 */
#include "games/roulette/mavs/MavRoomRoulette.h"

#include "app/room_interface/Visit.h"
#include "app/shell_communication/Linkshell.h"
#include "games/roulette/server/SreqRoulette.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace roulette {
namespace mavRoomRoulette_cpp {

// The account of a visit. Each push contains the whole sum, so a missed one does no harm.
class VisitRoulette : public Visit {
 public:
  VisitRoulette() : Visit("Roulette Refund") {
    subscribeServerpush<ServerpushGameState>({this, &VisitRoulette::onState});
  }

 private:
  void onState(const ServerpushGameState& serverpush) {
    if (!serverpush.msgbody.fHasField(Messages::kBooked)) return;
    // Only the difference is owed: sums of 100 and then 250 owe 100 and then 150, and a repeated
    // 250 owes nothing.
    double before = std::exchange(m_coinsBooked, serverpush.coinsBooked);
    if (m_coinsBooked != before) round->owe({m_coinsBooked - before});
  }

  double m_coinsBooked = 0;
};

int32_t coinBetOf(const Room& room) {
  const auto* options = room.gameconfigAs<GameconfigSimple>();
  if (!options) throw Error("The roulette table has no chip value");
  return int32_t(options->betsize->coinMin);
}

}  // namespace mavRoomRoulette_cpp

MavRoomRoulette::MavRoomRoulette(Autocleaner* owner, Room* room)
    : MavRoom(owner, room),
      coinBet(mavRoomRoulette_cpp::coinBetOf(*room)),
      m_round(make<mavRoomRoulette_cpp::VisitRoulette>()->round) {
  subscribeServerpush<ServerpushGameState>({this, &MavRoomRoulette::receivedState});
}

MavRoomRoulette::~MavRoomRoulette() = default;

std::vector<int32_t> MavRoomRoulette::rgchipValue() const {
  std::vector<int32_t> values;
  for (const Betsize& betsize : room->defGame->rgbetsize) values.push_back(int32_t(betsize.coinMin));
  return values;
}

void MavRoomRoulette::receivedState(const ServerpushGameState& serverpush) {
  // Stored before the trigger fires, so that listeners find the new state.
  m_gameStatePushed = GameState::fromMessage(serverpush.getMsgBody());
  fire(trig_receivedState);
}

// A value of -50 lowers the balance by 50 and enters 50 in the round.
void MavRoomRoulette::adjustCoinBalance(std::string_view stDescription, double value, int32_t dTickTween) {
  if (value == 0) return;
  Pcache::playerMe()->adjustCoinBalance(std::string(stDescription), value, dTickTween);
  m_round->owe({-value});
}

void MavRoomRoulette::settle() {
  m_round->settle();
}

void MavRoomRoulette::command_back() {
  Linkshell::instance().command_openGamesMenuRoulette();
}

}  // namespace roulette
