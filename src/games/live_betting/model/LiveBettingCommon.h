#pragma once

#include <optional>

#include "gamekit/sports/model/SportsCommon.h"

namespace live_betting {

using namespace gamekit;

struct LiveBettingCommon {
  static constexpr int32_t BASES_FIRST = 1, BASES_SECOND = 2, BASES_THIRD = 4, BASES_LOADED = 7;
  static constexpr double MAX_BET_RATIO = 0.03, MAX_TOTAL_BET = 100'000'000;
  // How many milliseconds a game stays in the list after its end.
  static constexpr int32_t tickRemoveDoneGames = 600'000;

  template <class... Params>
  static FString st(std::string_view stKeySuffix, const Params&... params) {
    return LS(text("qy.livebetting.", stKeySuffix), params...);
  }

  // A text that all sports games share.
  static FString stShared(std::string_view stKeySuffix) { return LS(text("qy.sharedsports.", stKeySuffix)); }

  static bool fOffered(const KSport* ksport) { return ksport == KSport::ProBaseball || ksport == KSport::ProFootball; }
  // True for sports in which an entry has no questions: it is just a stake on the current period.
  static bool fOnlyLightningBets(const KSport* ksport) { return ksport == KSport::ProFootball; }

  // The most that a player may stake on one game and period, with all his entries.
  static double getMaxBet(double coinBalance, double coinMinBet);
  // Reads a stake: digits, perhaps with marks between thousands. None for anything else.
  static std::optional<double> parseStake(std::string_view st, std::string_view stMark = ",");
  // An ordinal number: 3rd
  static std::string stOrdinal(int32_t number) { return text(number, SportsCommon::stOrdinalSuffix(number)); }
};

// The stakes of a room. A win pays the stake, and `pctPayout` of it on top.
struct Terms {
  double coinsWon(double coinBet) const;

  double coinMin = 0, coinMax = 0, pctPayout = 0;
};

// The tutorials, as bits of the mask that the server keeps.
enum Tutorial : uint32_t {
  TUTORIAL_FIRST_TIME = 1,
  TUTORIAL_SELECT_GAME = 2,
  TUTORIAL_CLICK_BET = 4,
  TUTORIAL_CHOOSE_ANSWER = 8,
  TUTORIAL_CANCEL_BET = 16,
  TUTORIAL_WIN_DETAILS = 32,
  TUTORIAL_BET_CONFIRM = 64,
  TUTORIAL_AFTER_BET = 128,
  TUTORIAL_UPDATED_ENTRIES = 256,
  TUTORIAL_COLLECT_WINNINGS = 512,
  TUTORIAL_DETAILED_RESULTS = 1024,
  TUTORIAL_LIGHTNING_BET = 2048,
  TUTORIAL_CLICK_BET_NFL = 4096,
  TUTORIAL_LIGHTNING_BET_NFL = 8192,
  TUTORIAL_LIGHTNING_BET_NFL_2 = 16384,
};

}  // namespace live_betting
