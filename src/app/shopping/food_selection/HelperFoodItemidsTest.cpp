/*
 * Checks, with a small menu file written inline, how places and party themes fall back on place 0,
 * how twins replace items in safe mode, and what is reported for an unknown name or a missing
 * default menu.
 */
#include "app/shopping/food_selection/HelperFoodItemids.h"

#include <gtest/gtest.h>

#include "platform/formats/Json.h"
#include "testing/Log.h"

namespace app {

TEST(HelperFoodItemids, menusFallBackOnThatOfPlaceZero) {
  using Ids = std::vector<int32_t>;
  testing::Log log;
  platform::Json json = platform::Json::parse(R"({"party_favors": {
    "identities": [{"name": "beer", "itemid": 1}, {"name": "soda", "itemid": 2}, {"name": "pie", "itemid": 3}, {"name": "caviar", "itemid": 4}],
    "food_menus_by_place": [
      {"regular": [{"name": "beer", "safe": "soda"}, {"name": "soda"}], "elite": [{"name": "caviar"}], "places": [{"placeid": 0}]},
      {"regular": [{"name": "pie"}, {"name": "air"}], "places": [{"placeid": 7}, {"placeid": 8}]},
      {"elite": [{"name": "pie"}], "places": [{"placeid": 9}]}],
    "food_menus_by_partyset": [{"partyset_id": 7, "regular": [{"name": "caviar"}, {"name": "beer"}]}]}})");
  HelperFoodItemids menus(json, false);
  EXPECT_TRUE(log.took("Cannot find itemid for charm name: air"));
  // Place 5 isn't listed, so it gets all of place 0: beer, soda and caviar.
  EXPECT_EQ(menus.rgitemidForPlace(5), (Ids{1, 2, 4}));
  // Pie is the place's own; caviar comes from the elite list of place 0.
  EXPECT_EQ(menus.rgitemidForPlace(8), (Ids{3, 4}));
  // This menu has only elite food, and no regular food is borrowed.
  EXPECT_EQ(menus.rgitemidForPlace(9), (Ids{3}));
  EXPECT_EQ(menus.rgitemidForPartyset(7), (Ids{4, 1}));
  // Theme 8 falls back on place 0, not on place 8, whose number it shares.
  EXPECT_EQ(menus.rgitemidForPartyset(8), (Ids{1, 2, 4}));

  // Beer turns into soda, and the soda listed after it is dropped as a repeat.
  EXPECT_EQ(HelperFoodItemids(json, true).rgitemidForPlace(5), (Ids{2, 4}));
  EXPECT_TRUE(log.took("air"));
  EXPECT_EQ(HelperFoodItemids(platform::Json::object(), false).rgitemidForPlace(5), Ids());
  EXPECT_TRUE(log.took("Missing charms for default room"));
}

}  // namespace app
