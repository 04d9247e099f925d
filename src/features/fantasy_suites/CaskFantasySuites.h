#pragma once

#include "app/component_factory/Cask.h"
#include "features/fantasy_suites/DialogFantasySuites.h"
#include "features/fantasy_suites/MavFantasySuites.h"

namespace fantasy_suites {

struct CaskFantasySuites : CaskFor<MavFantasySuites, DialogFantasySuites> {
  CaskFantasySuites() : CaskFor({"features/fantasy_suites/manifest"}) {}
};

}  // namespace fantasy_suites
