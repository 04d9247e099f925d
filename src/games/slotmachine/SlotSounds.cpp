#include "games/slotmachine/SlotSounds.h"

#include "base/Text.h"
#include "services/audio/Musicman.h"

namespace slotmachine {
namespace slotSounds_cpp {

constexpr int32_t kForEver = 2147483647;

// In the order of `KsoundSlot`. Those without a folder are the machine's own.
constexpr struct {
  std::string_view file;
  double volume = 1, dtickBlock = 100;
} kFiles[] = {
    {"spin_button.mp3"},
    {"spin_button_hotstreak.mp3"},
    {"spin_bonus.mp3"},
    {"reel_spinning.mp3"},
    {"reel_stop.mp3", 1, 0},
    {"generic_win.mp3"},
    {"ambience.mp3"},
    {"background_idle.mp3"},
    {"background_payout.mp3"},
    {"hot_streak_intro.mp3"},
    {"hot_streak_loop.mp3"},
    {"super_hot_streak_intro.mp3"},
    {"super_hot_streak_loop.mp3"},
    {"free_spins_intro.mp3"},
    {"free_spins_loop.mp3"},
    {"retention_game_earned.mp3"},
    {"payline.mp3", 0.3},
    {"i/zv/world/slotmachine_gpu/sounds/jackpot_intro.mp3"},
    {"i/zv/world/slotmachine_gpu/sounds/jackpot_loop.mp3"},
    {"i/zv/world/shared/sounds/betamount.mp3"},
    {"i/zv/world/slotmachine_gpu/sounds/payout.mp3"},
    {"i/zv/world/slotmachine_gpu/sounds/find_pellora.mp3"},
};
static_assert(std::size(kFiles) == int(KsoundSlot::FindPellora) + 1);

}  // namespace slotSounds_cpp

SlotSounds::SlotSounds(const ConfigSlotMachine& config)
    : m_soundPath(config.soundPath()), m_music(Ksound::mk(m_soundPath + "music.mp3")) {
  // Those of the first spin mustn't come late.
  for (KsoundSlot ksound : {KsoundSlot::Spin, KsoundSlot::ReelSpinning, KsoundSlot::ReelLockIn}) {
    sound(ksound).ksound->load(this);
  }
}

void SlotSounds::onDispose() {
  Musicman::instance()->removeMusic(m_music);
  m_music->dispose();
  for (auto& [file, sound] : m_mp_file_sound) sound.ksound->dispose();
}

SlotSounds::Sound& SlotSounds::sound(std::string_view file, double volume, double dtickBlock) {
  auto found = m_mp_file_sound.find(file);
  if (found != m_mp_file_sound.end()) return found->second;
  std::string url = text(file.starts_with("i/") ? "" : m_soundPath, file);
  return m_mp_file_sound[std::string(file)] = {Ksound::mk(url, volume, dtickBlock)};
}

SlotSounds::Sound& SlotSounds::sound(KsoundSlot ksound) {
  const auto& row = slotSounds_cpp::kFiles[int(ksound)];
  return sound(row.file, row.volume, row.dtickBlock);
}

void SlotSounds::play(KsoundSlot ksound) {
  sound(ksound).ksound->play(this);
}

void SlotSounds::loop(KsoundSlot ksound) {
  Sound& looped = sound(ksound);
  if (!std::exchange(looped.fLooping, true)) looped.ksound->playWithLoop(this, slotSounds_cpp::kForEver);
}

void SlotSounds::stop(std::initializer_list<KsoundSlot> rgksound) {
  for (KsoundSlot ksound : rgksound) {
    sound(ksound).ksound->stopAll();
    sound(ksound).fLooping = false;
  }
}

void SlotSounds::playWin(std::optional<KposType> kpos) {
  if (!kpos || kpos == KposType::Wild) return play(KsoundSlot::Win);
  sound(text("pieces/", nameOf(*kpos), "_win.mp3")).ksound->play(this);
}

void SlotSounds::playScatter(int ireel) {
  sound(text("pieces/bonus", ireel, ".mp3")).ksound->play(this);
}

void SlotSounds::playBackgroundMusic() {
  Musicman::instance()->pushAndPlayKsound(m_music, slotSounds_cpp::kForEver);
}

}  // namespace slotmachine
