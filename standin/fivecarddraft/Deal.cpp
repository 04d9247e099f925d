#include "standin/fivecarddraft/Deal.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <map>

#include "games/fivecarddraft/model/Rules.h"
#include "games/fivecarddraft/model/TeamColors.h"
#include "standin/sports/Schedule.h"

namespace standin::draft {
namespace deal_cpp {

using fivecarddraft::rgkpositionCardOrder;
using sports::kRoundsInSeason;

constexpr int32_t kWeeksMost = 3, kCardsOfLuck = 6;

struct Record {
  const sports::Athlete* athlete;
  KPosition kposition;
  std::array<int32_t, kRoundsInSeason> points{};
  double average = 0;
};

Record recordOf(World& world, const sports::Athlete& athlete, KPosition kposition, int32_t season) {
  Record record{&athlete, kposition};
  for (const sports::Appearance& each : sports::appearancesInSeason(world, athlete, season, sports::kForever)) {
    record.points[each.game.week() - 1] = std::max(0, (each.points + 50) / 100);
  }
  for (int32_t points : record.points) record.average += double(points) / kRoundsInSeason;
  return record;
}

// The starters of all teams whose colours the client knows, with their points in a season. The last season that was
// requested is kept in memory.
const std::vector<Record>& recordsOf(World& world, int32_t season) {
  constexpr const char* kCodes[] = {"QB", "RB", "WR", "K"};
  static std::vector<Record> records;
  static int32_t seasonKept = -1;
  if (std::exchange(seasonKept, season) == season) return records;
  records.clear();
  for (const sports::Team* team : sports::league(sports::KSport::ProFootball).teams) {
    if (!fivecarddraft::TeamColors::getTeamColors(team->stNameInDraft)) continue;
    for (int32_t depths[fivecarddraft::kPositions] = {}; KPosition kposition : rgkpositionCardOrder) {
      const sports::Athlete* athlete = team->at(kCodes[int(kposition)], depths[int(kposition)]++);
      records.push_back(recordOf(world, *athlete, kposition, season));
    }
  }
  return records;
}

double bonusOf(int32_t icard) {
  return kMVPBonuses[int(rgkpositionCardOrder[icard])];
}

}  // namespace deal_cpp

int32_t Lineup::ctrade() const {
  return int32_t(std::ranges::count(rgfTraded, true));
}

CardScore Lineup::scoreOf(int32_t icard) const {
  int32_t cteam = 0, base = kept(icard).points;
  for (int32_t i = 0; i < cCardsInHand; ++i) cteam += kept(i).athlete->team == kept(icard).athlete->team;
  return {cteam, base, int32_t(base * (fivecarddraft::kTeamMultipliers[cteam] - 1)),
          fMVP(icard) ? int32_t(base * deal_cpp::bonusOf(icard)) : 0};
}

int32_t Lineup::score() const {
  int32_t score = 0;
  for (int32_t icard = 0; icard < cCardsInHand; ++icard) score += scoreOf(icard).total();
  return score;
}

double Lineup::scoreExpected() const {
  double score = 0;
  for (int32_t icard = 0; icard < cCardsInHand; ++icard) {
    int32_t cteam = 0;
    for (int32_t i = 0; i < cCardsInHand; ++i) cteam += kept(i).athlete->team == kept(icard).athlete->team;
    score +=
        kept(icard).average * (fivecarddraft::kTeamMultipliers[cteam] + (fMVP(icard) ? deal_cpp::bonusOf(icard) : 0));
  }
  return score;
}

void Lineup::chooseByAverage(int32_t ctradeMost) {
  Lineup best = *this;
  for (uint32_t trades = 0; trades < 1u << cCardsInHand; ++trades) {
    if (std::popcount(trades) > ctradeMost) continue;
    for (int32_t icard = 0; icard < cCardsInHand; ++icard) rgfTraded[icard] = trades >> icard & 1;
    for (icardMVP = 0; icardMVP < cCardsInHand; ++icardMVP) {
      if (scoreExpected() > best.scoreExpected()) best = *this;
    }
  }
  *this = best;
}

Deal::Deal(World& world, int32_t season, Random random) : year(sports::yearOf(season)), m_random(random) {
  using namespace deal_cpp;
  int32_t cweek = 1 + pick(kWeeksMost);
  weekStart = 1 + pick(kRoundsInSeason - cweek + 1);
  weekEnd = weekStart + cweek - 1;
  std::map<const sports::Team*, const sports::Team*> opponents;
  for (const Record& record : recordsOf(world, season)) {
    const sports::Team& team = *record.athlete->team;
    const sports::Team*& opponent = opponents[&team];
    if (!opponent) opponent = &sports::gameOf(world, team, season * kRoundsInSeason + weekStart - 1).opponentOf(team);
    Card card{record.athlete, opponent, 0, record.average};
    for (int32_t week = weekStart; week <= weekEnd; ++week) card.points += record.points[week - 1];
    m_rgcards[int(record.kposition)].push_back(card);
  }
  for (std::vector<Card>& cards : m_rgcards) std::ranges::stable_sort(cards, std::greater{}, &Card::points);
}

Lineup Deal::lineup(Luck luck) {
  using namespace deal_cpp;
  Lineup lineup;
  std::vector<const sports::Athlete*> taken;
  for (int32_t icard = 0; icard < cCardsInHand; ++icard) {
    const std::vector<Card>& cards = m_rgcards[int(rgkpositionCardOrder[icard])];
    auto count = int32_t(cards.size());
    for (Card* card : {&lineup.dealt[icard], &lineup.pool[icard]}) {
      do {
        *card = cards[luck == Luck::Any    ? pick(count)
                      : luck == Luck::Good ? pick(kCardsOfLuck)
                                           : count - 1 - pick(count / 2)];
      } while (std::ranges::count(taken, card->athlete));
      taken.push_back(card->athlete);
    }
  }
  return lineup;
}

Lineup Deal::lineupOfTutorial() {
  auto cardsOf = [&](int32_t icard) { return m_rgcards[int(fivecarddraft::rgkpositionCardOrder[icard])]; };
  const sports::Team* team = cardsOf(0).front().athlete->team;
  auto fOfTeam = [&](const Card& card) { return card.athlete->team == team; };
  Lineup lineup;
  for (int32_t icard = 0; icard < cCardsInHand; ++icard) {
    std::vector<Card> others = cardsOf(icard);
    Card mate = *std::ranges::find_if(others, fOfTeam);
    std::erase_if(others, fOfTeam);
    bool fToTrade = icard == kTutorialCard1 || icard == kTutorialCard2;
    std::span lowerHalf = std::span(others).subspan(others.size() / 2);
    std::ranges::stable_sort(lowerHalf, {}, &Card::average);
    const Card& poor = lowerHalf[icard];
    lineup.dealt[icard] = fToTrade ? poor : icard == 0 ? mate : others.front();
    lineup.pool[icard] = fToTrade ? mate : poor;
  }
  return lineup;
}

Prize prizeOf(int32_t score, std::span<const int32_t> scores, int64_t coinsStake) {
  using fivecarddraft::kPrizes;
  auto cbetter = std::ranges::count_if(scores, [&](int32_t other) { return other > score; });
  auto cequal = std::ranges::count(scores, score);
  double stakes = 0;
  for (auto i = cbetter; i < std::min(cbetter + cequal, std::ssize(kPrizes)); ++i) stakes += kPrizes[i];
  return {int32_t(cbetter + 1), int64_t(stakes * double(coinsStake) / double(cequal))};
}

}  // namespace standin::draft
