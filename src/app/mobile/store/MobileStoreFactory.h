#pragma once

#include "app/mobile/store/MobileStore.h"

namespace app {

class MobileStoreFactory {
 public:
  // The adapter for this device's store. Throws where there is none.
  static Ref<IMobileStore> create();
};

// The store of a desktop that imitates a phone: it opens orders, and takes no money.
class FakeMobileStore : public IMobileStore {
 public:
  // Switches for developers, which let each step fail.
  inline static bool fFailInit = false, fFailProductListLoad = false, fFailPurchase = false, fFailFulfillment = false;

 private:
  void nativeInit() override;
  void nativePopulate() override;
  void nativePurchase(const MobileProduct& prod, const std::string& stOrderId) override;
  int32_t idPayment() const override { return 43; }
  void onStarted();
  void onPaid(const MobileProduct& prod, const std::string& stOrderId);
};

}  // namespace app
