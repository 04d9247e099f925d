/*
 * Pairs the outfit store's model with its dialog. Without a given player the model is built for
 * the signed-in one, by the same method that serves any other player.
 */
#pragma once

#include "app/component_factory/Cask.h"
#include "features/outfit_store/mavs/MavOutfitStore.h"
#include "features/outfit_store/views/DialogOutfitStore.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace outfit_store {

struct CaskOutfitStore : CaskFor<MavOutfitStore, DialogOutfitStore>, ComponentMavWithPlayer {
  CaskOutfitStore() : CaskFor({"store/manifest"}) {}

  Ref<Mav> buildMav(Autocleaner* owner) override { return buildMavWithPlayer(owner, Pcache::playerMe()); }
  Ref<Mav> buildMavWithPlayer(Autocleaner* owner, Player* player) override {
    return make<MavOutfitStore>(owner, player);
  }
};

}  // namespace outfit_store
