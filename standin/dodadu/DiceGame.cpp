#include "standin/dodadu/DiceGame.h"

#include <algorithm>

namespace standin {
namespace dice_game_cpp {

constexpr int32_t kPointsToBank = 350;
constexpr int32_t kPointsInsurable = 1000, kPointsPerGem = 500;
constexpr int kDiceRisky = 2, kRollsStreak = 10;

}  // namespace dice_game_cpp

using dodadu::KcoinBonus;

int DiceGame::weightOf(const Jackpot& jackpot) {
  if (!jackpot.mega.multiple) return 0;
  bool fCommon = &jackpot == &Jackpot::DoubleThreeOfAKind || &jackpot == &Jackpot::FiveOfAKind ||
                 &jackpot == &Jackpot::DoubleClear;
  return fCommon ? 2 : 5;
}

bool DiceGame::play(Action action, const std::vector<Faces>& kept) {
  if (action == Action::StartRound) {
    if (m_fRoundOpen || fOver() || !kept.empty()) return false;
    ++round;
    m_tally = {};
    pointsUnbanked = 0;
    roll(dodadu::NUM_DICE);
  } else {
    std::optional<std::size_t> cdieLeft = m_fRoundOpen && action != Action::Unknown ? keep(kept) : std::nullopt;
    if (!cdieLeft) return false;
    if (action == Action::BankAndRoll) {
      roll(*cdieLeft ? *cdieLeft : dodadu::NUM_DICE);
    } else {
      pointsBanked += std::exchange(pointsUnbanked, 0);
      dice.clear();
      gemsInsurance = 0;
      m_fRoundOpen = false;
    }
  }
  actionLast = action;
  return true;
}

void DiceGame::playSimply() {
  std::vector<Faces> kept;
  if (!m_fRoundOpen) {
    play(Action::StartRound, kept);
    return;
  }
  for (const dodadu::Roll::Score& score : m_best.scores()) kept.push_back(m_best.facesOf(score));
  bool fClear = m_best.cdieSelected() == int(dice.size());
  bool fEnough = pointsUnbanked + m_best.points() >= dice_game_cpp::kPointsToBank;
  play(fEnough && !fClear ? Action::BankAndEndRound : Action::BankAndRoll, kept);
}

void DiceGame::insure() {
  pointsBanked += std::exchange(pointsUnbanked, 0);
  gemsInsurance = 0;
}

void DiceGame::roll(std::size_t cdie) {
  using namespace dice_game_cpp;
  dice.clear();
  if (!rollsGiven.empty()) {
    dice = rollsGiven.front();
    rollsGiven.pop_front();
  }
  while (dice.size() < cdie) dice.push_back(1 + m_random.nextIntRange(6));
  dice.resize(cdie);

  m_best = dodadu::Roll(dice);
  m_best.selectAll();
  m_fRoundOpen = !m_best.scores().empty();
  if (!m_fRoundOpen && cdie == dodadu::NUM_DICE) award(KcoinBonus::SixDiceBust);
  if (++m_tally.croll == kRollsStreak) award(KcoinBonus::TenRolls);
  // Among five alike is the first or the second die.
  auto calike = cdie < 5 ? 0 : std::max(std::ranges::count(dice, dice[0]), std::ranges::count(dice, dice[1]));
  achieve(Jackpot::FiveOfAKind, calike >= 5);
  achieve(Jackpot::SixOfAKind, calike == 6);

  int cdieLeft = int(cdie) - m_best.cdieSelected();
  bool fRisky = m_fRoundOpen && cdieLeft > 0 && cdieLeft <= kDiceRisky;
  bool fOffer = fRisky && pointsUnbanked >= kPointsInsurable && !m_tally.fInsuranceOffered;
  gemsInsurance = fOffer ? pointsUnbanked / kPointsPerGem : 0;
  m_tally.fInsuranceOffered |= fOffer;
}

std::optional<std::size_t> DiceGame::keep(const std::vector<Faces>& kept) {
  Faces left = dice;
  int32_t points = 0;
  for (const Faces& faces : kept) {
    for (int32_t face : faces) {
      auto found = std::ranges::find(left, face);
      if (found == left.end()) return std::nullopt;
      left.erase(found);
    }
    int32_t pointsOfOne = dodadu::pointsOfCombination(faces);
    if (!pointsOfOne) return std::nullopt;
    points += pointsOfOne;
  }
  if (!points) return std::nullopt;
  pointsUnbanked += points;
  countFeats(kept, left.size());
  return left.size();
}

void DiceGame::countFeats(const std::vector<Faces>& kept, std::size_t cdieLeft) {
  int ctriple = 0;
  for (const Faces& faces : kept) {
    if (faces.size() != 3) continue;
    ++ctriple;
    m_tally.triples.set(faces[0]);
  }
  if (cdieLeft == 0) {
    ++m_tally.cclear;
    award(KcoinBonus::Clear);
  }
  if (kept[0].size() == dodadu::NUM_DICE) {
    ++m_tally.cstraight;
    award(KcoinBonus::Dodadu);
  } else if (cdieLeft == 0 && dice.size() == dodadu::NUM_DICE) {
    award(KcoinBonus::SixInOne);
  }
  achieve(Jackpot::DoubleDodadu, m_tally.cstraight >= 2);
  achieve(Jackpot::DoubleThreeOfAKind, ctriple == 2);
  achieve(Jackpot::DoubleClear, m_tally.cclear >= 2);
  achieve(Jackpot::TripleClear, m_tally.cclear >= 3);
  achieve(Jackpot::AllThreeOfAKinds, m_tally.triples.count() == 6);
}

void DiceGame::achieve(const Jackpot& jackpot, bool fAchieved) {
  if (fAchieved) m_achieved.set(jackpot.dbValue());
}

}  // namespace standin
