#pragma once

#include <vector>

#include "core/data_structures/Kenum.h"
#include "core/display_strings/HasNameUI.h"

namespace app {

// The kinds of leaderboard that the server keeps.
class Kleaderboard : public Kenum<Kleaderboard> {
 public:
  static const Kleaderboard SlotMachine, MultiplayerPoker, MultiplayerBlackjack, VideoPoker, BingoGame, CardGame,
      Quimble, BettingOnQuestions, Mahjong, Speed21, FerrowickPoker, SpeedDraft, DailyFantasy, UltraBallLottery,
      LiveBetting, DiceGame, PartyGoing, Roulette;

  static const Kleaderboard* fromDbvalue(int32_t dbvalue) { return lookup(dbvalue); }
  int32_t dbvalue() const { return valueBase(); }
  // Whether there is also one board for all games of this kind together.
  bool fIncludeAllGamesOption() const { return this == SlotMachine; }

 private:
  explicit Kleaderboard(int32_t dbvalue) : Kenum(dbvalue) {}
};

class Ktimespan : public Kenum<Ktimespan> {
 public:
  static const Ktimespan CalendarDay, CalendarWeek, CalendarMonth, CalendarYear, NFLSeason;

  static const Ktimespan* fromDbvalue(int32_t dbvalue) { return lookup(dbvalue); }
  int32_t dbvalue() const { return valueBase(); }
  bool fSeasonal() const { return this == NFLSeason; }

  const std::string_view stkey;

 private:
  Ktimespan(int32_t dbvalue, std::string_view stkey) : Kenum(dbvalue), stkey(stkey) {}
};

// The time that a leaderboard covers.
struct Timespan final : HasNameUI {
  explicit Timespan(const Ktimespan* ktimespan, int32_t value = 0) : ktimespan(ktimespan), value(value) {}
  FString nameUI() const override;
  bool operator==(const Timespan& other) const { return ktimespan == other.ktimespan && value == other.value; }

  const Ktimespan* ktimespan;
  // Which of the calendar's spans it is: 0 is the present one, 1 the one before.
  int32_t value;
};

// The leaderboard of a game.
struct Leaderboard {
  std::vector<Timespan> rgtimespan() const;
  bool operator==(const Leaderboard&) const = default;

  const Kleaderboard* kleaderboard;
  bool fSeason = false;
};

}  // namespace app
