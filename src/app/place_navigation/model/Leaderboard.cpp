/*
 * Defines the kinds of leaderboards and time spans with their numbers, words a time span for
 * display, and lists the spans that a leaderboard offers.
 */
#include "app/place_navigation/model/Leaderboard.h"

namespace app {

// The numbers leave through dbvalue() and come back through fromDbvalue(), so each must stay
// unique within its class and keep its meaning.
const Kleaderboard Kleaderboard::SlotMachine{3};
const Kleaderboard Kleaderboard::MultiplayerPoker{1};
const Kleaderboard Kleaderboard::MultiplayerBlackjack{2};
const Kleaderboard Kleaderboard::VideoPoker{4};
const Kleaderboard Kleaderboard::BingoGame{5};
const Kleaderboard Kleaderboard::CardGame{6};
const Kleaderboard Kleaderboard::Quimble{7};
const Kleaderboard Kleaderboard::BettingOnQuestions{8};
const Kleaderboard Kleaderboard::Mahjong{9};
const Kleaderboard Kleaderboard::Speed21{10};
const Kleaderboard Kleaderboard::FerrowickPoker{11};
const Kleaderboard Kleaderboard::SpeedDraft{12};
const Kleaderboard Kleaderboard::DailyFantasy{13};
const Kleaderboard Kleaderboard::UltraBallLottery{14};
const Kleaderboard Kleaderboard::LiveBetting{15};
const Kleaderboard Kleaderboard::DiceGame{16};
const Kleaderboard Kleaderboard::PartyGoing{17};
const Kleaderboard Kleaderboard::Roulette{18};

const Ktimespan Ktimespan::CalendarDay{1, "qy.leaderboard2.calendar_day"};
const Ktimespan Ktimespan::CalendarWeek{2, "qy.leaderboard2.calendar_week"};
const Ktimespan Ktimespan::CalendarMonth{3, "qy.leaderboard2.calendar_month"};
const Ktimespan Ktimespan::CalendarYear{4, "qy.leaderboard2.calendar_year"};
const Ktimespan Ktimespan::NFLSeason{5, "qy.leaderboard2.nfl_season"};

FString Timespan::nameUI() const {
  // Comes first because a season's value goes into the text as a number; below, a 1 would turn
  // into a word.
  if (ktimespan->fSeasonal()) return LS(ktimespan->stkey, value);
  if (ktimespan == Ktimespan::CalendarDay && value == 1) return LS("qy.leaderboard2.yesterday");
  // The calendar has words for 0 and 1 only: CalendarWeek with 1 gets the "last" text, with 0 the
  // "this" text.
  return LS(ktimespan->stkey, LS(value == 1 ? "qy.leaderboard2.last" : "qy.leaderboard2.this"));
}

std::vector<Timespan> Leaderboard::rgtimespan() const {
  // Each span has the default value 0, the present one.
  std::vector rgtimespan{Timespan(Ktimespan::CalendarDay), Timespan(Ktimespan::CalendarMonth),
                         Timespan(Ktimespan::CalendarWeek), Timespan(Ktimespan::CalendarYear)};
  if (fSeason) rgtimespan.emplace_back(Ktimespan::NFLSeason);
  return rgtimespan;
}

}  // namespace app
