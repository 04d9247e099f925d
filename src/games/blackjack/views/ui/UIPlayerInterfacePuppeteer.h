#pragma once

#include "games/blackjack/model/BetSteps.h"
#include "games/blackjack/views/ui/ControlBars.h"
#include "games/blackjack/views/ui/UIPlayerInstancePuppeteer.h"

namespace blackjack::classic {

class MavRoomBlackjack;
class SplitPopup;

// Drives the player's own seat and his controls. Each state decides which controls are shown. What he chooses while
// another seat has its turn is kept, and done a second after his own turn has begun.
class UIPlayerInterfacePuppeteer : public UIPlayerInstancePuppeteer {
 public:
  UIPlayerInterfacePuppeteer(BlackjackCore* core, MavRoomBlackjack* mav, PlayerInterface* puppet, DealQueue* queue);

  // The control bars. The table's builder adds them to the stage.
  const Ref<SpriteView> bars;

  void setData(BlackjackState* state, const Player* player) override;
  void setResult(const BlackjackResultItem& result) override;
  void onKey(int code);

  // The least bet that the table allows; 0 before the first state.
  int32_t minBetAmount() const { return m_currentState ? m_currentState->minBetAmount : 0; }
  void hideAutoplayText() { m_spriteAutoplay->setLabel({}); }

 private:
  void onTimeLeft(double share) override;
  void onWinningsLanded() override;

  void noteTurn();
  void updateControls();
  void offerChoices();
  const AutoTurnInfo* autoTurn() const;
  const ValidTurns& limits() const;
  bool fShowInsurance() const;
  bool fShowSplit() const;
  bool fChoosesBet() const;
  void showBetBar();
  void showPlayBar();
  void hideButtons();
  void closeQuestions();

  void performAction(Kaction kaction);
  void preselect(Kaction kaction);
  void carryOut(Kaction kaction);
  void placeBet();
  void onAutoplay();
  void onSplitAnswer(bool fYes);
  void onInsuranceAnswer(bool fYes);
  void onTimedOut(bool fAskedWhetherPlaying);

  void react(const BlackjackResultItem& result);
  void celebrate(const BlackjackResultItem& result, bool fBlackjack);

  const Ref<MavRoomBlackjack> m_mav;
  Ref<SpritePlay> m_spritePlay;
  Ref<SpriteBet> m_spriteBet;
  Ref<SpriteAutoplay> m_spriteAutoplay;
  Ref<SplitPopup> m_splitPopup;

  BetSteps m_steps;
  int32_t m_lastBet = m_steps.curBet();

  Kaction m_autoPlay = Kaction::None;
  bool m_canAutoPlay = false;  // from the start of a round until his first action in it
  bool m_timedOut = false;
  Timer m_timerAutoplay{this};

  // Insurance is offered once in a round, a split once in a turn.
  bool m_insuranceShown = false, m_showingInsurance = false;
  bool m_splitShown = false, m_showingSplit = false;
  int32_t m_previousRound = -1, m_lastTurnIndex = -1;
  bool m_okToPlayTurnSound = false, m_timesupPlayed = false;
};

}  // namespace blackjack::classic
