#include <gtest/gtest.h>

#include "app/place_navigation/model/KgameCorvella.h"
#include "games/fivecarddraft/model/GameSync.h"
#include "games/fivecarddraft/server/Messages.h"
#include "standin/fivecarddraft/DraftTable.h"
#include "standin/sports/Leagues.h"
#include "testing/TwoPersons.h"

namespace standin::draft {
namespace draftTableTest_cpp {

using fivecarddraft::GameSync;
using fivecarddraft::Msg;

constexpr int32_t kAnna = testing::TwoPersons::kAnna, kBen = testing::TwoPersons::kBen;
constexpr int64_t kStake = 5000;

TEST(Draft, bonusesAreTakenFromTheBaseAndRoundedDown) {
  const auto& teams = sports::league(sports::KSport::ProFootball).teams;
  // The team's index decides which cards match; the athlete is merely the first of that team.
  auto card = [&](int iteam, int32_t points) { return Card{teams[iteam]->athletes[0], nullptr, points}; };
  Lineup lineup{.dealt = {card(0, 21), card(1, 10), card(1, 7), card(2, 9), card(3, 5)}};
  lineup.pool[3] = card(1, 15);
  // Two cards of team 1 give a quarter more: 2.5 of 10 becomes 2, and 1.75 of 7 becomes 1.
  // Rounding their sum instead would give 4 rather than 3.
  EXPECT_EQ(lineup.score(), (21 + 5) + (10 + 2) + (7 + 1) + 9 + 5) << "the quarterback is the MVP, unasked";
  lineup.rgfTraded[3] = true;
  lineup.icardMVP = 3;
  // The traded card makes three of team 1, so each gets half: 5 of 10, 3 of 7 and 7 of 15. The
  // MVP's 11 is added to the 15, not multiplied with the team bonus, and the quarterback loses his
  // 5.
  EXPECT_EQ(lineup.score(), 21 + (10 + 5) + (7 + 3) + (15 + 7 + 11) + 5);
}

TEST(Draft, tiesShareAndEqualPlayersGetBack95Percent) {
  // Equal players share the prizes of the places they fill. With a stake of 1000, two winners get
  // (2250 + 1250) / 2 = 1750 each, two thirds get 1000 / 2 = 500, and five equals get 4500 / 5 =
  // 900.
  const struct {
    std::vector<int32_t> scores;
    std::vector<int64_t> coins;
  } kCases[] = {{{50, 40, 30, 20, 10}, {2250, 1250, 1000, 0, 0}},
                {{50, 50, 30, 20, 10}, {1750, 1750, 1000, 0, 0}},
                {{50, 40, 30, 30, 10}, {2250, 1250, 500, 500, 0}},
                {{7, 7, 7, 7, 7}, {900, 900, 900, 900, 900}}};
  // The highest jackpot times its chance, spread over the stakes that all seats pay in a series.
  // The prizes return 4.5 of 5 stakes, so this has to add about 0.05.
  double shareOfJackpot = kStakesInJackpotMost * (kPercentJackpotChance / 100.) / (kSeats * kGamesInSeries);
  for (const auto& each : kCases) {
    std::vector<int64_t> coins;
    double stakesPaid = 0;
    for (int32_t score : each.scores)
      stakesPaid += double(coins.emplace_back(prizeOf(score, each.scores, 1000).coins)) / 1000;
    EXPECT_EQ(coins, each.coins);
    EXPECT_NEAR(stakesPaid / kSeats + shareOfJackpot, 0.95, 0.005) << "even with the highest jackpot";
  }
}

TEST(Draft, twoPersonsShareATableAndSeeTheSameResults) {
  testing::TwoPersons at(app::KgameCorvella::FerrowickPoker, kPlace, {"draft=known", "coins=20000", "charms=none"});
  auto tell = [&](int32_t userid, MsgTag msgtag) { return at.ask(userid, Message::makeMessage(msgtag)); };
  auto count = [&](int32_t userid, MsgTag msgtag) { return at.told(userid, msgtag).size(); };
  auto seenBy = [&](int32_t userid) {
    return GameSync::read(at.told(userid, Msg::kCustomMessageSyncGameState).back());
  };
  auto take = [&](int32_t icard) {
    // Apart from the flag the card has default values, so the slot number alone tells these
    // requests apart.
    return at.ask(kAnna, fivecarddraft::SreqTradeCardSelected(icard, {.fSelected = true}).msg);
  };

  at.pass(3);
  EXPECT_EQ(count(kAnna, Msg::kCustomMessagePlayerJoinedSyncData), 0u) << "nobody listens yet";
  for (int32_t userid : {kAnna, kBen}) tell(userid, Msg::kCustomMessageClientInitialized);
  at.pass(6);
  ASSERT_TRUE(seenBy(kAnna).fGameStarted && seenBy(kBen).fGameStarted);
  EXPECT_EQ(seenBy(kBen).rgSeatAllPlayers.size(), 5u);
  // A braced list is evaluated from left to right, which the answers rely on: slot 5 doesn't
  // exist, 0 and 1 use up the two trades, and 2 comes too late.
  EXPECT_EQ((std::vector{take(5), take(0), take(1), take(2)}), (std::vector{false, true, true, false}));

  at.pass(35);
  // Refused again after the time for trades, while Ben's choice of an MVP is now accepted.
  EXPECT_FALSE(take(2));
  EXPECT_TRUE(at.ask(kBen, fivecarddraft::SreqMVPCardSelected(4, {}).msg));
  at.pass(20);
  // Kept in variables because resultOfClient() returns a pointer, which mustn't outlive its
  // GameSync.
  GameSync anna = seenBy(kAnna), ben = seenBy(kBen);
  ASSERT_TRUE(anna.resultOfClient() && ben.resultOfClient());
  EXPECT_EQ(anna.resultOfClient()->mp_icard_scoreGained.size(), 2u);
  // Anna chose no MVP, so hers is the quarterback in slot 0.
  EXPECT_TRUE(anna.resultOfClient()->modelhand[0].fIsMVP && ben.resultOfClient()->modelhand[4].fIsMVP);
  auto scoresIn = [](const GameSync& sync) {
    std::map<int32_t, int32_t> scores;
    for (const auto& result : sync.rgFinalResult) {
      int32_t sum = 0;
      for (int32_t icard = 0; icard < cCardsInHand; ++icard) sum += result.modelhand[icard].scoreTotalValue;
      EXPECT_EQ(sum, result.scoreHand);
      scores[result.seat.userID] = sum;
    }
    return scores;
  };
  // Compared by user, since each client gets its own result first and the lists differ in order.
  EXPECT_EQ(scoresIn(anna), scoresIn(ben));
  EXPECT_EQ(at.world.player(kBen).coins(), 20'000 - kStake + int64_t(ben.resultOfClient()->coinsWon));

  // A claim of the jackpot brings nothing. The table waits for the slower client, but not forever.
  int64_t coins = at.world.player(kAnna).coins();
  at.ask(kAnna, fivecarddraft::SreqAwardJackpot(1e6, true).msg);
  EXPECT_EQ(at.world.player(kAnna).coins(), coins);
  // Anna reports all her steps and Ben none, so the recap is held back at first. Later Ben alone
  // is sent away and round 2 begins.
  for (MsgTag msgtag : {Msg::kCustomMessagePostGameReady, Msg::kCustomMessageJackpotCompleteReady,
                        Msg::kCustomMessageActivateRoundRecapWidget, Msg::kCustomMessageRoundRecapReady}) {
    tell(kAnna, msgtag);
  }
  at.pass(10);
  EXPECT_EQ(count(kAnna, Msg::kCustomMessageStartRoundRecap), 0u);
  at.pass(95);
  EXPECT_EQ(std::pair(count(kAnna, Msg::kCustomMessageKickPlayer), count(kBen, Msg::kCustomMessageKickPlayer)),
            std::pair(size_t(0), size_t(1)));
  EXPECT_EQ(seenBy(kAnna).iRound, 2);
}

}  // namespace draftTableTest_cpp
}  // namespace standin::draft
