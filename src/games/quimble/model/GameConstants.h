/*
 * Gives names to texts that the game room uses for server states, messages, music and sounds, so
 * that a misspelt name fails to compile where a misspelt text would not. The sounds stand in one
 * macro list of names and ids, which GameConstants expands twice: first into a constant for each
 * sound, then into the array kSounds, in the same order. A new sound therefore takes one new entry
 * in the list, and the length of the array has to grow with it.
 */
#pragma once

#include <array>
#include <cstdint>

// The sound effects of the game room, in the order in which they are loaded.
#define QUIMBLE_SOUNDS(SFX)                                 \
  SFX(SFX_AUTOMATICSCROLL, "automaticScroll")               \
  SFX(SFX_BACKTOMENUBTN, "backToMenuBtn")                   \
  SFX(SFX_BTN_SKIP, "btn_skip")                             \
  SFX(SFX_BTN_TUTORIAL, "btn_tutorial")                     \
  SFX(SFX_BTN_TUTORIAL_LOW, "btn_tutorial_low")             \
  SFX(SFX_CREDITREWARDS, "creditRewards")                   \
  SFX(SFX_DAUB, "daub")                                     \
  SFX(SFX_ENERGYCLICK, "energyClick")                       \
  SFX(SFX_FAILEDCLICK, "failedClick")                       \
  SFX(SFX_QUIMBLEDOUBLE, "quimbleDouble")                   \
  SFX(SFX_QUIMBLEMEGA, "quimbleMega")                       \
  SFX(SFX_QUIMBLESINGLE, "quimbleSingle")                   \
  SFX(SFX_QUIMBLESTAR, "quimbleStar")                       \
  SFX(SFX_QUIMBLETRIPLE, "quimbleTriple")                   \
  SFX(SFX_FRUITMOVEMENT, "fruitMovement")                   \
  SFX(SFX_GAMESTART, "gameStart")                           \
  SFX(SFX_HOST_CHEERING, "host_cheering")                   \
  SFX(SFX_HURRYUP, "hurryUp")                               \
  SFX(SFX_INITIALCOUNTDOWN, "initialCountDown")             \
  SFX(SFX_INITIALCOUNTDOWN01, "initialCountDown01")         \
  SFX(SFX_INITIALCOUNTDOWN02, "initialCountDown02")         \
  SFX(SFX_INITIALCOUNTDOWN03, "initialCountDown03")         \
  SFX(SFX_INITIALCOUNTDOWN04, "initialCountDown04")         \
  SFX(SFX_LASTFRUITS, "lastFruits")                         \
  SFX(SFX_MULTI_FRUIT1_2, "multi_fruit1_2")                 \
  SFX(SFX_MULTI_FRUIT3, "multi_fruit3")                     \
  SFX(SFX_NEWISLANDUNLOCKED, "newIslandUnlocked")           \
  SFX(SFX_OPENCHEST, "openChest")                           \
  SFX(SFX_PAYLINE_ACTIVATION, "payline_activation")         \
  SFX(SFX_PAYLINE_CLOCK, "payline_clock")                   \
  SFX(SFX_PAYLINE_CLOCK_TIMEOUT, "payline_clock_timeout")   \
  SFX(SFX_PAYLINE_MISSED, "payline_missed")                 \
  SFX(SFX_PAYLINE_MOV, "payline_mov")                       \
  SFX(SFX_PAYLINE_WON, "payline_won")                       \
  SFX(SFX_PAYLINEALLOFF, "payLineAllOff")                   \
  SFX(SFX_PAYLINEALLON, "payLineAllOn")                     \
  SFX(SFX_PAYLINEOFF, "payLineOff")                         \
  SFX(SFX_PAYLINEON, "payLineOn")                           \
  SFX(SFX_PLAYAGAINBTN, "playAgainBtn")                     \
  SFX(SFX_PLAYBTN, "playBtn")                               \
  SFX(SFX_PLAYISLANDBTN, "playIslandBtn")                   \
  SFX(SFX_POWERUP_UFO, "powerup_ufo")                       \
  SFX(SFX_POWERUP_UFO_ABDUCT, "powerup_ufo_abduct")         \
  SFX(SFX_POWERUPBOX, "powerUPbox")                         \
  SFX(SFX_PU_BOMB_CLICK, "pu_bomb_click")                   \
  SFX(SFX_PU_BOMB_EXPLOSION1, "pu_bomb_explosion1")         \
  SFX(SFX_PU_BOMB_EXPLOSION2, "pu_bomb_explosion2")         \
  SFX(SFX_PU_BOMB_FUSE, "pu_bomb_fuse")                     \
  SFX(SFX_PU_MAGNET, "pu_magnet")                           \
  SFX(SFX_PU_MAGNET_DOWN, "pu_magnet_down")                 \
  SFX(SFX_PU_MAGNET_UP, "pu_magnet_up")                     \
  SFX(SFX_PUACTIVATE, "puActivate")                         \
  SFX(SFX_PUARROW, "puArrow")                               \
  SFX(SFX_PUCORRECT, "puCorrect")                           \
  SFX(SFX_PUDOUBLEPAYOUTREWARDED, "puDoublePayoutRewarded") \
  SFX(SFX_PUDOUBLEPAYOUTUSED, "puDoublePayoutUsed")         \
  SFX(SFX_PUEXTRAFRUITS, "puExtraFruits")                   \
  SFX(SFX_PUFAMILYFRUIT, "puFamilyFruit")                   \
  SFX(SFX_PUFAMILYFRUITHOVER, "puFamilyFruitHover")         \
  SFX(SFX_PUFIREWORKS, "puFireworks")                       \
  SFX(SFX_PUINCORRECT, "puIncorrect")                       \
  SFX(SFX_PUPICKUPPOINTS, "puPickUpPoints")                 \
  SFX(SFX_PUREADY, "puReady")                               \
  SFX(SFX_PUSINGLEDAUB, "puSingleDaub")                     \
  SFX(SFX_PUTOOLTIP, "puTooltip")                           \
  SFX(SFX_PUTRIPLEREWARD, "puTripleReward")                 \
  SFX(SFX_RANKING_SCROLL, "ranking_scroll")                 \
  SFX(SFX_READY, "ready")                                   \
  SFX(SFX_RESULTSCREEN, "resultScreen")                     \
  SFX(SFX_REWARDCREDITED, "rewardCredited")                 \
  SFX(SFX_ROUNDOVER, "roundOver")                           \
  SFX(SFX_SECONDCOUNTDOWN, "secondCountdown")               \
  SFX(SFX_SLOTHOVERSELECTION, "slotHoverSelection")         \
  SFX(SFX_TOOLTIPAPPEARS, "tooltipAppears")                 \
  SFX(SFX_TUTORIAL_DONE, "tutorial_done")                   \
  SFX(SFX_WELCOME, "welcome")

namespace quimble {

// The members are static constexpr and so implicitly inline: many sources can include them without
// a definition elsewhere. Their order matters, since kSounds can only use constants that are
// declared above it.
struct GameConstants {
  // These are bare pointers, so == between two of them compares addresses; put a std::string or
  // std::string_view on one side to compare the text. Compare the whole text, too: a search for
  // "Lobby" would also find "InitialLobby".
  static constexpr const char *SERVER_STATE_LOBBY = "Lobby", *SERVER_STATE_INITIAL_LOBBY = "InitialLobby",
                              *SERVER_STATE_WAITING = "Waiting", *SERVER_STATE_PLAYING = "Playing",
                              *SERVER_STATE_GAMEOVER = "Gameover", *SERVER_STATE_INITIAL_GAMEOVER = "InitialGameover";
  // MessageManager looks up message types by their exact text, capitals included, so a change of a
  // single letter here makes it another type.
  static constexpr const char* SERVER_MESSAGE_BEGIN_UFO_POWERUP = "BeginUFOPowerUp";
  // Joining this with an id needs a std::string on one side. Adding a number to the bare pointer
  // skips characters instead: MUSIC_ID_PREFIX + 1 is "gm_".
  static constexpr const char* MUSIC_ID_PREFIX = "bgm_";
  static constexpr int32_t MAX_LOOP_ITERATIONS = 100;

// The first pass turns the entry of "daub" into a constant SFX_DAUB with that text. The semicolon
// belongs to the macro, since nothing separates the entries in the list. Both helper macros are
// undefined after use, because macros ignore the scope of the struct and would reach the files
// that include this one.
#define QUIMBLE_CONSTANT(name, id) static constexpr const char* name = id;
  // The second pass, below, keeps just the names, with a comma after each: SFX_DAUB is the seventh
  // entry and becomes kSounds[6]. The length 76 matches the number of entries. With more entries
  // the array wouldn't compile, and with fewer its last places would be null pointers. In the list
  // itself every line but the last needs its backslash, and a comment with two slashes would
  // swallow the entries after it.
  QUIMBLE_SOUNDS(QUIMBLE_CONSTANT)
#undef QUIMBLE_CONSTANT

#define QUIMBLE_ELEMENT(name, id) name,
  static constexpr std::array<const char*, 76> kSounds{QUIMBLE_SOUNDS(QUIMBLE_ELEMENT)};
#undef QUIMBLE_ELEMENT
};

}  // namespace quimble
