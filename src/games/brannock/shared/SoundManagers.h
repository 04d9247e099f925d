/*
 * Declares the sounds of lobby and match as fields that register themselves. Each field's
 * initialiser calls add(), which makes the sound and enters it in one list in the base class.
 * loadAll and onDispose then work on that list, so a new sound needs no more than a new field to
 * be loaded and silenced with the rest. Once a manager is disposed, its play and loop start
 * nothing.
 */
#pragma once

#include "games/brannock/shared/Names.h"
#include "services/audio/Ksound.h"

namespace brannock {

// The sounds that lobby and match share. A manager loads all its sounds, and silences them when it ends.
class BrannockSharedSoundManager : public virtual Object {
  // Must stay above the sound fields: members are initialised in the order of their declaration,
  // and each add() below appends to this list.
  std::vector<Ref<Ksound>> m_rgksound;

 public:
  // The name is a file below the game's sound folder, without its ending: this one is
  // i/qy/sounds/games/brannock_football/card_flip.mp3.
  const Ref<Ksound> cardFlip = add("card_flip");
  const Ref<Ksound> cardFlipMultiple = add("card_flip_multiple");
  const Ref<Ksound> ballBurst = add("ball_burst");
  const Ref<Ksound> ballLand = add("ball_land");
  const Ref<Ksound> replacePlayer = add("replace_player");
  const Ref<Ksound> menuButton = add("menu_button");

  // Covers a derived manager's sounds as well, since their fields have joined the list by the time
  // construction ends.
  void loadAll(const Callback<void()>& callback) { Ksound::loadGroup(this, m_rgksound, callback); }
  void play(Ksound* ksound) {
    if (!fDisposed()) ksound->play(this);
  }
  // Plays a sound again and again, until it is stopped.
  void loop(Ksound* ksound);

 protected:
  // Returns a reference for the field while the list keeps its own, so that disposal can reach the
  // sounds in one loop.
  Ref<Ksound> add(std::string_view file);
  void onDispose() override;
};

// Adds the match's sounds to the shared ones. Field and file names differ in places, such as
// kickIntro and intro_punt, so look at the string before replacing a file.
class BrannockGameSoundManager : public BrannockSharedSoundManager {
 public:
  const Ref<Ksound> ambience = add("ambience");
  const Ref<Ksound> introBigPlay = add("intro_big_play");
  const Ref<Ksound> clashIntro = add("intro_clash");
  const Ref<Ksound> kickIntro = add("intro_punt");
  const Ref<Ksound> touchdownIntro = add("intro_touchdown");
  const Ref<Ksound> bigPlay = add("big_play");
  const Ref<Ksound> cardSet = add("card_place");
  const Ref<Ksound> clash = add("clash");
  const Ref<Ksound> penalty = add("penalty");
  const Ref<Ksound> kickBall = add("kick_ball");
  const Ref<Ksound> kickGraphIn = add("kick_calculator_in");
  const Ref<Ksound> kickGraphOut = add("kick_calculator_out");
  const Ref<Ksound> lightFlicker = add("light_flicker");
  const Ref<Ksound> defensed = add("defensed");
  const Ref<Ksound> defensiveBigPlay = add("defense_big_play");
  const Ref<Ksound> playGain = add("play_gain");
  const Ref<Ksound> timer = add("timer");
  const Ref<Ksound> timerFiveSecondsCount = add("timer_five_seconds_on_count");
  const Ref<Ksound> timerFiveSecondsStart = add("timer_five_seconds_on");
  const Ref<Ksound> touchdown = add("touchdown");
  const Ref<Ksound> touchdownOpponent = add("touchdown_opponent");
  const Ref<Ksound> crowdCheer = add("crowd_cheer");
  const Ref<Ksound> crowdCheerIntro = add("crowd_cheer_intro");
  const Ref<Ksound> gymTone = add("gym_tone");
  const Ref<Ksound> crowdCheerShort = add("crowd_cheer_short");
  const Ref<Ksound> crowdBigCheer = add("crowd_big_cheer");
  const Ref<Ksound> crowdBoo = add("crowd_boo");
  const Ref<Ksound> crowdSad = add("crowd_sad");
  const Ref<Ksound> lightsOn = add("lights_on");
  const Ref<Ksound> gainMomentum = add("gain_momentum");
  const Ref<Ksound> gameOverLoss = add("game_over_lose");
  const Ref<Ksound> gameOverWin = add("game_over_win");
  const Ref<Ksound> matchUpMeter = add("match_up_graph");
  const Ref<Ksound> winBigPlayParticle = add("particle_win_big_play");
  const Ref<Ksound> winFVParticle = add("particle_win_fv");
  const Ref<Ksound> winPositionParticle = add("particle_win_position");

  // Picks crowdSad or crowdBoo with even odds. The manager keeps its own reference to the returned
  // sound.
  Ksound* getRandomNegativeCrowd() const;
  Ksound* getRandomCheer() const;
};

// Adds the lobby's sounds, which apart from the ambience come from the lobby subfolder.
class BrannockLobbySoundManager : public BrannockSharedSoundManager {
 public:
  const Ref<Ksound> ambience = add("ambience");
  // Runs through Musicman, not through loop(), and therefore has to be taken off there on
  // disposal.
  const Ref<Ksound> music = add("lobby/music");
  const Ref<Ksound> refine_list = add("lobby/refine_list");
  const Ref<Ksound> scout_mode_toggle = add("lobby/scout_mode_toggle");
  const Ref<Ksound> graph = add("lobby/graph");
  const Ref<Ksound> purchase_button = add("lobby/purchase_button");
  const Ref<Ksound> box_notify = add("lobby/box_notify");
  const Ref<Ksound> stats_in = add("lobby/stats_in");
  const Ref<Ksound> stats_out = add("lobby/stats_out");
  const Ref<Ksound> player_add = add("lobby/player_add");
  const Ref<Ksound> player_add_graph = add("lobby/player_add_graph");
  const Ref<Ksound> player_cut = add("lobby/player_cut");
  const Ref<Ksound> pack_open = add("lobby/pack_open");
  // A different sound from the inherited cardFlip: this one is lobby/card_flip, that one
  // card_flip.
  const Ref<Ksound> card_flip = add("lobby/card_flip");
  const Ref<Ksound> card_send_to_position = add("lobby/card_send_to_position");
  const Ref<Ksound> card_send_to_pack = add("lobby/card_send_to_pack");
  const Ref<Ksound> card_steam = add("lobby/card_steam");
  const Ref<Ksound> card_glitter_green = add("lobby/card_glitter_green");
  const Ref<Ksound> card_slam_rare = add("lobby/card_slam_rare");
  const Ref<Ksound> card_flame_on = add("lobby/card_flame_on");
  const Ref<Ksound> card_flame_loop = add("lobby/card_flame_loop");
  const Ref<Ksound> menu_tab_button = add("lobby/menu_tab_button");

  // Plays the music from its beginning, again and again.
  void playMusic();

 private:
  void onDispose() override;
};

}  // namespace brannock
