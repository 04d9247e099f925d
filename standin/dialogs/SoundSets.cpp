#include "standin/Feature.h"

// The sound sets of dialogs and screens, and the test bench's files.
namespace standin {
namespace soundSets_cpp {

std::optional<std::string> dialogs(std::string_view) {
  return R"({"sounds": [
    {"id": "dialogue_prompt", "type": "sound", "file": "notification", "volume": 0.6},
    {"id": "coins_bought", "type": "sound"},
    {"id": "scratch_card", "type": "sound"}]})";
}

std::optional<std::string> dailyCoins(std::string_view) {
  return R"({"sounds": [
    {"id": "daily_music", "type": "music", "loop": true, "volume": 0.6},
    {"id": "daily_message", "type": "sound"},
    {"id": "daily_payout", "type": "sound"},
    {"id": "reel_spinning_loop", "type": "sound", "loop": true},
    {"id": "reel_stop", "type": "sound", "volume": 0.6}]})";
}

std::optional<std::string> lottery(std::string_view) {
  return R"({"sounds": [
    {"id": "music", "type": "music", "file": "lottery_music", "loop": true, "volume": 0.6},
    {"id": "ambience", "type": "sound", "file": "ambience_lottery", "loop": true},
    {"id": "game_intro", "type": "sound"},
    {"id": "menu_button", "type": "sound"},
    {"id": "rules_button", "type": "sound"},
    {"id": "lottery_ball_swirl", "type": "sound", "file": "balls_spinning", "loop": true, "volume": 0.25},
    {"id": "lottery_ball_reveal_swirl", "type": "sound", "file": "balls_spinning", "loop": true},
    {"id": "lottery_ball_reveal_intro", "type": "sound"},
    {"id": "lottery_ball_reveal_pulse", "type": "sound"},
    {"id": "lottery_ball_move", "type": "sound", "file": "ball_whoosh"},
    {"id": "lottery_ball_place", "type": "sound"},
    {"id": "lottery_ball_ultra_place", "type": "sound", "file": "ball_success"},
    {"id": "lottery_confetti", "type": "sound", "file": "big_confetti"},
    {"id": "pellora_gesture", "type": "sequential", "sounds": ["gesture_1", "gesture_2"]},
    {"id": "gesture_1", "type": "sound", "file": "wing_whoosh"},
    {"id": "gesture_2", "type": "sound", "file": "wing_alert", "volume": 0.5}]})";
}

std::optional<std::string> benchSounds(std::string_view) {
  return R"({"sounds": [
    {"id": "coin", "type": "sound"}, {"id": "card", "type": "sound"}, {"id": "win", "type": "sound"},
    {"id": "music", "type": "music"},
    {"id": "sequential", "type": "sequential", "sounds": ["coin", "card", "win"]},
    {"id": "random", "type": "random", "sounds": ["coin", "card", "win"]},
    {"id": "subtractive", "type": "subtractive", "sounds": ["coin", "card", "win"]}]})";
}

std::optional<std::string> benchLayout(std::string_view) {
  return R"({"x": 1440, "y": 400, "align": "center",
    "definitions": [
      {"id": "arrow", "up": "shared/ui/buttons/arrow/up", "over": "shared/ui/buttons/arrow/over", "graphic": true},
      {"id": "small", "up": "shared/ui/buttons/clear/up", "over": "shared/ui/buttons/clear/over", "slice": 40}],
    "layouts": [{"id": "bench", "elements": [
      {"image": "shared/ui/dialogs/standard/background", "slice": 40, "width": 2400, "height": 1500},
      {"text": "bench.title", "x": 1200, "y": 70, "align": "center", "size": 90, "bold": true, "color": "0xE6C35B"},
      {"divider": true, "x": 100, "y": 220, "width": 2200},
      {"box": "0x000000", "alpha": 0.3, "x": 100, "y": 280, "width": 1100, "height": 500},
      {"scrolltext": "bench.text", "x": 130, "y": 300, "width": 1050, "height": 460, "size": 70},
      {"award": "coins", "id": "award", "x": 1750, "y": 740, "align": "center", "size": 90, "bounds": true,
       "bounds-alpha": 0.2},
      {"bubble": "bench.title", "x": 1600, "y": 700},
      {"tween": "award", "field": "alpha", "from": 0, "to": 1, "ms": 300},
      {"button": "qy.button.ok", "id": "confirm", "link": "sequential", "x": 100, "y": 1240},
      {"button": "qy.button.no", "id": "normal", "link": "random", "x": 540, "y": 1240},
      {"button": "qy.button.yes", "id": "buy", "icon": "shared/icons/gem_medium", "link": "subtractive", "x": 980,
       "y": 1240},
      {"button": "qy.button.cancel", "id": "small", "link": "coin", "x": 1420, "y": 1260},
      {"button": "", "id": "arrow", "link": "music", "x": 2300, "y": 1250, "align": "right"},
      {"id": "close", "link": "card", "x": 2425, "y": -40, "align": "right"}]}]})";
}

const Feature feature{
    Content{"*/config/sound/dialogs.json", &dialogs},    Content{"*/config/sound/daily_coins.json", &dailyCoins},
    Content{"*/config/sound/lottery.json", &lottery},    Content{"*/config/bench/sounds.json", &benchSounds},
    Content{"*/config/bench/layout.json", &benchLayout},
};

}  // namespace soundSets_cpp
}  // namespace standin
