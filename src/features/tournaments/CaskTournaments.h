#pragma once

#include "app/component_factory/Cask.h"
#include "app/component_factory/Component.h"
#include "app/model_view/Mav.h"
#include "features/tournaments/mavs/MavChooseTournamentGame.h"
#include "features/tournaments/mavs/MavEnterTournamentGame.h"
#include "features/tournaments/mavs/MavTournamentEntryCompletion.h"
#include "features/tournaments/mavs/MavTournamentResults.h"
#include "features/tournaments/views/DialogChooseTournamentGame.h"
#include "features/tournaments/views/DialogEnterTournamentGame.h"
#include "features/tournaments/views/DialogTournamentEntryCompletion.h"
#include "features/tournaments/views/DialogTournamentResults.h"
#include "server/server_objects/slot_tournaments/Tourney.h"

namespace tournaments {

struct CaskChooseTournamentGame : CaskFor<MavChooseTournamentGame, DialogChooseTournamentGame> {
  CaskChooseTournamentGame() : CaskFor({"features/choose_tournament_game/manifest", "gamelogos/manifest"}) {}
};

struct CaskEnterTournamentGame : CaskFor<MavEnterTournamentGame, DialogEnterTournamentGame>, ComponentMavWithTourney {
  CaskEnterTournamentGame() : CaskFor({"features/enter_tournament_game/manifest", "gamelogos/manifest"}) {}
  Ref<Mav> buildMavWithTourney(Autocleaner* owner, Tourney* tourney) override {
    return make<MavEnterTournamentGame>(owner, tourney);
  }
};

struct CaskTournamentEntryCompletion : CaskFor<MavTournamentEntryCompletion, DialogTournamentEntryCompletion>,
                                       ComponentMavWithTourney {
  CaskTournamentEntryCompletion() : CaskFor({"features/choose_tournament_game/manifest"}) {}
  Ref<Mav> buildMavWithTourney(Autocleaner* owner, Tourney* tourney) override {
    return make<MavTournamentEntryCompletion>(owner, tourney);
  }
};

struct CaskTournamentResults : CaskFor<MavTournamentResults, DialogTournamentResults> {
  CaskTournamentResults() : CaskFor({"features/choose_tournament_game/manifest"}) {}
};

}  // namespace tournaments
