/*
 * Connects the gift store's model and dialog with the manifests they need, and opens the store for
 * Pcache::playerMe() when no other player is given.
 */
#pragma once

#include "app/component_factory/Cask.h"
#include "features/gift_store/DialogGiftStore.h"
#include "features/gift_store/MavGiftStore.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace gift_store {

struct CaskGiftStore : CaskFor<MavGiftStore, DialogGiftStore>, ComponentMavWithPlayer {
  CaskGiftStore() : CaskFor({"features/send_gift/manifest", "features/party_favors_tray/manifest"}) {}

  Ref<Mav> buildMav(Autocleaner* owner) override { return buildMavWithPlayer(owner, Pcache::playerMe()); }
  Ref<Mav> buildMavWithPlayer(Autocleaner* owner, Player* player) override { return make<MavGiftStore>(owner, player); }
};

}  // namespace gift_store
