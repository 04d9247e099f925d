/*
 * Translates between server messages and the manager's list of ClothingItem entries. The readers
 * turn each item body into an Element, find or add its entry and put it on or take it off, all
 * under a Hold that keeps synch() from running until the whole message is applied; synch() is then
 * called once the Hold is gone. In the other direction, outfits are written from the entries, and
 * updates from the difference between fWorn and fWornOnServer. The player's inventory and the
 * packed underwear enter the manager here as well.
 */
#include <algorithm>

#include "avatar/clothing/ClothingManager.h"
#include "avatar/loading/MovieLoad.h"
#include "avatar/model/ClothingHelper.h"
#include "avatar/person/Person.h"
#include "base/Error.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperString.h"
#include "platform/movie/Node.h"
#include "server/gameserver/messages/Message.h"
#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/item_interface/Item.h"

namespace avatar {

namespace clothingMessages_cpp {

// An item in any of the messages. All fields but its path may be missing.
struct Element {
  // The path is kept as it was sent, beside the full URL, because an empty path could no longer be
  // recognised once the prefix is added.
  Element(const MessageBody& body, std::string_view pathOffset)
      : path(body.getString(Tag::kDBItemURL, "")), url(text(pathOffset, path)) {
    location = body.getString(Tag::kDBLocation, "");
    category = body.getString(Tag::kDBCategory, "");
    status = body.getString(Tag::kDBStatus, "");
    id = body.getInteger(Tag::kDBItemID, 0);
    rank = body.getInteger(Tag::kDBRank, 0);
    // The server counts in seconds and the entries in milliseconds, so 60 becomes 60000. A missing
    // duration gives 0, which marks a permanent item.
    duration = body.getInteger(Tag::kDBDuration, 0) * 1000.0;
    if (body.fHasField(Tag::kDBWorn)) timeWorn = body.getLong(Tag::kDBWorn).toNumber() * 1000;
  }

  // path has to be declared before url: members are initialised in this order, and the constructor
  // builds url from path.
  std::string path, url, location, category, status;
  int32_t id, rank;
  double duration, timeWorn = 0;
};

// Keeps the order of the message. An element is built before its path is checked, so that the
// warning can name its id, and is dropped only after that.
std::vector<Element> readElements(const std::vector<MessageBody>& rgbody, std::string_view pathOffset) {
  std::vector<Element> rgelement;
  for (const MessageBody& body : rgbody) {
    if (!rgelement.emplace_back(body, pathOffset).path.empty()) continue;
    Output::warn("ClothingManager", "an item without an address is left out: ", rgelement.back().id);
    rgelement.pop_back();
  }
  return rgelement;
}

// Decides in wearClothes() whether an item ends the nakedness of the person.
bool fClothes(const ClothingItem& entry) {
  return entry.isLocationMatch("top") || entry.isLocationMatch("bott");
}

}  // namespace clothingMessages_cpp

// Returns whether the URL of some item belongs to the other sex. Items that aren't worn count too,
// and the result doesn't keep an item from being put on.
bool ClothingManager::readFromClothesMessage(const MessageBody& msg, const std::string& pathOffset, bool fIsMale) {
  using namespace clothingMessages_cpp;
  // An empty offset keeps the one from an earlier call.
  if (!pathOffset.empty()) m_pathOffset = pathOffset;
  // The limit is shared by all persons and only grows here, to at least the number of children in
  // this message.
  Person::kCacheLimit = std::max(Person::kCacheLimit, std::size_t(msg.getNumberChildren()));
  bool fSexConflict = false;
  {
    Hold hold(this);
    // Has to be read before takeOffBefore(), which may take the head off.
    m_headtype = getHeadType();
    // Entries that this message doesn't name thereby count as not worn on the server.
    for (ClothingItem* entry : m_clothes) entry->fWornOnServer = false;

    Entries rgentry;
    for (const Element& element : readElements(msg.getChildren(Tag::kDBItems), m_pathOffset)) {
      // The slashes matter: "/female/" doesn't contain "/male/", though "female" contains "male".
      fSexConflict |= HelperString::contains(element.url, fIsMale ? "/female/" : "/male/");
      // An item without a status counts as worn.
      bool fWorn = element.status.empty() || element.status == "w";
      ClothingItem* entry = add(element.url, element.location,
                                {.special = fWorn && element.duration > 0, .id = element.id, .rank = element.rank});
      // The new duration is set together with the time already worn, so a repeated message doesn't
      // start a timed item anew. A time from the server replaces it below, unless it is 0 or
      // missing.
      entry->setDuration(element.duration, entry->getTimeWorn());
      entry->fWornOnServer = fWorn;
      if (element.timeWorn != 0) entry->setTimeWorn(element.timeWorn);
      rgentry.push_back(entry);
    }
    // Earliest first, with the message's order kept among equals, so that items go on in the order
    // in which they were once put on. This must come before takeOffBefore(), since taking an item
    // off clears that time.
    std::ranges::stable_sort(rgentry, {}, [](ClothingItem* entry) { return entry->timePutOn; });

    takeOffBefore(rgentry);
    wearFace(rgentry);
    MessageBody appearance = msg.getChildByTag(Tag::kDBCharacters);
    // The looks under kDBCharacters take precedence, and those under kDBAvatars are used if there
    // are none.
    readAppearance(appearance ? appearance : msg.getChildByTag(Tag::kDBAvatars));
    wearClothes(rgentry);
  }
  synch();
  // Done after the pass, which sorts by this time. Special items keep theirs, even while they are
  // off.
  for (ClothingItem* entry : m_clothes)
    if (!entry->fWornOnServer && !entry->fSpecial) entry->timePutOn = 0;
  return fSexConflict;
}

// Takes off what the person wears. Only what is to be worn stays in the list.
void ClothingManager::takeOffBefore(Entries& rgentry) {
  m_specialItemTimer.stop();
  m_person->removeDynamicParts();
  // Taken off separately, since removeAll() below is skipped for a message without items.
  if (ClothingItem* beard = getClothingItemWornAtLocation("bear")) beard->remove();
  for (ClothingItem* entry : m_clothes) entry->fTryingOn = false;
  // Expired items are dropped first: taking an item off also clears the time at which it was put on.
  m_hasExpiredItems = std::erase_if(rgentry, [&](ClothingItem* entry) {
    bool fWornOff = entry->fWornOnServer && entry->isExpired();
    if (fWornOff) onWornOff(entry);
    return fWornOff;
  });
  // A message that only brings looks leaves the clothes on. If expired items were all it had, the
  // person is still undressed.
  if (!rgentry.empty() || m_hasExpiredItems) removeAll();
  std::erase_if(rgentry, [](ClothingItem* entry) { return !entry->fWornOnServer; });
}

// Puts on the skin items of the list, and removes them from it. They come before the clothes, since a beard is made for
// a head.
void ClothingManager::wearFace(Entries& rgentry) {
  for (ClothingItem* entry : rgentry)
    if (entry->isSkin()) wearEntry(entry, false, false);
  std::erase_if(rgentry, [](ClothingItem* entry) { return entry->isSkin(); });
  // A person without a head in the message gets a plain one. A beard brings its own.
  if (m_face.contains("head") || m_face.contains("bear")) return;
  // Fills just the parts that aren't remembered. Nothing here empties m_face, so a part remembered
  // from before isn't replaced by a plain one.
  for (std::string_view location : ClothingHelper::kFace)
    if (!m_face.contains(location)) replaceFailedFace(std::string(location));
}

// Permanent items go on first, so that wearTimedClothes() can see which places they have taken.
// One top or bottom that is really put on clears m_isNakedOnServer. The clothes then update the
// default outfit, while a naked person gets the default outfit instead, if there is one.
void ClothingManager::wearClothes(const Entries& rgentry) {
  using clothingMessages_cpp::fClothes;
  m_isNakedOnServer = true;
  for (ClothingItem* entry : rgentry) {
    if (entry->duration) continue;
    wearEntry(entry, false, false);
    m_isNakedOnServer &= !fClothes(*entry);
  }
  for (ClothingItem* entry : rgentry)
    if (entry->duration && wearTimedClothes(entry)) m_isNakedOnServer &= !fClothes(*entry);
  removeTemporaryUnderwear();
  if (!m_isNakedOnServer) {
    updateDefaultOutfit();
  } else if (hasDefaultOutfit()) {
    wearDefaultOutfit(true);
  }
}

// Puts on a timed item, unless its place is taken by a permanent item, or by a timed one that was put on later.
bool ClothingManager::wearTimedClothes(ClothingItem* entry) {
  // Set even if the item then stays off. Because of it, addUpdate() doesn't report such an item as
  // taken off, and readFromClothesMessage() keeps its timePutOn.
  entry->fSpecial = true;
  if (ClothingItem* occupant = getClothingItemWornAtLocation(entry->location, false, false)) {
    // Underwear gives way at once. Of two timed items the later one wins: put on 40 seconds ago,
    // it replaces one put on 50 seconds ago. With equal times the occupant stays.
    if (!occupant->fUnderwear && !(occupant->fSpecial && occupant->timePutOn < entry->timePutOn)) return false;
    occupant->remove();
  }
  wearSpecial(entry, false);
  return true;
}

// A missing colour leaves the present one alone, but a missing scale or offset reads as 0 and
// overwrites the former value. Scales are sent in thousandths and offsets in hundredths: 1250
// becomes 1.25, and -300 becomes -3.
void ClothingManager::readAppearance(const MessageBody& element) {
  if (!element) return;
  using enum Kavatarcolor;
  for (auto [kavatarcolor, tag] : {std::pair{Skin, Tag::kDBSkinColor},
                                   {Eye, Tag::kDBEyeColor},
                                   {Hair, Tag::kDBHairColor},
                                   {Eyebrow, Tag::kDBEyebrowColor}}) {
    if (element.fHasField(tag) && element.getInteger(tag) != m_person->getColor(kavatarcolor))
      setColor(kavatarcolor, element.getInteger(tag));
  }
  auto scale = [&](Tag tag) { return scaleOrOne(element.getInteger(tag, 0) / 1000.0); };
  m_person->setScale(scale(Tag::kDBScaleUpperLeg), scale(Tag::kDBScaleLowerLeg), scale(Tag::kDBScaleUpperArm),
                     scale(Tag::kDBScaleLowerArm), scale(Tag::kDBScaleOverall), scale(Tag::kDBScaleWidth));
  m_person->setEyeScale(scale(Tag::kDBEyeScale));
  m_person->setEyeOffset(
      {element.getInteger(Tag::kDBEyeOffsetX, 0) / 100.0, element.getInteger(Tag::kDBEyeOffsetY, 0) / 100.0});
}

void ClothingManager::readFromTryClothesMessage(const MessageBody& msg, const std::string& pathOffset) {
  if (!pathOffset.empty()) m_pathOffset = pathOffset;
  {
    Hold hold(this);
    // What an earlier message had tried on comes off first, so that previews don't add up.
    for (ClothingItem* entry : getTryOnClothes()) entry->remove();
    bool fSkinDeep = false;
    for (const auto& element : clothingMessages_cpp::readElements(msg.getChildren(Tag::kDBItems), m_pathOffset)) {
      fSkinDeep |= HelperString::contains(element.path, "skindeep");
      // Status "c" takes off the worn entry with this URL, if there is one. Any other status, or
      // none, tries the item on.
      if (element.status != "c") {
        wear(element.url, element.location, {.replaceWithUnderwearUntilLoads = false, .isTryingOn = true});
      } else if (ClothingItem* entry = getClothingItemForURL(element.url, [](Entry entry) { return entry.fWorn; })) {
        entry->remove();
      }
    }
    // Has to follow the loop, so that underwear replaces clothes from the same message too.
    if (fSkinDeep) wearUnderwear("skindeep");
  }
  synch();
}

// Slot kCurrentSlot is put on at once, while kDefaultSlot is stored for a person who would be
// naked. Returns whether the message had items, and throws on a wrong type, on another slot, or if
// a required item list is missing.
bool ClothingManager::readOutfitFromMessage(const MessageBody& msg, const std::string& pathOffset) {
  if (msg.getInteger(Tag::kTagType) != 1) throw Error("invalid outfit type");
  int32_t slot = msg.getInteger(Tag::kTagSlot);
  if (slot != kDefaultSlot && slot != kCurrentSlot) throw Error("Invalid slot not 99");
  MessageBody items = msg.getChildByTag(Tag::kTagItems);
  if (!items && (slot == kDefaultSlot || m_renderer == Renderer::Bitmap)) throw Error("missing items?");
  std::vector<MessageBody> rgbody = items.getChildren(Tag::kDBItems);
  if (slot == kCurrentSlot) wearOutfit(rgbody, pathOffset);
  // An empty default outfit ends here, before the stored one is cleared. An empty current outfit
  // has already undressed the person.
  if (slot == kCurrentSlot || rgbody.empty()) return !rgbody.empty();

  m_defaultOutfit.clear();
  for (const auto& element :
       clothingMessages_cpp::readElements(rgbody, pathOffset.empty() ? m_pathOffset : pathOffset)) {
    // An entry that is already known is preferred, so the outfit refers to the same object as
    // m_clothes.
    ClothingItem* entry = findClothingItem(element.url, element.id, element.rank, false);
    if (!entry) entry = add(element.url, element.location, {.id = element.id});
    // Costumes and expired items don't become part of the default outfit.
    if (entry->location != "all" && !entry->isExpired()) m_defaultOutfit.push_back(entry);
  }
  if (m_isNakedOnServer) wearDefaultOutfit(true);
  return true;
}

void ClothingManager::wearOutfit(const std::vector<MessageBody>& rgbody, const std::string& pathOffset) {
  auto rgelement = clothingMessages_cpp::readElements(rgbody, pathOffset.empty() ? m_pathOffset : pathOffset);
  // What is put on later wins a conflict, so going backwards favours items near the start of the
  // message.
  std::ranges::reverse(rgelement);
  {
    Hold hold(this);
    m_lastShoesURL.clear();
    removeAll();
    for (ClothingItem* entry : m_clothes) entry->fTryingOn = false;
    // finishSynch() can't bring this flag up to date while the Hold lasts, so the flag of the
    // former outfit is cleared by hand.
    m_isWearingAllItem = false;
    for (const auto& element : rgelement) {
      // Items of another category, or without one, are left out.
      if (element.category != "c" && element.category != "s") continue;
      if (m_isWearingAllItem && ClothingHelper::compareLocations("all", element.location)) continue;
      wear(element.url, element.location,
           {.replaceWithUnderwearUntilLoads = false, .id = element.id, .rank = element.rank});
    }
  }
  synch();
}

Message ClothingManager::makeOutfitMessage(int32_t userid, bool defaultOutfit) const {
  Message msg = Message::makeMessage(MsgTag::kTagMessageGetDefaultOutfit);
  msg.addInteger(Tag::kTagType, 1);
  msg.addInteger(Tag::kTagSlot, defaultOutfit ? kDefaultSlot : kCurrentSlot);
  msg.addInteger(Tag::kTagUser, userid);
  MessageBody items = msg.createChild(Tag::kTagItems);
  for (ClothingItem* entry : defaultOutfit ? m_defaultOutfit : m_clothes) {
    // The default outfit is written without timed and special items, the current one without what
    // isn't worn.
    if (defaultOutfit ? entry->duration || entry->fSpecial : !entry->fWorn) continue;
    MessageBody element = items.createChild(Tag::kDBItems);
    // The readers put the offset in front again, so it is cut off here. A URL with another
    // beginning is written whole.
    element.addString(Tag::kDBItemURL,
                      entry->url.substr(entry->url.starts_with(m_pathOffset) ? m_pathOffset.size() : 0));
    element.addString(Tag::kDBLocation, entry->location);
    element.addInteger(Tag::kDBItemID, entry->id);
    element.addInteger(Tag::kDBRank, entry->getRank());
    element.addInteger(Tag::kDBDuration, int32_t(entry->duration / 1000));
    element.addString(Tag::kDBCategory, entry->getCategory());
  }
  return msg;
}

Message ClothingManager::makeUpdateMessage(int32_t userid) {
  Message msg = Message::makeMessage(MsgTag::kTagMessageUpdateClothes);
  addUpdate(userid, msg);
  return msg;
}

// Writes the difference between what is worn and what the server knows, leaving out skin and
// entries without a positive rank. fWornOnServer isn't changed, so the same differences are
// written again until a clothes message is read.
void ClothingManager::addUpdate(int32_t userid, MessageBody& msg) {
  msg.addBoolean(Tag::kTagClothes, true);
  msg.addInteger(Tag::kTagUser, userid);
  for (ClothingItem* entry : m_clothes) {
    if (entry->getRank() <= 0 || entry->isSkin() || entry->fWorn == entry->fWornOnServer) continue;
    // A special item that is off again isn't reported as taken off.
    if (entry->fSpecial && !entry->fWorn) continue;
    MessageBody element = msg.createChild(Tag::kDBItems);
    element.addInteger(Tag::kDBRank, entry->getRank());
    element.addInteger(Tag::kDBItemID, entry->id);
    element.addString(Tag::kDBStatus, entry->fWorn ? "w" : "c");
    // A timed item that is reported as worn counts as special from now on.
    entry->fSpecial |= entry->fWorn && entry->duration;
  }
}

// Rebuilds the list from the items the player owns, without losing what the manager knows about
// the old entries.
void ClothingManager::setInventory(const std::vector<Ref<Item>>& rgitem) {
  auto fAmong = [](const Entries& rgentry, ClothingItem* entry) {
    return std::ranges::count(rgentry, entry, &Ref<ClothingItem>::get);
  };
  Entries rgentryOwned;
  for (Item* item : rgitem) {
    const Kitemcat* kitemcat = item->def->kitemcat;
    if (kitemcat == Kitemcat::Skin || kitemcat == Kitemcat::Stackable || item->kitemstatus() == Kitemstatus::Sold)
      continue;
    // addItem() may give no entry, or one that an earlier item already gave, and each entry is
    // listed once.
    if (ClothingItem* entry = addItem(item); entry && !fAmong(rgentryOwned, entry)) rgentryOwned.push_back(entry);
  }
  // Entries for which the player owns nothing, such as skin and underwear, stay.
  for (ClothingItem* entry : std::exchange(m_clothes, rgentryOwned)) {
    // The list starts as the owned entries at this point, so a match by rank is the successor of
    // the old entry and takes over its state.
    if (ClothingItem* owned = getClothingItemForRank(entry->getRank())) {
      owned->timePutOn = entry->timePutOn;
      owned->fSpecial = entry->fSpecial;
    } else if (!fAmong(rgentryOwned, entry)) {
      m_clothes.push_back(entry);
      activateTempItem(entry->item);
    }
  }
  if (!hasDefaultOutfit()) return;
  // The default outfit may still point to entries that were just replaced. Each is looked up
  // again, and those without a successor become null and are erased.
  for (Ref<ClothingItem>& entry : m_defaultOutfit)
    if (!fAmong(m_clothes, entry)) entry = findClothingItem(entry->url, entry->id, entry->getRank(), false);
  std::erase(m_defaultOutfit, nullptr);
  updateDefaultOutfit();
}

void ClothingManager::cacheUnderwear(const std::string& pathOffset) {
  for (std::string_view location : ClothingHelper::kMustWear)
    add(m_pathOffset + ClothingHelper::getDefaultUnderwearURL(m_person->isMale(), location), std::string(location));
  std::string prefix = pathOffset.empty() ? m_pathOffset : pathOffset;
  m_loadUnderwear =
      make<MovieLoad>(text(prefix, "i/avatars/attire/underwear/", m_person->isFemale() ? "female1.cask" : "male1.cask"),
                      MovieLoad::Complete{this, &ClothingManager::onUnderwearPackage, prefix});
}

// Without a package nothing happens. Items that the person has cached are skipped, and if a
// document can't be read, those added before it stay.
void ClothingManager::onUnderwearPackage(const std::string& pathOffset, platform::Clip* package) {
  if (!package) return;
  try {
    for (const platform::Xml& xml : readItemDocuments(*package))
      if (std::string url = text(pathOffset, xml.attribute("url")); !m_person->isCachedItem(url))
        m_person->addPackedItem(url, false, xml, package);
  } catch (const Error& error) {
    Output::warn(this, "can't read the underwear: ", error.what());
  }
}

}  // namespace avatar
