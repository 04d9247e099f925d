#include <algorithm>
#include <optional>

#include "avatar/animation/ChangeAnimation.h"
#include "avatar/clothing/ClothingManager.h"
#include "avatar/person/Person.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "server/server_objects/item_interface/CacheClothing.h"

namespace avatar {

void ClothingManager::synch(bool fDispatchEvent) {
  if (m_chold || m_fAwaitingReveal || !m_person->isAllWornItemsLoaded()) return;
  if (!changeAnimation) return finishSynch(fDispatchEvent);
  m_fAwaitingReveal = true;
  std::exchange(changeAnimation, nullptr)->start({this, [](ClothingManager* manager) {
                                                    manager->m_fAwaitingReveal = false;
                                                    manager->synch();
                                                  }});
}

void ClothingManager::finishSynch(bool fDispatchEvent) {
  if (fDisposed()) return;
  Hold hold(this);
  // An item that gives way to one that is tried on, as a coat to a shirt, still counts as worn in the clothing cache.
  std::optional<CacheClothing::Preview> preview;
  if (isTryingOnClothes()) preview.emplace();
  m_person->fAddingItems = m_fInPass = true;
  std::ranges::stable_sort(m_clothes, {}, [](ClothingItem* entry) { return entry->timePutOn; });
  for (const std::string& url : std::vector(m_person->getWornItems()))
    if (!getClothingItemForURL(url)) m_person->removeItem(url, false);
  removeTemporaryUnderwear();
  removeHeadIfWearingBeard();
  removeJacketIfTryingOnShirt();

  // In a vehicle the hands are on the wheel, and hold nothing.
  if (isWearingItemAtLocation("vehi")) {
    removeClothesAtLocation("hold");
    removeClothesAtLocation("hand");
  }
  for (ClothingItem* entry : settleConflicts())
    if (m_npcMarkerEnabled || !entry->isNPCMarker()) m_person->addItem(entry->url);
  checkClothes(true);
  if (!m_npcMarkerEnabled) removeNPCMarkers();
  m_person->enableItemAnimationAll(m_itemAnimationEnabled);
  updateSpecialTimer();
  settleMissing();
  m_fInPass = false;

  if (!fDispatchEvent || !m_person->isAllWornItemsLoaded()) return;
  m_person->fAddingItems = false;
  m_person->buildGlaze();
  adjustNPCMarker();
  Delayer::nextFrame({this, [](ClothingManager* manager) { manager->changeComplete.fire(); }});
}

// A beard brings a head of its own, so the other head is removed.
void ClothingManager::removeHeadIfWearingBeard() {
  ClothingItem* beard = getClothingItemWornAtLocation("bear");
  if (!beard || !beard->isBeard()) return;
  if (ClothingItem* head = getClothingItemWornAtLocation("head")) head->remove();
  if (std::string url = std::exchange(m_oldBeardURL, {}); url != beard->url) m_person->removeItem(url);
}

// Settles conflicts between entries that can't be worn together: the one that was put on last stays. Takes all others
// off the person, and returns those that stay, the earliest first.
ClothingManager::Entries ClothingManager::settleConflicts() {
  Entries rgentryWorn;
  for (ClothingItem* entry : Entries(m_clothes.rbegin(), m_clothes.rend())) {
    if (!entry->fWorn) continue;
    auto cstacked =
        std::ranges::count(rgentryWorn, entry->location, [](ClothingItem* other) { return other->location; });
    bool fFull = ClothingHelper::isLocationStackable(entry->location) &&
                 cstacked >= ClothingHelper::getStackableLimit(entry->location);
    bool fHandInside = entry->fUnderwear && entry->location == "hand" && fHandsHidden();
    if (fFull || fHandInside ||
        !std::ranges::all_of(rgentryWorn, [&](ClothingItem* other) { return other->canWearThisWithThat(*entry); })) {
      entry->remove();
    } else {
      rgentryWorn.insert(rgentryWorn.begin(), entry);
    }
  }
  for (const std::string& url : std::vector(m_person->getWornItems()))
    if (!isWearing(url)) m_person->removeItem(url);
  m_isWearingAllItem = isWearingItemAtLocation("all");
  return rgentryWorn;
}

bool ClothingManager::fHandsHidden() const {
  return isWearingItemAtLocation("big") || isWearingItemAtLocation("belu");
}

void ClothingManager::removeJacketIfTryingOnShirt() {
  auto fShirt = [](Entry entry) {
    return entry.fWorn && entry.fTryingOn && (entry.location == "top" || entry.location == "full");
  };
  if (first(fShirt) && !isTryingOnClothesAtLocation("coat")) removeClothesAtLocation("coat");
}

void ClothingManager::checkFace() {
  if (m_isWearingAllItem) return;
  ClothingItem* beard = getClothingItemWornAtLocation("bear");
  for (std::string_view location : ClothingHelper::kFace) {
    auto remembered = m_face.find(location);
    bool fCovered = isWearingItemAtLocation(location) || (location == "head" && beard && beard->isBeard());
    if (fCovered || remembered == m_face.end()) continue;
    remembered->second->wear();
    m_person->addItem(remembered->second->url);
  }
}

bool ClothingManager::checkClothes(bool replaceMissingWithUnderwear) {
  checkFace();
  if (m_person->isHeadOnly()) return true;
  bool fComplete = true;
  for (std::string_view location : ClothingHelper::kMustWear) {
    if (!wornAt(location).empty() || (location == "hand" && fHandsHidden())) continue;
    fComplete &= replaceMissingWithUnderwear && wearUnderwearAtLocation(location);
  }
  return fComplete;
}

bool ClothingManager::isValidCharacter(bool requireAllClothesLoaded) {
  return m_person->getBodyType() != kUnknown && (!requireAllClothesLoaded || m_person->isAllCachedItemsLoaded()) &&
         m_person->isAllWornItemsLoaded() && checkClothes(false);
}

void ClothingManager::updateSpecialTimer() {
  for (ClothingItem* entry : Entries(m_specialItemTimer.getItems()))
    if (!entry->fWorn) m_specialItemTimer.remove(entry);
  for (ClothingItem* entry : getSpecialItemsWorn()) m_specialItemTimer.add(entry);
}

void ClothingManager::enableItemAnimation(bool state) {
  m_itemAnimationEnabled = state;
  m_person->enableItemAnimationAll(state);
}

// The person's loads

void ClothingManager::onItemLoaded(const std::string& url) {
  // A pass may have waited for this item even if it isn't wanted any more.
  if (enabled && (isWearing(url) || m_person->isWearingItem(url))) synch();
}

void ClothingManager::onLoadFail(const std::string& url) {
  if (!enabled) return;
  Ref<ClothingManager> alive = this;
  Output::warn(this, ">>>>> clothing load failure ", url);
  m_setUrlFailed.insert(url);
  {
    Hold hold(this);
    CacheClothing::Preview preview;  // a file that can't be loaded must not undress the player on the server
    m_person->removeItem(url, false);
    for (ClothingItem* entry : all([&](Entry entry) { return entry.url == url; })) {
      bool fWasWorn = entry->fWorn;
      if (fWasWorn && entry->item && !entry->fTryingOn) m_missing.push_back(entry);
      entry->remove();
      std::erase(m_clothes, entry);
      std::erase(m_defaultOutfit, entry);
      std::erase_if(m_face, [&](auto& remembered) { return remembered.second == entry; });
      if (fWasWorn) replaceFailedFace(entry->location);
    }
    if (url == m_lastShoesURL) m_lastShoesURL.clear();
  }
  synch();
  changeError.fire();
}

// An item that couldn't be loaded counts as missing until the player wears something else in its place.
void ClothingManager::settleMissing() {
  std::erase_if(m_missing, [&](ClothingItem* entry) {
    ClothingItem* other = first([&](Entry worn) {
      return worn.fWorn && worn.item && !worn.fTryingOn && worn.isLocationMatch(entry->location);
    });
    if (other && other->item != entry->item) entry->remove();
    return bool(other);
  });
  m_person->fMissingItems = !m_missing.empty();
}

// Replaces a part of the face that couldn't be loaded: with the player's own if something else was tried on, else with
// a plain one.
void ClothingManager::replaceFailedFace(const std::string& location) {
  std::string path = ClothingHelper::getDefaultFaceURL(m_person->isMale(), location), url = m_pathOffset + path;
  if (path.empty()) return;
  if (ClothingItem* own = first([&](Entry entry) { return entry.fWornOnServer && entry.location == location; }))
    return wearEntry(own, false, false);
  if (!m_setUrlFailed.contains(url)) wear(url, location, {.replaceWithUnderwearUntilLoads = false});
}

// The signs above figures that belong to the game

void ClothingManager::enableNPCMarkers(bool enable, const std::string& url) {
  m_npcMarkerEnabled = enable;
  if (enable && !url.empty()) add(url, "npc")->wear();
  synch();
}

void ClothingManager::removeNPCMarkers() {
  for (ClothingItem* entry : all([](Entry entry) { return entry.isNPCMarker(); })) m_person->removeItem(entry->url);
}

void ClothingManager::adjustNPCMarker() {
  constexpr double kGap = 40;
  for (ClothingItem* entry : all([](Entry entry) { return entry.fWorn && entry.isNPCMarker(); })) {
    std::optional<Rect> head = m_person->getHeadBounds();
    if (!head || head->width == 0) return;
    for (PersonPart* part : m_person->partsOfItem(entry->url))
      part->pivotShift.y -= head->y - part->matrix.apply(part->bounds()).bottom() - kGap;
    m_person->renderPerson(true);
  }
}

}  // namespace avatar
