/*
 * Pairs the store's model with its dialog, whose band and icons have names under
 * features/party_favors_tray.
 */
#pragma once

#include "app/component_factory/Cask.h"
#include "features/food_store/DialogFoodStore.h"
#include "features/food_store/MavFoodStore.h"

namespace food_store {

struct CaskFoodStore : CaskFor<MavFoodStore, DialogFoodStore> {
  CaskFoodStore() : CaskFor({"store/manifest", "features/party_favors_tray/manifest"}) {}
};

}  // namespace food_store
