/*
 * Checks the draft's model without a table or server: shortened names and amounts, team lookup,
 * the colours of matching cards, and the reading of a state message with bad values. The colour
 * test steps through one MatchColors object, so its checks depend on their order. The last test
 * builds its message by hand and changes the player's seat for a second reading.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "games/fivecarddraft/model/Common.h"
#include "games/fivecarddraft/model/GameSync.h"
#include "games/fivecarddraft/model/MatchColors.h"
#include "games/fivecarddraft/model/TeamColors.h"
#include "testing/Log.h"

namespace fivecarddraft {
namespace draftModelTest_cpp {

TEST(DraftCommon, cutsAmountsAndNames) {
  for (auto [coins, st] : {std::pair{999'999., "999,999"},
                           {1e6, "1M"},
                           {1'999'999., "1.9M"},
                           {999'999'999., "999.9M"},
                           {1e9, "1B"},
                           {1'990'000'000., "1.9B"}}) {
    EXPECT_EQ(Common::abbreviateCurrency(coins), st);
  }
  // A raised limit keeps amounts below it in full, although this one is over a million.
  EXPECT_EQ(Common::abbreviateCurrency(9'999'999, 1e7), "9,999,999");
  for (auto [stFull, st] : {std::pair{"Abel Dray", "A. Dray"},
                            {"Abel Van Dray", "A. Van Dray"},
                            {"Abel J. Dray", "A. Dray"},
                            {"Émile Dray", "Émile Dray"},
                            {"Dray", "Dray"},
                            {"", ""}}) {
    EXPECT_EQ(Common::shortName(stFull), st);
  }
}

TEST(DraftTeamColors, findsATeamByItsLastWord) {
  for (const TeamColorEntry& entry : TeamColors::getAllTeamColors()) {
    EXPECT_EQ(TeamColors::getTeamColors(entry.stFullTeamName), &entry.rgcolor) << entry.stFullTeamName;
  }
  EXPECT_EQ(*TeamColors::getTeamColors("CHIEFS"), (std::vector<uint32_t>{0xB20032, 0xF2C800}));
  // A team's word counts only at the end, so "Chiefs of Staff" finds nothing.
  for (const char* st : {"", "Chiefs of Staff"}) EXPECT_EQ(TeamColors::getTeamColors(st), nullptr);
}

TEST(DraftMatchColors, showAsTheCardsTurnAndLastIntoTheMVPRound) {
  auto handOf = [](std::string_view stTeams) {
    ModelHand hand;
    for (int32_t icard = 0; icard < cCardsInHand; ++icard) hand[icard].stTeam = stTeams[icard];
    return hand;
  };
  MatchColors colors;
  // Gives one character per slot, the player's five cards first and then the pool's: the colour's
  // index in the palette, or a dot for a colour that isn't in it.
  auto shown = [&] {
    std::string st;
    for (int32_t icard = 0; icard < 2 * cCardsInHand; ++icard) {
      auto found = std::ranges::find(MatchColors::kPalette, colors.colorOf(icard));
      st += found == MatchColors::kPalette.end() ? '.' : char('0' + (found - MatchColors::kPalette.begin()));
    }
    return st;
  };
  ModelHand pool = handOf("efgbh");
  colors.setupMatchingTeams(handOf("abacd"), &pool);
  // Team a is in slots 0 and 2, so its pair shows once card 2 is up. Team b is in slot 1 and in
  // the pool's slot 8, and is expected with card 9. The other teams have no match.
  for (auto [icard, st] : {std::pair{1, ".........."}, {2, "0.0......."}, {7, "0.0......."}, {9, "010.....1."}}) {
    colors.showMatchingTeamColors(icard);
    EXPECT_EQ(shown(), st) << icard;
  }
  // Now b matches within the hand, in slots 1 and 3, and must keep colour 1 although a no longer
  // has a pair. Without a pool, e in slot 0 matches nothing.
  colors.setupMatchingTeams(handOf("ebabd"), nullptr);
  colors.showMatchingTeamColors(4);
  EXPECT_EQ(shown(), ".1.1......");
}

TEST(DraftGameSync, makesBadResultsHarmless) {
  testing::Log log;
  MessageBody body = MessageBody::makeBody(0);
  body.addInteger(Tag::kTagGameState, 77);
  body.addInteger(Tag::kTagMaxPlayers, 2'000'000'000);
  body.addInteger(Tag::kDBPosition, 3);
  body.addInteger(Field::kCustomTagActionTaken, kActionGameEnded);
  for (int32_t iseat : {4, 3, 1, 0}) {
    MessageBody player = body.createChild(Field::kCustomTagActivePlayer);
    player.addInteger(Tag::kDBNumber, iseat);
    player.addInteger(Tag::kTagMark, 5);
  }
  MessageBody action = body.createChild(Field::kCustomTagActionTaken);
  // Seat 2 has left, the player's own prize is negative, and there are two surplus values.
  for (int32_t value : {0, 900, 50, 1, 2, 500, 45, 2, 1, 400, 40, 3, 3, -7, 30, 4, 4, 0, 20, 5, 4, 4}) {
    action.createChild(Tag::kTagDetails).addLong(Tag::kDBNumber, Long::fromInt(value));
  }

  GameSync sync = GameSync::read(body);
  std::vector<int32_t> seats;
  for (const ResultInfo& result : sync.rgFinalResult) seats.push_back(result.seat.iSeatIndex);
  // The groups name seats 0, 2, 1, 3 and 4. Seat 2 is skipped for want of a player, and the
  // client's seat 3 changes places with seat 0 at the front.
  EXPECT_EQ(seats, (std::vector{3, 1, 0, 4}));
  ASSERT_TRUE(sync.resultOfClient());
  EXPECT_EQ(sync.resultOfClient()->coinsWon, 0);
  EXPECT_FALSE(sync.icardMVP);
  EXPECT_LE(sync.iState, cStateRoundRecap);
  EXPECT_LE(sync.cMaxPlayers, 10);
  EXPECT_TRUE(log.took("The results have 22 values"));

  // Seat 2 has values but no player, so the client has no result although others do.
  body.addInteger(Tag::kDBPosition, 2);
  EXPECT_FALSE(GameSync::read(body).resultOfClient());
  while (log.took("Missing field")) continue;
}

}  // namespace draftModelTest_cpp
}  // namespace fivecarddraft
