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

// One tournament's prizes and fee, and the way into it. A fee that the server has taken is booked also when its answer
// comes after the dialog has closed.
class MavEnterTournamentGame : public Mav {
 public:
  // Without one, the first that is open. Throws when none is.
  explicit MavEnterTournamentGame(Autocleaner* owner, Tourney* tourneyGiven = nullptr);

  const Ref<Tourney> tourney;
  MvectorOf_RO<MavTournamentPrize>* rgMavTournamentPrize() const { return m_rgmavPrize; }

  // Follows the clock, each second.
  PROPERTY(FString, stTimeLeft)
  // There is time left, and no answer is awaited.
  PROPERTY(bool, fCanEnter)
  // Of the last refusal.
  PROPERTY(FString, stError)
  // The player is on his way to the machine.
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
