#pragma once

#include <array>
#include <cstdint>
#include <string_view>

#include "base/Geometry.h"

namespace brannock {

// The game's fixed numbers. Times are milliseconds unless the name says seconds.
struct StaticSettings {
  static constexpr bool PROMOTIONAL_BUILD = false;
  static constexpr int32_t GAME_WINDOW_WIDTH = 2880;
  static constexpr int32_t GAME_WINDOW_HEIGHT = 2160;
  static constexpr std::string_view CACHE_JSON_FILE_NAME = "main.json";
  static constexpr double SET_CARD_SCALE = 1;
  static constexpr double CARD_REVEAL_SCALE = 1.45;
  static constexpr double CARD_REVEAL_ZOOM_SCALE = 2;
  static constexpr double CARD_PICKUP_SCALE = 1.4;
  static constexpr int32_t MAGIC_TWEEN_DURATION = 250;
  static constexpr double DRIVE_MARKER_VELOCITY = 800;
  static constexpr int32_t PLAYER_IMAGE_SIZE = 210;
  static constexpr double MODAL_ALPHA = 0.8;
  static constexpr int32_t SECONDS_PER_QUARTER = 300;
  static constexpr int32_t HAND_CARD_MARGIN = 14;
  static constexpr int32_t END_OF_PLAY_DELAY = 3000;
  static constexpr int32_t REVEAL_PAUSE = 3000;
  static constexpr int32_t RESOLUTION_OUTCOME_DELAY = 3000;
  static constexpr int32_t EFFECT_INTERACTION_TIMER = 7000;
  static constexpr int32_t INT_NO_VALUE = -9999;
  static constexpr int32_t MISSED_PLAYS_TO_KICK_PLAYER = 3;
  static constexpr int32_t INTRO_SOUND_DELAY = 1000;
  static constexpr int32_t HAND_REVEAL_TIME = 5000;
  static constexpr uint32_t PRIMARY_YELLOW_COLOR = 0xD0FD00;
  static constexpr uint32_t CARD_FRONT_BORDER_COLOR = 0x0E0E0E;
  static constexpr uint32_t RPS_STRENGTH_COLOR = 0x2B9033;
  static constexpr uint32_t RPS_NEUTRAL_COLOR = 0x373838;
  static constexpr uint32_t RPS_WEAKNESS_COLOR = 0xA60A1B;
  static constexpr int32_t CARDS_ALLOWED_IN_DECK = 30;
  static constexpr int32_t HELP_CARD_1_ID = 331;
  static constexpr int32_t HELP_CARD_2_ID = 24;
  static constexpr int32_t HELP_CARD_3_ID = 264;
  static constexpr int32_t MOBILE_TOP_MARGIN = 50;
  static constexpr double MOBILE_SCALE = 1.7;
  static constexpr double MOBILE_FILTER_SCALE = 2;
  static constexpr base::Point HAND_CARD_SIZE = {345, 489};

  // The chances of a field goal, by bands of five yards with the farthest first. The pictures are the bars of the
  // graph, from "game/frame/".
  static constexpr std::array<double, 8> FIELD_GOAL_PERCENTAGES{50, 64.7, 71, 76.7, 90, 94.5, 97.8, 100};
  static constexpr std::array FIELD_GOAL_TEXTURES{"st_03", "st_04", "st_05", "st_06",
                                                  "st_07", "st_08", "st_09", "st_10"};
  // How likely punts of 20, 23, 26 … yards are, as weights.
  static constexpr std::array<double, 12> PUNT_PERCENTAGES{5, 5, 10, 10, 15, 20, 40, 70, 100, 70, 40, 20};
  static constexpr std::array PUNT_TEXTURES{"st_01", "st_01", "st_02", "st_02", "st_03", "st_04",
                                            "st_06", "st_08", "st_10", "st_08", "st_06", "st_04"};
  // Where each yard line meets the front edge of the field's picture.
  static constexpr std::array<int32_t, 101> FRONT_YARDLINE_POSITIONS{
      468,  491,  511,  528,  546,  563,  587,  607,  625,  643,  657,  679,  698,  716,  736,  751,  773,
      792,  809,  829,  844,  864,  883,  902,  920,  938,  962,  979,  999,  1017, 1031, 1054, 1073, 1091,
      1110, 1125, 1145, 1165, 1184, 1202, 1219, 1241, 1260, 1279, 1298, 1313, 1331, 1350, 1369, 1388, 1406,
      1426, 1445, 1464, 1482, 1500, 1522, 1541, 1560, 1579, 1594, 1616, 1634, 1652, 1671, 1688, 1709, 1728,
      1746, 1766, 1781, 1799, 1819, 1839, 1856, 1877, 1897, 1917, 1935, 1954, 1970, 1990, 2009, 2028, 2047,
      2064, 2082, 2102, 2120, 2139, 2157, 2178, 2197, 2218, 2234, 2251, 2268, 2288, 2305, 2324, 2344};
};

// The geometry of the field's picture, which the client and its painter share. Yards are counted from the left goal
// line, and may lie in an end zone; the depth is 0 at the front edge and 1 at the back.
struct FieldPicture {
  static constexpr double kHeight = 440, kYBack = 70, kYFront = 420, kScaleBack = 0.8;

  static constexpr base::Point at(int32_t yard, double depth) {
    constexpr auto& xs = StaticSettings::FRONT_YARDLINE_POSITIONS;
    constexpr double kDxYard = (xs[100] - xs[0]) / 100.;
    double xFront = yard < 0 || yard > 100 ? xs[0] + yard * kDxYard : xs[yard];
    return {xs[50] + (xFront - xs[50]) * (1 - depth * (1 - kScaleBack)), kYFront + depth * (kYBack - kYFront)};
  }
};

}  // namespace brannock
