#pragma once

#include "app/component_factory/Cask.h"
#include "app/parties/ComponentMavPartyBouncer.h"
#include "features/party_bouncer/DialogPartyBouncer.h"
#include "features/party_bouncer/MavPartyBouncer.h"

namespace party_bouncer {

struct CaskPartyBouncer : CaskFor<MavPartyBouncer, DialogPartyBouncer>, ComponentMavPartyBouncer {
  CaskPartyBouncer() : CaskFor({"features/parties/bouncer_dialog/manifest"}) {}

  Ref<Mav> buildMavPartyBouncer(Autocleaner* owner, const SretvalPartyBouncer& sretval) override {
    return make<MavPartyBouncer>(owner, sretval);
  }
};

}  // namespace party_bouncer
