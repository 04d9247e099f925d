/*
 * Ties MavUniversity to DialogUniversity as one component and names the asset manifest that the
 * component needs.
 */
#pragma once

#include "app/component_factory/Cask.h"
#include "features/university/DialogUniversity.h"
#include "features/university/MavUniversity.h"

namespace university {

struct CaskUniversity : CaskFor<MavUniversity, DialogUniversity> {
  CaskUniversity() : CaskFor({"features/video_tutorials_zvu/manifest"}) {}
};

}  // namespace university
