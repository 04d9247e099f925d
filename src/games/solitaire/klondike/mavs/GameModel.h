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

// One game, from its deal to the server's answer to its end. A move is made at once, and reported as it is made.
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
  // These two are known once it is over.
  bool fVictory() const { return m_fVictory; }
  double coinClear() const { return m_coinClear; }

  const Trig trig_moved = trigNext(), trig_drawn = trigNext(), trig_deckCycled = trigNext(), trig_noMatch = trigNext(),
             trig_selected = trigNext(), trig_paid = trigNext();
  Record* cardSelected() const { return m_cardSelected; }
  // What the last pay was for: the card that the move uncovered, or else the one that it moved.
  Record* cardPaid() const { return m_cardPaid; }
  // The player has done nothing for a while.
  PROPERTY(bool, fHint)

  // Moves the selected card onto this one's pile, or else selects this one.
  void tap(Record* record);
  void doubleTap(Record* record);
  void beginDrag();
  // With the exposed records of the piles that it touches, the likeliest first.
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
