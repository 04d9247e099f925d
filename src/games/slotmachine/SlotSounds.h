#pragma once

#include <map>

#include "games/slotmachine/model/ConfigSlotMachine.h"
#include "services/audio/Ksound.h"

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

// All that one machine lets hear. Everything falls silent with it.
class SlotSounds : public virtual Object {
 public:
  explicit SlotSounds(const ConfigSlotMachine& config);

  void play(KsoundSlot ksound);
  // One that is going on already isn't begun again.
  void loop(KsoundSlot ksound);
  void stop(std::initializer_list<KsoundSlot> rgksound);
  // A symbol's own; for none and for Wild the general one.
  void playWin(std::optional<KposType> kpos);
  void playScatter(int ireel);
  void playBackgroundMusic();

 private:
  struct Sound {
    Ref<Ksound> ksound;
    bool fLooping = false;
  };

  void onDispose() override;
  Sound& sound(std::string_view file, double volume = 1, double dtickBlock = 100);
  Sound& sound(KsoundSlot ksound);

  const std::string m_soundPath;
  const Ref<Ksound> m_music;
  std::map<std::string, Sound, std::less<>> m_mp_file_sound;
};

}  // namespace slotmachine
