/*
 * Declares the interface that builds a Mav from a party bouncer's answer, for an implementation
 * elsewhere.
 */
#pragma once

#include "app/component_factory/Component.h"

namespace server {
struct SretvalPartyBouncer;
}

namespace app {

class ComponentMavPartyBouncer : public virtual Component {
 public:
  virtual Ref<Mav> buildMavPartyBouncer(Autocleaner* autocleanerParent, const SretvalPartyBouncer& sretval) = 0;
};

}  // namespace app
