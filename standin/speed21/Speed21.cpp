// The requests of Speed 21: the deck, the clock, and the pay for clearings and bonuses.

#include "standin/speed21/Speed21.h"

#include <algorithm>

#include "app/place_navigation/model/KgameCorvella.h"
#include "core/helpers/HelperString.h"
#include "games/speed21/model/Wire.h"
#include "standin/Feature.h"
#include "standin/tables/OpenStakes.h"

namespace standin {
namespace speed21_cpp {

using namespace speed21;
using namespace speed21_rules;

constexpr std::string_view kPlace = "speed21";
// A move may come up to kSecondsOfGrace late. A finish that is more than kSecondsAway late counts
// as that of a player who was away.
constexpr int32_t kSeconds = 120, kSecondsOfGrace = 2, kSecondsAway = 10;
constexpr double kSecondsPerCard = 2;  // a simple player's

// A player's running game. Without `logic` there is none: end and finish swap in an empty one
// before they pay, so that a game is settled once.
struct SpeedGame {
  std::optional<Speed21GameLogic> logic;
  int64_t bet = 0;  // with what the power-up adds
  int32_t seconds = 0;
  int32_t pointsPaid = 0;
  std::optional<Date> dateFirstMove;
  Date dateLastMove;

  // Pays the difference between two running totals, so that the dearer first 100 points and the
  // rounding come out as if all were paid at once. With a bet of 1000 and four rows, 60 points pay
  // 402, and 60 more pay 714 - 402 = 312. Points below 0 count as 0, so a bust neither pays nor
  // takes back.
  int64_t coinsFor(int32_t points) {
    bool fExtraRow = logic->getNumberOfRows() > 4;
    int64_t coinsBefore = coinsForPoints(bet, pointsPaid, fExtraRow);
    return coinsForPoints(bet, pointsPaid += std::max(points, 0), fExtraRow) - coinsBefore;
  }
  double secondsLeft(Date now) const {
    // Before the first move the whole time is left. Later the result may fall below 0, which the
    // callers use to tell how late it is.
    return seconds - (dateFirstMove ? (now.milliseconds - dateFirstMove->milliseconds) / 1000 : 0);
  }
  bool fTimeIsUp(Date now) const { return secondsLeft(now) < -kSecondsOfGrace; }
};

// Decks for walks, in the order of play. They are meant to be played in one row. The first two cards are the gold ones.
constexpr std::pair<std::string_view, std::string_view> kStacked[] = {
    {"specials", "As Ks  Ks As  6h 7h 8h  7s 7d 7c  Qh Kh Ah  2h 3h 4h 2c 3c  5c 8c 8d  9h Js  10h 10c 5h"},
    {"busts", "2s 2h  10h 10c 5h  Kh Qh 9c  Kc Qc 8c"},
    {"perfect",
     "As Ks  Js Jh Jd Jc  As Ks Ah Kh Ad Kd Ac Kc  Qs 9s 2s Qh 9h 2h Qd 9d 2d Qc 9c 2c  10s 8s 3s 10h 8h 3h 10d 8d 3d "
     "10c 8c 3c  7s 7h 7d  7c 6s 4s 4h  6h 6d 5s 4d  6c 5h 5d 5c  4c"},
};

Deal dealOf(Player& player, int32_t numberOfRows) {
  for (auto [name, stCards] : kStacked) {
    if (!player.world.takeSetting("next", name)) continue;
    std::vector<Card> cards;
    for (std::string_view st : HelperString::split(stCards, ' ')) {
      if (!st.empty()) cards.push_back(Card::parse(st));
    }
    // The first two entries just name the gold cards. They aren't part of the order of play unless
    // the list has them again.
    Deal deal{numberOfRows, kSeconds, {cards.begin() + 2, cards.end()}, {cards[0], cards[1]}};
    // Fills up with the cards that the list lacks, the gold ones included if need be, so that the
    // deck is complete.
    for (Card card : Card::deck()) {
      if (!std::ranges::count(deal.cardVector, card)) deal.cardVector.push_back(card);
    }
    // The lists begin with the first card to play, while a deal keeps that one at the end.
    std::ranges::reverse(deal.cardVector);
    return deal;
  }
  Random random = player.world.random(player, app::KgameCorvella::Speed21PixiePanic.gameid);
  return dealAtRandom(random, numberOfRows);
}

// Which of the place's three games the player has chosen.
int32_t gameidOf(Player& player) {
  MessageBody details = player.requestRoom().getChildByTag(Tag::kTagDetails);
  return details.getInteger(Tag::kDBGameID, app::KgameCorvella::Speed21PixiePanic.gameid);
}

int32_t pointsOfBonuses(Speed21GameLogic& logic) {
  // Must come before the bonuses are read, and before finish asks for the score of the summary.
  // Cards left over mean no speed bonus.
  logic.setSpeedBonus(logic.getNumberOfRemainigCards() == 0);
  return logic.speedBonus() + logic.perfectGameBonus();
}

// The points that a simple player would still make for one who has left, or whose machine has slept. He goes on right
// after the last card that was played. He plays as many cards as there is time for, and gets the bonuses.
int32_t pointsOfRest(SpeedGame& game) {
  Speed21GameLogic& logic = *game.logic;
  // Counted from the last move and not from now, so that time spent away isn't lost. Without a
  // move it is the whole time: 120 seconds are enough for 60 cards.
  double secondsLeft = game.secondsLeft(game.dateLastMove);
  int32_t points = 0;
  for (; logic.getNumberOfRemainigCards() && secondsLeft >= kSecondsPerCard; secondsLeft -= kSecondsPerCard)
    points += std::max(logic.playCardInRow(simpleRow(logic)).points, 0);
  return points + pointsOfBonuses(logic);
}

// Settles a game that the player has left, and does nothing if there is none. Both leaving the
// place and starting anew come through here.
void end(Player& player) {
  SpeedGame game = std::exchange(player.state<SpeedGame>(), {});
  if (!game.logic) return;
  closeStakeOfAbsent(player, gameidOf(player), game.coinsFor(pointsOfRest(game)));
}

void start(Call& call) {
  int64_t bet = call.request.getLong(Tag::kDBBet).toInt64();
  auto powerUp = std::ranges::find(kPowerUps, call.request.getInteger(Tag::kDBPowerID), &PowerUp::option);
  if (!std::ranges::count(kBets, bet)) return call.refuse(Kserror::InvalidBet);
  // The price comes with the request and must match the power-up's own.
  if (powerUp == std::end(kPowerUps) || powerUp->gems != call.request.getInteger(Tag::kDBGems))
    return call.refuse(Kserror::InvalidPrice);
  // Only after the checks, so that an invalid request leaves the running game alone, but before
  // the new stake is opened.
  end(call.player);
  // The order matters: coins are compared before gems are paid, so that a player who can't afford
  // the bet keeps his gems.
  if (call.player.coins() < bet || !call.player.pay(0, powerUp->gems) ||
      !openStake(call.player, gameidOf(call.player), bet))
    return call.refuse(Kserror::InsufficientMoney);
  Deal deal = dealOf(call.player, powerUp->numberOfRows());
  writeDeal(call.ok(), deal);
  int32_t seconds = kSeconds + (powerUp->fExtraTime() ? PowerUp::kSecondsExtra : 0);
  // The stake was opened with the plain bet, while winnings are reckoned from the bet with the
  // power-up's coins.
  call.player.state<SpeedGame>() = {Speed21GameLogic(deal), bet + powerUp->coinsAdded(), seconds};
}

void dealAgain(Call& call) {
  const SpeedGame& game = call.player.state<SpeedGame>();
  // Once a card has been played, the full deal no longer fits the state of the game.
  if (!game.logic || game.dateFirstMove) return call.refuse(Kserror::InvalidState);
  writeDeal(call.ok(), game.logic->deal());
}

void pay(Call& call, SpeedGame& game, int32_t points, int32_t score) {
  int64_t coins = game.coinsFor(points);
  // Without coins the stake isn't touched, but the answer still names a win of 0.
  if (coins) winFromStake(call.player, gameidOf(call.player), coins);
  call.ok().addInteger(Tag::kDBScore, score);
  call.answer.addLong(Tag::kDBWin, Long::fromInt64(coins));
}

// Plays a card. The clock starts with the first one.
void move(Call& call) {
  SpeedGame& game = call.player.state<SpeedGame>();
  if (!game.logic || !game.logic->getNumberOfRemainigCards()) return call.refuse(Kserror::InvalidState);
  // Set before the time is checked, so the first move has all of it.
  if (!game.dateFirstMove) game.dateFirstMove = call.world.date();
  if (game.fTimeIsUp(call.world.date())) return call.refuse(Kserror::TooLate);

  Speed21GameLogic& logic = *game.logic;
  int32_t rowIndex = call.request.getInteger(Speed21Tag::kCustomTagRow);
  if (rowIndex < 0 || rowIndex >= logic.getNumberOfRows()) return call.refuse(Kserror::NotPossible);
  // Only a trial. The card and total that the player's side expects must agree with it before
  // anything is changed; otherwise the two games have drifted apart.
  Speed21GameLogic::Play play = logic.tryCardInRow(rowIndex);
  if (play.card.code() != call.request.getInteger(Tag::kDBNumber) ||
      play.total != call.request.getInteger(Tag::kDBTotal))
    return call.refuse(Kserror::NotPossible);
  logic.playCardInRow(rowIndex);
  game.dateLastMove = call.world.date();
  // The perfect bonus is taken off the score here, since it is paid at the end, through
  // pointsOfBonuses.
  pay(call, game, play.points, logic.scoreOfSummary() - logic.perfectGameBonus());
}

void finish(Call& call) {
  SpeedGame game = std::exchange(call.player.state<SpeedGame>(), {});
  if (!game.logic) return call.refuse(Kserror::InvalidState);
  // With 120 seconds, a finish after 125 brings just the bonuses, while after 131 the simple
  // player first plays on.
  bool fAway = game.secondsLeft(call.world.date()) < -kSecondsAway;
  int32_t points = fAway ? pointsOfRest(game) : pointsOfBonuses(*game.logic);
  pay(call, game, points, game.logic->scoreOfSummary());
  // Last, because the pay above is drawn from this stake.
  closeStake(call.player, gameidOf(call.player));
}

void leave(Room&, Player& player) {
  end(player);
}

// The names offered for "next" must be those in kStacked, or dealOf won't find the deck.
const Feature feature{
    town(MsgTagSpeed21::StartGame, &start).in(kPlace),
    town(MsgTagSpeed21::GetDeal, &dealAgain).in(kPlace),
    town(MsgTagSpeed21::MoveCard, &move).in(kPlace),
    town(MsgTagSpeed21::FinishGame, &finish).in(kPlace),
    Place{.url = kPlace, .leave = &leave},
    setting("next", "perfect|specials|busts", "what the next deck of Speed 21 brings, all played into one row"),
};

}  // namespace speed21_cpp

int32_t speed21_rules::simpleRow(const speed21::Speed21GameLogic& logic) {
  auto appealOf = [&](int32_t rowIndex) {
    speed21::Speed21GameLogic::Play play = logic.tryCardInRow(rowIndex);
    // Points outweigh totals: a clearing of 10 points counts 1000, a total of 12 counts -12 and
    // one of 18 counts -18. A bust has negative points and so falls far below. Among equals the
    // first row wins.
    return play.points ? 100 * play.points : -play.total;
  };
  int32_t rowBest = 0;
  for (int32_t rowIndex = 1; rowIndex < logic.getNumberOfRows(); ++rowIndex) {
    if (appealOf(rowIndex) > appealOf(rowBest)) rowBest = rowIndex;
  }
  return rowBest;
}

speed21::Deal speed21_rules::dealAtRandom(Random& random, int32_t numberOfRows) {
  using namespace speed21_cpp;
  std::array deck = Card::deck();
  random.shuffle(deck);
  Deal deal{numberOfRows, kSeconds, {deck.begin(), deck.end()}};
  // A copy, so that picking the gold cards leaves the order of the deck alone. Wild cards can't be
  // gold.
  std::vector<Card> plain = deal.cardVector;
  std::erase_if(plain, &Speed21GameLogic::cardIsWild);
  random.shuffle(plain);
  deal.rgcardGold = {plain[0], plain[1]};
  return deal;
}

}  // namespace standin
