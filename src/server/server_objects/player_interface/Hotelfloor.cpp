/*
 * Loads the hotel's floors from one XML file into a list and answers questions from it. `init`
 * starts the load, `onFile` filters, sorts and numbers the floors, and `fLoaded` then lets the
 * callers of `waitForInit` through. The searches walk the list from the lowest floor up and rely
 * on that order.
 */
#include "server/server_objects/player_interface/Hotelfloor.h"

#include <algorithm>

#include "base/Error.h"
#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "platform/formats/Xml.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/loyalty_rewards/Loyalty.h"
#include "services/game_context/Kcorvella.h"
#include "services/game_context/URLs.h"
#include "services/loading/Qloadmgr.h"

namespace server {

namespace hotelfloor_cpp {

using platform::Xml;

struct Floors : Cache<Floors> {
  void onFile(const KeptCallback<void()>& functionComplete, const Xml& xml) {
    // The load is over either way, so a later `init` has nothing to cancel.
    load = nullptr;
    // After a failure `fLoaded` stays false: `functionComplete` isn't called, those who wait go on
    // asking, and `init` may be called again.
    if (xml.fNone()) return Assert::check(false, "Loading error");
    std::vector<Xml> rgxml = xml.children("floor");
    if (!Future::fEnabled()) std::erase_if(rgxml, [](const Xml& floor) { return floor.attribute("future") == "true"; });
    std::ranges::stable_sort(rgxml, {}, [](const Xml& floor) { return floor.whole("dbvalue"); });
    // Levels count from 1 without gaps, whatever the ids are: floors with the ids 1, 3 and 7 get
    // the levels 1, 2 and 3.
    for (const Xml& floor : rgxml) rghotelfloor.push_back(make<Hotelfloor>(floor, int32_t(rghotelfloor.size()) + 1));
    // Set before the callback, which may already call `fromDbvalue`; that throws while this is
    // false.
    fLoaded = true;
    functionComplete.callback()();
  }

  void wait(const KeptCallback<void()>& functionCallback) { after(this, 1, {this, &Floors::test, functionCallback}); }
  void test(const KeptCallback<void()>& functionCallback) {
    fLoaded ? functionCallback.callback()() : wait(functionCallback);
  }

  bool fLoaded = false;
  Ref<Cancellable> load;
  std::vector<Ref<Hotelfloor>> rghotelfloor;
};

FString name(int32_t dbvalue) {
  std::string stkey = text("corvella_hotel.floor_name.", dbvalue);
  return LS(Kcorvella::fPellory() && LString::fKeyExists("pellory." + stkey) ? "pellory." + stkey : stkey);
}

// Cuts the folder by its length, without comparing it, so a longer `url` has to begin with it.
// "i/zv/world/hotel/80s_room" becomes "features/fantasy_suites/room/eighties_room".
std::string txnamePreview(std::string_view url) {
  url.remove_prefix(std::min(url.size(), std::string_view("i/zv/world/hotel/").size()));
  return text("features/fantasy_suites/room/", url == "80s_room" ? "eighties_room" : url);
}

}  // namespace hotelfloor_cpp

// Members are initialised in the order of their declaration, so `url` and `dbvalue` must stay
// declared before `txnamePreview` and `name`, which are made from them. Without the attributes a
// floor is visible and not in the foreground.
Hotelfloor::Hotelfloor(const platform::Xml& xml, int32_t level)
    : dbvalue(xml.whole("dbvalue")),
      level(level),
      url(xml.attribute("url")),
      txnamePreview(hotelfloor_cpp::txnamePreview(url)),
      coinRequired(xml.number("coins")),
      name(hotelfloor_cpp::name(dbvalue)),
      fForeground(xml.attribute("foreground") == "true"),
      fVisible(xml.attribute("visible") != "false"),
      loyalty(Loyalty::createFromString(xml.attribute("loyalty"))) {}

void Hotelfloor::init(const Callback<void()>& functionComplete) {
  auto* floors = hotelfloor_cpp::Floors::instance();
  if (floors->fLoaded) return Assert::check(false, "Init has already been called");
  cancelAndClear(floors->load);  // cancels the load if the start-up tries again
  floors->load = Qloadmgr::addFile(URLs::urlImage() + "i/zv/world/hotel/floors.xml",
                                   {floors, &hotelfloor_cpp::Floors::onFile, KeptCallback<void()>(functionComplete)});
}

void Hotelfloor::waitForInit(const Callback<void()>& functionCallback) {
  hotelfloor_cpp::Floors::instance()->wait(functionCallback);
}

const std::vector<Ref<Hotelfloor>>& Hotelfloor::rghotelfloor() {
  return hotelfloor_cpp::Floors::instance()->rghotelfloor;
}

const Hotelfloor* Hotelfloor::fromDbvalue(int32_t dbvalue) {
  if (!hotelfloor_cpp::Floors::instance()->fLoaded) throw Error("Not initialized");
  for (const Hotelfloor* hotelfloor : rghotelfloor()) {
    if (hotelfloor->dbvalue == dbvalue) return hotelfloor;
  }
  return nullptr;
}

const Hotelfloor* Hotelfloor::getNextUnlockedHotelfloor(const Hotelfloor* hotelfloor) {
  for (const Hotelfloor* above : rghotelfloor()) {
    if (above->fVisible && (!hotelfloor || above->level > hotelfloor->level)) return above;
  }
  return nullptr;
}

// Stops at the first floor that is hidden or too dear, so prices have to rise with the level. The
// price must be exceeded: with floors at 0, 100 and 500, a player with 100 coins gets the first.
// Null if even the lowest fails.
const Hotelfloor* Hotelfloor::getHighestFloorForCoin(double coinPlayer) {
  const Hotelfloor* highest = nullptr;
  for (const Hotelfloor* hotelfloor : rghotelfloor()) {
    if (!hotelfloor->fVisible || hotelfloor->coinRequired >= coinPlayer) break;
    highest = hotelfloor;
  }
  return highest;
}

}  // namespace server
