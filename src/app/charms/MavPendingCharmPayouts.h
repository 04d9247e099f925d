#pragma once

#include <vector>

#include "app/model_view/Mav.h"
#include "server/charm_interface/Charm.h"

namespace server {
struct ServerpushTotemReward;
}

namespace app {

// Holds back what the charms have earned with a bet, until the game has shown the result and calls
// `Linkshell::instance().doCharmPayouts()`. Then the charms pay one after the other. The payouts of a charm keep their
// order.
class MavPendingCharmPayouts : public Mav {
 public:
  static constexpr int32_t dtickPayoutSpacing = 1000;

  explicit MavPendingCharmPayouts(Autocleaner* owner);

  ACCESSOR(int32_t, ccharmpayout)
  COMMAND(command_doCharmPayouts)

 private:
  struct Pending : Charmpayout {
    bool fDue = false;
  };

  void onReward(const ServerpushTotemReward& serverpush);
  void payNext();
  void pay(std::size_t ipending);

  std::vector<Pending> m_rgpending;
  bool m_fPaying = false;
};

}  // namespace app
