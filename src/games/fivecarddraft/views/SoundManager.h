#pragma once

#include <array>
#include <map>
#include <optional>

#include "core/broadcasting/SubscriberBase.h"
#include "games/fivecarddraft/model/Wire.h"
#include "services/audio/Ksound.h"

namespace fivecarddraft {

// The table's sounds. Each play of a sound has a handle, by which it can be stopped, faded, or followed by another
// sound. All sounds stop with the owner.
class SoundManager : public SubscriberBase {
 public:
  enum Sound {
    BET_AMOUNT,
    CARD_FLY,
    CARD_FLIP,
    TRADEPOOL_CARDRISE,
    CURTAIN_COLLAPSE,
    CURTAIN_RISE,
    DIALOG_EARNING,
    DIALOG_PROMPT,
    MVP_SELECT,
    CARD_SELECT,
    SCORECARD_RISE,
    SCORE_COUNTER,
    SCORE_ROWWIN,
    START_GAME,
    WARNING_LOOP,
    WARNING_START,
    WARNING_OFF,
    AMBIENCE,
    INFO_PROMPT,
    CARD_FLY_LAND,
    SCORE_DROPDOWN,
    SCORE_DROPDOWN_CLOSE,
    CURRENT_STANDINGS_DROPDOWN,
    FIRST_PLACE_WIN,
    SECOND_PLACE_WIN,
    THIRD_PLACE_WIN,
    MENU_BUTTON,
    MOTION_INDICATOR,
    PROCEED_PROMPT,
    SCORE_PLAYERHIGHLIGHT,
    SCORE_ROWFLIP,
    WAITING_PROMPT,
    TRADEPOOL_LOWER,
    GAMESTART_BANNER_DISAPPEAR,
    GAMESTART_BANNER_SWEEP,
    DRAFT_ROUND_METER_SWEEP,
    OVER_CARD_SELECT,
    SERIES_STANDINGS_POSITION_SWITCH,
    JACKPOT_ENGAGE,
    JACKPOT_LOSE_BANNER,
    JACKPOT_WIN_BANNER,
    JACKPOT_REEL_DROP,
    JACKPOT_REEL_SPIN,
    JACKPOT_WIN,
    MUSIC_JACKPOT,
    JACKPOT_PLAYER_TURN,
    JACKPOT_GIRL_APPEAR,
    SOUND_MAX_INDEX = JACKPOT_GIRL_APPEAR
  };
  static constexpr int32_t iInvalidHandle = 0, kAll = -1, kForEver = 2147483647, dTickMinTime = 50;
  static constexpr double kSamePan = -2;
  using Completed = Callback<void()>;
  // What stopping a sound sets off: the sound that is chained to it, and its function.
  struct Ending {
    bool fTriggerChainedSound, fCallCompleteFunction;
  };

  explicit SoundManager(Autocleaner* owner);

  // Plays a sound, unless the same one has only just been started.
  int32_t play(Sound isound, const Completed& functionComplete = nullptr) {
    return playLoop(isound, 0, functionComplete);
  }
  int32_t playLoop(Sound isound, int32_t cloops = kForEver, const Completed& functionComplete = nullptr);
  // Plays a sound when another one ends. Returns no handle if that has ended already.
  int32_t chainSound(int32_t ihandleChainTo, Sound isoundChained, int32_t cloopsChained = 0,
                     const Completed& functionCompleteChainedSound = nullptr);

  // Stops a sound. One that was waiting in a chain won't start any more.
  void stop(Sound isound, int32_t ihandle = kAll, Ending ending = {true, false});
  void fadeOut(Sound isound, int32_t tickFadeTime, int32_t ihandle = kAll, Ending ending = {true, true});
  void stopAllSounds(bool fCallCompleteFunction = false);
  bool isPlaying(Sound isound, int32_t ihandle = kAll) const;
  // Sets volume and pan, from -1 (left) to 1 (right). A volume below 0, or a pan outside its range, changes nothing.
  void setVolume(int32_t ihandle, double volume, double pan = kSamePan);

 private:
  struct SoundEntry {
    Sound isound;
    int32_t cloops;
    Completed functionComplete;
    Ref<Maribexsound> maribexsound;  // none while it waits in a chain
    int32_t ihandleChained = iInvalidHandle;
  };

  void onDispose() override;
  std::vector<int32_t> handlesOf(Sound isound, int32_t ihandle) const;
  // Starts a sound. Returns false if the sound layer refuses it.
  bool start(int32_t ihandle);
  void soundPlayComplete(int32_t ihandle, Ending ending);

  std::array<Ref<Ksound>, SOUND_MAX_INDEX + 1> m_rgksound;
  std::array<std::optional<int32_t>, SOUND_MAX_INDEX + 1> m_rgSoundPlayTime;
  std::map<int32_t, SoundEntry> m_mp_ihandle_entry;
  int32_t m_iLastHandle = 0;
};

}  // namespace fivecarddraft
