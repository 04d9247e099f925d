#include "games/slotmachine/server/SreqSlotMachine.h"

#include <gtest/gtest.h>

#include "standin/slots/Dealer.h"

namespace slotmachine {

TEST(SlotMessages, aSpinThatCannotBeShownKeepsItsWinnings) {
  const ConfigSlotMachine& config = ConfigSlotMachine::fromKey("cat_party");
  struct Case {
    const char* stFault;
    void (*spoil)(DataSpinResult& result);
    std::size_t clineLeft;
  };
  const Case cases[] = {
      {"", [](DataSpinResult&) {}, 1},
      {"board", [](DataSpinResult& result) { result.boards[0][2][1] = KposType(200); }, 0},
      {"board", [](DataSpinResult& result) { result.boards[0][2][1] = KposType::L; }, 0},
      {"board", [](DataSpinResult& result) { result.boards[0][4].pop_back(); }, 0},
      {"board", [](DataSpinResult& result) { result.boards[0][4].push_back(KposType::Ten); }, 0},
      {"board", [](DataSpinResult& result) { result.boards.clear(); }, 0},
      {"line", [](DataSpinResult& result) { result.winningPaylines[0].id = 50; }, 0},
      {"line", [](DataSpinResult& result) { result.winningPaylines[0].id = -1; }, 0},
      {"line", [](DataSpinResult& result) { result.winningPaylines[0].patternLength = 6; }, 0},
      {"cell", [](DataSpinResult& result) { result.winningScatters[0].positions[0].irow = 4; }, 1},
      {"transfers",
       [](DataSpinResult& result) {
         result.transferringReels.push_back({2, 1});
       },
       1},
  };
  for (const Case& each : cases) {
    DataSpinResult sent = DataSpinResult::placeholder(config);
    sent.winningPaylines.push_back({7, 5, KposType::Ten, DataPayout(300)});
    sent.winningScatters.push_back({{{1, 3}}, DataPayout(40)});
    each.spoil(sent);
    MessageBody answer = MessageBody::makeBody(Tag::kTagSpin);
    standin::writeSpin(answer, sent);

    DataSpinResult read = readSpinResult(answer.getChild(0), config);
    std::string stFaults = read.fitTo(config);
    EXPECT_TRUE(*each.stFault ? stFaults.find(each.stFault) != stFaults.npos : stFaults.empty()) << stFaults;
    EXPECT_EQ(read.winnings().getCoinsAndJackpot(), 340);
    EXPECT_EQ(read.winningPaylines.size(), each.clineLeft);
    EXPECT_EQ(read.fitTo(config), "");
  }
}

TEST(SlotMessages, aBonusHasSeedsAndAMultiplierOnlyIfTheyAreSent) {
  MessageBody body = MessageBody::makeBody(Tag::kTagSpin);
  body.addInteger(Tag::kTagStatus, 0);
  body.addInteger(Tag::kTagAction, 2);
  body.addLong(Tag::kDBLongCoins, Long::fromInt(500));
  EXPECT_EQ(BonusGameResult(body).multiplier, 1);
  EXPECT_TRUE(BonusGameResult(body).seeds.empty());
  for (const auto& [st, seeds] : {std::pair<const char*, std::vector<int32_t>>{"[3, 0, 12]", {3, 0, 12}}, {"[]", {}}}) {
    body.addString(Tag::kDBItemSeed, st);
    EXPECT_EQ(BonusGameResult(body).seeds, seeds);
  }
}

}  // namespace slotmachine
