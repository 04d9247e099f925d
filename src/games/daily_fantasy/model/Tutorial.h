#pragma once

#include "games/daily_fantasy/model/DFSCommon.h"

namespace daily_fantasy {

// A hint that points at a control. The server keeps one bit for each hint that the player has seen.
struct Tutorial {
  uint32_t bit;
  std::string_view stKey;
  // Whether the touch that closes the hint is kept from everything below it.
  bool fBlocking;
  bool fSeenOnceShown = true;
};

constexpr Tutorial TUTORIAL_FIRST_TIME{1, "mainview.tutorial_first_time", false};
constexpr Tutorial TUTORIAL_SUBMIT_EXISTING{2, "mainview.tutorial_submit_existing", true};
constexpr Tutorial TUTORIAL_ENTRIES_UPDATE{4, "mainview.tutorial_entries_update", true};
constexpr Tutorial TUTORIAL_LINEUP_PROBLEM{8, "mainview.tutorial_lineup_problem", true};
constexpr Tutorial TUTORIAL_DRAFT_ATHLETE{16, "mainview.tutorial_draft_athlete2", false};
// This hint counts as seen once the player has looked at an athlete.
constexpr Tutorial TUTORIAL_ATHLETE_STATS{32, "mainview.tutorial_athlete_stats", false, false};
constexpr Tutorial TUTORIAL_SUBMIT{64, "mainview.tutorial_submit", false};
constexpr Tutorial TUTORIAL_LINEUP_EDIT{128, "mainview.tutorial_lineup_edit", true};
constexpr Tutorial TUTORIAL_DETAILED_RESULTS{256, "mainview.tutorial_detailed_results", true};
constexpr Tutorial TUTORIAL_NEXT_ENTRY{512, "mainview.tutorial_next_entry", true};
constexpr Tutorial TUTORIAL_EVENT_TYPE{1024, "mainview.tutorial_event_type", true};
constexpr Tutorial TUTORIAL_ATHLETE_STATS_DETAIL{2048, "mainview.tutorial_athlete_stats_detail", false};
constexpr Tutorial TUTORIAL_KEEP_MAKING_LINEUPS{4096, "mainview.tutorial_keep_making_lineups", false};
constexpr Tutorial TUTORIAL_BUDGET{8192, "mainview.tutorial_budget", true};
constexpr Tutorial TUTORIAL_AUTO_DRAFT{16384, "mainview.tutorial_auto", true};
constexpr Tutorial TUTORIAL_NOT_ENOUGH_SALARY{32768, "mainview.tutorial_not_enough_money", true, false};

}  // namespace daily_fantasy
