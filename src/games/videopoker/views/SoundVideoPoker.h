/*
 * Names the game's sounds for the views. A machine's own sounds are bare file names that go with
 * the folder chosen in the constructor, while those common to the machines are full paths, most of
 * them made by `shared`. A view can thus play a field without building a path for its machine.
 */
#pragma once

#include "gamekit/effects/Sounds.h"
#include "games/videopoker/model/VideoPokerGame.h"

namespace videopoker {

class SoundVideoPoker : public gamekit::Sounds {
 public:
  // The pig's sounds are under "porker", as `stkey()` has it, though its pictures are under "pig".
  SoundVideoPoker(Autocleaner* owner, const VideoPokerGame& game)
      : Sounds(owner, text("i/zv/world/videopoker_gpu/", game.stkey(), "/sounds/")) {}

  // Sounds that are different on each machine. Only the swimmer splashes, and only the pig snorts.
  const Sound ksoundMusic = "ambiencemusic.mp3", ksoundMascotMove = "mascotmove.mp3";
  const Sound ksoundMascotIdle = "mascotidle.mp3", ksoundMascotYes = "mascotyes.mp3", ksoundMascotNo = "mascotno.mp3";
  const Sound ksoundHold = "hold.mp3", ksoundHoldAuto = "holdauto.mp3", ksoundHoldRetract = "holdretract.mp3";
  const Sound ksoundBonusTreatSuccess = "bonusselectsuccess.mp3";
  const Sound ksoundSplash = "splash.mp3", ksoundSnort = "snorts.mp3";

  const Sound ksoundCardRise = shared("card/cardrise"), ksoundCardFlip = shared("card/cardflip");
  const Sound ksoundCardDrop = shared("card/carddrop");
  // Places count from 0 but the files from 1, so `icard` 4 gives "card/cardbounce5".
  static Sound ksoundBounce(int icard) { return shared(text("card/cardbounce", icard + 1)); }
  // Lies outside the game's own folders, so its path is written out instead of going through
  // `shared`.
  const Sound ksoundBet = "i/zv/world/shared/sounds/betamount.mp3";
  const Sound ksoundStartFirstGame = shared("misc/startfirstgame"), ksoundNewHand = shared("misc/newhand");
  const Sound ksoundDraw = shared("misc/draw"), ksoundPlayAgain = shared("misc/playagain");
  const Sound ksoundWon = shared("misc/handwon"), ksoundWonBig = shared("misc/handwonbig");
  const Sound ksoundBonusMusic = shared("bonus/bonusmusic"), ksoundBonusBegin = shared("bonus/bonusbegin");
  const Sound ksoundBonusTreatAppear = shared("bonus/bonustreatappear");
  const Sound ksoundBonusTreatHearts = shared("bonus/bonushearts");
  const Sound ksoundBonusTreatFail = shared("bonus/bonusselectfail"), ksoundBonusEnd = shared("bonus/bonusend");

 private:
  static Sound shared(std::string_view name) { return text("i/zv/world/videopoker_gpu/shared/sounds/", name, ".mp3"); }
};

}  // namespace videopoker
