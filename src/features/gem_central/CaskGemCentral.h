/*
 * Pairs the model with its dialog; the manifest's folder is gem_center, unlike the namespace
 * gem_central.
 */
#pragma once

#include "app/component_factory/Cask.h"
#include "features/gem_central/DialogGemCentral.h"
#include "features/gem_central/MavGemCentral.h"

namespace gem_central {

struct CaskGemCentral : CaskFor<MavGemCentral, DialogGemCentral> {
  CaskGemCentral() : CaskFor({"features/gem_center/manifest"}) {}
};

}  // namespace gem_central
