/*
 * Tracks whether a piece of clothing is worn and how long it may last, and reports pieces whose
 * time runs out. `fromItem` fills an entry from the server's item; `wear` and `remove` tell the
 * clothing cache and keep the clock `timePutOn`, where 0 means not started. `SpecialItemTimer`
 * holds the entries with a limit, so give an entry its duration before `add`, and sets a single
 * `Delayer` for the one that ends first. Durations are in milliseconds.
 */
#include "avatar/clothing/ClothingItem.h"

#include <algorithm>

#include "core/helpers/Delayer.h"
#include "platform/clock/Clock.h"
#include "server/server_objects/item_interface/CacheClothing.h"
#include "server/server_objects/item_interface/Item.h"

namespace avatar {

// `fUnderwear` reads the member, as the parameter has been moved from by then.
ClothingItem::ClothingItem(std::string url, std::string location)
    : url(std::move(url)), location(std::move(location)), fUnderwear(ClothingHelper::isUnderwearURL(this->url)) {}

void ClothingItem::fromItem(Item* itemOwned) {
  const DefItemFull& def = *itemOwned->def;
  item = itemOwned;
  url = def.urlRoot();
  location = def.dbvalueLocation;
  id = def.itemid;
  rank = item->rank ? item->rank : rank;
  fWorn = fWornOnServer = item->kitemstatus() == Kitemstatus::Worn;
  fTryingOn = false;
  if (def.kitemcat) fUnderwear = def.kitemtype == Kitemtype::Underwear;
  // Seconds become milliseconds, capped at the type's limit: 5,000,000 seconds would be
  // 5,000,000,000 and is stored as 4,294,967,295.
  duration = uint32_t(std::clamp(def.secondsDuration * 1000.0, 0.0, double(UINT32_MAX)));
}

void ClothingItem::wear() {
  fWorn = true;
  if (item) CacheClothing::instance()->notifyWearItem(item);
  if (timePutOn == 0) setTimeWorn(0);
}

void ClothingItem::remove() {
  fWorn = false;
  // A special piece that has time left keeps its clock running and isn't reported to the cache as
  // taken off.
  if (fSpecial && !isExpired()) return;
  if (item) CacheClothing::instance()->notifyCarryItem(item);
  if (isExpired() || fTryingOn) timePutOn = 0;
  fTryingOn = false;
}

void ClothingItem::setDuration(double durationNew, double timeWorn) {
  duration = uint32_t(std::clamp(durationNew, 0.0, double(UINT32_MAX)));
  if (duration) setTimeWorn(timeWorn);
}

void ClothingItem::setTimeWorn(double timeWorn) {
  // The start is stored, not the elapsed time: 5,000 worn at clock 100,000 gives 95,000.
  timePutOn = platform::clock().date() - timeWorn;
}

double ClothingItem::getTimeWorn() const {
  return timePutOn == 0 ? 0 : platform::clock().date() - timePutOn;
}

int32_t ClothingItem::getRank() const {
  return rank || !item ? rank : item->rank;
}

std::string ClothingItem::getCategory() const {
  const Kitemcat* kitemcat = item ? item->def->kitemcat : nullptr;
  return std::string((kitemcat ? *kitemcat : isSkin() ? Kitemcat::Skin : Kitemcat::Clothing).dbvalue());
}

bool ClothingItem::isVehicle() const {
  return ClothingHelper::isVehicleLocation(location) || (location == "shoe" && ClothingHelper::isVehicleURL(url));
}

bool ClothingItem::fHasURL(std::string_view urlOther) const {
  return url == urlOther || (isBeard() && ClothingHelper::getBeardBaseURL(url) == urlOther);
}

void ClothingItem::setBeardURL(std::string_view headtype) {
  if (isBeard()) url = ClothingHelper::buildBeardURL(url, headtype);
}

bool ClothingItem::isLocationMatch(std::string_view locationOther) const {
  return !locationOther.empty() && ClothingHelper::compareLocations(location, locationOther);
}

bool ClothingItem::isColorVariation(const ClothingItem& other) const {
  return location == other.location && ClothingHelper::isColorVariation(other.url, url);
}

SpecialItemTimer::SpecialItemTimer() = default;

SpecialItemTimer::~SpecialItemTimer() {
  if (m_delayer) m_delayer->cancel();
}

void SpecialItemTimer::add(ClothingItem* entry) {
  if (!entry->duration || entry->isExpired()) return;
  if (!std::ranges::count(m_rgentry, entry, &Ref<ClothingItem>::get)) m_rgentry.push_back(entry);
  // Done for a known entry too, since its duration may have changed.
  rearm();
}

void SpecialItemTimer::remove(ClothingItem* entry) {
  if (std::erase(m_rgentry, entry)) rearm();
}

void SpecialItemTimer::stop() {
  m_rgentry.clear();
  rearm();
}

std::vector<Ref<ClothingItem>> SpecialItemTimer::getExpiredItems() const {
  std::vector<Ref<ClothingItem>> rgentry = m_rgentry;
  std::erase_if(rgentry, [](ClothingItem* entry) { return entry->timeLeft() > kLead; });
  return rgentry;
}

void SpecialItemTimer::rearm() {
  if (m_delayer) m_delayer->cancel();
  if (m_rgentry.empty()) return deactivated.fire();
  // A timer's delay can't be as long as some items last, so it looks again every hour.
  double dtick = 3'600'000;
  for (ClothingItem* entry : m_rgentry) dtick = std::min(dtick, entry->timeLeft() - kLead);
  // The fraction is cut off, so 1 is added: 1,500.7 waits 1,501 and doesn't fire before the mark.
  m_delayer = Delayer::call(int32_t(std::max(dtick, 0.0)) + 1, {this, &SpecialItemTimer::onClockTimer});
}

void SpecialItemTimer::onClockTimer() {
  std::vector<Ref<ClothingItem>> rgentryExpired = getExpiredItems();
  for (ClothingItem* entry : rgentryExpired) std::erase(m_rgentry, entry);
  // The expired entries are gone from the list by now, or the timer would fire for them again at
  // once. If none is left, `deactivated` fires before `timer`.
  rearm();
  if (!rgentryExpired.empty()) timer.fire(rgentryExpired);
}

}  // namespace avatar
