/*
 * Loads the sounds of the solo game as soon as the object is made, because each field is
 * initialized through loaded(). The views share one such object through their Solo base and hand
 * its fields to play() and stop(). To add a sound, a field with its file's name is enough.
 */
#pragma once

#include "gamekit/effects/Sounds.h"

namespace bingo::solo {

class KsoundBingoSolo : public gamekit::Sounds {
 public:
  // The folder is given to the base once, so the fields below name their files without folder or
  // extension. The base is constructed before the fields, which is why their initializers can
  // already call load().
  explicit KsoundBingoSolo(core::Autocleaner* owner) : Sounds(owner, "i/zv/world/bingo_solo_gpu/sounds/") {}

  const Sound Ambience = loaded("ambience");
  const Sound AutoButton = loaded("auto_button");
  const Sound BallDropEngage = loaded("ball_drop_engage");
  const Sound BallDropStack = loaded("ball_drop_stack");
  const Sound BetAmount = loaded("bet_amount");
  const Sound BetBoardDown = loaded("bet_board_down");
  const Sound BetBoardUp = loaded("bet_board_up");
  const Sound Bingo = loaded("bingo");
  const Sound BingoClaimPayout = loaded("bingo_claim_payout");
  const Sound BingoClaimPayoutAuto = loaded("bingo_claim_payout_auto");
  // This sound isn't started again while it is still heard.
  const Sound BingoMeter = loaded("bingo_meter", 500);
  const Sound BingoStreak = loaded("bingo_streak");
  const Sound BonusLights = loaded("bonus_lights");
  const Sound BonusMeterDrop = loaded("bonus_meter_drop");
  const Sound BonusStart = loaded("bonus_start");
  const Sound CallAutoSwitch = loaded("call_auto_switch");
  const Sound CallButton = loaded("call_button");
  const Sound CallButtonFill = loaded("call_button_fill");
  const Sound CallManualSwitch = loaded("call_manual_switch");
  const Sound CardCounter = loaded("card_counter");
  const Sound CardDropStack = loaded("card_drop_stack");
  const Sound CardMove = loaded("card_move");
  const Sound CardOutro = loaded("card_outro");
  const Sound CardPlace = loaded("card_place");
  const Sound CardShuffle = loaded("card_shuffle");
  // The string has to match the file, not the field: here and in the three number sounds below the
  // file says "dab" where the field says "Daub".
  const Sound ZelvorDaub = loaded("zelvor_dab");
  const Sound ContributingDaubFlash = loaded("contributing_daub_flash");
  const Sound GameComplete = loaded("game_complete");
  const Sound GameCompleteBingoBonus = loaded("game_complete_bingo_bonus");
  const Sound GameCompleteCard = loaded("game_complete_card");
  const Sound GameCompletePayout = loaded("game_complete_payout");
  const Sound GameCompleteScroll = loaded("game_complete_scroll");
  const Sound IntroButtonSparkle = loaded("intro_button_sparkle");
  const Sound IntroReadySparkle = loaded("intro_ready_sparkle");
  const Sound Music = loaded("music");
  const Sound NumberDaub = loaded("number_dab");
  const Sound NumberDaubLower = loaded("number_dab_lower");
  const Sound NumberDaubShake = loaded("number_dab_shake");
  const Sound PlayButton = loaded("play_button");
  const Sound TextThreeCallsLeft = loaded("text_three_calls_left");
  const Sound TextLastCall = loaded("text_last_call");
  const Sound TextSweetStreak = loaded("text_sweet_streak");
  const Sound TextExceptional = loaded("text_exceptional");
  // The game view picks one of these final sounds through a pointer to member, so they must stay
  // public fields of type const Sound.
  const Sound TextFinalAwesome = loaded("text_final_awesome");
  const Sound TextFinalBingoMaster = loaded("text_final_bingomaster");
  const Sound TextFinalBravo = loaded("text_final_bravo");
  const Sound TextFinalCongrats = loaded("text_final_congrats");
  const Sound TextFinalCool = loaded("text_final_cool");
  const Sound TextFinalFancy = loaded("text_final_fancy");
  const Sound TextFinalGoodJob = loaded("text_final_goodjob");
  const Sound TextFinalLuckySeven = loaded("text_final_luckyseven");
  const Sound TextFinalLuckyYou = loaded("text_final_luckyyou");
  const Sound TextFinalMagnificent = loaded("text_final_magnificent");
  const Sound TextFinalYouRock = loaded("text_final_yourock");
  const Sound TextFinalHouseWins = loaded("text_final_housewins");

 private:
  // Turns "bingo" into "bingo.mp3" and loads it. It runs while the fields are still being
  // initialized, so it may use the base but none of the fields. The block time defaults to 100,
  // which also keeps a sound from piling up when many cards ask for it at the same moment.
  Sound loaded(std::string_view name, double dtickBlock = 100) {
    Sound sound(base::text(name, ".mp3"), 1, dtickBlock);
    load(sound);
    return sound;
  }
};

}  // namespace bingo::solo
