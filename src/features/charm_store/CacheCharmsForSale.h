#pragma once

#include <optional>

#include "core/helpers/Delayer.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/item_interface/CacheDefItem.h"

namespace server {
struct Sretval;
}

namespace charm_store {

using namespace app;

// The catalogue of charms, and the selection that is on offer. It changes every half hour, and is the same on all
// devices of a time zone.
class CacheCharmsForSale : public Cache<CacheCharmsForSale> {
 public:
  static constexpr std::size_t ccharmForSale = 12;

  // Gets the charms that are on offer. If the server doesn't answer the list is empty, `fKnown` stays false, and the
  // next call asks again.
  Ref<Cancellable> getCharmsForSale(Autocleaner* autocleaner,
                                    const Callback<void(const VectorDefItemShop& rgdef)>& functionCallback);
  bool fKnown() const { return m_rgdefCatalogue.has_value(); }
  static int32_t secondsUntilSelectionChanges();
  // Picks the charms for a seed: one from each price class in turn.
  static VectorDefItemShop buildRandomCharmGrouping(const VectorDefItemShop& rgdefCatalogue, int32_t seed);
  int32_t seed() const;
  int32_t dseedCheat = 0;

 private:
  using Reply = CancellableCallback<const VectorDefItemShop&>;
  void onCatalogue(Reply* reply, const Sretval& sretval);

  std::optional<VectorDefItemShop> m_rgdefCatalogue;
};

}  // namespace charm_store
