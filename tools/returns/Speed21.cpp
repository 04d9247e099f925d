/*
 * Plays games of Speed 21 against the server in several ways, and lets a learner tune one of them.
 * `playGame` asks for a deal, keeps its own copy of the game in a `Speed21GameLogic`, and for each
 * card chooses a row, plays it there and then sends the move. The thinking ways choose with
 * `bestRow`, which finishes copies of the game by the taste in a `Speed21` and compares the sums.
 * Both the fixed returns and the learner end up in `playGame`; the learner brings its own weights.
 */
#include "standin/speed21/Speed21.h"

#include "games/speed21/server/Speed21Messages.h"
#include "tools/returns/Learner.h"

namespace returns {
namespace speed21_cpp {

using namespace speed21;
using standin::speed21_rules::simpleRow;

// How a player likes what a card does to a row. The simple one wants it cleared, or else as low as possible.
struct Speed21 {
  int32_t powerUp = 2;
  double eleven = 0, below = 1, above = 1;

  static std::vector<Knob<Speed21>> knobs() {
    // The value is used as an index into `kPowerUps`, hence the upper limit.
    return {{"with power-up", &Speed21::powerUp, 0, std::size(kPowerUps) - 1},
            {"likes rows of 11 by", &Speed21::eleven, 0, 20},
            {"minds each point in lower ones by", &Speed21::below, -0.5, 1.5},
            {"in higher ones by", &Speed21::above, -0.5, 1.5}};
  }

  int32_t rowFor(const Speed21GameLogic& logic) const {
    std::array<double, 5> appeal{};
    for (int32_t row = 0; row < logic.getNumberOfRows(); ++row) {
      Speed21GameLogic::Play play = logic.tryCardInRow(row);
      double minds = play.total < 11 ? below : above;
      // Points outweigh all else: 5 of them count as 500, while negative ones push a row far down.
      // Without points, the defaults give a total of 8 an appeal of -8, and 11 one of -11, so the
      // lower row wins.
      appeal[row] = play.points ? 100 * play.points : (play.total == 11 ? eleven : 0) - minds * play.total;
    }
    // Compares just the rows in play. The unused entries are still 0 and would beat the negative
    // appeals.
    return int32_t(std::max_element(appeal.begin(), appeal.begin() + logic.getNumberOfRows()) - appeal.begin());
  }

  // Plays on to the end of the game. The logic is taken by value, so the caller can try the next
  // row from the same position.
  int32_t pointsWith(Speed21GameLogic logic, int32_t row) const {
    int32_t points = std::max(logic.playCardInRow(row).points, 0);
    while (logic.getNumberOfRemainigCards()) points += std::max(logic.playCardInRow(rowFor(logic)).points, 0);
    return points + logic.perfectGameBonus();
  }

  void play(Guest& guest, Total& total) const;
};

// The row after which such a player would do best. He tries the hidden cards in many random orders, or if `random` is
// null, in the order in which they really lie.
int32_t bestRow(const Speed21& taste, const Deal& deal, const std::vector<int32_t>& rowsSoFar, int chidden,
                core::PRandom* random) {
  std::vector<int32_t> points(deal.numberOfRows);
  for (int i = 0; i < (random ? 10 : 1); ++i) {
    Deal guess = deal;
    // The cards still to come lie at the front of the vector. Shuffling only those leaves the
    // played and visible cards in place, so that the replay of `rowsSoFar` below leads to the same
    // position.
    std::vector<Card> hidden(deal.cardVector.begin(), deal.cardVector.begin() + chidden);
    if (random) core::shuffle(hidden, random);
    std::ranges::copy(hidden, guess.cardVector.begin());
    Speed21GameLogic logic(guess);
    for (int32_t row : rowsSoFar) logic.playCardInRow(row);
    // Sums are enough, since each row is tried with the same guesses.
    for (int32_t row = 0; row < deal.numberOfRows; ++row) points[row] += taste.pointsWith(logic, row);
  }
  return int32_t(std::ranges::max_element(points) - points.begin());
}

void playGame(Guest& guest, Way way, const Speed21& taste, int64_t bet) {
  guest.goTo(app::KgameCorvella::Speed21PixiePanic);
  bool fThinks = way == Way::Thoughtful || way == Way::Leaving || way == Way::Cheating;
  const PowerUp& powerUp = kPowerUps[way == Way::Thoughtful ? taste.powerUp : 0];
  // The same sum goes in as stake and as win, so it leaves the difference between them unchanged.
  book(guest, powerUp.coinsAdded(), powerUp.coinsAdded());
  const Deal deal = guest.ask(SreqStartGame(int32_t(bet), powerUp)).deal;
  Speed21GameLogic logic(deal);
  // Seeded from the deal, so the same deal is thought through in the same way each time.
  core::PRandom random(deal.cardVector[0].code() + 1);
  for (std::vector<int32_t> rows; logic.getNumberOfRemainigCards();) {
    // With 10 cards left, 9 are hidden, or 8 if the next one is shown. At the last card, 1 - 2 is
    // raised to 0.
    int chidden = std::max(logic.getNumberOfRemainigCards() - (powerUp.fShowsNextCard() ? 2 : 1), 0);
    int32_t row = way == Way::Simple ? 0 : simpleRow(logic);
    if (fThinks || way == Way::Foreseeing) row = bestRow(taste, deal, rows, chidden, fThinks ? &random : nullptr);
    rows.push_back(row);
    Speed21GameLogic::Play played = logic.playCardInRow(row);
    guest.ask(SreqMoveCard(played));
    if (way == Way::Cheating) guest.ask(SreqMoveCard(played));
    if (way == Way::Leaving && rows.size() == 30 && logic.scoreOfSummary() < 120) return guest.loseLine();
  }
  guest.ask(SreqFinishGame());
  if (way == Way::Cheating) guest.ask(SreqFinishGame());
}

void play(Guest& guest, Way way, int64_t bet) {
  playGame(guest, way, {}, bet);
}

void Speed21::play(Guest& guest, Total& total) const {
  measure(guest.casino, total, [&] { playGame(guest, Way::Thoughtful, *this, 1'000'000); });
}

const standin::Feature feature{Returns{"Speed 21", "2,000", &play, 2000},
                               Returns{"Speed 21", "1,000,000", &play, 1'000'000}, Learner<Speed21>{"speed 21"}};

}  // namespace speed21_cpp
}  // namespace returns
