#pragma once

#include <string_view>

#include "core/data_structures/Kenum.h"
#include "core/display_strings/FString.h"
#include "core/display_strings/HasNameUI.h"

namespace leaderboard::classic {

using namespace core;

// The kinds of game on the classic board, in the order in which it lists them.
class Kleaderboard_Old : public Kenum<Kleaderboard_Old>, public HasNameUI {
 public:
  static const Kleaderboard_Old Slots, VideoPoker, MultiplayerPoker, MultiplayerBlackjack, Bingo, Quimble, Solitaire,
      Zurozur, FerrowickPoker, DailyFantasy, LiveBetting;

  // The number by which the server knows how to sort.
  int32_t sortCode(bool fDayQuery) const { return valueBase() + !fDayQuery; }
  FString nameUI() const override { return FS(m_stName); }

 private:
  Kleaderboard_Old(int32_t dbvalue, std::string_view stName) : Kenum(dbvalue), m_stName(stName) {}

  const std::string_view m_stName;
};

class Ktimeframe : public TableRow<Ktimeframe>, public HasNameUI {
 public:
  static const Ktimeframe Today, ThisWeek;

  bool fDayQuery() const { return this == Today; }
  FString nameUI() const override { return FS(valueBase()); }

 private:
  explicit Ktimeframe(std::string_view stName) : TableRow(stName) {}
};

}  // namespace leaderboard::classic
