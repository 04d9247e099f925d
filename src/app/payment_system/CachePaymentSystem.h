#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/payment_system/Product.h"
#include "server/server_objects/loyalty_rewards/Loyalty.h"

namespace app {

class IMobileStore;

// Everything that a payment center shows.
struct ParamsPaymentObjects {
  // Null when the products couldn't be loaded, which the text explains.
  std::optional<std::vector<Product>> rgproduct;
  std::string stError;
  Ref<Campaign> campaign;
  std::optional<Quickbuy> quickbuy;
  Ref<Loyalty> loyalty;
};

// Keeps the web server's answers about products, the campaign and the stored card until it is reset. Failures aren't
// kept.
class CachePaymentSystem {
 public:
  // Whether purchases go through a phone's store.
  static bool fMobile();
  static IMobileStore* mobilestore();

  static void resetCache();
  // Collects all that is needed. Calls back once, whatever has failed.
  static Ref<Cancellable> getPaymentObjects(Autocleaner* owner, int32_t useridPurchasingFor,
                                            const Callback<void(const ParamsPaymentObjects&)>& functionCallback);
};

}  // namespace app
