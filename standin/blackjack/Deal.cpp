/*
 * Keeps the cards and bets of one round and works out what each box gets back. A round starts with
 * begin; then come the stacked cards, if any, the bets, dealCards, insurance, and act for as long
 * as seatToAct finds a seat. After that playDealer completes the dealer's hand, and coinsReturned
 * gives the final payment. In each box ihand moves from the first hand to chand, where the box is
 * done. The moves aren't checked here: callers ask fAllowed before act, and take the coins
 * themselves.
 */
#include "standin/blackjack/Deal.h"

#include <algorithm>

namespace standin::twentyone {

using blackjack::kTwentyOne, blackjack::pointsOf, blackjack::Total, blackjack::totalOf;

namespace deal_cpp {

// Basic strategy. A row has a letter for each of the dealer's cards, from two to ace: hit, stand, split (P), and
// double, or if that isn't allowed hit (D) or stand (d).
constexpr const char* kHardFrom8[] = {"HHHHHHHHHH", "HDDDDHHHHH", "DDDDDDDDHH", "DDDDDDDDDD", "HHSSSHHHHH",
                                      "SSSSSHHHHH", "SSSSSHHHHH", "SSSSSHHHHH", "SSSSSHHHHH", "SSSSSSSSSS"};
// The first row is soft 12, a pair of aces. Soft 18 against a six is row 6, column 4: a small d,
// so it doubles with two cards and stands with more.
constexpr const char* kSoftFrom12[] = {"HHHHHHHHHH", "HHHDDHHHHH", "HHHDDHHHHH", "HHDDDHHHHH", "HHDDDHHHHH",
                                       "HDDDDHHHHH", "dddddSSHHH", "SSSSdSSSSS", "SSSSSSSSSS"};
// A dash means that the pair isn't split, and the hand is then played by its total.
constexpr const char* kPairsFrom2[] = {"PPPPPP----", "PPPPPP----", "---PP-----", "----------", "PPPPP-----",
                                       "PPPPPP----", "PPPPPPPPPP", "PPPPP-PP--", "----------", "PPPPPPPPPP"};

constexpr int32_t kDealerStands = 17;

}  // namespace deal_cpp

int64_t Box::coinsStaked() const {
  int64_t coins = insurance;
  for (int32_t index = 0; index < chand; ++index) coins += rghand[index].bet;
  return coins;
}

// The round before its cards are dealt

void Deal::begin() {
  // Stacked cards are forgotten below, so they have to be chosen after this call.
  m_shoe.refill();
  for (int32_t iseat = 0; iseat < kCseatMost; ++iseat) fold(iseat);
  m_rgboxAside.clear();
  m_dealer.ccard = 0;
  m_rgidForHands.clear();
  m_rgidForDealer.clear();
}

std::vector<int32_t> Deal::takeOut(std::string_view stCards) {
  m_shoe.stack(stCards);
  std::vector<int32_t> rgid(std::ranges::count(stCards, ',') + 1);
  // The list is filled from its end, because draw takes the last card first: "8,8,Kh" has two
  // commas, so three cards, held as Kh, 8, 8.
  std::generate(rgid.rbegin(), rgid.rend(), [&] { return m_shoe.drawId(); });
  return rgid;
}

// Doesn't reset ihand, so the box must have been cleared by begin or fold.
void Deal::bet(int32_t iseat, int64_t coins, bool fStacked) {
  Box& box = m_rgbox[iseat];
  box.chand = 1;
  box.rghand[0] = {.bet = coins};
  box.fStacked = fStacked;
}

void Deal::fold(int32_t iseat) {
  Box& box = m_rgbox[iseat];
  box.chand = box.ihand = 0;
  box.insurance = 0;
  box.fSplitDeclined = false;
}

bool Deal::fAnyBet() const {
  return std::ranges::any_of(m_rgbox, &Box::fPlays);
}

// Play

void Deal::draw(Hand& hand, std::vector<int32_t>* rgidStacked) {
  // When the stacked cards run out, the hand goes on with cards from the shoe.
  bool fStacked = rgidStacked && !rgidStacked->empty();
  hand.rgid[hand.ccard++] = fStacked ? rgidStacked->back() : m_shoe.drawId();
  if (fStacked) rgidStacked->pop_back();
}

void Deal::dealCards() {
  // All stacked boxes draw from one list in seat order. With two of them, "A,K,9,8" gives A and 9
  // to the first, and K and 8 to the second.
  for (int32_t icard = 0; icard < 2; ++icard) {
    for (Box& box : m_rgbox) {
      if (box.chand) draw(box, box.rghand[0]);
    }
    draw(m_dealer, &m_rgidForDealer);
  }
}

int32_t Deal::seatToAct() const {
  const Box* box = std::ranges::find_if_not(m_rgbox, &Box::fDone);
  return box == std::end(m_rgbox) ? -1 : int32_t(box - m_rgbox);
}

bool Deal::fAllowed(int32_t iseat, Action action) const {
  const Box& box = m_rgbox[iseat];
  if (box.fDone()) return false;
  const Hand& hand = box.rghand[box.ihand];
  switch (action) {
    case Action::SplitYes:
    case Action::SplitNo:
      // Points are compared, not ranks, so a ten and a king can be split. Declining is allowed
      // only where splitting is.
      return hand.ccard == 2 && pointsOf(hand.rgid[0]) == pointsOf(hand.rgid[1]) && box.chand < blackjack::kChandMost &&
             !box.fSplitDeclined;
    case Action::DoubleDown:
      return hand.ccard == 2;
    default:
      return action == Action::Hit || action == Action::Stand;
  }
}

int64_t Deal::priceOf(int32_t iseat, Action action) const {
  return action == Action::SplitYes || action == Action::DoubleDown ? m_rgbox[iseat].current().bet : 0;
}

void Deal::act(int32_t iseat, Action action) {
  Box& box = m_rgbox[iseat];
  Hand& hand = box.rghand[box.ihand];
  // Any other move clears the refusal again, so it lasts for one decision.
  box.fSplitDeclined = action == Action::SplitNo;
  if (action == Action::SplitYes) return split(box);
  if (action == Action::DoubleDown) {
    hand.bet *= 2;
    hand.fDoubled = true;
  }
  if (action == Action::Hit || hand.fDoubled) draw(box, hand);
  // A doubled hand ends after its single card. A hit ends the hand only above 21: 10, 6 and a king
  // make 26, and the next hand follows.
  if (action == Action::Stand || hand.fDoubled || hand.value() > kTwentyOne) ++box.ihand;
}

// Splits the hand. The new hand is played next.
void Deal::split(Box& box) {
  // There must be room for one more hand, since those behind this one move up a place. Ids show
  // the order of creation, not the position: splitting the first of hands 0 and 1 gives 0, 2, 1.
  Hand *hand = box.rghand + box.ihand, *end = box.rghand + box.chand;
  std::move_backward(hand + 1, end, end + 1);
  hand[1] = {.id = box.chand++, .bet = hand->bet, .ccard = 1, .rgid = {hand->rgid[1]}};
  hand->ccard = 1;
  draw(box, hand[0]);
  draw(box, hand[1]);
}

Action Deal::advise(int32_t iseat) const {
  using namespace deal_cpp;
  const Hand& hand = m_rgbox[iseat].current();
  // The dealer's card counts from 2 to 11 points, which gives the columns 0 to 9.
  int32_t column = pointsOf(m_dealer.rgid[0]) - 2;
  if (fAllowed(iseat, Action::SplitYes) && kPairsFrom2[pointsOf(hand.rgid[0]) - 2][column] == 'P') {
    return Action::SplitYes;
  }
  Total total = totalOf(hand.cards());
  // Totals outside the table use its nearest row: hard 5 plays like 8, hard 19 like 17, and soft
  // 21 like 20.
  char letter = total.fSoft ? kSoftFrom12[std::min(total.value, 20) - 12][column]
                            : kHardFrom8[std::clamp(total.value, 8, 17) - 8][column];
  if ((letter == 'D' || letter == 'd') && hand.ccard == 2) return Action::DoubleDown;
  return letter == 'H' || letter == 'D' ? Action::Hit : Action::Stand;
}

// The end

bool Deal::fWaitsForDealer(const Box& box) const {
  // A bust or a blackjack is decided already, so more cards for the dealer can't change it.
  return std::ranges::any_of(box.hands(), [&](const Hand& hand) {
    Khandresult khandresult = resultOf(box, hand);
    return khandresult != Khandresult::PlayerBust && khandresult != Khandresult::PlayerBlackjack;
  });
}

void Deal::playDealer() {
  auto fWaits = [this](const Box& box) { return fWaitsForDealer(box); };
  bool fMatters = std::ranges::any_of(m_rgbox, fWaits) || std::ranges::any_of(m_rgboxAside, fWaits);
  while (fMatters) {
    Total total = totalOf(m_dealer.cards());
    // The dealer hits a soft 17: ace and six draw again, while ten and seven stand.
    if (total.value > deal_cpp::kDealerStands || (total.value == deal_cpp::kDealerStands && !total.fSoft)) return;
    draw(m_dealer, &m_rgidForDealer);
  }
}

Khandresult Deal::resultOf(const Box& box, const Hand& hand) const {
  // More than one hand means that the box was split, and then 21 with two cards is no blackjack.
  return blackjack::resultOf(hand.cards(), box.chand > 1, m_dealer.cards());
}

int64_t Deal::coinsReturned(const Box& box) const {
  int64_t coins = blackjack::coinsReturnedOfInsurance(box.insurance, m_dealer.cards());
  for (int32_t index = 0; index < box.chand; ++index) {
    coins += blackjack::coinsReturned(resultOf(box, box.rghand[index]), box.rghand[index].bet);
  }
  return coins;
}

}  // namespace standin::twentyone
