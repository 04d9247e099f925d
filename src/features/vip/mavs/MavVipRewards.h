#pragma once

#include <optional>

#include "app/room_interface/Outcome.h"
#include "app/room_interface/Round.h"
#include "app/startup/MavOnboard.h"
#include "server/server_objects/currency/SreqCoinAccounts.h"

namespace vip {

using namespace app;

struct SretvalResidentCashBack;

// The cash back that can be collected. If there is none, a member is shown how much has accumulated, and when it will
// be paid.
class MavVipRewards : public MavOnboard {
 public:
  explicit MavVipRewards(Autocleaner* owner, const Callback<void(bool)>& functionShouldShow = nullptr,
                         const Callback<void()>& functionOnboardComplete = nullptr);

  const bool fBonusReady;
  // When `fReady` is set, the next three members are final. The first two are null if the server hasn't answered.
  PROPERTY(bool, fReady)
  std::optional<double> coinsReward;
  std::optional<int32_t> daysLeftUntilNextBonus;
  bool fShowDialog = false;

  PROPERTY(bool, fCollecting)
  PROPERTY(bool, fCloseDialogSuccess)
  // The result of the last attempt to collect.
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
