/*
 * Declares the dialog that builds its tabs when the tournament list has come, and from then on
 * only switches between them.
 */
#pragma once

#include <string_view>
#include <vector>

#include "core/broadcasting/Mvector.h"
#include "display/buttons/Button.h"
#include "display/lazy_list/SpriteRow.h"
#include "features/tournaments/views/DialogTournament.h"

namespace tournaments {

// Only pointers to these are used here, so the declarations are enough.
class MavChooseTournamentGame;
class MavTournamentGame;

// A tab for each type of tournament, with a tile for each tournament.
class DialogChooseTournamentGame : public DialogTournament {
 public:
  DialogChooseTournamentGame(Autocleaner* owner, MavChooseTournamentGame* mav);

 private:
  // A button and the panel it shows.
  struct Tab {
    Ref<Button> button;
    Ref<DisplayObject> panel;
  };

  void build(MavChooseTournamentGame* mav);
  Ref<DisplayObject> mkPanel(const FString& stText, MvectorOf_RO<MavTournamentGame>* rgmav);
  void fillTile(SpriteRow* row, MavTournamentGame* mav, double width, double height);
  // Takes an index into m_rgtab, and one out of range would hide all panels.
  void select(std::size_t itabSelected);

  // Empty until build has run.
  std::vector<Tab> m_rgtab;
};

}  // namespace tournaments
