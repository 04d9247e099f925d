#include "app/shopping/food_selection/MavFoodChooser.h"

#include <gtest/gtest.h>

#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/room_interface/PlaceController.h"
#include "standin/players/Profile.h"
#include "testing/SignedIn.h"
#include "testing/WaitUntil.h"

namespace app {

TEST(MavFoodChooser, offersTheRegularFoodOfTheHostsThemeOneAtATime) {
  testing::SignedIn in;
  PlaceController::init(in.owner);
  in.servers.world.player(101).state<standin::Profile>().partyTheme = 1;
  auto mav = make<MavFoodChooser>(in.owner, false, KplaceCorvella::Condo, 101);
  ASSERT_TRUE(testing::waitUntil([&] { return in.frames.next(), bool(mav->rgmavSelectableFood()); }));
  MvectorOf_RO<MavSelectableFood>* rgmav = mav->rgmavSelectableFood();
  ASSERT_EQ(rgmav->length(), 3);

  rgmav->getAt(0)->command_select();
  rgmav->getAt(2)->command_select();
  EXPECT_FALSE(rgmav->getAt(0)->fSelected());
  rgmav->getAt(2)->command_deselect();
  EXPECT_EQ(mav->defSelected()->name.toString(), "Cupcakes");
}

TEST(MavFoodChooser, tellsAMenuThatCouldNotBeLoadedFromAnEmptyOne) {
  testing::SignedIn in({"ItemInfo 1 error:3"});
  PlaceController::init(in.owner);
  auto mav = make<MavFoodChooser>(in.owner, false, KplaceCorvella::Condo, 101);
  ASSERT_TRUE(testing::waitUntil([&] { return in.frames.next(), mav->fLoadFailed(); }));
  EXPECT_FALSE(mav->rgmavSelectableFood());
  mav->command_load();
  ASSERT_TRUE(testing::waitUntil([&] { return in.frames.next(), bool(mav->rgmavSelectableFood()); }));
  EXPECT_TRUE(!mav->fLoadFailed() && mav->rgmavSelectableFood()->length() > 0);
}

}  // namespace app
