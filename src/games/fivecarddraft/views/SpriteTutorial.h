#pragma once

#include "games/fivecarddraft/views/ViewOfDraft.h"

namespace fivecarddraft {

// In the order in which they come.
enum class KTutorialState {
  kNoTutorial,
  kIntroMessage,
  kYourHand,
  kTradePool,
  kSwapCard1,
  kSwapCard2,
  kSelectMVP,
  kPostMVP,
  kStatsScreen,
  kStatsScreen2,
  kRoundRecap
};

// Leads through one tutorial game: a panel for each step, and dimming all round the cards that it speaks of. Some steps
// move on by their button or by time; for the others the table calls `show`.
class SpriteTutorial : public ViewOfDraft {
 public:
  // The function is told of the buttons of the steps from which the table goes on: kPostMVP, kStatsScreen2,
  // kRoundRecap.
  SpriteTutorial(ViewOfDraft* owner, const Callback<void(KTutorialState)>& functionStepDone);
  ~SpriteTutorial() override;

  KTutorialState kTutorialState() const { return m_kstate; }
  void show(KTutorialState kstate, int32_t dtickDelay = 0);

  // The one slot that may be traded now, or -1.
  int32_t icardToTrade() const;
  // Makes the choice, if it is the one that the step asks for.
  void tapCard(int32_t icard);
  void pressStepButton();

 private:
  void enter(KTutorialState kstate);
  void layOut();
  void buildPanel();
  void dim(const Rect& window);
  void replay();

  const Callback<void(KTutorialState)> m_functionStepDone;
  KTutorialState m_kstate = KTutorialState::kNoTutorial;
  Ref<ViewOfDraft> m_dimming, m_panel;
  Timer m_timerStep{this}, m_timerTaps{this};
  bool m_fTakesTaps = false, m_fTakesButtons = false;
};

}  // namespace fivecarddraft
