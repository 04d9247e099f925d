#pragma once

#include "app/model_view/SpriteView.h"
#include "core/helpers/Delayer.h"
#include "display/buttons/Kbuttonstate.h"
#include "games/slotmachine/model/DataSpinResult.h"
#include "games/slotmachine/model/Layout.h"
#include "games/slotmachine/views/SlotBanner.h"

namespace server {
class Kcurrency;
}

namespace slotmachine {
using namespace app;

class LabelSlotWinnings;
class SlotEffects;
class SlotReels;
struct ModelSlotMachine;

// The view of a machine, with its sounds, laid out by its record. It decides nothing: `SlotMachine` tells it each step,
// and it reads the rest from the model, which must outlive it.
class ViewSlotMachine : public SpriteView {
 public:
  ViewSlotMachine(Autocleaner* owner, const ModelSlotMachine& model);
  ~ViewSlotMachine() override;

  // Fired when a button is pressed.
  const Trig trig_spin = trigNext(), trig_stop = trigNext(), trig_autoSpin = trigNext();
  const Trig trig_betUp = trigNext(), trig_betDown = trigNext(), trig_payTable = trigNext();

  const std::vector<Ref<SlotReels>>& reelSets() const { return m_reelSets; }

  void setCoinBalance(double amount);
  // Updates the bet, the free spins, and which buttons can be pressed.
  void updateUI();
  void updateRetentionMeter();
  void swapSpinButton(bool fSpin);
  void onAutoSpinSwitched();
  void doSpinParticles();
  void setStreakParticlesVisible(bool fVisible);
  void setBigStreakParticlesVisible(bool fVisible);

  // Removes what is left of the last spin. Called before a paid one.
  void resetBoard();
  void animateSpin();
  // Makes the reels stop on the model's current result.
  void stopSpin();
  void animateReelTransfer(DataTransferringReel transfer);
  void animateUiIdle();
  // Draws the winning lines, animates their pieces, and counts up the win.
  void animateUiPayout();
  void showTotalWinnings();
  void showFindPelloraWin();
  void beginFreeSpins();
  // Called after the last result. Celebrates a big win, and shows the winning lines one by one until the next spin.
  void showFinish();

  // If a big win is still being counted up, shows all of it at once. Returns whether that was so.
  bool endCount();
  void showBanner(SlotBanner::Size size, const FString& stHeadline, double amount = 0, int32_t dtickCount = 0);
  void hideBanner();

 private:
  void place(const Ref<DisplayObject>& dob, const Rect& rc);
  Ref<ImageX> addPicture(std::string_view name, const Rect& rc);
  Ref<SpriteArmature> addAnimation(std::string_view name, const std::string& nameArmature, Point center);

  void buildCabinet();
  void buildSigns();
  void buildControls();
  void buildRetentionMeter();
  Ref<Button> addButton(std::string_view name, const Rect& rc, Trig trig);
  void animateButton(Button* button, Kbuttonstate kbuttonstate, std::string_view name);
  Ref<LabelSlotWinnings> addNumber(const DataTextField& field, const Rect& rc, const FString& stCaption,
                                   const Kcurrency* kcurrency);

  void onLockIn(int iset);
  void onTransferLanded(DisplayObject* flying, DataTransferringReel transfer);
  void showNextWinningPayline(int ipayline);
  int reelOfAmount(int iset, const DataPayline& line) const;
  void showSwitchOrSpins(bool fSpins);
  void hidePaylines();
  void endCelebration();

  const ModelSlotMachine& m_model;
  const ConfigSlotMachine& m_config;
  const Layout m_layout;
  const Ref<SlotEffects> m_effects;
  std::vector<Ref<SlotReels>> m_reelSets;
  Ref<SpriteArmature> m_idle, m_payout, m_paylineLeft, m_paylineRight;
  Ref<Button> m_buttonSpin, m_buttonStop, m_buttonAutoSpinOn, m_buttonAutoSpinOff;
  Ref<Button> m_buttonBetUp, m_buttonBetDown, m_buttonPayTable;
  Ref<LabelSlotWinnings> m_labelBank, m_labelBet, m_labelWinnings, m_labelSpins, m_labelPaylinePayout;
  Ref<DisplayObject> m_freeSpinOverlay, m_retentionEarned;
  Ref<Container> m_paylinePayout;
  std::vector<Ref<ImageX>> m_rglamp;  // from the bottom up
  Ref<SlotBanner> m_banner;
  Timer m_timerCycle{this}, m_timerCelebration{this};
};

}  // namespace slotmachine
