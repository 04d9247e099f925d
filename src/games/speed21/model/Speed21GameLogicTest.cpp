/*
 * Checks the scoring of rows, the number of special sets in a deck, and the transfer of a deal.
 * dealOf turns a readable list of cards into a deal, and playAll plays a whole deck into the first
 * row and returns the last play. The scoring tests compare that play with the expected one, so
 * their cards must be ordered such that the row doesn't clear before the end.
 */
#include "games/speed21/model/Speed21GameLogic.h"

#include <gtest/gtest.h>
#include <tuple>

#include <algorithm>
#include <map>

#include "base/Error.h"
#include "core/helpers/HelperString.h"
#include "games/speed21/model/Wire.h"

namespace speed21::logic_test {

// A deal with these cards, in the order of play. The ace and the king of spades are gold.
Deal dealOf(std::string_view stCards) {
  // Four rows and 120 seconds. Each card is put at the front, so the first one written ends up
  // last, where the deck is drawn from.
  Deal deal{4, 120, {}, {Card::parse("As"), Card::parse("Ks")}};
  for (std::string_view st : HelperString::split(stCards, ' '))
    deal.cardVector.insert(deal.cardVector.begin(), Card::parse(st));
  return deal;
}

// Needs at least one card. The logic is taken by value, so the caller's game isn't played.
Speed21GameLogic::Play playAll(Speed21GameLogic logic) {
  while (logic.getNumberOfRemainigCards() > 1) logic.playCardInRow(0);
  return logic.playCardInRow(0);
}

TEST(Speed21, rowsClearAndScore) {
  struct Case {
    const char* cards;
    int32_t total;
    Kclearing reason;
    int32_t points;
  };
  // One gold card doubles 15 to 30, and two make it 75. The last case has a gold king too, but its
  // wild jack keeps it at 10.
  for (const Case& expected : std::initializer_list<Case>{{"Ah 6c", 7, Kclearing::None, 0},
                                                          {"Ah Ad 9c", 21, Kclearing::Plain21, 10},
                                                          {"10h As", 21, Kclearing::TwoCards, 30},
                                                          {"Ks As", 21, Kclearing::TwoCards, 75},
                                                          {"Ks 10h 5c", 25, Kclearing::Bust, -10},
                                                          {"2h 3h 4h 8h 2c", 19, Kclearing::FiveCards, 10},
                                                          {"2h 3h 4h 8h 4c", 21, Kclearing::Plain21, 10},
                                                          {"Ks Qh Jc", 21, Kclearing::Plain21, 10}}) {
    Speed21GameLogic::Play play = playAll(Speed21GameLogic(dealOf(expected.cards)));
    EXPECT_EQ(std::tuple(play.total, play.reason, play.points),
              std::tuple(expected.total, expected.reason, expected.points))
        << expected.cards;
  }
}

// Each set is played from the highest card, so that an ace comes last and no row is cleared too early.
TEST(Speed21, soManySetsOfCardsAreSpecial) {
  std::vector<Card> cards;
  for (Card card : Card::deck()) {
    if (!Speed21GameLogic::cardIsWild(card)) cards.push_back(card);
  }
  // The lowest number is first in the vector and so is played last. K Q A runs 10, 20, 21, whereas
  // an ace right after the king would clear the row as two cards.
  std::ranges::sort(cards, {}, [](Card card) { return card.numberAceLow(); });
  std::map<Kclearing, int> counts;
  for (std::size_t a = 0; a < cards.size(); ++a) {
    for (std::size_t b = a + 1; b < cards.size(); ++b) {
      // Adds 1 or 0. Four aces, each with the twelve tens, queens and kings, give the 48 below.
      counts[Kclearing::TwoCards] += playAll(Speed21GameLogic({1, 1, {cards[a], cards[b]}})).total == 21;
      for (std::size_t c = b + 1; c < cards.size(); ++c) {
        std::vector<Card> three{cards[a], cards[b], cards[c]};
        // Three ranks in four suits each give 4 * 4 * 4 = 64 sets, and the four sevens give 4 sets
        // of three.
        if (Speed21GameLogic::totalOf(three) == 21) ++counts[playAll(Speed21GameLogic({1, 1, three})).reason];
      }
    }
  }
  EXPECT_EQ(counts[Kclearing::TwoCards], 48);
  EXPECT_EQ(counts[Kclearing::Straight], 64);
  EXPECT_EQ(counts[Kclearing::RoyalStraight], 64);
  EXPECT_EQ(counts[Kclearing::Triple7], 4);
}

TEST(Speed21, aDealArrivesAsSentOrIsRefused) {
  auto sent = [](const Deal& deal) {
    MessageBody body = MessageBody::makeBody(Tag::kTagData);
    writeDeal(body, deal);
    return readDeal(body);
  };
  Speed21GameLogic logic(sent(dealOf("2h As 3h")));
  EXPECT_EQ(logic.getPlayableCard(), Card::parse("2h"));
  EXPECT_TRUE(logic.deal().cardIsGold(logic.getNextPlayableCard()));
  // In turn: a card twice, an unknown card, no cards, no rows and no time.
  for (const Deal& deal :
       {dealOf("2h 2h"), dealOf("2h ?"), Deal{4, 120}, Deal{0, 120, {Card(1)}}, Deal{4, 0, {Card(1)}}})
    EXPECT_THROW(sent(deal), Error);
}

}  // namespace speed21::logic_test
