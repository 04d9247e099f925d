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

// The places of a theme's parts, from its layout file.
struct Speed21Layout {
  // Reads a layout; none unless it has all the boxes.
  static std::optional<Speed21Layout> read(const platform::Json& json);

  Rect largeCard, mascot, perfectGameText, timeDisplay, scoreboard, remainingCardsStack, rows, menu;
  bool fGameOverMascot = false;
};

// The pictures, sounds and styles that the screens of one visit share.
struct Speed21Assets : virtual Object {
  static constexpr uint32_t kGold = 0xFFE08A, kRed = 0xFF5A4E;

  Speed21Assets(Autocleaner* owner, std::string theme);

  // The full name of one of the theme's textures, and the theme's folder of files.
  std::string tx(std::string_view name) const { return text("games/speed21/", theme, "/", name); }
  std::string folder() const { return text("i/zv/world/speed21/", theme); }
  static FString nameOf(Kclearing reason) { return LS(text("qy.speed21.clearing.", int(reason))); }

  const std::string theme;
  const Ref<Sounds> sounds;
  // `buttonChoice` is for one of several options. While that is selected it looks like the primary button.
  const Ref<StyleButton> buttonPrimary, buttonChoice;
  Speed21Layout layout;
};

}  // namespace speed21
