/*
 * Keeps one row for each poker hand with its factors in the three pay tables, and finds the row of
 * a hand from the server's code or from the five cards. The tables share one list of rows, and a
 * factor of 0 means that a table doesn't have that hand. Rows and tables are compared by address,
 * so callers must pass the static objects and not copies. Deuces wild has its own evaluation of
 * the cards, while the other two tables start from the natural poker value.
 */
#include "games/videopoker/model/VideoPokerWinningHand.h"

#include "base/Text.h"

namespace videopoker {

using Hand = VideoPokerWinningHand;

// clang-format off
//                                                     Jacks  Deuces  Double
const Hand Hand::kNothing            { 0, "nothing"};
const Hand Hand::kJacksOrBetter      { 1, "jacks",            1,   0,   1};
const Hand Hand::kTwoPair            { 2, "two_pair",         2,   0,   1};
const Hand Hand::kThreeOfKind        { 3, "three",            3,   1,   3};
const Hand Hand::kStraight           { 4, "straight",         4,   2,   4};
const Hand Hand::kFlush              { 5, "flush",            5,   2,   5};
const Hand Hand::kFullHouse          { 6, "full_house",       6,   3,   6};
const Hand Hand::kFourOfKind         { 7, "four",            25,   4,  50};
const Hand Hand::kStraightFlush      { 8, "straight_flush",  50,   9,  50};
const Hand Hand::kRoyalFlush         { 9, "royal",          250, 250, 250};
const Hand Hand::kFiveOfKind         {10, "five",             0,  15,   0};
const Hand Hand::kWildRoyal          {11, "wild_royal",       0,  25,   0};
const Hand Hand::kFourDeuces         {12, "four_deuces",      0, 200,   0};
const Hand Hand::kFourLow            {13, "four_low",         0,   0,  80};
const Hand Hand::kFourLowWithKicker  {14, "four_low_kicker",  0,   0, 160};
const Hand Hand::kFourAces           {15, "four_aces",        0,   0, 160};
const Hand Hand::kFourAcesWithKicker {16, "four_aces_kicker", 0,   0, 400};
// clang-format on

namespace videoPokerWinningHand_cpp {

using namespace gamekit;

constexpr int32_t kFactorRoyalAtMost = 800;

// One order serves all three tables. The royal flush leads even where four aces with a kicker pay
// more for one coin, 400 against 250, because five coins raise it to 800.
constexpr const Hand* kBestFirst[] = {
    &Hand::kRoyalFlush,   &Hand::kFourDeuces, &Hand::kFourAcesWithKicker, &Hand::kFourLowWithKicker, &Hand::kFourAces,
    &Hand::kFourLow,      &Hand::kWildRoyal,  &Hand::kFiveOfKind,         &Hand::kStraightFlush,     &Hand::kFourOfKind,
    &Hand::kFullHouse,    &Hand::kFlush,      &Hand::kStraight,           &Hand::kThreeOfKind,       &Hand::kTwoPair,
    &Hand::kJacksOrBetter};

// The hands of the pay tables, in the order of `Kpokerhand`.
constexpr const Hand* kOfKind[] = {&Hand::kNothing,     &Hand::kJacksOrBetter, &Hand::kTwoPair,
                                   &Hand::kThreeOfKind, &Hand::kStraight,      &Hand::kFlush,
                                   &Hand::kFullHouse,   &Hand::kFourOfKind,    &Hand::kStraightFlush};

const Hand& natural(PokerValue value) {
  if (value.fRoyal()) return Hand::kRoyalFlush;
  Kpokerhand kind = value.kind();
  // The limit for paying pairs is drawn here: two jacks have a row, two tens are nothing.
  return kind == Kpokerhand::Pair && value.rank() < Krank::Jack ? Hand::kNothing : *kOfKind[int(kind)];
}

// Tells apart the fours that only the double table pays separately. Four threes pay 160 with an
// ace beside them, but 80 with a nine; four fives pay 50 with any kicker.
const Hand& fourWithBonus(Krank four, Krank kicker) {
  bool fKicker = kicker <= Krank::Four || kicker == Krank::Ace;
  if (four == Krank::Ace) return fKicker ? Hand::kFourAcesWithKicker : Hand::kFourAces;
  if (four <= Krank::Four) return fKicker ? Hand::kFourLowWithKicker : Hand::kFourLow;
  return Hand::kFourOfKind;
}

const Hand& withDeuces(const FiveCards& cards) {
  int cdeuce = 0, crank = 0, cmostOfRank = 0, counts[Card::kRanks] = {};
  uint32_t ranks = 0, suits = 0;  // a bit for each rank and suit of the cards that aren't wild
  for (Card card : cards) {
    int rank = int(card.rank());
    if (rank == int(Krank::Two)) {
      ++cdeuce;
      continue;
    }
    if (++counts[rank] == 1) ++crank;
    if (counts[rank] > cmostOfRank) cmostOfRank = counts[rank];
    ranks |= 1u << rank;
    suits |= 1u << int(card.suit());
  }
  if (cdeuce == 4) return Hand::kFourDeuces;

  constexpr uint32_t kTenToAce = 0b1'1111'0000'0000, kAceToFive = 0b1'0000'0000'1111;
  bool fFlush = (suits & (suits - 1)) == 0;
  // Dividing by the lowest bit moves the lowest card down to bit 0, so a result under 32 means
  // that the cards span at most five ranks, and deuces can fill the gaps. Five, seven and nine
  // give 168 / 8 = 21. The second test takes the ace as low, for ace, three and five. A deck has
  // four deuces, so `ranks` has at least one bit and the divisor isn't 0.
  bool fStraight = cmostOfRank == 1 && (ranks / (ranks & -ranks) < 1 << 5 || !(ranks & ~kAceToFive));
  int cofKind = cmostOfRank + cdeuce;
  // The order of the tests matters, as deuces let a hand be several things at once: three of them
  // with the nine and ten of one suit must count as a straight flush before they count as four of
  // a kind.
  if (fStraight && fFlush && !(ranks & ~kTenToAce)) return cdeuce ? Hand::kWildRoyal : Hand::kRoyalFlush;
  if (cofKind == 5) return Hand::kFiveOfKind;
  if (fStraight && fFlush) return Hand::kStraightFlush;
  if (cofKind == 4) return Hand::kFourOfKind;
  // With four and five of a kind gone, two ranks mean three cards and two, or two pairs and a
  // deuce.
  if (crank == 2) return Hand::kFullHouse;
  if (fFlush) return Hand::kFlush;
  if (fStraight) return Hand::kStraight;
  return cofKind == 3 ? Hand::kThreeOfKind : Hand::kNothing;
}

}  // namespace videoPokerWinningHand_cpp

std::vector<const Hand*> Hand::rowsOf(const VideoPokerGameType& type) {
  std::vector<const Hand*> rows;
  for (const Hand* row : videoPokerWinningHand_cpp::kBestFirst) {
    if (row->getPayoutFactor(type, 1) > 0) rows.push_back(row);
  }
  return rows;
}

const Hand& Hand::fromResult(const VideoPokerGameType& type, int32_t result) {
  for (const Hand* row : rowsOf(type)) {
    if (row->result == result) return *row;
  }
  return kNothing;
}

const Hand& Hand::fromCards(const VideoPokerGameType& type, const gamekit::FiveCards& cards) {
  using namespace videoPokerWinningHand_cpp;
  if (&type == &VideoPokerGameType::kDeucesWild) return withDeuces(cards);
  PokerValue value(cards);
  const Hand& hand = natural(value);
  if (&type == &VideoPokerGameType::kDoubleDouble && &hand == &kFourOfKind) {
    return fourWithBonus(value.rank(0), value.rank(1));
  }
  return hand;
}

int32_t Hand::getPayoutFactor(const VideoPokerGameType& type, int32_t ccoin) const {
  // The raise at five coins applies in all three tables.
  if (this == &kRoyalFlush && ccoin >= VideoPokerGame::kCoinsMost) return videoPokerWinningHand_cpp::kFactorRoyalAtMost;
  if (&type == &VideoPokerGameType::kDeucesWild) return factorDeuces;
  return &type == &VideoPokerGameType::kDoubleDouble ? factorDouble : factorJacks;
}

FString Hand::name() const {
  return LS(text("qy.videopoker.hand.", stkey));
}

}  // namespace videopoker
