#pragma once

#include "core/broadcasting/SubscriberBase.h"
#include "core/helpers/Delayer.h"
#include "games/slotmachine/server/SreqSlotMachine.h"
#include "server/server_objects/game_players/Gameplayer.h"

namespace slotmachine {

// Keeps the list of a tournament's players up to date. It asks the server as often as that allows, and updates the
// signed-in player by what he sees on the machine. Places are counted from 1.
class TourneyStandings : public SubscriberBase {
 public:
  TourneyStandings(Autocleaner* owner, Tourney* tourney, MvectorGameplayer* rgTourneyPlayers);

 private:
  void poll();
  void pollLater();
  void onScores(const SretvalCurrentTournamentScores& sretval);
  void onCredits();
  void onMyScore();
  Gameplayer* find(int32_t userid) const;

  const Ref<Tourney> m_tourney;
  const Ref<MvectorGameplayer> m_rgTourneyPlayers;
  const Ref<DelayerGroup> m_delayers = DelayerGroup::mk(this);
  int32_t m_dtickBetweenUpdates = 5000;  // until an answer names the interval
};

}  // namespace slotmachine
