#pragma once

#include <cstdint>

#include "core/data_structures/Kenum.h"

namespace services {

// What is reported of a player's life: the name of each event.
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

// Reports events to the analytics service. Nobody waits for it, and what fails is forgotten. An id that is made once
// and kept on the device ties its events together; it says nothing of the player.
class HelperGoogleAnalytics {
 public:
  static void track(const Kgoogleanalytics* kgoogleanalytics, std::string_view stLabel = {},
                    std::string_view stValue = {});
  // For events that are rare enough to be counted apart from the others.
  static void trackLowVolume(const Kgoogleanalytics* kgoogleanalytics, std::string_view stLabel = {},
                             std::string_view stValue = {});

  // The signed-in player's user id. Set by the player cache once it holds his record; events tell it from then on.
  inline static int32_t useridMe = 0;
};

}  // namespace services
