#include <algorithm>

#include "avatar/loading/AvatarItemAtlas.h"
#include "avatar/parts/SpecialParts.h"
#include "avatar/person/Person.h"
#include "avatar/person/PersonEffect.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/HelperString.h"
#include "platform/movie/Node.h"

namespace avatar {

// Putting on and taking off

void Person::deriveBodyType(std::string_view url) {
  if (getBodyType() != kUnknown) return;
  auto fHas = [stLower = lowerCase(url)](std::string_view stKey) { return HelperString::contains(stLower, stKey); };
  if (fHas("female") || fHas("/fall")) return setBodyType(kFemale);
  if (fHas("male") || fHas("/mall")) setBodyType(kMale);
}

void Person::addItem(const std::string& url, bool bypassCache) {
  if (fDisposed()) return;
  deriveBodyType(url);
  if (isWearingItem(url)) {
    // The person's measures have been set again, which undid what this item's effects did to them.
    for (PersonEffect* effect : find(url)->rgeffect) effect->wear(*this);
    return;
  }
  if (bypassCache) forget(url);
  std::erase(m_cachedItems, url);
  m_wornItems.push_back(url);
  m_mp_url_item.try_emplace(url);
  m_fBuildDue = true;
  fLoaded(url) ? onItemReady(url) : startLoaders();
}

void Person::cacheItem(const std::string& url) {
  if (fDisposed() || isCachedItem(url) || isEffect(url)) return;
  if (m_cachedItems.size() >= kCacheLimit) removeCachedItem(m_cachedItems.front());
  deriveBodyType(url);
  m_cachedItems.push_back(url);
  m_mp_url_item.try_emplace(url);
  startLoaders();
}

void Person::addPackedItem(const std::string& url, bool fWorn, const platform::Xml& xml, platform::Clip* package) {
  if (fDisposed() || isWearingItem(url)) return;
  forget(url);
  (fWorn ? m_wornItems : m_cachedItems).push_back(url);
  m_mp_url_item.try_emplace(url);
  onFolder(url, {{xml}, package, nullptr});
}

void Person::removeItem(std::string url, bool cache) {
  bool fWasWorn = isWearingItem(url);
  if (fWasWorn)
    for (PersonEffect* effect : find(url)->rgeffect) effect->remove(*this);
  if (!cache || isEffect(url) || (fWasWorn && !fLoaded(url))) {
    forget(url);
  } else if (fWasWorn) {
    cacheItem(url);
    std::erase(m_wornItems, url);
  }
  if (!fWasWorn) return;
  m_fBuildDue = true;
  itemRemoved.fire(url);
}

void Person::removeAllItems(bool cache) {
  for (const std::string& url : std::exchange(m_wornItems, {})) {
    for (PersonEffect* effect : find(url)->rgeffect) effect->remove(*this);
    if (!isCachedItem(url)) m_cachedItems.push_back(url);
  }
  if (!cache) clearCache();
  removeDynamicParts();
  m_fBuildDue = true;
}

void Person::removeAllEffects() {
  for (const auto& rgurl : {m_wornItems, m_cachedItems})
    for (const std::string& url : rgurl)
      if (isEffect(url)) removeItem(url, false);
}

void Person::removeCachedItem(std::string url) {
  isWearingItem(url) ? void(std::erase(m_cachedItems, url)) : forget(url);
}

void Person::clearCache() {
  while (!m_cachedItems.empty()) removeCachedItem(m_cachedItems.back());
}

// Forgets an item. Its parts may still be shown for a while, but load nothing any more.
void Person::forget(const std::string& url) {
  std::erase(m_wornItems, url);
  std::erase(m_cachedItems, url);
  auto node = m_mp_url_item.extract(url);
  if (!node) return;
  Item& item = node.mapped();
  if (item.loader) item.loader->dispose();
  for (PersonEffect* effect : item.rgeffect) effect->dispose();
  for (PersonPart* part : item.rgpart) part->dispose();
  for (PersonPart* part : item.rgpartAwaited) part->dispose();
  if (m_partLoading && m_partLoading->fDisposed()) m_partLoading = nullptr;
  startLoaders();
}

// Loading

ClothesItemLoader::Wanted Person::wanted() const {
  return {.fPackage = true, .fAtlas = HelperAvatarAtlases::fActive()};
}

void Person::startLoaders() {
  if (fDisposed()) return;
  for (auto& [url, item] : m_mp_url_item) {
    if (item.fRead || item.loader || !fMayLoad(url)) continue;
    item.loader = make<ClothesItemLoader>(url, wanted(), Callback<void(const Folder&)>{this, &Person::onFolder, url});
  }
  loadNextPart();
}

void Person::onFolder(const std::string& url, const Folder& folder) {
  m_mp_url_item.at(url).fRead = true;
  // If there are several documents, the last one counts.
  if (folder.rgxml.empty() || !readItem(url, folder.rgxml.back(), folder)) return fail(url);
  startLoaders();
  onItemReady(url);
}

void Person::fail(std::string url) {
  removeItem(url, false);
  loadFailed.fire(url);
}

bool Person::readItem(const std::string& url, const platform::Xml& xml, const Folder& folder) {
  if (xml["effect"].fNone()) return readParts(url, xml, folder);
  auto& rgeffect = m_mp_url_item.at(url).rgeffect;
  for (const platform::Xml& xmlEffect : xml.children("effect"))
    if (auto effect = PersonEffect::createFromXML(xmlEffect, url, {this, &Person::onItemReady, url}))
      rgeffect.push_back(effect);
  return !rgeffect.empty();
}

bool Person::readParts(const std::string& url, const platform::Xml& xml, const Folder& folder) {
  constexpr std::size_t kMostParts = 200;
  Item& item = m_mp_url_item.at(url);
  platform::Xml variant = isMale() ? xml["male"] : isFemale() ? xml["female"] : platform::Xml();
  std::vector<platform::Xml> rgxmlPart = (variant.fNone() ? xml : variant).children("part");
  if (rgxmlPart.size() > kMostParts) rgxmlPart.clear();

  for (const platform::Xml& xmlPart : rgxmlPart) {
    std::optional<PartDescription> description = PartDescription::read(url, xml.attribute("name"), xmlPart);
    Ref<PersonPart> part = description ? makePart(*description, xml, xmlPart, folder) : nullptr;
    if (!part) continue;
    auto* movie = dynamic_cast<MoviePart*>(part.get());
    if (!movie) {
      item.rgpart.push_back(part);
    } else if (movie->isLoaded()) {
      adoptPart(item, movie);
    } else {
      item.rgpartAwaited.push_back(movie);
    }
  }
  if (!item.rgpart.empty() || !item.rgpartAwaited.empty()) return true;
  Output::warn(this, "Error: item has no parts ", url);
  return false;
}

Ref<PersonPart> Person::makePart(const PartDescription& description, const platform::Xml& xmlItem,
                                 const platform::Xml& xmlPart, const Folder& folder) {
  Ref<MoviePart> part;
  if (description.fInGroup || description.group == "false") {
    if (xmlItem.attribute("name") == "car") {
      part = make<PersonPartCar>(description);
    } else if (xmlPart.attribute("custom") == "crew") {
      part = make<PersonPartCrewLogo>(description, xmlPart.whole("size", 50));
    }
  }
  if (!part) part = make<MoviePart>(description);
  part->setAtlas(folder.atlas);

  std::string stName = part->getPartUrl();
  if (std::size_t ich = stName.find("/i/"); ich != stName.npos) stName.erase(0, ich + 1);
  Ref<platform::Node> movie = folder.package ? folder.package->childByName(stName) : nullptr;
  if (movie && movie->asClip()) {
    movie->removeFromParent();
    part->constructPart(movie->asClip());
  }
  return part;
}

void Person::loadNextPart() {
  if (m_partLoading || fDisposed()) return;
  for (const auto* rgurl : {&m_wornItems, &m_cachedItems}) {
    for (const std::string& url : *rgurl) {
      for (MoviePart* part : find(url)->rgpartAwaited) {
        if (!fNeeded(*part)) continue;
        m_partLoading = part;
        return part->load({this, &Person::onPartLoaded});
      }
    }
  }
}

void Person::onPartLoaded(MoviePart* part) {
  Ref<MoviePart> kept = std::exchange(m_partLoading, nullptr);
  const std::string& url = part->getUrl();
  if (!part->isLoaded()) {
    Output::trace(this, "part failed to load: ", part->toString());
    bool fWasWorn = isWearingItem(url);
    removeItem(url, false);
    // A failed item is tried once more.
    if (s_failedItemURLs.insert(url).second) return void(fWasWorn ? addItem(url, true) : cacheItem(url));
    return loadFailed.fire(url);
  }
  Item& item = m_mp_url_item.at(url);
  std::erase(item.rgpartAwaited, kept);
  adoptPart(item, part);
  loadNextPart();
  onItemReady(url);
}

void Person::adoptPart(Item& item, MoviePart* part) {
  // A pixie's body hangs from the base, since it has no legs to stand on.
  if (part->marker == Marker::Pelvis && HelperString::contains(part->getUrl(), "pixi") && part->getPivot().y < 0)
    part->changeMarker(Marker::Base, {0, double(m_attributes.pelvisOffset())});
  item.rgpart.push_back(part);
  for (const Ref<MoviePart>& piece : part->createPartLayers()) item.rgpart.push_back(piece);
}

void Person::onItemReady(std::string url) {
  if (!fLoaded(url)) return;
  Ref<Person> alive = this;
  s_failedItemURLs.erase(url);
  if (isWearingItem(url)) wearLoaded(url);
  m_itemLoadCallback(url);
  itemLoaded.fire(url);
  if (!m_partLoading && isAllPartsLoaded()) loadComplete.fire();
}

// Puts a loaded item on, and takes off what it replaces: a face has one head, and one feature of each type.
void Person::wearLoaded(const std::string& url) {
  m_fBuildDue = true;
  for (PersonEffect* effect : find(url)->rgeffect) effect->wear(*this);
  auto place = [](const PersonPart* part) {
    return part->role() == PersonPart::Role::Feature ? 1 + part->description().feature : part->fFaceHead() ? 0 : -1;
  };
  std::set<int> setPlaceTaken;
  for (PersonPart* part : partsOfItem(url)) setPlaceTaken.insert(place(part));
  setPlaceTaken.erase(-1);
  if (setPlaceTaken.empty()) return;
  std::set<std::string> setUrlReplaced;
  for (PersonPart* part : parts())
    if (part->getUrl() != url && setPlaceTaken.contains(place(part))) setUrlReplaced.insert(part->getUrl());
  for (const std::string& urlReplaced : setUrlReplaced) removeItem(urlReplaced);
}

// What it has

const Person::Item* Person::find(std::string_view url) const {
  auto found = m_mp_url_item.find(url);
  return found == m_mp_url_item.end() ? nullptr : &found->second;
}

bool Person::fLoaded(std::string_view url) const {
  const Item* item = find(url);
  return item && item->fRead && std::ranges::all_of(item->rgeffect, &PersonEffect::fReady) &&
         std::ranges::none_of(item->rgpartAwaited, [&](const MoviePart* part) { return fNeeded(*part); });
}

bool Person::fAwaitsItem(bool (*fMatches)(std::string_view)) const {
  return std::ranges::any_of(m_mp_url_item, [&](auto& entry) { return !entry.second.fRead && fMatches(entry.first); });
}

bool Person::isWearingItem(std::string_view url) const {
  return std::ranges::count(m_wornItems, url);
}

bool Person::isCachedItem(std::string_view url) const {
  return std::ranges::count(m_cachedItems, url);
}

bool Person::isAllWornItemsLoaded() const {
  return std::ranges::all_of(m_wornItems, [&](const std::string& url) { return fLoaded(url); });
}

bool Person::isAllCachedItemsLoaded() const {
  return std::ranges::all_of(m_cachedItems, [&](const std::string& url) { return fLoaded(url); });
}

int32_t Person::getPercentLoaded() const {
  auto cloaded = std::ranges::count_if(m_mp_url_item, [&](auto& entry) { return fLoaded(entry.first); });
  return m_mp_url_item.empty() ? 0 : int32_t(100 * std::size_t(cloaded) / m_mp_url_item.size());
}

bool Person::isEffect(std::string_view url) const {
  const Item* item = find(url);
  return item && !item->rgeffect.empty();
}

bool Person::isTattoo(std::string_view url) const {
  return std::ranges::count(partsOfItem(url), PersonPart::Role::Tattoo, &PersonPart::role);
}

std::vector<PersonPart*> Person::partsOfItem(std::string_view url) const {
  if (!isWearingItem(url)) return {};
  return {find(url)->rgpart.begin(), find(url)->rgpart.end()};
}

std::vector<PersonPart*> Person::parts() const {
  std::vector<PersonPart*> rgpart;
  for (const std::string& url : m_wornItems)
    for (PersonPart* part : find(url)->rgpart) rgpart.push_back(part);
  rgpart.insert(rgpart.end(), m_rgpartDynamic.begin(), m_rgpartDynamic.end());
  return rgpart;
}

PersonPart* Person::getHeadPart() const {
  std::vector<PersonPart*> rgpart = parts();
  auto head = std::ranges::find_if(rgpart, &PersonPart::fFaceHead);
  return head == rgpart.end() ? nullptr : *head;
}

PosedPart* Person::getAnimatingPart() {
  PosedPart* last = nullptr;
  for (PersonPart* part : parts())
    if (!part->animationMarker.empty()) last = part;
  return last;
}

void Person::setItemVisible(std::string_view url, bool visible) {
  for (PersonPart* part : partsOfItem(url)) part->fVisible = visible;
  rendered.fire();
}

void Person::enableItemAnimationAll(bool state) {
  for (PersonPart* part : parts()) part->enableAnimation(state);
}

// What is added at run time

void Person::addFxToItem(const std::string& urlFX, std::string_view urlItem, const std::string& regname) {
  auto fx = make<PersonPartFx>(urlFX, regname);
  for (PersonPart* part : partsOfItem(urlItem))
    if (auto* movie = dynamic_cast<MoviePart*>(part)) movie->addFx(fx);
}

void Person::makePersonPart(platform::Node* node, const PersonPart& part, Point ptStage, int32_t duration) {
  // The features of a face are not posed themselves, but with the face.
  const PersonPart& posed = part.fPosed ? part : *m_face;
  Point ptPart = posed.matrix.inverse().apply(fromStage(ptStage).value_or(Point()));
  Ref<PersonPart> dynamic = m_rgpartDynamic.emplace_back(make<PersonPartDynamic>(node, posed, ptPart));
  m_fBuildDue = true;
  if (duration >= 0) Delayer::call(duration, {this, &Person::removeDynamicPart, dynamic});
}

void Person::removeDynamicPart(PersonPart* part) {
  m_fBuildDue |= std::erase(m_rgpartDynamic, part) > 0;
}

void Person::removeDynamicParts() {
  m_fBuildDue |= !std::exchange(m_rgpartDynamic, {}).empty();
}

}  // namespace avatar
