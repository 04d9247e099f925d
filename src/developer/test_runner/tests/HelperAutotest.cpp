/*
 * Holds the table of self-checks and makes an Autotest from each row. A row joins a name and a
 * description to the coroutine function that Autotest::run() awaits when the check is started.
 * Building the list therefore runs no check.
 */
#include "developer/test_runner/tests/HelperAutotest.h"

namespace developer {

std::vector<Ref<Autotest>> HelperAutotest::buildAll(Autocleaner* autocleanerParent, MavShellZV* mavShell) {
  // The order here is the order of the list that MavTestRunner shows. The name also appears in the
  // log when a check ends. Autotest copies the row but not the text behind its pointers, which
  // must therefore last as long as the program, as these literals do.
  static constexpr Autotest::Row kRows[] = {
      {"Launch Dezuz Oveze", "Sits down at that machine.", &AutotestLaunchDezuzOveze},
      {"Screen Shot", "Takes a photo with the camera.", &AutotestScreenShot},
      {"Equip Charms", "Takes each charm off and puts it on, or the other way round.", &AutotestActionsEquipCharms},
      {"Buy Party Favor", "Treats the room to the cheapest favor.", &AutotestActionsBuyPartyFavor},
      {"Buy Charm", "Buys the cheapest charm on offer, and wears it.", &AutotestActionsBuyCharm},
      {"Screen Shot Hotel Rooms", "Photographs the suite on each unlocked floor.", &AutotestScreenShotHotelRooms},
      {"Buy All Outfits", "Buys each outfit of the store that the player may buy.", &AutotestBuyAllOutfits},
      {"Equip Each Item", "Puts on all clothes that the player owns, one by one.", &AutotestEquipEachItem},
      {"Take Max Photos", "Takes enough photos to fill an album.", &AutotestTakeMaxPhotos},
      {"Fill Condo", "Invites all friends who are online to the suite.", &AutotestFillCondo},
      {"Create And Fill Party", "Schedules a party and invites guests.", &AutotestCreateAndFillParty},
      {"Open All Slots", "Sits down at every machine that the player may play.", &AutotestOpenAllSlots},
      {"Setting Navigation", "Opens each tab and form of the settings.", &AutotestSettingNavigation},
      {"Create Active Room", "Brings friends to the dance club, chats and dances.", &AutotestCreateActiveRoom},
      {"Create A Day's Parties", "Schedules a party for each hour of a day.", &AutotestCreateADaysParties},
      {"Photograph Each Outfit", "Wears each saved outfit for a photo.", &AutotestPhotographEachOutfit},
      {"Brannock", "Enters the lobby of the football game.", &AutotestBrannock},
  };
  std::vector<Ref<Autotest>> rgautotest;
  // All of them share the one parent and the one shell, so they are meant to run one at a time.
  for (const Autotest::Row& row : kRows) rgautotest.push_back(make<Autotest>(autocleanerParent, mavShell, row));
  return rgautotest;
}

}  // namespace developer
