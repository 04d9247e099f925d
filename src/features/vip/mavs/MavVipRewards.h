#pragma once

#include <optional>

#include "app/room_interface/Outcome.h"
#include "app/room_interface/Round.h"
#include "app/startup/MavOnboard.h"
#include "server/server_objects/currency/SreqCoinAccounts.h"

namespace vip {

using namespace app;

struct SretvalResidentCashBack;

// The cash back that waits to be collected; or, for a member, what has gathered and when it is due.
class MavVipRewards : public MavOnboard {
 public:
  explicit MavVipRewards(Autocleaner* owner, const Callback<void(bool)>& functionShouldShow = nullptr,
                         const Callback<void()>& functionOnboardComplete = nullptr);

  const bool fBonusReady;
  // The following three are final once this is set. Without the server's word the first two are unknown.
  PROPERTY(bool, fReady)
  std::optional<double> coinsReward;
  std::optional<int32_t> daysLeftUntilNextBonus;
  bool fShowDialog = false;

  PROPERTY(bool, fCollecting)
  PROPERTY(bool, fCloseDialogSuccess)
  // Of the last try to collect.
  PROPERTY(std::optional<Kserror>, kserror)

  COMMAND(command_giveVipReward)

 private:
  void onStatus(const SretvalResidentCashBack& sretval);
  void decide();
  void onCollected(const SretvalCoinAccounts& sretval);
  void onKnown();
  void fail(Kserror kserrorCollect);

  const Ref<Round> m_round = make<Round>(this, "VIP Rewards received");
};

}  // namespace vip
