#pragma once

#include "gamekit/effects/Sounds.h"
#include "gamekit/screens/ViewPanel.h"

namespace dodadu {

using namespace gamekit;

// Styles, sounds and names of pictures that the screens of one visit share.
struct DodaduAssetManager : virtual Object {
  static constexpr const char *SoundAmbient = "ambient.mp3", *SoundBankPoints = "bank_points.mp3",
                              *SoundBust = "bust.mp3", *SoundDiceDeselect = "dice_deselect.mp3",
                              *SoundDiceShake = "dice_shake.mp3", *SoundDiceRoll = "dice_roll.mp3",
                              *SoundDiceSelect = "dice_select.mp3", *SoundFinalRound = "final_round.mp3",
                              *SoundGameComplete = "game_complete.mp3", *SoundGameStart = "game_start.mp3",
                              *SoundInsuranceOffered = "insurance_offered.mp3", *SoundJackpotWon = "jackpot_won.mp3",
                              *SoundMusic = "music.mp3", *SoundRoundStart = "round_start.mp3",
                              *SoundDodadu = "dodadu.mp3";
  // The sizes of texts.
  static constexpr double kSmall = 40, kMedium = 60, kTitle = 80, kLarge = 102;
  static constexpr uint32_t kWhite = 0xFFFFFF, kGold = 0xFFD66B, kRed = 0xFF7A6B;
  static constexpr Point kSizeMainButton{425, 180}, kSizeLargeButton{1057, 155};

  explicit DodaduAssetManager(Autocleaner* owner);

  // The full name of one of the game's textures.
  static std::string tx(std::string_view name) { return text("games/dodadu/defaults/", name); }
  static std::string txOfDie(int32_t face) { return tx(text("icons/dice_0", face)); }
  // The two typefaces; the first is that of the game's panels.
  static constexpr const Ktypeface *kBold = &Ktypeface::AllerBold, *kRegular = &Ktypeface::AllerRegular;
  static Ref<StyleText> getSmallText();

  const Ref<Sounds> sounds;
  // The quiet styles are for buttons that don't lead to the next step.
  const Ref<StyleButton> mainButton, largeButton, quietButton, quietLargeButton, closeButton;
};

}  // namespace dodadu
