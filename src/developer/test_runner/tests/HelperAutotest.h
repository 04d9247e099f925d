/*
 * Declares the factory of the self-checks and the functions that it puts into its table. Each
 * function returns suspended Steps, so a call alone does nothing until the result is awaited. A
 * new check needs a declaration here, a definition and a row in buildAll(), since a check without
 * a row is never listed.
 */
#pragma once

#include "developer/test_runner/Autotest.h"

namespace developer {

struct HelperAutotest {
  // Makes all self-checks, in the order of their list.
  static std::vector<Ref<Autotest>> buildAll(Autocleaner* autocleanerParent, MavShellZV* mavShell);
};

// Defined in PlaceChecks.cpp.
Steps AutotestLaunchDezuzOveze(Autotest& test);
Steps AutotestOpenAllSlots(Autotest& test);
Steps AutotestScreenShotHotelRooms(Autotest& test);
Steps AutotestFillCondo(Autotest& test);
Steps AutotestCreateAndFillParty(Autotest& test);
Steps AutotestCreateADaysParties(Autotest& test);
Steps AutotestCreateActiveRoom(Autotest& test);
Steps AutotestBrannock(Autotest& test);

// Defined in ShellChecks.cpp.
Steps AutotestScreenShot(Autotest& test);
Steps AutotestTakeMaxPhotos(Autotest& test);
Steps AutotestSettingNavigation(Autotest& test);

// Defined in ItemChecks.cpp.
Steps AutotestActionsEquipCharms(Autotest& test);
Steps AutotestActionsBuyPartyFavor(Autotest& test);
Steps AutotestActionsBuyCharm(Autotest& test);
Steps AutotestBuyAllOutfits(Autotest& test);
Steps AutotestEquipEachItem(Autotest& test);
Steps AutotestPhotographEachOutfit(Autotest& test);

}  // namespace developer
