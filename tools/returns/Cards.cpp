#include <algorithm>
#include <bit>

#include "games/slotmachine/hidden_object/model/SHOStatics.h"
#include "standin/blackjack/Deal.h"
#include "standin/hidden_object/Machine.h"
#include "standin/lottery/Prizes.h"
#include "standin/poker/Holdem.h"
#include "standin/poker/Rivals.h"
#include "tools/returns/Returns.h"

// Card games. The rules of some of them need no player or server, so these are played directly.
namespace returns {
namespace cards_cpp {

// Plays blackjack, whose rules are the same at both tables. If a player leaves, his hand stands. An accomplice learns
// nothing that would help.
void playBlackjack(Guest& guest, Way way, int64_t bet) {
  using namespace standin::twentyone;
  if (way == Way::Cheating || way == Way::Foreseeing) return;
  Deal deal(guest.world.random());
  deal.begin();
  deal.bet(0, bet);
  deal.dealCards();
  while (!deal.fDealerBlackjack() && !deal.box(0).fDone()) {
    int32_t value = deal.box(0).current().value();
    Action advised = deal.advise(0);
    bool fStands = way == Way::Simple || (way == Way::Offered && value >= 17) || (way == Way::Leaving && value < 17);
    deal.act(0, fStands ? Action::Stand : way == Way::Offered ? Action::Hit : advised);
  }
  deal.playDealer();
  book(guest, double(deal.box(0).coinsStaked()), double(deal.coinsReturned(0)));
}

constexpr int64_t kBigBlind = 100, kStack = 100 * kBigBlind;

// How the measured player acts against five residents: he calls everything, plays as they do, goes all-in before the
// flop, or plays good cards only.
standin::rivals::Move move(Way way, const standin::Holdem& holdem, standin::Random& random) {
  using enum poker::Kaction;
  const auto& seat = holdem.seat(holdem.turn());
  standin::rivals::Move passive{holdem.call() ? Call : Check};
  if (way == Way::Offered) return passive;
  if (way == Way::Simple) return holdem.leastRaise() ? standin::rivals::Move{Raise, seat.bet + seat.stack} : passive;
  if (way == Way::Leaving && holdem.board().empty()) {
    auto [low, high] = std::minmax(seat.hole[0].rank(), seat.hole[1].rank());
    if (low != high && low < gamekit::Krank::Jack) return {holdem.call() ? Fold : Check};
  }
  return standin::rivals::choose(holdem.state(), seat.hole, random);
}

void playPoker(Guest& guest, Way way, int64_t) {
  if (way == Way::Cheating || way == Way::Foreseeing) return;
  standin::Holdem holdem(kBigBlind);
  standin::Random random = guest.world.random();
  for (int32_t iseat = 0; iseat < poker::kSeats; ++iseat) holdem.addChips(iseat, kStack);
  // The player's seat is random, so that he has each position as often as any other.
  auto own = random.nextIntRange(poker::kSeats);
  holdem.deal(standin::Shoe(1, guest.world.random()));
  while (holdem.fPlaying()) {
    if (holdem.turn() == poker::kNobody) {
      holdem.advance();
      continue;
    }
    auto wanted = holdem.turn() == own
                      ? move(way, holdem, random)
                      : standin::rivals::choose(holdem.state(), holdem.seat(holdem.turn()).hole, random);
    if (!holdem.act(wanted.action, wanted.raiseTo)) throw base::Error("A move against the rules of poker");
  }
  auto staked = double(holdem.seat(own).total);
  book(guest, staked, staked + double(holdem.seat(own).stack - kStack));
}

// Buys a ticket for each combination of numbers, since no numbers are better than others.
void playLottery(Guest& guest, Way way, int64_t) {
  constexpr double kCoinsPerGem = 20'000;
  if (way != Way::Offered) return;
  const lottery::Numbers drawn{1, 2, 3, 4, 1};
  for (uint32_t normals = 0; normals < 1u << lottery::kNormalMost; ++normals) {
    if (std::popcount(normals) != lottery::kNormals) continue;
    lottery::Numbers ticket;
    for (int32_t i = 0; i < lottery::kNormalMost; ++i) {
      if (normals >> i & 1) ticket.push_back(i + 1);
    }
    ticket.push_back(0);
    while (ticket.back()++ < lottery::kUltraMost) {
      const lottery::LottoRule* prize = standin::prizeOf(ticket, drawn);
      book(guest, kCoinsPerGem * lottery::kGemsPerTicket, prize ? prize->coins + kCoinsPerGem * prize->gems : 0);
    }
  }
}

// The hidden-object game has only one button, so there is only one way to play.
void playHiddenObject(Guest& guest, Way way, int64_t) {
  constexpr int32_t kBetPerLine = 100;
  if (way != Way::Offered) return;
  standin::Random random = guest.world.random();
  book(guest, kBetPerLine * slotmachine::hidden::SHOStatics::BET_NUMBER,
       double(standin::mystery::play(random, 1, kBetPerLine).coins()));
}

const standin::Feature feature{Returns{"Blackjack", "", &playBlackjack, 1000}, Returns{"Poker", "", &playPoker},
                               Returns{"Lottery", "", &playLottery}, Returns{"Hidden object", "", &playHiddenObject}};

}  // namespace cards_cpp
}  // namespace returns
