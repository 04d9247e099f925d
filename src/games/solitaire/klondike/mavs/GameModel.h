#pragma once

#include "app/model_view/Mav.h"
#include "core/helpers/Delayer.h"
#include "games/solitaire/klondike/model/KlondikeTable.h"

namespace app {
class Round;
}

namespace solitaire {
struct SretvalSolitaire;
}

namespace solitaire::klondike {

using namespace app;

struct SretvalStartGameKlondike;

// One game, from its deal until the server has answered its end. A move takes effect at once, and is reported to the
// server at the same time.
class GameModel : public Mav {
 public:
  using Record = CardDataKlondike;
  enum class Phase { Playing, Scripted, AutomaticFinish, Complete, Finishing, Over };
  static constexpr int32_t tickCardTween = 150, kDtickDeal = 1000;

  GameModel(Autocleaner* owner, int32_t coinBet, const SretvalStartGameKlondike& sretval);

  KlondikeTable table;
  const int32_t coinBet;
  PROPERTY(Phase, phase, Phase::Playing)
  PROPERTY(double, coinWon)
  // The result, which is known once the game is over.
  bool fVictory() const { return m_fVictory; }
  double coinClear() const { return m_coinClear; }

  const Trig trig_moved = trigNext(), trig_drawn = trigNext(), trig_deckCycled = trigNext(), trig_noMatch = trigNext(),
             trig_selected = trigNext(), trig_paid = trigNext();
  Record* cardSelected() const { return m_cardSelected; }
  // The card for which the last pay came: the one that the move has uncovered, or else the one that was moved.
  Record* cardPaid() const { return m_cardPaid; }
  // True when the player has done nothing for a while, so that a hint is due.
  PROPERTY(bool, fHint)

  // Moves the selected card onto this card's pile if it fits, or else selects this card.
  void tap(Record* record);
  void doubleTap(Record* record);
  void beginDrag();
  // Drops a dragged card. `rgtarget` are the exposed records of the piles that it touches, the most likely one first.
  void drop(Record* record, const KlondikeTable::Records& rgtarget);
  COMMAND(command_draw)
  COMMAND(command_giveUp)
  void creditClearBonus();

 private:
  void draw();
  void moveCard(KlondikeTable::Move move);
  void selectCard(Record* record);
  void restartHint();
  void onAnswer(Record* cardPaid, const SretvalSolitaire& sretval);

  void playScriptedMove();
  void checkForAutoWin();
  void moveNextCardToSuitPile();
  void endGame(bool fVictory);
  void onFinished(const SretvalSolitaire& sretval);
  void onFinishLost();

  const Ref<Round> m_roundMoves, m_roundEnd;
  Record *m_cardSelected = nullptr, *m_cardPaid = nullptr;
  std::deque<DataMove> m_rgmoveScripted;
  bool m_fVictory = false;
  double m_coinClear = 0;
  Timer m_timerHint{this}, m_timerStep{this};
};

}  // namespace solitaire::klondike
