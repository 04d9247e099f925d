#pragma once

#include "app/model_view/Mav.h"
#include "app/room_interface/Round.h"
#include "core/broadcasting/Mvector.h"
#include "core/display_strings/FString.h"
#include "core/helpers/Delayer.h"
#include "server/server_objects/slot_tournaments/SreqTournaments.h"
#include "server/server_objects/slot_tournaments/Tourney.h"

namespace tournaments {

using namespace app;

class MavTournamentPrize : public Mav {
 public:
  MavTournamentPrize(Autocleaner* owner, const Tourneyprize& prize)
      : Mav(owner), rank(int64_t(prize.index) + 1), coin(prize.coinPrize) {}

  const int64_t rank;
  const double coin;
};

// The prizes and the fee of one tournament, and the command to enter it. If the server has taken the fee, it is booked
// even if the answer comes after the dialog has closed.
class MavEnterTournamentGame : public Mav {
 public:
  // If no tournament is given, the first open one is used. Throws if there is none.
  explicit MavEnterTournamentGame(Autocleaner* owner, Tourney* tourneyGiven = nullptr);

  const Ref<Tourney> tourney;
  MvectorOf_RO<MavTournamentPrize>* rgMavTournamentPrize() const { return m_rgmavPrize; }

  // The time that is left, updated every second.
  PROPERTY(FString, stTimeLeft)
  // Whether there is time left, and no answer is awaited.
  PROPERTY(bool, fCanEnter)
  // Why the server has refused the entry.
  PROPERTY(FString, stError)
  // Set when the player is on his way to the slot machine.
  PROPERTY(bool, fReadyToClose)

  COMMAND(command_enter)

 private:
  void update();
  void onAnswer(const Ref<Stake>& stake, const SretvalEnterTournament& sretval);
  void onNoAnswer(const Ref<Stake>& stake);
  void gotoMachine();

  const Ref<MvectorOf<MavTournamentPrize>> m_rgmavPrize = make<MvectorOf<MavTournamentPrize>>(true);
  const Ref<Round> m_round = make<Round>(this, "Tournament Entry Fee");
  Timer m_timerSecond{this};
};

}  // namespace tournaments
