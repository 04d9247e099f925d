/*
 * Checks the slot's two promises to the player: that the machine pays back its share of the bets,
 * and that the objects of each scene can be told apart and tapped. The first plays many spins with
 * a fixed seed, so its result is the same on each run; the second walks through all scenes of all
 * books.
 */
#include <gtest/gtest.h>

#include <set>

#include "games/slotmachine/hidden_object/model/Texts.h"
#include "standin/hidden_object/Machine.h"
#include "standin/hidden_object/Rooms.h"

namespace standin::mystery {

using slotmachine::hidden::SHOStatics;

TEST(HiddenObject, theMachineReturnsMostOfTheBets) {
  constexpr int kSpins = 60'000, kBetPerLine = 10;
  Random random(7);
  double coins = 0;
  for (int i = 0; i < kSpins; ++i) {
    // Goes through the books in turn, so that those with a shell game are included.
    int book = 1 + i % SHOStatics::MAX_BOOKS;
    Outcome outcome = play(random, book, kBetPerLine);
    coins += outcome.coins();
    ASSERT_TRUE(outcome.bonusKind != slotmachine::hidden::KbonusSHO::SHELLS || book == 3 || book == 7);
  }
  // Coins per spin, divided by the whole bet, must lie between 0.92 and 0.98.
  EXPECT_NEAR(coins / kSpins / kBetPerLine / SHOStatics::BET_NUMBER, 0.95, 0.03);
}

TEST(HiddenObject, eachSceneHasSixObjectsThatCanBeToldApartAndTapped) {
  ASSERT_EQ(std::ssize(library().cases), SHOStatics::MAX_BOOKS);
  const Rect scene{0, 0, SHOStatics::kWidthScene, SHOStatics::kHeightScene};
  for (int sceneId = 1; sceneId <= SHOStatics::MAX_BOOKS * SHOStatics::kScenesPerBook; ++sceneId) {
    std::vector<HiddenThing> things = hiddenThingsOf(sceneId);
    std::set<std::string> keys, pictures;
    for (const HiddenThing& hidden : things) {
      keys.insert(hidden.thing.key());
      pictures.insert(hidden.thing.stEmoji);
      EXPECT_TRUE(scene.contains(hidden.rc.center())) << sceneId;
      for (const HiddenThing& other : things) {
        // If an object's middle lay in another's box, a tap there could mean either.
        EXPECT_TRUE(&other == &hidden || !other.rc.contains(hidden.rc.center())) << sceneId;
      }
    }
    EXPECT_EQ(std::ssize(keys), SHOStatics::kObjectsPerScene) << sceneId;
    // Two things with different keys but the same emoji would look alike.
    EXPECT_EQ(pictures.size(), keys.size()) << sceneId;
  }
}

}  // namespace standin::mystery
