#include <gtest/gtest.h>

#include "app/place_navigation/model/KgameCorvella.h"
#include "games/blackjack/model/BlackjackMessaging.h"
#include "games/blackjack/model/Messaging.h"
#include "standin/Feature.h"
#include "standin/levels/Levels.h"
#include "standin/players/Profile.h"
#include "testing/TwoPersons.h"

namespace standin {
namespace blackjackTableTest_cpp {

namespace classic = blackjack::classic;
using blackjack::second::Kplayeraction, blackjack::second::Messaging;
using M = classic::BlackjackMessaging;

constexpr int32_t kAnna = 1001, kBen = 1002;

// Two persons with 1,000 coins each.
struct TwoPersons : testing::TwoPersons {
  explicit TwoPersons(std::string_view place)
      : testing::TwoPersons(app::KgameCorvella::Blackjack::Classic, place,
                            {"company=0", "coins=1000", "charms=none", "hand=K,9,K,8", "dealer=9,9"}) {}

  // Sends a request to the second table.
  using testing::TwoPersons::ask;
  bool ask(int32_t userid, MsgTag msgtag, int32_t iseat, int64_t coins = 0, Kplayeraction action = {}) {
    Message request = Message::makeMessage(msgtag);
    request.addInteger(Messaging::kCustomTagSeat, iseat);
    request.addInteger(Messaging::kCustomTagHand, 0);
    request.addLong(Tag::kDBCoins, Long::fromInt64(coins));
    request.addInteger(Tag::kDBAction, int32_t(action));
    return ask(userid, request);
  }
  void sitDown() {
    for (int32_t userid : {kAnna, kBen}) {
      EXPECT_TRUE(ask(userid, Messaging::kCustomMessageJoinGame, 0));
      EXPECT_TRUE(ask(userid, Messaging::kCustomMessageReadyToRejoin, userid - kAnna));
    }
  }
};

TEST(BlackjackTable, twoPersonsSeeTheSameCardsAtTheClassicTableAndActOnlyInTurn) {
  TwoPersons at("blackjack_game_gpu");
  auto say = [&](int32_t userid, const std::string& stMessage) {
    Message request = Message::makeMessage(MsgTag::kTagMessageCustomGame1);
    request.addString(Tag::kTagCustomGame1, "<messages>" + stMessage + "</messages>");
    at.ask(userid, request);
  };
  auto decide = [&](int32_t userid, const classic::Decision& decision) {
    say(userid, M::sendPlayerAction(userid, "0", decision));
    at.pass(1);
  };
  // The cards in each seat, as the user was last told.
  auto seenBy = [&](int32_t userid) {
    std::map<int32_t, std::vector<int32_t>> seats;
    for (const Message& msg : at.told(userid, MsgTag::kTagMessageCustomGame1)) {
      for (const platform::Xml& message : M::messagesOf(msg.getString(Tag::kTagCustomGame1))) {
        if (message.attribute("type") != M::PLAYER_STATUS) continue;
        classic::PlayerData data = M::parsePlayerStatusMessage(message);
        seats[data.seat] = data.hands.empty() ? std::vector<int32_t>() : data.hands[0].cardAC;
      }
    }
    return seats;
  };

  EXPECT_TRUE(at.told(kAnna, MsgTag::kTagMessageCustomGame1).empty() &&
              at.told(kBen, MsgTag::kTagMessageCustomGame1).empty());
  for (int32_t userid : {kAnna, kBen}) say(userid, M::requestTableInformation(userid, "0"));
  say(kAnna, M::playerBuyIn("Anna", "0", kAnna, 2));
  say(kBen, M::playerBuyIn("Ben", "0", kBen, 2));
  EXPECT_NE(
      at.told(kBen, MsgTag::kTagMessageCustomGame1).back().getString(Tag::kTagCustomGame1).find("seat not available"),
      std::string::npos);
  say(kBen, M::playerBuyIn("Ben", "0", kBen, 5));
  at.pass(1);

  decide(kBen, {.bet = 500});
  decide(kAnna, {.bet = 99});
  decide(kAnna, {.bet = 100});
  decide(kBen, {.bet = 200});
  at.pass(3);
  EXPECT_EQ(seenBy(kAnna), seenBy(kBen));
  EXPECT_EQ(std::pair(seenBy(kBen)[2].size(), seenBy(kBen)[5].size()), std::pair(size_t(2), size_t(2)));

  // Her connection breaks: her 20 stands and wins, but nobody is told before the round is over. His 17 stands in the
  // end, and loses.
  at.world.player(kAnna).leave();
  EXPECT_EQ(at.world.player(kAnna).state<CoinAccounts>().coinsRefund, 0);
  at.pass(36);
  EXPECT_EQ(at.world.player(kAnna).state<CoinAccounts>().coinsRefund, 200);
  EXPECT_EQ(std::pair(at.world.player(kAnna).coins(), at.world.player(kBen).coins()), std::pair(900l, 800l));
  EXPECT_EQ(at.world.player(kBen).state<CoinAccounts>().coinsRefund, 0);
}

TEST(BlackjackTable, twoPersonsSeeTheSameSecondTableAndActOnlyForThemselves) {
  TwoPersons at("blackjack2_multiplayer");
  at.sitDown();
  EXPECT_FALSE(at.ask(kAnna, Messaging::kCustomMessageInitialBet, 1, 100));
  EXPECT_FALSE(at.ask(kAnna, Messaging::kCustomMessageInitialBet, 0, 1001));
  EXPECT_TRUE(at.ask(kAnna, Messaging::kCustomMessageInitialBet, 0, 100));
  EXPECT_FALSE(at.ask(kAnna, Messaging::kCustomMessageInitialBet, 0, 100));
  EXPECT_TRUE(at.ask(kBen, Messaging::kCustomMessageInitialBet, 1, 600));
  at.pass(4);
  EXPECT_EQ(at.told(kAnna, Messaging::kCustomMessageGameState).back().getBody().toDebugString(),
            at.told(kBen, Messaging::kCustomMessageGameState).back().getBody().toDebugString());
  EXPECT_EQ(at.told(kBen, Messaging::kCustomMessageGameState)
                .back()
                .getChildByTag(Messaging::kCustomTagDealer)
                .getNumberChildren(),
            1)
      << "no hole card";

  EXPECT_FALSE(at.ask(kBen, Messaging::kCustomMessageAct, 1, 0, Kplayeraction::Stand));
  EXPECT_TRUE(at.ask(kAnna, Messaging::kCustomMessageAct, 0, 0, Kplayeraction::SplitNo));
  EXPECT_TRUE(at.ask(kAnna, Messaging::kCustomMessageAct, 0, 0, Kplayeraction::Stand));
  at.pass(1);
  EXPECT_FALSE(at.ask(kBen, Messaging::kCustomMessageAct, 1, 1, Kplayeraction::DoubleDown)) << "it costs 600";
  at.pass(21);
  EXPECT_EQ(std::pair(at.world.player(kAnna).coins(), at.world.player(kBen).coins()), std::pair(1100l, 400l));
}

TEST(BlackjackTable, whoComesAgainAndAgainDoesNotKeepTheSecondTableFromBeingDealt) {
  TwoPersons at("blackjack2_multiplayer");
  at.sitDown();
  EXPECT_TRUE(at.ask(kAnna, Messaging::kCustomMessageInitialBet, 0, 100));
  for (int32_t second = 0; second < 45; ++second) {
    at.ask(kBen, Messaging::kCustomMessageStandUp, 1);
    at.ask(kBen, Messaging::kCustomMessageReadyToRejoin, 1);
    at.pass(1);
  }
  EXPECT_GT(at.told(kAnna, Messaging::kCustomMessageGameState)
                .back()
                .getChildByTag(Messaging::kCustomTagDealer)
                .getNumberChildren(),
            0);
}

TEST(BlackjackTable, whoLeavesBeforeTheCardsHasHisCoinsBackAndHasNotBet) {
  TwoPersons at("blackjack2_multiplayer");
  at.sitDown();
  EXPECT_TRUE(at.ask(kAnna, Messaging::kCustomMessageInitialBet, 0, 100));
  Player& anna = at.world.player(kAnna);
  anna.leave();
  EXPECT_EQ(anna.state<CoinAccounts>().coinsRefund, 100);
  EXPECT_EQ(anna.state<Level>().coinsBet, 0);
}

}  // namespace blackjackTableTest_cpp
}  // namespace standin
