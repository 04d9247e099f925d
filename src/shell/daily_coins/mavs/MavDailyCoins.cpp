#include "shell/daily_coins/mavs/MavDailyCoins.h"

#include <algorithm>

#include "server/server_objects/currency/Ledger.h"
#include "server/server_objects/loyalty_rewards/CacheLoyaltyRewards.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/localization/TimeHelper.h"

namespace shell {

namespace mavDailyCoins_cpp {

SretvalSpinPrizeWheel sample() {
  SretvalSpinPrizeWheel sretval;
  sretval.kserror = Kserror::Success;
  sretval.coinMaximumBonus = 315'000;
  sretval.coinReturnBonus = 100'000;
  sretval.day = 7;
  sretval.fEligibleForGiveaway = sretval.fIsEnteredThisWeek = sretval.fIsEnteredLastWeek = true;
  sretval.dateGiveaway = Date::now();
  sretval.giveawayWinners = {{101, "Lucy", "players/101", 1, Date::now()}, {102, "Sam", "players/102", 1, Date::now()}};
  return sretval;
}

}  // namespace mavDailyCoins_cpp

MavDailySpinner::MavDailySpinner(Autocleaner* owner, int32_t index, const ReelScore& score, bool fOwed)
    : Mav(owner), index(index), score(score), m_fOwed(fOwed) {}

void MavDailySpinner::onDispose() {
  Mav::onDispose();
  applyValueToPlayerCoinBalance(0);
}

void MavDailySpinner::applyValueToPlayerCoinBalance(int32_t dtick) {
  if (!std::exchange(m_fOwed, false) || !Pcache::playerMe()) return;
  Pcache::playerMe()->adjustCoinBalance("Daily Coins MavSpinner", score.value, dtick);
  Ledger::owe({-double(score.value)});
}

MavDailyCoins::MavDailyCoins(Autocleaner* owner) : MavDailyCoins(owner, mavDailyCoins_cpp::sample(), nullptr, false) {}

MavDailyCoins::MavDailyCoins(Autocleaner* owner, const SretvalSpinPrizeWheel& sretval,
                             const Callback<void()>& functionOnClose, bool fPaid)
    : Mav(owner),
      sretval(sretval),
      day(std::clamp(sretval.day, 1, ScoreDistribution::MAX_DAYS)),
      m_functionOnClose(functionOnClose) {
  std::vector<ReelScore> scores =
      ScoreDistribution::distributeWinnings(sretval.coinMaximumBonus, ScoreDistribution::MAX_DAYS);
  scores.emplace_back();
  std::ranges::copy(ScoreDistribution::distributeWinnings(sretval.dcoinTotalAward(), day), scores.begin());
  for (int32_t index = 0; index < std::ssize(scores); ++index)
    m_rgSpinners.push_back(make<MavDailySpinner>(this, index, scores[index], fPaid && index < day));
  // The answer doesn't say how many Gems the drawing has brought, so the player's record is fetched.
  if (fPaid && sretval.fPlayerWonGiveaway) Pcache::refreshMe(nullptr);
  CacheLoyaltyRewards::instance()->requestLoyaltyRewards(this, true, {this, &MavDailyCoins::onLoyaltyRewards});
}

void MavDailyCoins::onDispose() {
  Mav::onDispose();
  m_functionOnClose = nullptr;
}

void MavDailyCoins::onLoyaltyRewards(MvectorLoyalty_RO* rgloyalty) {
  loyaltyReward_(Loyalty::getByKloyalty(rgloyalty, Kloyalty::DailySpin));
}

std::vector<GiveawayLine> MavDailyCoins::rgGiveawayLine() const {
  if (!sretval.fEligibleForGiveaway) return {};
  std::vector<GiveawayLine> lines{{sretval.dateGiveaway, sretval.fIsEnteredThisWeek}};
  if (sretval.fIsEnteredLastWeek)
    lines.push_back(
        {{sretval.dateGiveaway.milliseconds - 7 * TimeHelper::DAY_IN_MILLISECONDS}, true, sretval.fPlayerWonGiveaway});
  return lines;
}

void MavDailyCoins::command_spin() {
  if (m_delayers) return;
  m_delayers = DelayerGroup::mk(this);
  for (int32_t i = 0; i < day; ++i) {
    m_rgSpinners[i]->fStarted(true);
    m_delayers->call(DTICK_STARTUP + i * DTICK_BETWEEN_ANIMATIONS,
                     {m_rgSpinners[i].get(), [](MavDailySpinner* spinner) { spinner->fStopped(true); }});
  }
  m_delayers->call(DTICK_STARTUP + day * DTICK_BETWEEN_ANIMATIONS, {this, &MavDailyCoins::fStopped_, true});
}

void MavDailyCoins::command_skip() {
  command_spin();
  m_delayers->trigger();
}

void MavDailyCoins::command_close() {
  m_functionOnClose.callOnce();
}

void MavDailyCoins::command_showLoyaltyRewardsDetails() {
  fShowLoyaltyRewardsDetails_(true);
}

void MavDailyCoins::command_hideLoyaltyRewardsDetails() {
  fShowLoyaltyRewardsDetails_(false);
}

}  // namespace shell
