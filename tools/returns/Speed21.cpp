#include "standin/speed21/Speed21.h"

#include "games/speed21/server/Speed21Messages.h"
#include "tools/returns/Returns.h"

namespace returns {
namespace speed21_cpp {

using namespace speed21;
using standin::speed21_rules::simpleRow;

int32_t pointsWith(Speed21GameLogic logic, int32_t row) {
  int32_t points = std::max(logic.playCardInRow(row).points, 0);
  while (logic.getNumberOfRemainigCards()) points += std::max(logic.playCardInRow(simpleRow(logic)).points, 0);
  return points + logic.perfectGameBonus();
}

// The row after which a simple player would do best. He tries the hidden cards in many random orders, or if `random` is
// null, in the order in which they really lie.
int32_t bestRow(const Deal& deal, const std::vector<int32_t>& rowsSoFar, int chidden, core::PRandom* random) {
  std::vector<int32_t> points(deal.numberOfRows);
  for (int i = 0; i < (random ? 10 : 1); ++i) {
    Deal guess = deal;
    std::vector<Card> hidden(deal.cardVector.begin(), deal.cardVector.begin() + chidden);
    if (random) core::shuffle(hidden, random);
    std::ranges::copy(hidden, guess.cardVector.begin());
    Speed21GameLogic logic(guess);
    for (int32_t row : rowsSoFar) logic.playCardInRow(row);
    for (int32_t row = 0; row < deal.numberOfRows; ++row) points[row] += pointsWith(logic, row);
  }
  return int32_t(std::ranges::max_element(points) - points.begin());
}

void play(Guest& guest, Way way, int64_t bet) {
  guest.goTo(app::KgameCorvella::Speed21PixiePanic);
  bool fThinks = way == Way::Thoughtful || way == Way::Leaving || way == Way::Cheating;
  const PowerUp& powerUp = kPowerUps[way == Way::Thoughtful ? 2 : 0];
  book(guest, powerUp.coinsAdded(), powerUp.coinsAdded());
  const Deal deal = guest.ask(SreqStartGame(int32_t(bet), powerUp)).deal;
  Speed21GameLogic logic(deal);
  core::PRandom random(deal.cardVector[0].code() + 1);
  for (std::vector<int32_t> rows; logic.getNumberOfRemainigCards();) {
    int chidden = std::max(logic.getNumberOfRemainigCards() - (powerUp.fShowsNextCard() ? 2 : 1), 0);
    int32_t row = way == Way::Simple ? 0 : simpleRow(logic);
    if (fThinks || way == Way::Foreseeing) row = bestRow(deal, rows, chidden, fThinks ? &random : nullptr);
    rows.push_back(row);
    Speed21GameLogic::Play played = logic.playCardInRow(row);
    guest.ask(SreqMoveCard(played));
    if (way == Way::Cheating) guest.ask(SreqMoveCard(played));
    if (way == Way::Leaving && rows.size() == 30 && logic.scoreOfSummary() < 120) return guest.loseLine();
  }
  guest.ask(SreqFinishGame());
  if (way == Way::Cheating) guest.ask(SreqFinishGame());
}

const standin::Feature feature{Returns{"Speed 21", "2,000", &play, 2000},
                               Returns{"Speed 21", "1,000,000", &play, 1'000'000}};

}  // namespace speed21_cpp
}  // namespace returns
