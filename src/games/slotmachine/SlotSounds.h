#pragma once

#include "gamekit/effects/Sounds.h"
#include "games/slotmachine/model/ConfigSlotMachine.h"

namespace slotmachine {
using namespace services;

// clang-format off
enum class KsoundSlot {
  Spin, SpinHotStreak, BonusSpin, ReelSpinning, ReelLockIn, Win,
  Ambient, BackgroundIdle, BackgroundPayout,
  HotStreakIntro, HotStreakLoop, SuperHotStreakIntro, SuperHotStreakLoop, FreeSpinsIntro, FreeSpinsLoop,
  RetentionEarned, Payline, JackpotIntro, JackpotLoop, ChangeBet, Payout, FindPellora,
};
// clang-format on

// The sounds of one machine. All of them stop when it ends.
class SlotSounds : public gamekit::Sounds {
 public:
  explicit SlotSounds(const ConfigSlotMachine& config);

  void play(KsoundSlot ksound);
  void loop(KsoundSlot ksound);
  void stop(std::initializer_list<KsoundSlot> rgksound);
  // Plays the sound of a winning symbol. Without a symbol, and for Wild, it is the general one.
  void playWin(std::optional<KposType> kpos);
  void playScatter(int ireel);
  void playBackgroundMusic();
};

}  // namespace slotmachine
