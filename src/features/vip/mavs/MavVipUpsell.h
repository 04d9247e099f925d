#pragma once

#include <string>

#include "app/startup/MavOnboard.h"
#include "core/display_strings/FString.h"

namespace vip {

using namespace app;

struct SretvalResidentCashBack;

// Invites a player to become VIP, or a VIP to become Elite. This happens at random, and at most once a day on a device.
class MavVipUpsell : public MavOnboard {
 public:
  explicit MavVipUpsell(Autocleaner* owner, const Callback<void(bool)>& functionShouldShow = nullptr,
                        const Callback<void()>& functionOnboardComplete = nullptr,
                        const Callback<void()>& showPaymentCenterAsOnboardingTask = nullptr);

  const bool fVip;
  PROPERTY(FString, stError)
  // When it is set, the members below are final.
  PROPERTY(bool, fReady)
  // The cash back of the membership that is offered; 0 if it is unknown.
  double coinsReward = 0;
  FString nameCharm;
  std::string urlCharm;
  // Whether the charm of the month is shown in place of the coins.
  bool fUpsellCharm = false;

  COMMAND(command_upgrade)

 private:
  void onStatus(const SretvalResidentCashBack& sretval);
  void decide();

  const Callback<void()> m_showPaymentCenterAsOnboardingTask;
};

}  // namespace vip
