/*
 * Ties MavCharmStore to ViewCharmStore as one component, and hands the base class the manifest of
 * party_favors_tray.
 */
#pragma once

#include "app/component_factory/Cask.h"
#include "features/charm_store/MavCharmStore.h"
#include "features/charm_store/ViewCharmStore.h"

namespace charm_store {

struct CaskCharmStore : CaskFor<MavCharmStore, ViewCharmStore> {
  CaskCharmStore() : CaskFor({"features/party_favors_tray/manifest"}) {}
};

}  // namespace charm_store
