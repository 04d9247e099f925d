/*
 * Finds the food sold in a place and delivers it as a list of item definitions. A request travels
 * through asynchronous steps: the menu file if it isn't parsed yet, the owner's record if the
 * place is a `Condo`, and then the definitions of the chosen items. Each step hands the same
 * Request to the next. The parsed menus are kept for later requests, and the two member lists are
 * shared by those who ask about the current room.
 */
#include "app/shopping/food_selection/CacheFoodForSale.h"

#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/room_interface/PlaceController.h"
#include "core/helpers/Delayer.h"
#include "platform/formats/Json.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/URLs.h"
#include "services/loading/Kloadfail.h"
#include "services/loading/Qloadmgr.h"

namespace app {

// Carries the question from step to step. `fCurrentPlace` is settled when the request is made, not
// when the answer comes.
struct CacheFoodForSale::Request : CancellableCallback<MvectorDefItem_RO*> {
  using CancellableCallback::CancellableCallback;
  const DefPlace* defPlace = nullptr;
  int32_t useridOwner = 0;
  bool fIncludeEliteFood = false, fCurrentPlace = false;
};

Ref<Cancellable> CacheFoodForSale::getFoodForCurrentPlace(Autocleaner* autocleaner, bool fIncludeEliteFood,
                                                          const Got& functionCallback) {
  // Outside a room the place is null and the owner 0, which leads to the menu of place 0 and a
  // list of the caller's own.
  const Room* room = PlaceController::instance()->roomCurrent();
  return getFoodForPlace(autocleaner, room ? room->defPlace : nullptr, room ? room->useridOwner : 0, fIncludeEliteFood,
                         functionCallback);
}

Ref<Cancellable> CacheFoodForSale::getFoodForPlace(Autocleaner* autocleaner, const DefPlace* defPlace,
                                                   int32_t useridOwner, bool fIncludeEliteFood,
                                                   const Got& functionCallback) {
  const Room* room = PlaceController::instance()->roomCurrent();
  auto request = make<Request>(autocleaner, functionCallback);
  request->defPlace = defPlace, request->useridOwner = useridOwner, request->fIncludeEliteFood = fIncludeEliteFood;
  request->fCurrentPlace = room && room->defPlace == defPlace && room->useridOwner == useridOwner;
  if (m_menus) {
    // Even with the menus at hand the search starts later, so that the caller has the returned
    // request before its callback runs.
    after(this, 1, {this, &CacheFoodForSale::findMenu, request});
  } else {
    Qloadmgr::addFile(URLs::urlCdn() + "config/charm_gifts.json", {this, &CacheFoodForSale::onFile, request},
                      {.kloadfail = Kloadfail::Error});
  }
  return request;
}

void CacheFoodForSale::onFile(Request* request, const platform::Json& json) {
  // Several requests may load the file before the first one arrives; the first usable answer fills
  // the menus and the others reuse them. After a failure they stay unset, so this request gets an
  // empty list and the next one loads again.
  if (!m_menus && !json.fNone()) m_menus.emplace(json, Kenv::current() == Kenv::CasinoZone);
  m_menus ? findMenu(request) : request->doCallback(make<MvectorDefItem>(true).get());
}

void CacheFoodForSale::findMenu(Request* request) {
  if (request->defPlace == KplaceCorvella::Condo) {
    Pcache::getPlayerFull(this, request->useridOwner, {this, &CacheFoodForSale::onOwner, request});
  } else {
    fetch(request, m_menus->rgitemidForPlace(request->defPlace ? request->defPlace->placeid : 0));
  }
}

void CacheFoodForSale::onOwner(Request* request, PlayerFull* owner) {
  // Without the owner's record the party theme is unknown, so the menu of place 0 serves instead.
  fetch(request, owner ? m_menus->rgitemidForPartyset(owner->dbvalueKpartyset()) : m_menus->rgitemidForPlace(0));
}

void CacheFoodForSale::fetch(Request* request, const std::vector<int32_t>& rgitemid) {
  CacheDefItem::getList(this, rgitemid, {this, &CacheFoodForSale::onDefs, request});
}

void CacheFoodForSale::onDefs(Request* request, MvectorDefItem_RO* rgdef) {
  // A list that isn't loaded goes to the caller unfiltered, and the shared lists keep what they
  // had.
  if (!fListLoaded(rgdef)) return request->doCallback(rgdef);
  // Works on a copy, because erasing must not alter the list that came from the item cache.
  VectorDefItemShop rgdefRegular = rgdef->vectorClone();
  std::erase_if(rgdefRegular, [](DefItemShop* def) { return def->fEliteOnlyCanBuy(); });
  // Both shared lists are loaded, whichever was asked for, so that holders of the other one follow
  // the room too.
  if (request->fCurrentPlace) {
    m_rgdefAll->load(rgdef->vectorClone());
    m_rgdefRegular->load(rgdefRegular);
    return request->doCallback(request->fIncludeEliteFood ? m_rgdefAll : m_rgdefRegular);
  }
  // Another place gets a fresh list, which leaves the shared ones to the current room.
  auto rgdefThere = make<ServerList<DefItemShop>>();
  rgdefThere->load(request->fIncludeEliteFood ? rgdef->vectorClone() : rgdefRegular);
  request->doCallback(rgdefThere);
}

}  // namespace app
