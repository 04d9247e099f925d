#pragma once

#include "app/component_factory/Cask.h"
#include "features/create_party/mavs/MavPartyCreate.h"
#include "features/create_party/views/DialogPartyCreate.h"

namespace create_party {

struct CaskCreateParty : CaskFor<MavPartyCreate, DialogPartyCreate> {
  CaskCreateParty() : CaskFor({"features/parties/create_party/manifest"}) {}
};

}  // namespace create_party
