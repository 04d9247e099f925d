#pragma once

#include "gamekit/effects/Sounds.h"
#include "gamekit/screens/ViewPanel.h"
#include "games/speed21/model/Speed21GameLogic.h"

namespace platform {
class Json;
}

namespace speed21 {

using namespace gamekit;

struct Speed21Sounds {
  static constexpr const char *ambienceLoop = "ambience_loop.mp3", *musicIntro = "music_intro.mp3",
                              *music = "music.mp3", *goldPlaceInRow = "gold_place.mp3",
                              *cardPlaceInRow = "card_place.mp3", *gameEnded_outro = "game_ended_outro.mp3",
                              *gameEnded_intro = "game_ended_intro.mp3", *wild = "wild.mp3",
                              *twentyOne = "twenty_one.mp3", *special = "special.mp3", *bust = "bust.mp3",
                              *clock = "clock.mp3", *perfectGame = "perfect_game.mp3";
};

// Where things stand in a theme, as its layout file says.
struct Speed21Layout {
  // None unless it has all the boxes.
  static std::optional<Speed21Layout> read(const platform::Json& json);

  Rect largeCard, mascot, perfectGameText, timeDisplay, scoreboard, remainingCardsStack, rows, menu;
  bool fGameOverMascot = false;
};

// What the screens of one visit share.
struct Speed21Assets : virtual Object {
  static constexpr uint32_t kGold = 0xFFE08A, kRed = 0xFF5A4E;

  Speed21Assets(Autocleaner* owner, std::string theme);

  // A texture of the theme, and its folder of files.
  std::string tx(std::string_view name) const { return text("games/speed21/", theme, "/", name); }
  std::string folder() const { return text("i/zv/world/speed21/", theme); }
  static FString nameOf(Kclearing reason) { return LS(text("qy.speed21.clearing.", int(reason))); }

  const std::string theme;
  const Ref<Sounds> sounds;
  // Of a choice, the one that is selected looks like the primary button.
  const Ref<StyleButton> buttonPrimary, buttonChoice;
  Speed21Layout layout;
};

}  // namespace speed21
