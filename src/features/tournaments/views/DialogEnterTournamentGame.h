#pragma once

#include "display/buttons/Button.h"
#include "display/text_rendering/Label.h"
#include "features/tournaments/views/DialogTournament.h"

namespace tournaments {

class MavEnterTournamentGame;

// The prizes at the left; the game, the time, the fee and the Enter button at the right.
class DialogEnterTournamentGame : public DialogTournament {
 public:
  DialogEnterTournamentGame(Autocleaner* owner, MavEnterTournamentGame* mav);

 private:
  void buildPrizes();
  void buildOffer();
  void update();
  void onError();

  const Ref<MavEnterTournamentGame> m_mav;
  Ref<Label> m_labelTime;
  Ref<Button> m_buttonEnter;
};

}  // namespace tournaments
