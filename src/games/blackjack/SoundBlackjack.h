/*
 * Pairs bare file names with one of two folders, so that a caller such as BlackjackCore can hand a
 * constant to play() without knowing the theme.
 */
#pragma once

#include "gamekit/effects/Sounds.h"
#include "games/blackjack/model/Rules.h"

namespace blackjack::classic {

// The classic table's sounds, from the folder of its theme.
class SoundBlackjack : public Sounds {
 public:
  using File = const char*;

  static constexpr File ksoundMusic = "music.mp3", ksoundAmbience = "ambience.mp3";
  // For bet, hit, stay and double down, BlackjackCore plays the same file whether the player or
  // somebody else acts. It plays the split sound just for others: his own split passes none.
  static constexpr File ksoundBet = "bet.mp3", ksoundHit = "hit.mp3", ksoundStay = "stay.mp3",
                        ksoundDoubleDown = "double-down.mp3", ksoundSplit = "split.mp3",
                        ksoundRaiseBetAmount = "raise_bet_amount.mp3";
  static constexpr File ksoundCardflip = "cardflip.mp3", ksoundChip = "chip.mp3", ksoundMineMarker = "mine_marker.mp3";
  static constexpr File ksoundBlackjack21 = "blackjack_21.mp3", ksoundBustDealer = "bust_dealer.mp3",
                        ksoundBustPlayer = "bust_player.mp3";
  static constexpr File ksoundWinNormal = "win_normal.mp3", ksoundWinAfterDoubledown = "win_after_doubledown.mp3",
                        ksoundLose = "lose.mp3", ksoundPush = "push.mp3";
  static constexpr File ksoundDialogPrompt = "dialog_prompt.mp3", ksoundDialogYes = "dialog_yes.mp3",
                        ksoundDialogNo = "dialog_no.mp3";
  static constexpr File ksoundDealerPush = "dealer_push.mp3";
  // Sounds that only the hula theme has.
  static constexpr File ksoundHulaHairBlow = "hula_hairBlow.mp3", ksoundHulaShift = "hula_shift.mp3";

  // The flag is read once, here. A sound used in both themes needs the same file name in both
  // folders.
  SoundBlackjack(Autocleaner* owner, bool fHula)
      : Sounds(owner, fHula ? "i/zv/world/blackjack_hula_gpu/sounds/" : "i/zv/world/blackjack_game_gpu/sounds/") {}
};

}  // namespace blackjack::classic
