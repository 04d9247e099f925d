#include <gtest/gtest.h>

#include "platform/storage/Folder.h"
#include "standin/World.h"
#include "standin/items/Clothes.h"

namespace standin {

TEST(Guests, areDressedAgainAfterTheServersHaveEndedWhileTheySwam) {
  platform::TemporaryFolders folders;
  const Options options{.stFolderData = folders.data.path()};
  using Paths = std::vector<std::string>;
  auto worn = [](World& world) {
    return std::vector<Paths>{designOf(world.simulated(101)).rgstPath, designOf(world.simulated(102)).rgstPath};
  };
  std::vector<Paths> wornBefore;
  {
    World world(options);
    dress(world.simulated(101), designOf(false, 2));  // not what she has worn first
    wornBefore = worn(world);
    for (int32_t userid : {101, 102}) world.simulated(userid).enter(world.room("poolside"));
    EXPECT_NE(worn(world), wornBefore);
    // Older servers didn't store what was taken off.
    std::erase_if(world.simulated(102).items(), [](const OwnedItem& item) { return item.status == "l"; });
    world.commit();
  }
  World world(options);
  EXPECT_EQ(worn(world), wornBefore);
}

}  // namespace standin
