#pragma once

#include <string>

#include "app/startup/MavOnboard.h"
#include "core/display_strings/FString.h"

namespace vip {

using namespace app;

struct SretvalResidentCashBack;

// Invites a player to become VIP, or a VIP to become Elite: by chance, and at most once a day on a device.
class MavVipUpsell : public MavOnboard {
 public:
  explicit MavVipUpsell(Autocleaner* owner, const Callback<void(bool)>& functionShouldShow = nullptr,
                        const Callback<void()>& functionOnboardComplete = nullptr,
                        const Callback<void()>& showPaymentCenterAsOnboardingTask = nullptr);

  const bool fVip;
  PROPERTY(FString, stError)
  // The following are final once this is set.
  PROPERTY(bool, fReady)
  // The cash back of the tier that is offered; 0 when it is unknown.
  double coinsReward = 0;
  FString nameCharm;
  std::string urlCharm;
  // The month's charm is shown in place of the coins.
  bool fUpsellCharm = false;

  COMMAND(command_upgrade)

 private:
  void onStatus(const SretvalResidentCashBack& sretval);
  void decide();

  const Callback<void()> m_showPaymentCenterAsOnboardingTask;
};

}  // namespace vip
