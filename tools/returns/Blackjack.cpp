/*
 * Plays blackjack hands on a Deal and reports what was staked and what came back, for a lone
 * guest, two friends and a learner who counts cards. A hand runs in a fixed order: begin, bet,
 * deal, act until nobody has to, let the dealer play, then read the coins. Outlook does the
 * learner's reckoning: open cards give the chances of the next card, these give the dealer's final
 * totals, and both give the worth of each action. It is built anew for each decision, as more
 * cards lie open by then.
 */
#include <algorithm>
#include <array>
#include <optional>

#include "standin/blackjack/Deal.h"
#include "tools/returns/Learner.h"

// Blackjack's rules need no player or server, so it is played directly.
namespace returns {
namespace blackjack_cpp {

using namespace standin::twentyone;
using blackjack::kPointsAce, blackjack::kTwentyOne;
using Value = blackjack::Total;

// Plays blackjack, whose rules are the same at both tables. If a player leaves, his hand stands.
void playBlackjack(Guest& guest, Way way, int64_t bet) {
  if (way == Way::Cheating || way == Way::Foreseeing) return;
  Deal deal(guest.world.random());
  deal.begin();
  deal.bet(0, bet);
  deal.dealCards();
  while (!deal.fDealerBlackjack() && !deal.box(0).fDone()) {
    int32_t value = deal.box(0).current().value();
    Action advised = deal.advise(0);
    // Simple stands at once, Offered draws up to 17, and Leaving stands below 17 but follows the
    // advice from there on. The others follow the advice throughout.
    bool fStands = way == Way::Simple || (way == Way::Offered && value >= 17) || (way == Way::Leaving && value < 17);
    deal.act(0, fStands ? Action::Stand : way == Way::Offered ? Action::Hit : advised);
  }
  deal.playDealer();
  book(guest, double(deal.box(0).coinsStaked()), double(deal.coinsReturned(0)));
}

// What a hand is worth to somebody who counts all cards that lie open, as a share of its bet.
class Outlook {
 public:
  Outlook(const Deal& deal, int32_t cseat) {
    m_chances.fill(4 * blackjack::kCdeck);
    // Ten, jack, queen and king all count 10, so one deck holds 16 of them.
    m_chances[10] *= 4;
    auto see = [&](int32_t id) { --m_chances[blackjack::pointsOf(id)]; };
    // Only the dealer's first card is open; his other one stays among the unseen.
    see(deal.dealer().rgid[0]);
    for (int32_t iseat = 0; iseat < cseat; ++iseat) {
      for (const Hand& hand : deal.box(iseat).hands()) std::ranges::for_each(hand.cards(), see);
    }
    double cunseen = 0;
    for (int32_t points = 2; points <= kPointsAce; ++points) cunseen += m_chances[points];
    // Turns counts into shares that add up to 1. They stay fixed while hands are played on in
    // thought, so a card drawn there is not taken out.
    for (double& chance : m_chances) chance /= cunseen;
    // It is known that the dealer has no blackjack.
    Value open{blackjack::pointsOf(deal.dealer().rgid[0]), deal.fOffersInsurance()};
    // `other` is the chance of the card that would make a blackjack. Leaving it out and dividing
    // by 1 - `other` makes the rest add up to 1 again: if an ace has 1/13, the others are divided
    // by 12/13.
    double other = open.value == 10 ? m_chances[kPointsAce] : open.fSoft ? m_chances[10] : 0;
    for (int32_t points = 2; points <= kPointsAce; ++points) {
      if (open.value + points != kTwentyOne) playDealer(plus(open, points), m_chances[points] / (1 - other));
    }
  }

  // Insurance pays 2 to 1, so it gains only if more than a third of the unseen cards are tens.
  bool fInsures() const { return m_chances[10] > 1. / 3; }

  Action choose(const Deal& deal, int32_t iseat) {
    const Hand& hand = deal.box(iseat).current();
    const Value total = blackjack::totalOf(hand.cards());
    const int32_t points = blackjack::pointsOf(hand.rgid[0]);
    // Pairs compare by worth first, and by the action's value on a tie.
    std::pair<double, Action> best{stand(total), Action::Stand};
    best = std::max(best, {next(total, &Outlook::play), Action::Hit});
    if (deal.fAllowed(iseat, Action::DoubleDown))
      best = std::max(best, {2 * next(total, &Outlook::stand), Action::DoubleDown});
    // A split is worth twice one hand that starts from the first card, and an ace starts soft.
    if (deal.fAllowed(iseat, Action::SplitYes))
      best = std::max(best, {2 * next({points, points == kPointsAce}, &Outlook::play), Action::SplitYes});
    return best.second;
  }

 private:
  static Value plus(Value total, int32_t points) {
    // `cace` counts the aces that still stand for 11. Soft 17 and an ace make 28 with two of them;
    // one drops to 1, which leaves soft 18.
    int32_t value = total.value + points, cace = total.fSoft + (points == kPointsAce);
    for (; value > kTwentyOne && cace; --cace) value -= 10;
    return {value, cace > 0};
  }

  void playDealer(Value total, double chance) {
    // The dealer draws on a soft 17 and stands on a hard one. All busts share the last slot.
    // Branches below one in a million are dropped to keep the recursion small.
    if (total.value > 17 || (total.value == 17 && !total.fSoft)) {
      m_dealerEnds[std::min(total.value, kTwentyOne + 1)] += chance;
    } else if (chance > 1e-6) {
      for (int32_t points = 2; points <= kPointsAce; ++points)
        playDealer(plus(total, points), chance * m_chances[points]);
    }
  }

  // A bust loses even if the dealer would bust too. Otherwise it is the chance to win minus the
  // chance to lose, and equal totals add nothing.
  double stand(Value total) {
    if (total.value > kTwentyOne) return -1;
    double won = m_dealerEnds[kTwentyOne + 1];
    for (int32_t value = 17; value <= kTwentyOne; ++value)
      won += m_dealerEnds[value] * ((total.value > value) - (total.value < value));
    return won;
  }

  double play(Value total) {
    if (total.value > kTwentyOne) return -1;
    // Remembered by total and softness, which holds because the chances no longer change after
    // construction.
    std::optional<double>& known = m_played[total.value][total.fSoft];
    if (!known) known = std::max(stand(total), next(total, &Outlook::play));
    return *known;
  }

  // `worth` decides what follows the card: `stand` for doubling down, `play` for drawing on.
  double next(Value total, double (Outlook::*worth)(Value)) {
    double sum = 0;
    for (int32_t points = 2; points <= kPointsAce; ++points)
      sum += m_chances[points] * (this->*worth)(plus(total, points));
    return sum;
  }

  std::array<double, kPointsAce + 1> m_chances;  // of the next card, by its points
  std::array<double, kTwentyOne + 2> m_dealerEnds{};
  std::array<std::array<std::optional<double>, 2>, kTwentyOne + 1> m_played;
};

// Friends at the table bet as little as they can, and draw, so that the last player sees many cards.
struct Blackjack {
  int32_t friends, drawTo;

  static std::vector<Knob<Blackjack>> knobs() {
    return {{"friends before him", &Blackjack::friends, 0, Deal::kCseatMost - 1},
            {"who draw up to", &Blackjack::drawTo, 12, 22}};
  }

  void play(Guest& guest, Total& total) const {
    // He sits behind his friends: with 3 of them they have seats 0 to 2 and he has seat 3.
    const int32_t own = friends;
    Deal deal(guest.world.random());
    deal.begin();
    for (int32_t iseat = 0; iseat <= own; ++iseat) deal.bet(iseat, iseat == own ? 250'000 : 100);
    deal.dealCards();
    if (deal.fOffersInsurance() && Outlook(deal, own + 1).fInsures()) deal.insure(own);
    while (!deal.fDealerBlackjack() && deal.seatToAct() >= 0) {
      int32_t iseat = deal.seatToAct();
      if (iseat == own) {
        deal.act(own, Outlook(deal, own + 1).choose(deal, own));
      } else {
        deal.act(iseat, deal.box(iseat).current().value() < drawTo ? Action::Hit : Action::Stand);
      }
    }
    deal.playDealer();
    double staked = 0, returned = 0;
    for (int32_t iseat = 0; iseat <= own; ++iseat) {
      // The friends' bets count too, so their losses weigh on his result.
      staked += double(deal.box(iseat).coinsStaked());
      returned += double(deal.coinsReturned(iseat));
    }
    total.add(staked, returned);
  }
};

// Both seats are played in one Deal, so neither guest is needed beyond the first one's random
// numbers.
void playTogether(Guest& guest, Guest&, std::array<Total, 2>& totals) {
  Deal deal(guest.world.random());
  deal.begin();
  for (int32_t iseat : {0, 1}) deal.bet(iseat, 1000);
  deal.dealCards();
  while (!deal.fDealerBlackjack() && deal.seatToAct() >= 0) {
    const int32_t iseat = deal.seatToAct();
    deal.act(iseat, deal.advise(iseat));
  }
  deal.playDealer();
  for (int32_t iseat : {0, 1})
    totals[iseat].add(double(deal.box(iseat).coinsStaked()), double(deal.coinsReturned(iseat)));
}

const standin::Feature feature{Returns{"Blackjack", "", &playBlackjack, 1000}, Friends{"blackjack", &playTogether},
                               Learner<Blackjack>{"blackjack"}};

}  // namespace blackjack_cpp
}  // namespace returns
