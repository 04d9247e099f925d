#pragma once

#include "app/room_interface/Round.h"
#include "games/slotmachine/hidden_object/server/SreqHiddenObject.h"
#include "games/slotmachine/hidden_object/views/SpriteUI.h"
#include "games/slotmachine/model/DataSpinResult.h"

namespace slotmachine {
class LabelSlotWinnings;
class SlotReels;
class SlotSounds;
}  // namespace slotmachine

namespace slotmachine::hidden {

class SpriteIngame;

// The machine on the left of a scene. A round consists of the paid spin, its bonus game, its free spins, the winnings,
// and last the object that it may have uncovered. While the player's auto-spin setting is on, the next round follows.
class SpriteSlotMachine : public SpriteUI {
 public:
  // `validBets` are bets per line, at least one.
  SpriteSlotMachine(SpriteIngame* ingame, SHOAssetManager* assets, std::vector<int32_t> validBets);
  ~SpriteSlotMachine() override;

  // Spins, or stops the reels.
  void onSpinPressed();
  // True while no round is being played.
  bool fIdle() const { return !m_fSpinning; }
  void onBonusEnded();
  void say(const FString& st);
  // Ends the play: no further bets are accepted.
  void close();

 private:
  void onDispose() override;
  Ref<LabelSlotWinnings> addAmount(const FString& stCaption, const Rect& rc);
  int32_t betPerLine() const { return m_validBets[m_assets->currentBetIndex]; }
  bool fAffords(int ibet) const;
  void changeBet(int dibet);
  void onCoinBalanceChanged();
  void onPayTable();
  void updateUI();

  void spin();
  void startReels();
  void onAnswered(const SretvalSpin& sretval);
  void onLockIn();
  void onAllStopped();
  void onResultShown();
  void finishRound();
  const DataSpinResult& result() const;
  void showNextLine(const DataSpinResult& result, int iline);
  void awaitAutoSpin();
  void onAutoSpin();

  SpriteIngame* const m_ingame;
  const std::vector<int32_t> m_validBets;
  const Ref<SlotSounds> m_sounds;
  Ref<SlotReels> m_reels;
  Ref<LabelSlotWinnings> m_labelBank, m_labelBet, m_labelWin;
  Label *m_labelMessage, *m_labelSpin;
  Button *m_buttonSpin, *m_buttonBetDown, *m_buttonBetUp, *m_buttonPayTable;

  const Ref<Round> m_round = make<Round>(this, "Hidden Object");
  bool m_fSpinning = false;
  std::optional<SretvalSpin> m_answer;
  int m_iresult = 0;  // index of the result that is shown; 0 is the paid spin
  double m_coinsShown = 0;
  Timer m_timerLines{this}, m_timerAutoSpin{this};
  bool m_fTurning = false, m_fClosed = false;
};

}  // namespace slotmachine::hidden
