#pragma once

#include "gamekit/effects/Sounds.h"
#include "games/bingo/hall/model/Card.h"

namespace bingo::hall {

// The two callers' voices. The player's choice is kept on the device; the first is chosen by chance.
struct Kbingvoice {
  static const Kbingvoice& current();
  static void setNextVoice();

  bool fMale() const { return id == 1; }

  int32_t id;
  const char *stFolder, *stName;
};

class KsoundBingo : public gamekit::Sounds {
 public:
  static constexpr std::string_view kFolder = "i/zv/world/bingo2_game_gpu/audio/";

  KsoundBingo(Autocleaner* owner, bool fClassic);

  const Sound Applause = "applause.mp3", Daub = "daub.mp3", GameStart = "game_start.mp3", GameEnd = "game_end.mp3";
  const Sound OneLeft = "one_left.mp3", Countdown = "countdown.mp3";
  const Sound BingoSfxGood = "bingo_sfx_good.mp3", BingoSfxBad = "bingo_sfx_bad.mp3";
  const Sound PowerupMeterIncrease = "powerups/meter_increase.mp3", PowerupMeterFilled = "powerups/meter_filled.mp3";
  const Sound PowerupMeterClaim = "powerups/meter_claim.mp3", MedievalGameMusic = "medieval/game_music.mp3";
  const Ref<Ksound> Click = Ksound::mk(text(kFolder, "click.mp3"));
  // Sounds that are different in each theme.
  const Sound LobbyMusic, Ball;
  static Sound ofPowerup(Kpowerups kpowerup);
  // The fanfare for a bingo. It is higher, the fewer bingos remain in the round.
  static Sound ofClaim(int32_t cBingoRemaining);

  // What the caller says.
  static constexpr const char *Bingo = "bingo", *BingoBad = "bingo_bad", *BingoFirst = "bingo_first";
  static constexpr const char *BingoLast = "bingo_last", *EyesDown = "eyes_down", *HowMany = "how_many";
  static constexpr const char* Ready = "ready";
  void say(const std::string& stName);
  void sayBoth(const std::string& stFirst, const std::string& stSecond);
  void sayNumber(Bingval bingval) { say(text("numbers/", bingval.v)); }

  void loadAudioGeneric();
  // Loads the caller's sentences in the current voice.
  void reloadAudioAnnouncer();

 protected:
  void onDispose() override;

 private:
  void forgetAnnouncer();
  void sayNext();
  void sayAfterPause(const std::string& stName);

  const bool m_fClassic;
  std::map<std::string, Ref<Ksound>> m_mp_stName_ksoundCaller;
  std::string m_stNameNext;  // what the caller says after his present sentence
};

}  // namespace bingo::hall
