#pragma once

#include "app/model_view/Mav.h"
#include "core/helpers/Delayer.h"
#include "server/prize_wheel/SreqSpinPrizeWheel.h"
#include "server/server_objects/loyalty_rewards/Loyalty.h"
#include "shell/daily_coins/model/ScoreDistribution.h"

namespace shell {

// One day of the streak, with its reel. The reels of the days reached hold coins that the server has paid, and that the
// client still has to add to the balance. Later ones only show what they could bring.
class MavDailySpinner : public Mav {
 public:
  MavDailySpinner(Autocleaner* owner, int32_t index, const ReelScore& score, bool fOwed);

  const int32_t index;
  const ReelScore score;
  PROPERTY_RW(bool, fStarted)
  PROPERTY_RW(bool, fStopped)

  // Adds the day's coins to the balance, unless that was done before. Disposing this object does it at the latest.
  void applyValueToPlayerCoinBalance(int32_t dtick);

 private:
  void onDispose() override;

  bool m_fOwed;
};

// A weekly giveaway, and whether the player has a ticket for it.
struct GiveawayLine {
  Date date;
  bool fQualified, fWon = false;
};

// The daily bonus. The server has decided it; the client presents it on a row of reels.
class MavDailyCoins : public Mav {
 public:
  static constexpr int32_t DTICK_STARTUP = 1400, DTICK_BETWEEN_ANIMATIONS = 800;

  // Makes a sample, whose coins are only shown.
  explicit MavDailyCoins(Autocleaner* owner);
  MavDailyCoins(Autocleaner* owner, const SretvalSpinPrizeWheel& sretval, const Callback<void()>& functionOnClose,
                bool fPaid = true);

  const SretvalSpinPrizeWheel sretval;
  // The day of the streak, from 1 to 7.
  const int32_t day;
  const std::vector<Ref<MavDailySpinner>>& rgSpinners() const { return m_rgSpinners; }
  // The giveaways, this week's first. Empty for a player who can't take part.
  std::vector<GiveawayLine> rgGiveawayLine() const;

  // Whether the last reel has stopped.
  PROPERTY(bool, fStopped)
  // Null until the server has told of a reward.
  PROPERTY(Ref<Loyalty>, loyaltyReward)
  PROPERTY(bool, fShowLoyaltyRewardsDetails)

  // Starts the reels of the days up to today, and stops them one after the other.
  COMMAND(command_spin)
  // Stops all reels that are still running.
  COMMAND(command_skip)
  COMMAND(command_close)
  COMMAND(command_showLoyaltyRewardsDetails)
  COMMAND(command_hideLoyaltyRewardsDetails)

 private:
  void onDispose() override;
  void onLoyaltyRewards(MvectorLoyalty_RO* rgloyalty);

  std::vector<Ref<MavDailySpinner>> m_rgSpinners;
  Ref<DelayerGroup> m_delayers;
  KeptCallback<void()> m_functionOnClose;
};

}  // namespace shell
