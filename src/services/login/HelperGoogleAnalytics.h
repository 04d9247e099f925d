#pragma once

#include <cstdint>

#include "core/data_structures/Kenum.h"

namespace services {

// The events that are reported for analytics.
class Kgoogleanalytics : public TableRow<Kgoogleanalytics> {
 public:
  static const Kgoogleanalytics SignUpView, SignUpAttempt, SignUpSuccess, WonCoins, SpentCoins, BoughtGems, SpentGems,
      GoToPlace, PaymentDialogShown_Resident, PaymentDialogShown_Gems, PaymentDialogShown_Gift,
      PaymentDialogShown_IgnoreCountry, PaymentDialogCheckout, GlazeDriver, GlazeInit, GlazeFallback, GlazeFailure,
      Heartbeat;

  std::string_view stAction() const { return valueBase(); }

 private:
  using TableRow::TableRow;
};

// Reports events to the analytics service. Nobody waits for the answers, and failures are ignored. A random id that is
// kept on the device connects its events; it tells nothing about the player.
class HelperGoogleAnalytics {
 public:
  static void track(const Kgoogleanalytics* kgoogleanalytics, std::string_view stLabel = {},
                    std::string_view stValue = {});
  // For rare events, which are counted in a separate account.
  static void trackLowVolume(const Kgoogleanalytics* kgoogleanalytics, std::string_view stLabel = {},
                             std::string_view stValue = {});

  // The signed-in player's user id, which is reported with all later events. The player cache sets it.
  inline static int32_t useridMe = 0;
};

}  // namespace services
