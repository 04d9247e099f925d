/*
 * Limits the VIP dialogs to one showing a day by storing the last day shown on the device, and
 * draws the upsell at random.
 */
#include "features/vip/model/OncePerDay.h"

#include <string>

#include "core/helpers/PRandom.h"
#include "platform/dates/LocalTime.h"
#include "services/storage/HelperSharedObject.h"
#include "services/storage/KstorageKey.h"

namespace vip {
namespace oncePerDay_cpp {

// Writes the local day: "3/7/2024" is the seventh of March.
std::string dayOf(Date date) {
  platform::LocalTime time = platform::localTime(date.milliseconds);
  return text(time.month, "/", time.day, "/", time.year);
}

// Tests and records in one step, so a second call with the same stamp returns false.
bool stamp(const KstorageKey& key, const std::string& stStamp) {
  if (HelperSharedObject::readString(key) == stStamp) return false;
  HelperSharedObject::write(key, stStamp, true);
  return true;
}

}  // namespace oncePerDay_cpp

bool stampRewards(Date date, int32_t userid) {
  // The user id is part of the stamp, as in "3/7/2024_42", so another account on the device gets
  // its own showing.
  return oncePerDay_cpp::stamp(KstorageKey::LastDateVipRewardsShown, text(oncePerDay_cpp::dayOf(date), "_", userid));
}

bool stampUpsell(Date date) {
  return oncePerDay_cpp::stamp(KstorageKey::LastDateVipUpsellShown, oncePerDay_cpp::dayOf(date));
}

Kupsell drawUpsell(bool fVip, int32_t level, Date date) {
  int32_t percentChance = fVip ? 20 : level < 5 ? 0 : level < 8 ? 30 : 100;
  PRandom random(date.milliseconds);
  // At level 6 the chance is 30 percent, and the next draw halves it: 15 for coins, 15 for the
  // charm. A VIP gets only coins.
  if (random.nextIntRange(100) >= percentChance) return Kupsell::None;
  return fVip || random.nextIntRange(100) < 50 ? Kupsell::Coins : Kupsell::Charm;
}

}  // namespace vip
