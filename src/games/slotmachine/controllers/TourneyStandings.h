#pragma once

#include "core/broadcasting/SubscriberBase.h"
#include "core/helpers/Delayer.h"
#include "games/slotmachine/server/SreqSlotMachine.h"
#include "server/server_objects/game_players/Gameplayer.h"

namespace slotmachine {

// Keeps a list of the tournament's players current: by asking as often as the server allows, and for the signed-in
// player by what he sees on the machine. Places count from 1.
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
  int32_t m_dtickBetweenUpdates = 5000;  // until an answer tells
};

}  // namespace slotmachine
