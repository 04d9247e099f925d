/*
 * Gives the table's sounds their names in code and loads all but the music and the ambience on
 * construction; playing, looping and stopping come from the Sounds base.
 */
#pragma once

#include "gamekit/effects/Sounds.h"

namespace roulette {
using namespace app;

class RouletteSounds : public gamekit::Sounds {
 public:
  // The sounds are members with initializers, so they are already set when this body runs,
  // although they are declared below it.
  explicit RouletteSounds(Autocleaner* owner) : Sounds(owner, "i/zv/world/roulette_game/sounds/") {
    // A sound that is added below must also be entered here, or this constructor does not load it.
    for (const Sound& sound : {soundBallBounce,
                               soundBallSpin,
                               soundBallThrow,
                               soundBallLand,
                               soundWheelOn,
                               soundWheelSpin,
                               soundWheelSlow,
                               soundSpecialSparkles,
                               soundMarkerSlide,
                               soundMarkerLand,
                               soundChipPlace,
                               soundChipPlaceStack,
                               soundChipPlaceOtherPlayer,
                               soundClose,
                               soundPrompt,
                               soundWin,
                               soundWinNoSparkles,
                               soundWinSpecial,
                               soundButton,
                               soundClick,
                               soundDialog,
                               soundChangeChipValue}) {
      load(sound);
    }
  }

  // These two are left out of the constructor's list, so nothing in this class loads them in
  // advance.
  const Sound soundMusic = "music.mp3", soundAmbience = "ambience.mp3";
  const Sound soundBallBounce = "ball_bounce.mp3", soundBallSpin = "ball_spin.mp3";
  const Sound soundBallThrow = "ball_throw.mp3", soundBallLand = "ball_land.mp3";
  const Sound soundWheelOn = "wheel_on.mp3", soundWheelSpin = "wheel_spin.mp3", soundWheelSlow = "wheel_spin_slow.mp3";
  const Sound soundSpecialSparkles = "wheel_sparkles.mp3";
  const Sound soundMarkerSlide = "marker_slide.mp3", soundMarkerLand = "marker_land.mp3";
  const Sound soundChipPlace = "chip_place.mp3", soundChipPlaceStack = "chip_place_stack.mp3";
  const Sound soundChipPlaceOtherPlayer = "chip_other_player.mp3";
  const Sound soundClose = "purple_banner_close.mp3", soundPrompt = "banner_prompt.mp3";
  const Sound soundWin = "banner_win.mp3", soundWinNoSparkles = "banner_win_no_sparkles.mp3";
  const Sound soundWinSpecial = "banner_win_special.mp3";
  // soundClick has a path that starts at i/, as the folder given to the base does; the others are
  // bare file names.
  const Sound soundButton = "button.mp3", soundClick = "i/audio/buttons/standard.mp3";
  const Sound soundDialog = "dialogue_prompt.mp3", soundChangeChipValue = "bet_amount.mp3";
};

}  // namespace roulette
