#pragma once

#include "app/model_view/Mav.h"
#include "server/charm_interface/Charm.h"

namespace app {

// Lets the player choose how a cracked charm is revived, or sell it instead.
class MavReviveCharm : public Mav {
 public:
  MavReviveCharm(Autocleaner* owner, Charm* charm, bool fOfferSellOption);

  const Ref<Charm> charm;
  const bool fOfferSellOption;
  // The ways to revive the charm. None of them leaves it with fewer stars.
  const std::vector<Revive>& rgrevive() const { return m_rgrevive; }
  bool fRecommended(const Revive& revive) const;

  PROPERTY(FString, stError)
  // Fires when the charm is revived, or on its way to be sold.
  const Trig trig_success = trigNext();

  void doRevive(const Revive& revive);
  COMMAND(command_clearError)
  COMMAND(command_sellCharm)

 private:
  void onRevived(Kserror kserror);
  void doGemError();

  std::vector<Revive> m_rgrevive;
};

}  // namespace app
