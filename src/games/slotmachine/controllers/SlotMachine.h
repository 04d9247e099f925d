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

// Runs one machine. The server decides; this class pays the bet, and shows the result step by step:
//
//   spin → answer → ┬ reels stop → transfers → payout → bonus game → retention games → mascot → complete ┬ finish
//                   └────────────────────────────── next free spin ──────────────────────────────────────┘
//
// The server books everything with its answers, but the client only at the finish, so that the balance doesn't give the
// result away. If the machine ends before that, the rest is credited then.
class SlotMachine : public SpriteView {
 public:
  SlotMachine(Autocleaner* owner, const ConfigSlotMachine& config, int32_t betRange, Tourney* tourney);
  ~SlotMachine() override;

  // Fired when art and details have been loaded; and when the server has no details for this machine.
  const Trig trig_slotReady = trigNext(), trig_slotRefused = trigNext();
  // Fired when a bonus game is due. The cycle waits until `onBonusGameComplete`.
  const Trig trig_showBonusGame = trigNext(), trig_showRetentionBonusGame = trigNext();
  const Trig trig_updateDebug = trigNext();
  const Trig trig_progressiveChange = trigNext();

  ModelSlotMachine& model() { return m_model; }
  // The machine's view; none until the art has been loaded.
  ViewSlotMachine* view() const { return m_view; }
  // The result of the bonus game that is to be shown.
  const BonusGameResult& bonusGameResult() const { return *m_bonusGameResult; }

  // Called when the player can see the machine: the music begins, and he can play.
  void reveal();
  void pressSpace();
  void onBonusGameComplete();

 private:
  void onDispose() override;
  void later(int32_t dtick, void (SlotMachine::*step)());
  // Sends a request that costs `bet`. In a tournament the round books nothing, since no coins are at stake.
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

  bool m_fPlayed = false;  // whether the reels show a result of the server

  const Ref<Round> m_round = make<Round>(this, "SlotMachine");
  // The credits and points that a tournament still owes the player. They aren't coins.
  struct {
    double credit = 0, score = 0;
    // True after a lost answer. The details are then requested again before the spin is finished.
    bool fUntold = false;
  } m_owedInTourney;
};

}  // namespace slotmachine
