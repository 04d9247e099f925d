/*
 * Tests the classic table's model without a screen or a server: reading and writing XML messages,
 * the snapshot taken after a batch, the dealer's reaction and the bet steps. Most of the table
 * tests fill a BlackjackGameCore through its receiving methods, as a batch would, and then build a
 * BlackjackState from it. Building a state with results also clears the hand in the game, so the
 * order of these calls matters.
 */
#include <gtest/gtest.h>
#include <tuple>

#include "base/Ref.h"
#include "games/blackjack/model/BetSteps.h"
#include "games/blackjack/model/BlackjackMessaging.h"
#include "games/blackjack/model/BlackjackState.h"
#include "games/blackjack/model/Rules.h"
#include "testing/Log.h"

namespace blackjack::classic {
namespace classicModelTest_cpp {

using M = BlackjackMessaging;

constexpr int32_t kMe = 7;
// Card codes of the first suit, where the code is the rank counted from the two: 3 counts 5
// points, 11 counts 10 and 12 is the ace.
constexpr int32_t kFive = 3, kSix = 4, kNine = 7, kKing = 11, kAce = 12;

// The playerAction stands second in the text but is expected first, while the other messages keep
// their order.
TEST(BlackjackClassic, aBatchIsReadActionsFirstAndForgivesWhatIsMissing) {
  testing::Log log;
  std::vector<Xml> messages = M::messagesOf(R"(<any>
      <message type="playerStatus"><playerID>7.9</playerID><seat>9</seat></message>
      <message type="playerAction" senderID="5"><bet>x</bet><insurance>-1</insurance></message>
      <message type="validTurns"><canSplit>FALSE</canSplit><canDouble>no</canDouble></message>
      <message type="yourCards"><hand><card>52</card><card>51</card></hand><hand/><hand/><hand/><hand/></message>
    </any>)");
  ASSERT_EQ(messages.size(), 4u);
  BlackjackStatus action = M::parsePlayerActionMessage(messages[0]);
  // The player comes from the senderID attribute. The unreadable bet becomes 0, but the -1
  // survives because it declines insurance.
  EXPECT_EQ(std::tuple(action.playerID, action.playerBet, action.playerInsurance), std::tuple(5, 0, -1));
  PlayerData status = M::parsePlayerStatusMessage(messages[1]);
  // The fraction of 7.9 is cut off, and seat 9 becomes -1 because the table has 6 seats.
  EXPECT_EQ(std::tuple(status.playerID, status.seat, status.totalBet), std::tuple(7, -1, 0));
  ValidTurns turns = M::parseValidTurnsMessage(messages[2]);
  EXPECT_EQ(std::tuple(turns.canSplit, turns.canDouble, turns.canBet), std::tuple(true, false, false));
  std::vector<Hand> hands = M::parseHands(messages[3]);
  ASSERT_EQ(hands.size(), 4u);
  // Codes end at 51, so 52 turns into a card that lies face down and the hand keeps its length.
  EXPECT_EQ(hands[0].cardAC, (std::vector{-1, 51}));

  EXPECT_TRUE(M::messagesOf("<messages><mess").empty());
  // One log line is expected for each kind of bad input above, the last of them for the broken
  // text.
  for (const char* stLine : {"no seat 9", "no card 52", "more than 4 hands", "can't be read"}) {
    EXPECT_TRUE(log.took(stLine)) << stLine;
  }
}

TEST(BlackjackClassic, aMessageHasALineForEachValue) {
  std::string st = M::playerBuyIn("A<B", "0", 1001, 3);
  // Compares only up to the last bracket, so whatever ends the message after it doesn't matter.
  // The name is expected twice, escaped both times.
  EXPECT_EQ(st.substr(0, st.rfind('>') + 1),
            "<message type=\"buyin\" sessionID=\"1001\">\n  <tableID>0</tableID>\n  <playerName>A&lt;B</playerName>\n"
            "  <seat>3</seat>\n  <clientStatus>A&lt;B</clientStatus>\n</message>");
}

TEST(BlackjackClassic, aStateWithResultsKeepsTheHandAndEndsItInTheGame) {
  BlackjackGameCore game{.yourPlayerID = kMe};
  game.playerDataReceived({.playerID = 8, .gameStatus = kStatusGone});
  // Hands 1 and 3 are replaced by the cards that follow: hand 3 disappears, and hands 2 and 1 end
  // up sorted by number.
  game.playerDataReceived({.playerID = kMe, .seat = 4, .gameStatus = kStatusPlaying, .hands = {{1}, {3}}});
  game.yourCardsReceived({{2, {kNine}}, {1, {kAce}}});
  game.turnDataReceived(4, 1, 0, 32);
  // The turn is at seat 4, which is the player's own, so the countdown waits for the valid turns
  // and a turn message alone doesn't start it.
  EXPECT_FALSE(make<BlackjackState>(game, BatchNotes{.containsTurnMessage = true})->bStartTimeout);
  EXPECT_TRUE(make<BlackjackState>(game, BatchNotes{.containsValidTurns = true})->bStartTimeout);

  game.resultReceived({.playerID = kMe, .playerTake = 100});
  auto state = make<BlackjackState>(game, BatchNotes());
  // Player 8 was reported as gone and never joined the list.
  ASSERT_EQ(state->playerAC.size(), 1u);
  const std::vector<Hand>& hands = state->playerAC[0].playerHands;
  ASSERT_EQ(hands.size(), 2u);
  EXPECT_EQ(std::tuple(hands[0].handID, hands[0].cardAC[0], hands[1].handID), std::tuple(1, kAce, 2));
  EXPECT_EQ(state->currentSeat, -1);
  // The player stays at the table in the game; only the hand and the results are gone.
  EXPECT_TRUE(game.resultArray.empty() && game.playerAC[0].playerHands.empty());
}

TEST(BlackjackClassic, theDealerReactsToHerHandAndToHowManyHaveWon) {
  struct Case {
    std::vector<int32_t> dealer, mine;
    int32_t cplayer, cwinner;
    std::string_view stReaction;
  };
  // In order: 22 is a bust even though a player won; a natural wins even against another; 21 ties
  // with 21; 21 beats 19; 3 winners of 5 are more than half; 2 of 5 are not.
  for (const Case& c : std::initializer_list<Case>{{{kKing, kSix, kSix}, {kKing, kNine}, 1, 1, "lose1"},
                                                   {{kKing, kAce}, {kKing, kAce}, 1, 0, "win1"},
                                                   {{kKing, kSix, kFive}, {kKing, kFive, kSix}, 1, 0, "push"},
                                                   {{kKing, kSix, kFive}, {kKing, kNine}, 1, 0, "win1"},
                                                   {{kKing, kNine}, {kKing, kKing}, 5, 3, "lose2"},
                                                   {{kKing, kNine}, {kKing, kKing}, 5, 2, "push"}}) {
    BlackjackGameCore game{.showdownArray = {{kDealerId, {{0, c.dealer}}}, {kMe, {{0, c.mine}}}}};
    for (int32_t index = 0; index < c.cplayer; ++index) {
      // Different numbers make separate players, so the size of the list is cplayer when the
      // winners are compared with it.
      game.playerDataReceived({.playerID = kMe + index, .hands = {{0, c.mine}}});
      game.resultReceived({.playerID = kMe + index, .playerTake = index < c.cwinner ? 100 : -100});
    }
    EXPECT_EQ(make<BlackjackState>(game, BatchNotes())->dealerReaction(kMe), c.stReaction);
  }
}

TEST(BlackjackClassic, theBetStaysWithinTheLimits) {
  BetSteps steps;
  steps.chooseSteps(101);
  ValidTurns limits{.minBetAmount = 5000, .maxBetAmount = 30'000};
  steps.setBet(steps.curBet(), limits);
  EXPECT_EQ(steps.curBet(), 5000);
  EXPECT_FALSE(steps.fCanLower());
  for (int32_t istep = 0; istep < 5; ++istep) steps.step(1, limits);
  EXPECT_EQ(steps.curBet(), 25'000);
  EXPECT_FALSE(steps.fCanRaise(limits.maxBetAmount));
  // A limit just below the present bet leads to the step beneath, 10'000, and not to 24'999
  // itself.
  steps.setBet(steps.curBet(), {.minBetAmount = 5000, .maxBetAmount = 24'999});
  EXPECT_EQ(steps.curBet(), 10'000);
}

}  // namespace classicModelTest_cpp
}  // namespace blackjack::classic
