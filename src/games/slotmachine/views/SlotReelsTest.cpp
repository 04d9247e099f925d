#include "games/slotmachine/views/SlotReels.h"

#include <gtest/gtest.h>

#include "games/slotmachine/server/SreqSlotMachine.h"
#include "games/slotmachine/views/SlotTopBar.h"
#include "standin/slots/Machine.h"
#include "testing/PlayerWithArt.h"

namespace slotmachine {
namespace slotReelsTest_cpp {

// The reel sets of a machine, on a stage.
struct Sets {
  Sets(testing::PlayerWithArt& player, std::string_view key) : player(player), config(ConfigSlotMachine::fromKey(key)) {
    ManifestTexture::load(nullptr, kTxDefaults + "/manifest", nullptr);
    ManifestTexture::load(nullptr, config.textureBasePath() + "/manifest", nullptr,
                          {.txnameOverrideSource = kTxDefaults, .txnameOverrideDest = config.textureBasePath()});
    player.settle();
    for (int iset = 0; iset < config.numReelSets; ++iset) {
      SlotReels* reels = all.emplace_back(player.show(make<SlotReels>(player.owner, config)));
      reels->triggers().add(reels->trig_lockIn, reels, {this, &Sets::onLockIn});
      reels->triggers().add(reels->trig_allStopped, reels, {this, &Sets::onStopped});
    }
    player.play();
  }
  ~Sets() {
    for (SlotReels* reels : all) reels->removeFromParent(true);
  }

  void onLockIn() { lockIns.push_back(ms); }
  void onStopped() { --cspinning; }
  void spin() {
    ms = 0, cspinning = int(all.size());
    lockIns.clear();
    for (SlotReels* reels : all) reels->spin();
  }
  void pass(int msAll, int msFrame = 10) {
    for (int end = ms + msAll; ms < end && cspinning;) ms += msFrame, player.play(msFrame);
  }

  testing::PlayerWithArt& player;
  const ConfigSlotMachine& config;
  std::vector<Ref<SlotReels>> all;
  std::vector<int> lockIns;
  int ms = 0, cspinning = 0;
};

// The test covers all five grids, and pieces that are tall or merge.
TEST(SlotReels, whatTheyShowIsWhatWasPaid) {
  testing::PlayerWithArt player;
  standin::Random random(7);
  for (const char* key : {"horns_and_halos", "airship_adventure", "rudore_millions", "millennium_city", "diamond_slot",
                          "test_slot", "quad_slot"}) {
    Sets sets(player, key);
    standin::Machine machine(sets.config);
    for (int ispin = 0; ispin < 400; ++ispin) {
      MessageBody answer = MessageBody::makeBody(Tag::kTagSpin);
      for (const DataSpinResult& dealt : machine.play(random, {1}, machine.drawLuck(random, {1}))) {
        standin::writeSpin(answer, dealt);
      }
      for (const MessageBody& spin : answer.getChildren()) {
        DataSpinResult result = readSpinResult(spin, sets.config);
        ASSERT_EQ(result.fitTo(sets.config), "");
        sets.spin();
        sets.pass(random.nextIntRange(300), 70);
        for (std::size_t iset = 0; iset < sets.all.size(); ++iset) {
          sets.all[iset]->hideWildReel();
          sets.all[iset]->stopOn(result.boards[iset], SlotReels::kFree);
          if (ispin % 3) sets.all[iset]->forceQuickStop();
        }
        sets.pass(5000, 30 + random.nextIntRange(300));
        for (DataTransferringReel transfer : result.transferringReels) {
          sets.all[transfer.isetTo]->showWildReel(transfer.ireel);
        }

        double paid = 0, shown = 0;
        for (const DataPayline& line : result.winningPaylines) paid += line.winnings.getCoinsAndJackpot();
        for (SlotReels* reels : sets.all) {
          Board board = reels->board();
          for (const Payline& payline : sets.config.paylines) shown += machine.paytable.of(matchOf(board, payline));
        }
        ASSERT_EQ(std::pair(sets.cspinning, shown), std::pair(0, paid)) << key << " " << ispin;
      }
    }
  }
}

TEST(SlotReels, stopInTurnLaterInSuspenseAndAtOnceWhenAsked) {
  testing::PlayerWithArt player;
  Sets sets(player, "cat_party");
  Board plain = DataSpinResult::placeholder(sets.config).boards[0], exciting = plain;
  exciting[0][1] = exciting[2][3] = KposType::Scatter;
  struct Case {
    const Board& board;
    int msAnswer;
    bool fStop;
    std::vector<int> lockIns;
  };
  for (const Case& each :
       {Case{plain, 20, false, {900, 1150, 1400, 1650, 1900}}, Case{exciting, 20, false, {900, 1150, 1400, 2650, 2900}},
        Case{plain, 3000, false, {3250, 3500, 3750, 4000, 4250}},
        Case{exciting, 500, true, {610, 630, 645, 660, 680}}}) {
    sets.spin();
    if (each.fStop) sets.all[0]->forceQuickStop();
    sets.pass(each.msAnswer);
    sets.all[0]->stopOn(each.board);
    sets.pass(5000);
    ASSERT_EQ(sets.lockIns.size(), each.lockIns.size());
    for (int i = 0; i < kReels; ++i) EXPECT_NEAR(sets.lockIns[i], each.lockIns[i], 12) << each.msAnswer;
    EXPECT_EQ(sets.all[0]->board(), each.board);
  }
}

TEST(SlotTopBar, writesTheTimeLeft) {
  for (auto [ms, st] :
       {std::pair{3'725'000., "01:02:05"}, {999, "00:00:00"}, {-5000, "00:00:00"}, {3.6e8, "100:00:00"}}) {
    EXPECT_EQ(SlotTopBar::formatTime(ms), st);
  }
}

}  // namespace slotReelsTest_cpp
}  // namespace slotmachine
