/*
 * Loads the food for the current place, publishes it or the failure as a property, and passes
 * purchases on to the shell.
 */
#include "features/food_store/MavFoodStore.h"

#include "app/shell_communication/Linkshell.h"
#include "app/shopping/food_selection/CacheFoodForSale.h"
#include "app/shopping/items/MavBuyItem.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace food_store {

MavFoodStore::MavFoodStore(Autocleaner* owner) : Mav(owner) {
  command_load();
}

void MavFoodStore::command_load() {
  // Cleared before the request, so that a new try replaces the failure display.
  fLoadFailed_(false);
  CacheFoodForSale::instance()->getFoodForCurrentPlace(this, true, {this, &MavFoodStore::onMenu});
}

void MavFoodStore::onMenu(MvectorDefItem_RO* rgdef) {
  fListLoaded(rgdef) ? rgdefForSale_(rgdef) : fLoadFailed_(true);
}

void MavFoodStore::buy(DefItemShop* def) {
  Ref<MavBuyItem> purchase = Linkshell::instance().buyItem(this, {def, Pcache::playerMe()});
  // Only success closes the store; otherwise it stays open for another choice.
  subscribeTrig(purchase, purchase->trig_success, {this, &MavFoodStore::command_close});
}

void MavFoodStore::command_close() {
  fire(trig_close);
}

}  // namespace food_store
