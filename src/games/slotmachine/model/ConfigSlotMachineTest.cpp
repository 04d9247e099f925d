/*
 * Checks the table of machines against the rules that other code builds on: distinct game ids,
 * agreement with the catalogue, a layout without overlaps, and lines that differ and reach all
 * rows. The matching of symbols along a line is tested with boards made by hand. Most loops run
 * over the whole table, so a new machine is covered as soon as it is in there, and the key in the
 * message tells which one failed.
 */
#include "games/slotmachine/model/ConfigSlotMachine.h"

#include <gtest/gtest.h>
#include <tuple>

#include <set>

#include "app/place_navigation/model/KgameCorvella.h"
#include "games/slotmachine/model/Layout.h"
#include "testing/Log.h"

namespace slotmachine {

TEST(SlotRecords, allAreThereAndAgreeWithTheCatalogue) {
  std::set<int32_t> gameids;
  for (const ConfigSlotMachine& config : ConfigSlotMachine::all()) {
    // The insertion reports false for an id that an earlier machine has.
    EXPECT_TRUE(gameids.insert(config.gameID).second) << config.key;
    for (int ireel = 0; ireel < kReels; ++ireel) {
      // Compares two conditions: the mascot has to end the strip of its own reel, and no other
      // reel may end with it. With a `pelloraReel` of -1 no strip may.
      EXPECT_EQ(config.positions[ireel].back().posType == KposType::Pellora, ireel == config.pelloraReel) << config.key;
    }
  }
  for (const app::DefGame* defGame : app::KgameCorvella::Slots::rgdefAll()) {
    if (defGame->url.find('/') != std::string::npos) continue;  // has a place of its own
    EXPECT_EQ(ConfigSlotMachine::fromKey(defGame->url).gameID, defGame->gameid);
  }
  testing::Log log;
  EXPECT_EQ(ConfigSlotMachine::fromKey("forgotten").key, "space_girls");
  EXPECT_TRUE(log.took("No machine has the key forgotten"));
  // This machine names a folder that differs from its key.
  EXPECT_EQ(ConfigSlotMachine::fromKey("quad_slot").textureBasePath(), "games/slotmachines/gone_fishing");
  EXPECT_TRUE(ConfigSlotMachine::fromKey("cat_party").jackpotToastKey().ends_with(".jackpot.catparty"));
}

TEST(SlotRecords, nothingThatIsReadOrPressedOverlapsOrLeavesTheFrame) {
  for (const ConfigSlotMachine& config : ConfigSlotMachine::all()) {
    Layout layout(config);
    // The frame's lower edge lies on the deck.
    Rect framed = layout.rcCabinet, back{50, 50, 130, 130}, jackpot{1040, Layout::yTopBar, 800, 100};
    framed.height = layout.rcReels.bottom() - framed.y;
    std::vector<Rect> parts{framed,
                            back,
                            jackpot,
                            layout.rcTitle,
                            layout.rcSymbols,
                            layout.rcSpin,
                            layout.rcAutoSpin,
                            layout.rcBetDown,
                            layout.rcBetUp,
                            layout.rcPayTable};
    for (Rect number : {layout.rcBank, layout.rcBet, layout.rcWinnings}) {
      EXPECT_GE(number.width, 280) << config.key;
      // The caption's height belongs to the number, so nothing may cover the caption either.
      number.height += Layout::heightCaption;
      parts.push_back(number);
    }
    for (std::size_t i = 0; i < parts.size(); ++i) {
      EXPECT_FALSE(parts[i].fEmpty()) << config.key << " " << i;
      // The union with the frame only stays equal to the frame if the part lies completely inside.
      EXPECT_TRUE(Layout::rcFrame.united(parts[i]) == Layout::rcFrame) << config.key << " " << i;
      for (std::size_t j = 0; j < i; ++j) {
        EXPECT_TRUE(parts[i].intersection(parts[j]).fEmpty()) << config.key << " " << j << " " << i;
      }
    }
  }
}

TEST(SlotPaylines, differAndCoverEveryCell) {
  for (const ConfigSlotMachine& config : ConfigSlotMachine::all()) {
    // Equal lines collapse in the set, so a duplicate makes the count below too small.
    std::set<Payline> lines(config.paylines.begin(), config.paylines.end());
    EXPECT_EQ(std::ssize(lines) * config.numReelSets, config.numPaylines) << config.key;
    for (int ireel = 0; ireel < kReels; ++ireel) {
      std::set<int> rows;
      for (const Payline& line : lines) rows.insert(line[ireel]);
      EXPECT_EQ(std::ssize(rows), config.numVisiblePositions[ireel]) << config.key;
    }
  }
}

TEST(SlotPaylines, runFromTheLeftWithWildForOrdinarySymbols) {
  using enum KposType;
  // A Wild stands for B or Queen, even at the start of the line, but not for Jackpot: that row
  // ends after 2 reels. A Wild before a Scatter counts as a Wild alone, with length 1.
  const std::tuple<Column, KposType, int> cases[] = {
      {{King, King, King, Ace, King}, King, 3},     {{B, Wild, B, Wild, Wild}, B, 5},
      {{Ten, Ace, Ace, Ace, Ace}, Ten, 1},          {{Jackpot, Jackpot, Wild, Jackpot, Jackpot}, Jackpot, 2},
      {{Wild, Wild, Queen, Queen, Jack}, Queen, 4}, {{Wild, Scatter, Scatter, Ten, Ten}, Wild, 1},
  };
  for (const auto& [line, kpos, creel] : cases) {
    Board board;
    // Makes a column of a single cell for each reel, so the board has just one row.
    for (KposType each : line) board.push_back({each});
    Match match = matchOf(board, {});
    EXPECT_EQ(std::pair(match.kpos, match.creel), std::pair(kpos, creel));
  }
}

}  // namespace slotmachine
