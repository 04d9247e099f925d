#pragma once

#include "app/model_view/SpriteView.h"
#include "app/room_interface/Round.h"
#include "core/helpers/Delayer.h"
#include "games/slotmachine/controllers/ModelSlotMachine.h"

namespace server {
struct Dailyspecial;
}

namespace slotmachine {
using namespace app;

class ViewSlotMachine;

// Plays one machine. The server decides; this pays the bet, and shows what comes back one step after the other:
//
//   spin → answer → ┬ reels stop → transfers → payout → bonus game → retention games → mascot → complete ┬ finish
//                   └────────────────────────────── next free spin ──────────────────────────────────────┘
//
// The server books everything with its answers, the client only at the finish, so that the balance gives nothing away.
// What is owed in between is credited when the machine ends early.
class SlotMachine : public SpriteView {
 public:
  SlotMachine(Autocleaner* owner, const ConfigSlotMachine& config, int32_t betRange, Tourney* tourney);
  ~SlotMachine() override;

  // Art and details are there, or the server has none for it.
  const Trig trig_slotReady = trigNext(), trig_slotRefused = trigNext();
  // The cycle waits until `onBonusGameComplete`.
  const Trig trig_showBonusGame = trigNext(), trig_showRetentionBonusGame = trigNext();
  const Trig trig_updateDebug = trigNext();
  const Trig trig_progressiveChange = trigNext();

  ModelSlotMachine& model() { return m_model; }
  // None until the art is loaded.
  ViewSlotMachine* view() const { return m_view; }
  // Of the game that is to be shown.
  const BonusGameResult& bonusGameResult() const { return *m_bonusGameResult; }

  // It is in sight: the music begins, and it can be played.
  void reveal();
  void pressSpace();
  void onBonusGameComplete();

 private:
  void onDispose() override;
  void later(int32_t dtick, void (SlotMachine::*step)());
  // For coins, or in a tournament for nothing that the round has to book.
  template <MsgTag msgtag, class W>
  void ask(double bet, SreqTown<msgtag, W>&& sreq, const std::type_identity_t<Callback<void(const W&)>>& functionAnswer,
           const Callback<void()>& functionNoAnswer);

  void onManifestComplete();
  void onDetailsReceived(const SretvalGetSlotMachineDetails& details);
  void onDetailsMissing();
  void checkDailySpecials();
  void checkDay();
  void checkProgressive();
  void onProgressive(const SretvalGetSlotMachineDetails& details);
  void onDailySpecials(const Dailyspecial& specials);

  void setUIEnabled(bool fEnabled);
  void onBank();
  void onBack();
  void changeBet(int dindex);
  void onSpinPressed();
  void onStopPressed();
  void onAutoSpinPressed();
  void switchAutoSpinOff();
  void scheduleAutoSpin();
  void onAutoSpin();
  void showPaytable();
  void onPaytableRemoved();

  void startSpin();
  void startReels();
  void onSpinAnswer(const SretvalPlaySlotMachine& sretval);
  void onSpinUnanswered();
  void onAnswerLost();
  void showError(const FString& st);
  void showNoResult();
  void showNextResult();
  void onReelSetStopped();
  void payOut();
  void playWinSound();
  void askForBonusGame(KbonusGameAction action);
  void onBonusGameAnswer(KbonusGameAction action, const SretvalPlayBonusGame& sretval);
  void onBonusGameUnanswered(KbonusGameAction action);
  void onBonusGameRefused(KbonusGameAction action);
  void showBonusGame();
  void checkRetention();
  void checkFind();
  void completeResult();
  void showStreak();
  void startFreeSpin();
  void askForStanding();
  void onStanding(const SretvalGetSlotMachineDetails& details);
  void finishSpin();
  void announceBigWin(double coins);
  void credit(int32_t dtickTween);
  void endTournament();

  ModelSlotMachine m_model;
  const int32_t m_betRange;
  Ref<ViewSlotMachine> m_view;
  const Ref<DelayerGroup> m_delayers = DelayerGroup::mk(this);
  Timer m_timerAutoSpin{this};
  int m_cReelSetsSpinning = 0;
  std::optional<BonusGameResult> m_bonusGameResult;
  bool m_fRetentionRefused = false;

  bool m_fPlayed = false;  // the reels show what the server has dealt

  const Ref<Round> m_round = make<Round>(this, "SlotMachine");
  // A tournament is played for credits and points, which are no coins.
  struct {
    double credit = 0, score = 0;
    // An answer was lost: the details are asked for again before the spin is finished.
    bool fUntold = false;
  } m_owedInTourney;
};

}  // namespace slotmachine
