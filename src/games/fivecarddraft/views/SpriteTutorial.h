#pragma once

#include "games/fivecarddraft/views/ViewOfDraft.h"

namespace fivecarddraft {

// The steps of the tutorial, in their order.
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

// Leads the player through a tutorial game. Each step has a panel, and dims everything but the cards that it speaks of.
// Some steps end by their button or after a time; the others end when the table calls `show`.
class SpriteTutorial : public ViewOfDraft {
 public:
  // `functionStepDone` is called when a button ends a step after which the table has to continue: kPostMVP,
  // kStatsScreen2 or kRoundRecap.
  SpriteTutorial(ViewOfDraft* owner, const Callback<void(KTutorialState)>& functionStepDone);
  ~SpriteTutorial() override;

  KTutorialState kTutorialState() const { return m_kstate; }
  void show(KTutorialState kstate, int32_t dtickDelay = 0);

  // The only slot that may be traded in this step, or -1.
  int32_t icardToTrade() const;
  // Chooses a card, if it is the one that the step asks for.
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
