#include "server/server_objects/Cache.h"

namespace server {

// Never ended: whatever closes last may still ask a cache.
Autocleaner* Caches::owner() {
  struct Owner : SubscriberBase {
    Owner() : SubscriberBase(nullptr) {}
  };
  static auto& owner = *new Ref<Owner>(make<Owner>());
  return owner;
}

void Caches::reset() {
  owner()->autoclean().disposeChildren();
}

}  // namespace server
