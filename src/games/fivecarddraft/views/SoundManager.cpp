/*
 * Plays the table's sounds and keeps one entry for each handle that is playing or waiting in a
 * chain. playLoop makes an entry and start hands it to the sound layer, with a completion callback
 * bound to the handle. Natural ends, stops and finished fades all go through soundPlayComplete,
 * which removes the entry, then deals with the chained sound and the entry's function. A waiting
 * entry is in the same map but has no playing sound, and that is how the methods tell the two
 * apart.
 */
#include "games/fivecarddraft/views/SoundManager.h"

#include <algorithm>
#include <cmath>

#include "core/debugging/Output.h"
#include "games/fivecarddraft/model/Common.h"
#include "platform/clock/Clock.h"
#include "services/tweening/Tweener.h"

namespace fivecarddraft {
namespace soundManager_cpp {

// clang-format off
constexpr std::string_view kFiles[SoundManager::SOUND_MAX_INDEX + 1] = {
    "bet_amount", "card_fly", "card_flip", "tradepool_cardrise", "curtain_collapse", "curtain_rise",
    "dialog_earning", "dialog_prompt", "mvp_select", "card_select", "scorecard_rise", "score_counter",
    "score_rowwin", "start_game", "warningmeter_loop", "warningmeter_engage", "warningmeter_disengage", "ambience",
    "info_prompt", "card_fly_land", "score_dropdown", "score_dropdown_close", "currantstandings_dropdown",
    "firstplace_win", "2ndplace_win", "3rdplace_win", "menu_button", "motion_indicator", "proceed_prompt",
    "score_playerhighlight", "score_rowflip", "waiting_prompt", "tradepool_lower", "gamestart_bannerdissappear",
    "gamestart_bannersweep", "draftround_metersweep", "over_cardselect", "seriesstandings_positionswitch",
    "jackpot_engage", "jackpot_losebanner", "jackpot_winbanner", "jackpot_reeldrop", "jackpot_reelspin",
    "jackpot_win", "music_jackpot", "jackpot_playerturn", "jackpot_girl_appear",
};
// clang-format on

}  // namespace soundManager_cpp

SoundManager::SoundManager(Autocleaner* owner) : SubscriberBase(owner) {
  for (int isound = 0; isound <= SOUND_MAX_INDEX; ++isound) {
    // The enum value is the index into kFiles, so both lists must keep the same order: CARD_FLIP
    // is 2 and loads card_flip. A name left out would still compile and leave an empty name at the
    // end.
    m_rgksound[isound] =
        Ksound::mk(text("i/zv/world/ferrowick_poker/sounds/", soundManager_cpp::kFiles[isound], ".mp3"));
  }
}

void SoundManager::onDispose() {
  // Sounds are stopped before the objects that play them are disposed. By default this calls no
  // completion functions and starts no chained sounds.
  stopAllSounds();
  for (Ksound* ksound : m_rgksound) ksound->dispose();
  SubscriberBase::onDispose();
}

int32_t SoundManager::playLoop(Sound isound, int32_t cloops, const Completed& functionComplete) {
  // After disposal the result is -1, while 0 means that the sound layer refused the sound. A play
  // that came too soon still gets a fresh handle, but that handle has no entry, and its function
  // is not called.
  if (fDisposed()) return kAll;
  int32_t ihandle = ++m_iLastHandle;
  m_mp_ihandle_entry[ihandle] = {isound, cloops, functionComplete};
  return start(ihandle) ? ihandle : iInvalidHandle;
}

bool SoundManager::start(int32_t ihandle) {
  SoundEntry& entry = m_mp_ihandle_entry.at(ihandle);
  std::optional<int32_t>& tickLast = m_rgSoundPlayTime[entry.isound];
  // The limit holds for each sound separately. With dTickMinTime at 50, a repeat after 50 ticks is
  // dropped and one after 51 is played.
  bool fTooSoon = tickLast && platform::tick() - *tickLast <= dTickMinTime;
  if (!fTooSoon) {
    tickLast = platform::tick();
    entry.maribexsound = m_rgksound[entry.isound]->playWithLoop(
        this, entry.cloops, {this, &SoundManager::soundPlayComplete, ihandle, Ending{true, true}});
    if (entry.maribexsound && !entry.maribexsound->fBlocked()) return true;
  }
  // The entry is gone from here on, so its reference must not be used again. A start that came too
  // soon counts as success, a refusal as failure.
  m_mp_ihandle_entry.erase(ihandle);
  return fTooSoon;
}

int32_t SoundManager::chainSound(int32_t ihandleChainTo, Sound isoundChained, int32_t cloopsChained,
                                 const Completed& functionCompleteChainedSound) {
  auto predecessor = m_mp_ihandle_entry.find(ihandleChainTo);
  if (predecessor == m_mp_ihandle_entry.end()) return iInvalidHandle;
  // The predecessor may itself still be waiting, so longer chains can be built link by link.
  predecessor->second.ihandleChained = ++m_iLastHandle;
  m_mp_ihandle_entry[m_iLastHandle] = {isoundChained, cloopsChained, functionCompleteChainedSound};
  return m_iLastHandle;
}

void SoundManager::soundPlayComplete(int32_t ihandle, Ending ending) {
  // Taking the node out first means that a nested call for the same handle finds nothing, while
  // the entry stays alive until its function has run. An entry that was still waiting ends here,
  // without its function or a successor.
  auto node = m_mp_ihandle_entry.extract(ihandle);
  if (!node || !node.mapped().maribexsound) return;
  const SoundEntry& entry = node.mapped();
  entry.maribexsound->stop();
  if (auto chained = m_mp_ihandle_entry.find(entry.ihandleChained); chained != m_mp_ihandle_entry.end()) {
    // This is copied because start may erase the chained entry before the message is written.
    int isoundChained = chained->second.isound;
    if (!ending.fTriggerChainedSound) {
      m_mp_ihandle_entry.erase(chained);
    } else if (!start(entry.ihandleChained)) {
      Output::debug(this, Common::stTracePrefix, "UNABLE TO PLAY CHAINED SOUND: ", isoundChained);
    }
  }
  if (ending.fCallCompleteFunction) entry.functionComplete();
}

std::vector<int32_t> SoundManager::handlesOf(Sound isound, int32_t ihandle) const {
  // The handles are collected first because ending a sound changes the map. Waiting entries are
  // included.
  std::vector<int32_t> rgihandle;
  for (const auto& [each, entry] : m_mp_ihandle_entry) {
    if (entry.isound == isound && (ihandle == kAll || ihandle == each)) rgihandle.push_back(each);
  }
  return rgihandle;
}

void SoundManager::stop(Sound isound, int32_t ihandle, Ending ending) {
  for (int32_t each : handlesOf(isound, ihandle)) soundPlayComplete(each, ending);
}

void SoundManager::fadeOut(Sound isound, int32_t tickFadeTime, int32_t ihandle, Ending ending) {
  auto turnDown = [](SoundManager* sounds, int32_t ihandle, double volumeStart, Tweener* tweener) {
    // From a starting volume of 0.8, a quarter of the way through gives 0.6. If the sound ends
    // before the fade does, its handle is no longer found and nothing happens.
    sounds->setVolume(ihandle, volumeStart * (1 - tweener->pct()));
  };
  for (int32_t each : handlesOf(isound, ihandle)) {
    Maribexsound* playing = m_mp_ihandle_entry.at(each).maribexsound;
    if (!playing) continue;
    Tweener::mk(this, playing, tickFadeTime)
        ->setUpdate({this, turnDown, each, playing->volume()})
        ->setComplete({this, &SoundManager::soundPlayComplete, each, ending})
        ->start();
  }
}

void SoundManager::stopAllSounds(bool fCallCompleteFunction) {
  for (int isound = 0; isound <= SOUND_MAX_INDEX; ++isound) stop(Sound(isound), kAll, {false, fCallCompleteFunction});
}

bool SoundManager::isPlaying(Sound isound, int32_t ihandle) const {
  return std::ranges::any_of(handlesOf(isound, ihandle),
                             [&](int32_t each) { return bool(m_mp_ihandle_entry.at(each).maribexsound); });
}

void SoundManager::setVolume(int32_t ihandle, double volume, double pan) {
  auto found = m_mp_ihandle_entry.find(ihandle);
  // A volume set for a sound that is still waiting is not kept for its start.
  if (found == m_mp_ihandle_entry.end() || !found->second.maribexsound) return;
  if (volume >= 0) found->second.maribexsound->volume(volume);
  if (std::abs(pan) <= 1) found->second.maribexsound->pan(pan);
}

}  // namespace fivecarddraft
