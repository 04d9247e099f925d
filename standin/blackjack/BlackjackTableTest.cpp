#include <gtest/gtest.h>

#include "app/place_navigation/model/Gameconfig.h"
#include "app/place_navigation/model/KgameCorvella.h"
#include "games/blackjack/model/BlackjackMessaging.h"
#include "games/blackjack/model/Messaging.h"
#include "server/gameserver/messages/MessageFrame.h"
#include "standin/Feature.h"
#include "standin/players/Profile.h"
#include "testing/Frames.h"

namespace standin {
namespace blackjackTableTest_cpp {

namespace classic = blackjack::classic;
using blackjack::second::Kplayeraction, blackjack::second::Messaging;
using M = classic::BlackjackMessaging;

constexpr int32_t kAnna = 1001, kBen = 1002;

// Two persons with 1,000 coins each at one table, and what each of them is told there.
struct TwoPersons {
  explicit TwoPersons(std::string_view place) : place(place) {
    world.functionSend = {this, &TwoPersons::onSent};
    for (const char* stSetting : {"company=0", "coins=1000", "charms=none", "hand=K,9,K,8", "dealer=9,9"}) {
      world.set(stSetting);
    }
    const app::DefGame& game = app::KgameCorvella::Blackjack::Classic;
    for (int32_t userid : {kAnna, kBen}) {
      World::Turn turn(world);
      Message request = Message::makeMessage(MsgTag::kTagMessageChangeRoom);
      request.addString(Tag::kTagPlaceName, place);
      request.addInteger(Tag::kTagPerson, 0);
      MessageBody details = request.createChild(Tag::kTagDetails);
      game.addToRoomrequest(details, game.buildGameconfig(game.betsizeLowest()).get());
      enterAsAsked(world.player(userid), request);
    }
  }
  ~TwoPersons() { EXPECT_EQ(world.rgreport, std::vector<std::string>()); }

  void onSent(int32_t userid, Ksocket, const std::string& frame) {
    Message msg = readFrame(frame.substr(0, frame.size() - 1));
    if (msg.getTag() == MsgTag::kTagMessageCustomGame1 || msg.getTag() == Messaging::kCustomMessageGameState) {
      told[userid].push_back(msg);
    }
  }

  // Whether it was granted.
  bool ask(int32_t userid, const Message& request) {
    World::Turn turn(world);
    Call call{world, world.player(userid), request, Message::makeMessage(request.getTag()), true};
    Answer::find(Ksocket::Town, place, request.getTag())->function(call);
    return call.answer.getKserror() == Kserror::Success;
  }

  void pass(int32_t seconds) {
    for (int32_t istep = 0; istep < 10 * seconds; ++istep) {
      frames.next(100);
      world.runTimers();
    }
  }

  testing::Frames frames;
  World world;
  const std::string_view place;
  std::map<int32_t, std::vector<Message>> told;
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
  // Each seat with its cards, as he was last told.
  auto seenBy = [&](int32_t userid) {
    std::map<int32_t, std::vector<int32_t>> seats;
    for (const Message& msg : at.told[userid]) {
      for (const platform::Xml& message : M::messagesOf(msg.getString(Tag::kTagCustomGame1))) {
        if (message.attribute("type") != M::PLAYER_STATUS) continue;
        classic::PlayerData data = M::parsePlayerStatusMessage(message);
        seats[data.seat] = data.hands.empty() ? std::vector<int32_t>() : data.hands[0].cardAC;
      }
    }
    return seats;
  };

  EXPECT_TRUE(at.told.empty());
  for (int32_t userid : {kAnna, kBen}) say(userid, M::requestTableInformation(userid, "0"));
  say(kAnna, M::playerBuyIn("Anna", "0", kAnna, 2));
  say(kBen, M::playerBuyIn("Ben", "0", kBen, 2));
  EXPECT_NE(at.told[kBen].back().getString(Tag::kTagCustomGame1).find("seat not available"), std::string::npos);
  say(kBen, M::playerBuyIn("Ben", "0", kBen, 5));
  // He has come too late for this hand, which she lets pass.
  at.pass(1);
  say(kAnna, M::sendPlayerTimeout(kAnna, "0"));
  at.pass(4);

  decide(kBen, {.bet = 500});
  decide(kAnna, {.bet = 99});
  decide(kAnna, {.bet = 100});
  decide(kBen, {.bet = 200});
  at.pass(3);
  EXPECT_EQ(seenBy(kAnna), seenBy(kBen));
  EXPECT_EQ(std::pair(seenBy(kBen)[2].size(), seenBy(kBen)[5].size()), std::pair(size_t(2), size_t(2)));

  // Her connection drops: her 20 stands and wins, and waits for her. His 17 is stood for him in the end, and loses.
  at.world.player(kAnna).leave();
  EXPECT_EQ(at.world.player(kAnna).state<CoinAccounts>().coinsRefund, 200);
  at.pass(36);
  EXPECT_EQ(std::pair(at.world.player(kAnna).coins(), at.world.player(kBen).coins()), std::pair(900l, 800l));
  EXPECT_EQ(at.world.player(kBen).state<CoinAccounts>().coinsRefund, 0);
}

TEST(BlackjackTable, twoPersonsSeeTheSameSecondTableAndActOnlyForThemselves) {
  TwoPersons at("blackjack2_multiplayer");
  auto ask = [&](int32_t userid, MsgTag msgtag, int32_t iseat, int64_t coins = 0, Kplayeraction action = {}) {
    Message request = Message::makeMessage(msgtag);
    request.addInteger(Messaging::kCustomTagSeat, iseat);
    request.addInteger(Messaging::kCustomTagHand, 0);
    request.addLong(Tag::kDBCoins, Long::fromInt64(coins));
    request.addInteger(Tag::kDBAction, int32_t(action));
    return at.ask(userid, request);
  };
  for (int32_t userid : {kAnna, kBen}) {
    EXPECT_TRUE(ask(userid, Messaging::kCustomMessageJoinGame, 0));
    EXPECT_TRUE(ask(userid, Messaging::kCustomMessageReadyToRejoin, userid - kAnna));
  }
  EXPECT_FALSE(ask(kAnna, Messaging::kCustomMessageInitialBet, 1, 100));
  EXPECT_FALSE(ask(kAnna, Messaging::kCustomMessageInitialBet, 0, 1001));
  EXPECT_TRUE(ask(kAnna, Messaging::kCustomMessageInitialBet, 0, 100));
  EXPECT_FALSE(ask(kAnna, Messaging::kCustomMessageInitialBet, 0, 100));
  EXPECT_TRUE(ask(kBen, Messaging::kCustomMessageInitialBet, 1, 600));
  at.pass(4);
  EXPECT_EQ(at.told[kAnna].back().getBody().toDebugString(), at.told[kBen].back().getBody().toDebugString());
  EXPECT_EQ(at.told[kBen].back().getChildByTag(Messaging::kCustomTagDealer).getNumberChildren(), 1) << "no hole card";

  EXPECT_FALSE(ask(kBen, Messaging::kCustomMessageAct, 1, 0, Kplayeraction::Stand));
  EXPECT_TRUE(ask(kAnna, Messaging::kCustomMessageAct, 0, 0, Kplayeraction::SplitNo));
  EXPECT_TRUE(ask(kAnna, Messaging::kCustomMessageAct, 0, 0, Kplayeraction::Stand));
  at.pass(1);
  EXPECT_FALSE(ask(kBen, Messaging::kCustomMessageAct, 1, 1, Kplayeraction::DoubleDown)) << "it costs 600";
  at.pass(21);
  EXPECT_EQ(std::pair(at.world.player(kAnna).coins(), at.world.player(kBen).coins()), std::pair(1100l, 400l));
}

}  // namespace blackjackTableTest_cpp
}  // namespace standin
