#include "standin/dodadu/DiceGame.h"

#include <algorithm>

namespace standin {
namespace diceGame_cpp {

// How much of all stakes the mega bonus returns, together with what it changes besides: the two straights also bring
// many points, and where two clearings win, no other game has a second one.
double shareOf(const dodadu::KwatusiJackpot& mega) {
  return &mega == &DiceGame::Jackpot::DoubleDodadu ? 0.43 : &mega == &DiceGame::Jackpot::DoubleClear ? 0.54 : 0.46;
}

// The terms of an insurance. It never costs less than it is worth.
constexpr int32_t kPointsInsurable = 1000, kPointsPerGem = 500, kStakePerGem = 200'000;
constexpr int kDiceRisky = 2, kRollsStreak = 10;

using dodadu::Faces;
using Jackpot = dodadu::KwatusiJackpot;

// The rolls that win the mega bonus for any player who keeps everything that scores, and rolls again when he has
// cleared the table.
std::deque<Faces> rollsFor(const Jackpot& mega, Random& random) {
  std::array<int32_t, 6> f{1, 2, 3, 4, 5, 6};
  random.shuffle(f);
  if (&mega == &Jackpot::FiveOfAKind) return {{f[0], f[0], f[0], f[0], f[0], f[1]}};
  if (&mega == &Jackpot::SixOfAKind) return {Faces(6, f[0])};
  if (&mega == &Jackpot::DoubleDodadu) return {Faces(f.begin(), f.end()), Faces(f.rbegin(), f.rend())};
  std::deque<Faces> triples{
      {f[0], f[1], f[0], f[1], f[1], f[0]}, {f[2], f[2], f[3], f[2], f[3], f[3]}, {f[4], f[5], f[5], f[4], f[5], f[4]}};
  triples.resize(&mega == &Jackpot::DoubleThreeOfAKind ? 1 : &mega == &Jackpot::DoubleClear ? 2 : 3);
  return triples;
}

}  // namespace diceGame_cpp

using dodadu::KcoinBonus;

DiceGame::DiceGame(int64_t bet, const Jackpot& mega, Random random) : bet(bet), mega(&mega), m_random(random) {
  if (m_random.nextIntRange(gamesPerMega(mega)) == 0)
    m_roundOfMega = 1 + m_random.nextIntRange(dodadu::TOTAL_NUM_ROUNDS);
}

int32_t DiceGame::gamesPerMega(const Jackpot& mega) {
  return int32_t(mega.mega.multiple / diceGame_cpp::shareOf(mega));
}

bool DiceGame::play(Action action, const std::vector<Faces>& kept) {
  if (action == Action::StartRound) {
    if (m_fRoundOpen || fOver() || !kept.empty()) return false;
    ++round;
    m_tally = {};
    pointsUnbanked = 0;
    if (round == m_roundOfMega) rollsGiven = diceGame_cpp::rollsFor(*mega, m_random);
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

void DiceGame::playSimply(int32_t pointsToBank) {
  if (!m_fRoundOpen) {
    play(Action::StartRound, {});
    return;
  }
  bool fClear = m_best.cdieSelected() == int(dice.size());
  bool fEnough = pointsUnbanked + m_best.points() >= pointsToBank;
  play(fEnough && !fClear ? Action::BankAndEndRound : Action::BankAndRoll, keptOfBest());
}

std::vector<DiceGame::Faces> DiceGame::keptOfBest() const {
  std::vector<Faces> kept;
  for (const dodadu::Roll::Score& score : m_best.scores()) kept.push_back(m_best.facesOf(score));
  return kept;
}

void DiceGame::insure() {
  pointsBanked += std::exchange(pointsUnbanked, 0);
  gemsInsurance = 0;
}

void DiceGame::throwDice(std::size_t cdie) {
  dice.clear();
  while (dice.size() < cdie) dice.push_back(1 + m_random.nextIntRange(6));
  m_best = dodadu::Roll(dice);
  m_best.selectAll();
}

bool DiceGame::fWouldWinMega() const {
  DiceGame trial = *this;
  trial.countRoll();
  trial.keep(keptOfBest());
  return trial.fMegaWon();
}

void DiceGame::countRoll() {
  // If five dice are equal, the first or the second is among them.
  auto calike = dice.size() < 5 ? 0 : std::max(std::ranges::count(dice, dice[0]), std::ranges::count(dice, dice[1]));
  achieve(Jackpot::FiveOfAKind, calike >= 5);
  achieve(Jackpot::SixOfAKind, calike == 6);
}

void DiceGame::roll(std::size_t cdie) {
  using namespace diceGame_cpp;
  if (rollsGiven.empty()) {
    do throwDice(cdie);
    while (!fMegaWon() && fWouldWinMega());
  } else {
    throwDice(cdie);
    std::copy_n(rollsGiven.front().begin(), std::min(cdie, rollsGiven.front().size()), dice.begin());
    rollsGiven.pop_front();
    m_best = dodadu::Roll(dice);
    m_best.selectAll();
  }
  m_fRoundOpen = !m_best.scores().empty();
  if (!m_fRoundOpen && cdie == dodadu::NUM_DICE) award(KcoinBonus::SixDiceBust);
  if (++m_tally.croll == kRollsStreak) award(KcoinBonus::TenRolls);
  countRoll();

  int cdieLeft = int(cdie) - m_best.cdieSelected();
  bool fRisky = m_fRoundOpen && cdieLeft > 0 && cdieLeft <= kDiceRisky;
  bool fOffer = fRisky && pointsUnbanked >= kPointsInsurable && !m_tally.fInsuranceOffered;
  gemsInsurance = fOffer ? std::max(pointsUnbanked / kPointsPerGem, int32_t(bet / kStakePerGem)) : 0;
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
