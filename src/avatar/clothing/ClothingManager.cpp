/*
 * Tracks which clothes one person has and wears as a list of entries, and applies the rules for
 * what replaces what. Putting on finds or appends an entry, usually passes it through wearEntry to
 * _wear, which pushes off what conflicts, and then either runs synch or has the person load the
 * item first. Taking off mostly goes through _remove or removeSpecialItem, which may bring back
 * underwear, the last shoes or the default outfit. These steps call each other, so compound
 * changes take a Hold to keep passes from running halfway, and call synch once the Hold has ended.
 */
#include "avatar/clothing/ClothingManager.h"

#include <algorithm>
#include <optional>

#include "avatar/person/Person.h"
#include "base/Error.h"
#include "core/debugging/Output.h"
#include "server/server_objects/item_interface/CacheClothing.h"
#include "server/server_objects/item_interface/CacheInventory.h"
#include "server/server_objects/item_interface/Item.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/URLs.h"

namespace avatar {

namespace clothingManager_cpp {

// Entries without a positive id are left out, and an id that two entries share is listed twice.
std::vector<int32_t> itemidsOf(const ClothingManager::Entries& rgentry) {
  std::vector<int32_t> rgitemid;
  for (ClothingItem* entry : rgentry)
    if (entry->id > 0) rgitemid.push_back(entry->id);
  return rgitemid;
}

}  // namespace clothingManager_cpp

// The callbacks given to the person point at this object, so onDispose has to take them back.
ClothingManager::ClothingManager(Person* person, Renderer renderer)
    : m_person(person), m_renderer(renderer), m_pathOffset(URLs::urlImage()) {
  person->setItemLoadCallback({this, &ClothingManager::onItemLoaded});
  person->loadFailed.add({this, &ClothingManager::onLoadFail});
  m_specialItemTimer.timer.add({this, &ClothingManager::onSpecialTimerExpiration});
}

ClothingManager::~ClothingManager() = default;

// The callbacks go first, so neither the person nor the timer can call in while the entries are
// being cleared.
void ClothingManager::onDispose() {
  m_person->setItemLoadCallback(nullptr);
  m_person->loadFailed.remove({this, &ClothingManager::onLoadFail});
  m_specialItemTimer.stop();
  changeComplete.clear();
  changeError.clear();
  changeAnimation = nullptr;
  m_loadUnderwear = nullptr;
  clear();
}

void ClothingManager::clear() {
  m_clothes.clear();
  m_defaultOutfit.clear();
  m_face.clear();
}

// Entries

ClothingItem* ClothingManager::getClothingItemForURL(std::string_view url, Filter filter) const {
  return first([&](Entry entry) { return entry.fHasURL(url) && (!filter || filter(entry)); });
}

ClothingItem* ClothingManager::getClothingItemForItemID(int32_t itemid, Filter filter) const {
  // Entries without an id hold 0, so a search for 0 would hit the first of them without the check
  // for a positive id.
  return first([&](Entry entry) { return itemid > 0 && entry.id == itemid && (!filter || filter(entry)); });
}

ClothingItem* ClothingManager::getClothingItemForRank(int32_t rank) const {
  return first([&](Entry entry) { return rank && entry.rank == rank; });
}

// Matches the same object, or the same inventory number on either the entry or the item it holds.
// A rank of 0 means no number and matches nothing. The item must not be null.
ClothingItem* ClothingManager::getClothingItemForItem(const Item* item) const {
  int32_t rank = item->rank;
  return first([&](Entry entry) {
    return entry.item.get() == item || (rank && (entry.rank == rank || (entry.item && entry.item->rank == rank)));
  });
}

ClothingItem* ClothingManager::getClothingItemWornAtLocation(std::string_view location, bool exactMatch,
                                                             bool allowSkinMatch) const {
  return first([&](Entry entry) {
    return entry.fWorn && (exactMatch ? entry.location == location : entry.isLocationMatch(location)) &&
           (allowSkinMatch || !entry.isSkin());
  });
}

// Returns a copy, so callers can take off what it lists, or cause entries to be added, while they
// walk through it.
ClothingManager::Entries ClothingManager::wornAt(std::string_view location) const {
  return all([&](Entry entry) { return entry.fWorn && entry.isLocationMatch(location); });
}

// More than a lookup, since it can also forget an entry. A rank decides alone: if no entry has it,
// the result is null and neither id nor address is tried. For example, with rank 7 and id 50, an
// entry of rank 7 and id 40 loses its rank, is erased unless it is skin, and the caller gets null
// and makes a new entry.
ClothingItem* ClothingManager::findClothingItem(std::string_view url, int32_t itemid, int32_t rank, bool special) {
  if (rank) {
    ClothingItem* entry = getClothingItemForRank(rank);
    if (!entry || entry->id == itemid) return entry;
    // Another item has that rank now. A skin item stays without one; any other is forgotten.
    entry->rank = 0;
    if (!entry->isSkin()) std::erase(m_clothes, entry);
    return nullptr;
  }
  // Timed and ordinary entries of the same item are kept apart, so a search for one kind never
  // returns the other. The plus signs turn both lambdas into function pointers, which gives the
  // two branches one type.
  Filter filter = special ? +[](Entry entry) { return entry.fSpecial; } : +[](Entry entry) { return !entry.fSpecial; };
  return itemid ? getClothingItemForItemID(itemid, filter) : getClothingItemForURL(url, filter);
}

// Doesn't look for an existing entry, so callers must search first. The rank in the options isn't
// taken over either; callers that want it set it themselves.
ClothingItem* ClothingManager::append(const std::string& url, const std::string& location, const WearOptions& options) {
  ClothingItem* entry = m_clothes.emplace_back(make<ClothingItem>(url, location));
  entry->fSpecial = options.special;
  entry->id = options.id;
  entry->setTimeWorn(options.wornTime);
  return entry;
}

ClothingItem* ClothingManager::add(const std::string& url, const std::string& location, const WearOptions& options) {
  ClothingItem* entry = findClothingItem(url, options.id, options.rank, options.special);
  if (!entry) {
    entry = append(url, location, options);
    // The person may already show the item before there is an entry for it, so the worn state is
    // taken from there.
    entry->fWorn = m_person->isWearingItem(url);
    entry->setBeardURL(m_headtype);
  }
  // A 0 in the options means unknown, and must not wipe out a rank or id that the entry already
  // has.
  if (options.rank) entry->rank = options.rank;
  if (options.id) entry->id = options.id;
  return entry;
}

ClothingItem* ClothingManager::addItem(Item* item, bool cacheUnderwear) {
  const DefItemFull& def = *item->def;
  bool fUnderwear = def.kitemtype == Kitemtype::Underwear;
  if (def.kitemcat != Kitemcat::Clothing && def.kitemcat != Kitemcat::Skin && !fUnderwear) return nullptr;

  // The search goes from exact to loose: the item or its rank, then its id, then its address. The
  // last two accept only entries without a rank, so with two copies of one item at ranks 3 and 4,
  // the entry of the first isn't taken over by the second.
  ClothingItem* entry = getClothingItemForItem(item);
  if (!entry) {
    Filter isUnranked = [](Entry entry) { return entry.getRank() <= 0; };
    entry = getClothingItemForItemID(def.itemid, isUnranked);
    if (!entry) entry = getClothingItemForURL(def.urlRoot(), isUnranked);
    if (!entry) entry = m_clothes.emplace_back(make<ClothingItem>("", ""));
    if (cacheUnderwear && def.kitemcat && fUnderwear && !entry->fWorn) m_person->cacheItem(def.urlRoot());
  }
  // The cache hears of the worn state that the entry had before fromItem fills it in.
  entry->fWorn ? CacheClothing::instance()->notifyWearItem(item) : CacheClothing::instance()->notifyCarryItem(item);
  entry->fromItem(item);
  entry->setBeardURL(m_headtype);
  return entry;
}

// Adds an entry if there is none, so even asking to take off an unknown item can extend the list.
// The result is null for an item that isn't clothes.
ClothingItem* ClothingManager::entryOf(Item* item) {
  ClothingItem* entry = getClothingItemForItem(item);
  return entry ? entry : addItem(item);
}

// Putting on

void ClothingManager::wear(const std::string& url, const std::string& location, const WearOptions& options) {
  ClothingItem* entry = findClothingItem(url, options.id, options.rank, options.special);
  if (!entry) {
    entry = append(url, location, options);
    if (m_renderer == Renderer::Main) entry->rank = options.rank;
  }
  if (entry->location.empty()) entry->location = location;
  // An item that is only tried on, or lent by a place, doesn't change what the player owns and wears.
  std::optional<CacheClothing::Preview> preview;
  // The optional allows the preview to be made on a condition and still last until the function
  // returns, so that it covers wearEntry.
  if (options.isTryingOn) preview.emplace();
  wearEntry(entry, options.replaceWithUnderwearUntilLoads, options.isTryingOn);
}

void ClothingManager::wearItem(Item* item, bool replaceWithUnderwearUntilLoads, bool isTryingOn) {
  ClothingItem* entry = entryOf(item);
  if (!entry) throw Error("tried to wear an item that is not clothes: ", item->def->urlDatabase);
  if (entry->fWorn) {
    // For an item that is worn already, only the try-on mark can change. A part of the default
    // outfit never counts as tried on.
    entry->fTryingOn = isTryingOn && !std::ranges::count(m_defaultOutfit, entry, &Ref<ClothingItem>::get);
    return;
  }
  entry->setBeardURL(m_headtype);
  entry->timePutOn = 0;
  entry->setDuration(entry->duration);
  // An item at "all" pushes off the other clothes, so they are remembered while they are still
  // worn. This is skipped while something is tried on.
  if (entry->location == "all" && !isTryingOnClothes()) updateDefaultOutfit();
  wearEntry(entry, replaceWithUnderwearUntilLoads, isTryingOn);
}

void ClothingManager::wearItems(const std::vector<Ref<Item>>& rgitem, bool replaceWithUnderwearUntilLoads,
                                bool isTryingOn) {
  // The Hold lives as long as the loop, so the whole list leads to one pass. If wearItem throws,
  // the destructor still lowers the count.
  for (Hold hold(this); Item * item : rgitem) wearItem(item, replaceWithUnderwearUntilLoads, isTryingOn);
  synch();
}

void ClothingManager::wearEntry(ClothingItem* entry, bool replaceWithUnderwear, bool isTryingOn) {
  if (entry->fWorn || entry->isExpired()) return;
  {
    Hold hold(this);
    // Timed items must leave through removeSpecialItem, which also takes them out of the timer;
    // the pushOff in _wear would not. It may put default clothes back at this place, and _wear
    // then deals with those.
    removeSpecialItemAtLocation(entry->location);
  }
  entry->fTryingOn = isTryingOn && !std::ranges::count(m_defaultOutfit, entry, &Ref<ClothingItem>::get);
  if (entry->location != "head") {
    // If the entry is a beard that doesn't fit the head, updateBeard changes its address and puts
    // it on. The _wear after it then finds it worn and only calls synch.
    updateBeard(entry);
    return _wear(entry, replaceWithUnderwear);
  }
  // The head type has to be set before updateBeard runs, as the beard's new address is built from
  // it. An address without a head type leaves the old one in force.
  if (std::string headtype = ClothingHelper::getHeadType(entry->url); !headtype.empty()) m_headtype = headtype;
  ClothingItem* beard = getClothingItemWornAtLocation("bear");
  _wear(entry, false);
  if (beard) updateBeard(beard);
}

// The common last step of putting on. It doesn't take timed items out of the timer or adapt
// beards, so callers that need this go through wearEntry.
void ClothingManager::_wear(ClothingItem* entry, bool replaceWithUnderwear) {
  if (entry->isExpired()) return;
  // The entry counts as worn already if the default outfit has put it on, while the person still shows a special item
  // in its place.
  if (entry->fWorn) return synch();
  {
    Hold hold(this);
    // Taking off a vehicle brings back the shoes, which the new vehicle may push off again.
    bool fVehicle = entry->isVehicle() && m_renderer == Renderer::Main;
    if (fVehicle) removeVehicles();
    // Pushing off one item can take off others in this list as well; pushOff skips those.
    for (ClothingItem* other : wornAt(entry->location)) pushOff(other, replaceWithUnderwear);
    // Items at a stackable place can be worn together, but not two colours of the same item,
    // except at "potg".
    if (ClothingHelper::isLocationStackable(entry->location) && entry->location != "potg") {
      for (ClothingItem* other : all([&](Entry other) { return other.fWorn && other.isColorVariation(*entry); })) {
        m_isWearingAllItem ? _remove(other, false) : other->remove();
        other->fTryingOn = false;
      }
    }
    // Pushing off an item at "all" can put the default outfit back on, and with it a vehicle, so
    // vehicles are cleared a second time.
    if (fVehicle) removeVehicles();
  }

  entry->wear();
  if (entry->location == "all") m_isWearingAllItem = true;
  if (entry->isSkin()) m_face[entry->location] = entry;
  // Vehicles worn as shoes aren't remembered, so that wearLastShoes finds the real shoes again
  // once the vehicle is gone.
  if (entry->location == "shoe" && !(entry->isVehicle() && m_renderer == Renderer::Main)) m_lastShoesURL = entry->url;
  if (m_person->isWearingItem(entry->url) || m_person->isCachedItem(entry->url)) return synch();
  // The person keeps showing what was pushed off until the new item has loaded.
  m_person->fAddingItems = true;
  // There is no synch on this path: the pass has to wait until the person has loaded the item.
  m_person->cacheItem(entry->url);
}

void ClothingManager::wearLastShoes() {
  // The address is copied because wear takes a reference, and m_lastShoesURL is assigned again on
  // the way, in _wear.
  if (!m_lastShoesURL.empty()) wear(std::string(m_lastShoesURL), "shoe");
}

// Does nothing for other items, or for a beard whose address already fits the current head type.
void ClothingManager::updateBeard(ClothingItem* beard) {
  if (!beard->isBeard() || beard->url == ClothingHelper::buildBeardURL(beard->url, m_headtype)) return;
  if (!ClothingHelper::getBeardType(beard->url).empty()) m_oldBeardURL = beard->url;
  // With the mark still set, _wear would take the beard as already on and never load the new
  // address.
  beard->fWorn = false;
  beard->setBeardURL(m_headtype);
  _wear(beard, false);
}

std::string ClothingManager::getHeadType() const {
  PersonPart* head = m_person->getHeadPart();
  // A beard's address ends in the head type, so "a/beard/b/003" gives "003". Without a slash,
  // rfind returns npos, adding 1 wraps to 0, and the whole address is used. With no head, or no
  // type found, the result is "001".
  std::string headtype = !head             ? ""
                         : head->isBeard() ? head->getUrl().substr(head->getUrl().rfind('/') + 1)
                                           : ClothingHelper::getHeadType(head->getUrl());
  return headtype.empty() ? "001" : headtype;
}

void ClothingManager::wearClothesFromServer() {
  {
    Hold hold(this);
    removeAll();
    // A beard that is tried on must be removed here, since no other skin item pushes it off.
    for (ClothingItem* entry : getTryOnClothes()) entry->remove();
    // Skin takes the way through wearEntry, so that a head sets the head type and beards are
    // adapted to it. Other clothes need neither and go straight to _wear.
    for (ClothingItem* entry : all([](Entry entry) { return entry.fWornOnServer; }))
      entry->isSkin() ? wearEntry(entry, false, false) : _wear(entry, false);
  }
  synch();
}

// Taking off

void ClothingManager::remove(std::string_view url, const std::string& location, bool replaceWithUnderwear,
                             bool isTryingOn) {
  // If there are two entries of the item, the one that is worn is meant.
  ClothingItem* entry = getClothingItemForURL(url, [](Entry entry) { return entry.fWorn; });
  if (!entry) return;
  if (entry->location.empty()) entry->location = location;
  {
    Hold hold(this);
    // Shoes that are taken off on purpose must not come back through wearLastShoes. Shoes that are
    // only pushed off stay remembered.
    if (entry->url == m_lastShoesURL) m_lastShoesURL.clear();
    entry->fSpecial ? removeSpecialItem(entry) : _remove(entry, replaceWithUnderwear);
    // Set last, because removeSpecialItem clears the mark.
    entry->fTryingOn = isTryingOn;
  }
  synch();
}

void ClothingManager::removeItem(Item* item, bool replaceWithUnderwear, bool isTryingOn) {
  ClothingItem* entry = entryOf(item);
  if (!entry || !entry->fWorn) return;
  {
    Hold hold(this);
    if (entry->url == m_lastShoesURL) m_lastShoesURL.clear();
    _remove(entry, replaceWithUnderwear);
    entry->timePutOn = 0;
    entry->fTryingOn = isTryingOn;
    // The place may be free now for a timed item that had been put aside. This only changes
    // entries, so it has to come before the synch below.
    replaceItemWithSpecialItem(entry);
  }
  synch();
}

void ClothingManager::_remove(ClothingItem* entry, bool replaceWithUnderwear) {
  if (!entry->fWorn) return;
  // Underwear is swapped rather than taken off, and stays on if there is no other piece for its
  // place. Putting on the other piece already fills the gap, so the flag is cleared to avoid
  // adding a second one.
  if (entry->fUnderwear && replaceWithUnderwear) {
    ClothingItem* other = first([&](Entry other) {
      return other.fUnderwear && other.url != entry->url && other.isLocationMatch(entry->location);
    });
    if (!other) return;
    _wear(other, false);
    replaceWithUnderwear = false;
  }
  entry->remove();

  if (entry->location == "all") {
    // Cleared before the default outfit goes on, since pushOff takes the longer way through
    // _remove while this is set.
    m_isWearingAllItem = false;
    if (hasDefaultOutfit()) {
      // Underwear comes first as a fallback. wearDefaultOutfit then treats places that hold only
      // underwear as free, and covers them with the outfit.
      if (replaceWithUnderwear) wearUnderwearAtLocation("all");
      return wearDefaultOutfit(true);
    }
  }
  // Effects and optional places may stay empty, so the item leaves the person at once. Elsewhere
  // underwear takes its place if that is wanted.
  if (m_person->isEffect(entry->url) || ClothingHelper::isOptionalLocation(entry->location)) {
    m_person->removeItem(entry->url);
  } else if (replaceWithUnderwear && !entry->isSkin()) {
    wearUnderwearAtLocation(entry->location);
  }
  if (entry->location == "belb") wearLastShoes();
}

void ClothingManager::pushOff(ClothingItem* entry, bool replaceWithUnderwear) {
  if (!entry->fWorn) return;
  // While an item at "all" is worn, or if underwear should fill the gap, the full _remove with its
  // follow-up steps is needed. Otherwise only the entry changes, as the new item takes the place.
  if (m_isWearingAllItem || (replaceWithUnderwear && !entry->isSkin())) {
    _remove(entry, replaceWithUnderwear);
  } else {
    entry->remove();
  }
  if (m_person->isEffect(entry->url)) m_person->removeItem(entry->url, false);
  if (m_person->userId() == Pcache::useridMe() && entry->id > 0)
    CacheClothing::instance()->notifyCarryItemByItemId(entry->id);
}

void ClothingManager::removeClothesAtLocation(std::string_view location, bool replaceWithUnderwear) {
  Entries rgentry = wornAt(location);
  for (Hold hold(this); ClothingItem * entry : rgentry) pushOff(entry, replaceWithUnderwear);
  if (!rgentry.empty()) synch();
}

ClothingItem* ClothingManager::removeVehicles() {
  ClothingItem* last = nullptr;
  for (ClothingItem* entry : all([](Entry entry) { return entry.fWorn && entry.isVehicle(); })) {
    entry->remove();
    m_person->removeItem(entry->url);
    // The shoes go back on inside the loop, so the caller must be ready for a new item at "shoe"
    // afterwards.
    if (entry->location == "shoe") wearLastShoes();
    last = entry;
  }
  return last;
}

void ClothingManager::removeOutfit(bool leaveTatsOn, bool leaveHairOn, bool fDispatchEvent) {
  m_person->fAddingItems = m_person->fRemovingItems = true;
  // Entries that aren't worn are gone through as well, and the copy keeps the walk independent of
  // changes to the list.
  for (ClothingItem* entry : Entries(m_clothes)) {
    if (entry->isSkin() || (leaveTatsOn && entry->isTattoo()) || (leaveHairOn && entry->isHair())) continue;
    entry->remove();
    m_person->removeItem(entry->url);
  }
  m_person->fRemovingItems = false;
  synch(fDispatchEvent);
}

// Takes off everything but the skin.
void ClothingManager::removeAll() {
  // Items that haven't finished loading are dropped from the person too; loaded ones stay there
  // until the next pass.
  for (ClothingItem* entry : all([](Entry entry) { return !entry.isSkin(); })) {
    entry->remove();
    if (!m_person->isItemLoaded(entry->url) && !m_person->isCachedItemLoaded(entry->url))
      m_person->removeItem(entry->url, false);
  }
}

void ClothingManager::setColor(Kavatarcolor kavatarcolor, int32_t color) {
  // The table is indexed by the value of the enum, so its order must follow Kavatarcolor and each
  // value needs a row.
  constexpr std::string_view kLocations[] = {"cans", "", "cane", "canh"};
  removeClothesAtLocation(kLocations[int(kavatarcolor)], false);
  m_person->setColor(kavatarcolor, color);
}

// Underwear

void ClothingManager::wearUnderwear(std::string_view type) {
  {
    Hold hold(this);
    for (ClothingItem* entry : Entries(m_clothes)) {
      bool fStays = entry->isSkin() || entry->isHair() || entry->fUnderwear || m_person->isEffect(entry->url) ||
                    (entry->isTattoo() && m_renderer == Renderer::Main);
      if (entry->fWorn && !fStays) entry->remove();
    }
    if (type == "skindeep") {
      removeClothesAtLocation("hair", false);
      for (const char* location : {"top", "bott"})
        wear(m_pathOffset + ClothingHelper::getSkinDeepURL(!m_person->isFemale(), location), location,
             {.replaceWithUnderwearUntilLoads = false, .isTryingOn = true});
    }
  }
  synch();
}

// Puts on all known underwear that fits the place, or else appends the default piece. Returns
// false if there is no default, if it failed to load before, or if it is worn already. The entries
// are marked directly instead of through _wear, so nothing is pushed off and no pass starts.
bool ClothingManager::wearUnderwearAtLocation(std::string_view location) {
  Entries rgentry =
      all([&](Entry entry) { return entry.fUnderwear && !entry.fWorn && entry.isLocationMatch(location); });
  if (rgentry.empty()) {
    std::string path = ClothingHelper::getDefaultUnderwearURL(m_person->isMale(), location), url = m_pathOffset + path;
    if (path.empty() || m_setUrlFailed.contains(url) || isWearing(url)) return false;
    rgentry.push_back(append(url, std::string(location)));
  }
  for (ClothingItem* entry : rgentry) {
    entry->wear();
    // During a pass the piece goes straight onto the person; otherwise it is only loaded, and a
    // later pass shows it.
    m_fInPass ? m_person->addItem(entry->url) : m_person->cacheItem(entry->url);
  }
  return true;
}

void ClothingManager::removeUnderwearAtLocation(std::string_view location, bool leaveOnPerson) {
  for (ClothingItem* entry : wornAt(location)) {
    if (!entry->fUnderwear) continue;
    entry->remove();
    entry->fTryingOn = false;
    if (!leaveOnPerson) m_person->removeItem(entry->url);
  }
}

// Underwear fills a place only until a garment is worn there.
void ClothingManager::removeTemporaryUnderwear() {
  for (ClothingItem* entry : all([](Entry entry) { return entry.fWorn && !entry.fUnderwear; }))
    removeUnderwearAtLocation(entry->location, true);
}

// The default outfit

void ClothingManager::updateDefaultOutfit() {
  // Looks at every known entry, worn or not, but passes over skin and underwear.
  auto fHas = [&](std::string_view location) {
    return first([&](Entry entry) { return !entry.isSkin() && !entry.fUnderwear && entry.isLocationMatch(location); });
  };
  // If an item at "all" is worn, or no top or bottom is known, the previous default outfit stays
  // as it is.
  if (!isWearingItemAtLocation("all") && fHas("top") && fHas("bott"))
    m_defaultOutfit = all([](Entry entry) { return entry.fWorn && !entry.fTryingOn; });
}

void ClothingManager::wearDefaultOutfit(bool keepExistingClothes) {
  if (!hasDefaultOutfit()) return Output::trace(this, "wearDefaultOutfit but doesn't have one");
  {
    Hold hold(this);
    if (!keepExistingClothes) removeAll();
    // Walks through a copy, because _wear can lead to removeSpecialItem, which erases from the
    // default outfit.
    for (ClothingItem* entry : Entries(m_defaultOutfit)) {
      ClothingItem* occupant = getClothingItemWornAtLocation(entry->location, false);
      if (!keepExistingClothes || !occupant || occupant->fUnderwear) _wear(entry, false);
    }
  }
  synch();
}

bool ClothingManager::shouldSaveDefaultOutfit() const {
  return !m_isNakedOnServer && m_isWearingAllItem &&
         !first([](Entry entry) { return entry.location == "all" && entry.fWornOnServer; });
}

// Timed items

ClothingItem* ClothingManager::wearSpecial(const std::string& url, const std::string& location, double duration,
                                           double elapsed, bool tryingOn, int32_t id) {
  // A timed entry with this address is used again, so repeating the call sets a new duration
  // instead of adding a second entry.
  ClothingItem* entry = getClothingItemForURL(url, [](Entry entry) { return entry.fSpecial; });
  if (!entry) entry = add(url, location, {.special = true, .id = id, .wornTime = elapsed});
  entry->setDuration(duration, elapsed);
  wearSpecial(entry, tryingOn);
  return entry;
}

void ClothingManager::wearSpecial(ClothingItem* entry, bool tryingOn) {
  entry->fSpecial = true;
  wearEntry(entry, false, tryingOn);
  // Called even if wearEntry refused an expired item, as the timer turns those away itself.
  m_specialItemTimer.add(entry);
}

void ClothingManager::removeSpecialItemAtLocation(std::string_view location) {
  for (ClothingItem* entry : wornAt(location))
    if (entry->fSpecial) removeSpecialItem(entry);
}

void ClothingManager::removeSpecialItem(ClothingItem* entry) {
  if (!entry->fWorn) return;
  entry->remove();
  entry->fTryingOn = false;
  if (m_person->isEffect(entry->url)) m_person->removeItem(entry->url, false);
  m_specialItemTimer.remove(entry);
  // Must happen before the loop, or the item that has just been taken off would be put on again as
  // part of the default outfit.
  std::erase(m_defaultOutfit, entry);
  for (ClothingItem* other : Entries(m_defaultOutfit.rbegin(), m_defaultOutfit.rend()))
    if (other->isLocationMatch(entry->location)) _wear(other, false);
}

// Puts timed items that were pushed off back on, where there is room.
void ClothingManager::replaceItemWithSpecialItem(const ClothingItem* entry) {
  for (ClothingItem* other : Entries(m_clothes)) {
    if (other == entry || !other->fSpecial || other->fWorn || other->isExpired()) continue;
    ClothingItem* occupant = getClothingItemWornAtLocation(other->location, false, false);
    // Skin doesn't block a place. An ordinary garment does, and so does a timed item put on at the
    // same time or later: one put on at 1000 gives way to one put on at 5000, but not the other
    // way round.
    if (occupant && !(occupant->fSpecial && occupant->timePutOn < other->timePutOn)) continue;
    if (occupant) occupant->remove();
    other->wear();
  }
}

void ClothingManager::onSpecialTimerExpiration(const Entries& rgentry) {
  for (Hold hold(this); ClothingItem * entry : rgentry) {
    // Does nothing for an item that was already taken off, but onWornOff still has to reset its
    // times and marks.
    removeSpecialItem(entry);
    onWornOff(entry);
  }
  synch();
}

// The item may be used again. The server is told at once, since it counts the time from when the item is put on. What
// else has changed is left to the wardrobe, which sends new pictures with it.
void ClothingManager::onWornOff(ClothingItem* entry) {
  entry->timePutOn = 0;
  entry->fSpecial = entry->fWornOnServer = false;
  // For other people only the entry changes; the clothing cache and the server concern the player
  // alone.
  if (m_person->userId() != Pcache::useridMe()) return;
  CacheClothing::instance()->notifyCarryItemByItemId(entry->id);
  if (CacheClothing::instance()->fNeedToSyncWithServer())
    CacheInventory::syncItemstatus(nullptr, true, nullptr, entry->id);
}

void ClothingManager::activateTempItem(const Item* item) {
  ClothingItem* entry = item ? getClothingItemForItem(item) : nullptr;
  // Only items with a limited duration become timed; null and items without an entry are ignored.
  if (entry && entry->duration) entry->fSpecial = true;
}

// What is worn

bool ClothingManager::isWearing(std::string_view url) const {
  return getClothingItemForURL(url, [](Entry entry) { return entry.fWorn; });
}

bool ClothingManager::isOutfitEmpty() const {
  return !first([](Entry entry) { return entry.fWorn && !entry.fUnderwear && !entry.isSkin(); });
}

ClothingManager::Entries ClothingManager::getTryOnClothes() const {
  // Timed items are left out even when they are tried on, so a uniform put on as a timed item
  // doesn't make isTryingOnClothes true. isTryingOnClothesAtLocation does count it.
  return all([](Entry entry) { return entry.fWorn && entry.fTryingOn && !entry.fSpecial; });
}

bool ClothingManager::isTryingOnClothesAtLocation(std::string_view location) const {
  return std::ranges::any_of(wornAt(location), [](ClothingItem* entry) { return entry->fTryingOn; });
}

ClothingManager::Entries ClothingManager::getSpecialItemsWorn() const {
  return all([](Entry entry) { return entry.fWorn && entry.fSpecial; });
}

std::vector<int32_t> ClothingManager::getWornClothingItemids() const {
  return clothingManager_cpp::itemidsOf(
      all([](Entry entry) { return entry.fWorn && !entry.fUnderwear && !entry.isSkin(); }));
}

std::vector<int32_t> ClothingManager::rgitemidWearing() const {
  return clothingManager_cpp::itemidsOf(all([](Entry entry) { return entry.fWorn; }));
}

std::vector<int32_t> ClothingManager::rgitemidForOutfitPurchase() const {
  // The try-on mark is enough here, even if the entry isn't worn at the moment. Hair is listed
  // whenever it is worn, tried on or not.
  return clothingManager_cpp::itemidsOf(
      all([](Entry entry) { return entry.fTryingOn || (entry.fWorn && entry.isHair()); }));
}

}  // namespace avatar
