#include "server/server_objects/Cache.h"

namespace server {

// Never freed, since whatever ends last may still use a cache.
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
