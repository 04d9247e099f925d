/*
 * Loads what is needed to change the player's looks, builds one model per feature and measure, and
 * saves when the tab is left. Colours, features, inventory and worn items are requested together,
 * and each answer calls checkLoaded(), which goes on only when all are in and the avatar is built.
 * From then on the models change the avatar directly. Nothing is sent until checkLeaveTab(), which
 * puts on the hair through the clothing cache and sends everything else in one message.
 */
#include "features/profile/looks/MavProfileLooks.h"

#include <algorithm>
#include <cstdlib>

#include "avatar/views/Avatarmgr.h"
#include "core/debugging/Output.h"
#include "features/profile/looks/MavLookitem.h"
#include "features/profile/looks/model/Measures.h"
#include "server/gameserver/messages/MessageBody.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/item_interface/CacheClothing.h"
#include "server/server_objects/item_interface/CacheInventory.h"
#include "server/server_objects/item_interface/DefItem.h"
#include "server/server_objects/item_interface/Kitem.h"
#include "server/server_objects/player_interface/Kgender.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/player_interface/Player.h"
#include "server/server_objects/readChildren.h"
#include "services/game_context/URLs.h"
#include "services/loading/Kloadfail.h"
#include "services/loading/Qloadmgr.h"

namespace profile {

namespace mavProfileLooks_cpp {

// How often the page checks whether the avatar is built, and how many times.
constexpr int32_t kDtickCheckAvatar = 100, kCcheckAvatarMax = 300;

struct SreqAllFeatures : SreqInfo<MsgTag::kTagMessageAllFeatures, Sretval> {
  SreqAllFeatures() { msg.addInteger(Tag::kTagUser, Pcache::useridMe()); }
};

struct SreqUpdateFeatures : SreqInfo<MsgTag::kTagMessageUpdateFeatures> {
  SreqUpdateFeatures() { msg.addInteger(Tag::kTagUser, Pcache::useridMe()); }

  // Each item becomes a child of its own in the message. sendUpdate() passes "a" for a chosen
  // feature and "d" for one that is no longer chosen.
  void addItem(int32_t itemid, std::string_view stStatus) {
    MessageBody child = msg.createChild(Tag::kDBItems);
    child.addInteger(Tag::kDBItemID, itemid);
    child.addString(Tag::kDBStatus, stStatus);
  }
};

bool fHair(const Item* item) {
  return item->def->kitemcat == Kitemcat::Clothing && item->def->kitemtype == Kitemtype::Hair;
}

}  // namespace mavProfileLooks_cpp

std::vector<int32_t> MavProfileLooks::readColors(const platform::Xml& xml, std::string_view stList,
                                                 std::string_view stColor) {
  std::vector<int32_t> rgcolor;
  for (const platform::Xml& list : xml.children(stList)) {
    for (const platform::Xml& color : list.children(stColor)) {
      // The text is read as hexadecimal and cut to 24 bits: "FF8040" gives 0xFF8040, and so does
      // "FFFF8040", whose top byte is dropped. Text that isn't a number gives 0, which is black.
      rgcolor.push_back(int32_t(std::strtoul(color.text().c_str(), nullptr, 16) & 0xFFFFFF));
    }
  }
  return rgcolor;
}

MavProfileLooks::MavProfileLooks(Autocleaner* owner) : MavProfilePage(owner) {
  // The handle doubles as a sign that the colours are still awaited: checkLoaded() holds back
  // until onColors() has cleared it.
  m_cancellableColors = Qloadmgr::addFile(URLs::urlCdn() + "/config/colors.xml", {this, &MavProfileLooks::onColors},
                                          {.kloadfail = Kloadfail::Silent});
  mavProfileLooks_cpp::SreqAllFeatures().send(this, {this, &MavProfileLooks::onFeatures},
                                              {this, &MavProfileLooks::setLoadFailed});
  CacheInventory::getInventory(this, false, {this, &MavProfileLooks::onInventory});
  CacheClothing::instance()->getItemsWorn(this, Pcache::playerMe(), false, {this, &MavProfileLooks::onWorn});
}

void MavProfileLooks::onDispose() {
  MavProfilePage::onDispose();
  // The file's request is held by this handle, so it is cancelled here to keep onColors() from
  // being called on a disposed model.
  cancelAndClear(m_cancellableColors);
}

// Loading

// Without the document no colours are offered.
void MavProfileLooks::onColors(const platform::Xml& xml) {
  if (xml.fNone()) Output::warn(this, "There are no colours to choose from");
  // Must come before checkLoaded(), which returns as long as this is set.
  m_cancellableColors = nullptr;
  // If the document is missing the lists stay empty, so the features have no colour picker, but
  // the page still loads.
  m_rgcolorSkin = readColors(xml, "skincolors", "skin");
  m_rgcolorOther = readColors(xml, "haircolors", "hair");
  if (Pcache::playerMe()->fMember()) {
    // Members get these in addition, after the ordinary colours.
    for (int32_t color : readColors(xml, "haircolors_premium", "hair")) m_rgcolorOther.push_back(color);
  }
  checkLoaded();
}

void MavProfileLooks::onFeatures(const Sretval& sretval) {
  if (fRefused(sretval.msgbody)) return setLoadFailed();
  m_rgdefFeatures = HelperDefItem::parseRgDefItemShop(sretval.msgbody);
  checkLoaded();
}

void MavProfileLooks::onInventory(MvectorItem_RO* rgitem) {
  if (!fListLoaded(rgitem)) return setLoadFailed();
  m_rgitemInventory = rgitem;
  checkLoaded();
}

void MavProfileLooks::onWorn(MvectorItem_RO* rgitem, MvectorItem_RO*) {
  if (!fListLoaded(rgitem)) return setLoadFailed();
  m_rgitemWorn = rgitem;
  checkLoaded();
}

// Called by every answer and by its own timer. Answers may come in any order, as the last one to
// arrive gets past the first check.
void MavProfileLooks::checkLoaded() {
  using namespace mavProfileLooks_cpp;
  if (m_cancellableColors || !m_rgdefFeatures || !m_rgitemInventory || !m_rgitemWorn) return;
  Avatarmgr* avatar = getAvatarmgr();
  if (avatar && avatar->fAvatarBuilt()) return buildModels(avatar);
  // Counts only the checks made after all data is in. Starting from 0, the 301st check without a
  // finished avatar gives up, after 300 waits of 100 ticks.
  if (++m_ccheckAvatar > kCcheckAvatarMax) return setLoadFailed();
  m_timerCheckLoaded.start(kDtickCheckAvatar, {this, &MavProfileLooks::checkLoaded});
}

// The items to choose from: the features that fit the player's body, and the skin and hair that he owns.
VectorDefItemShop MavProfileLooks::rgdefSkinAndHair() const {
  // A copy, since the filter below must not remove anything from the loaded features.
  VectorDefItemShop rgdef = *m_rgdefFeatures;
  int32_t canwear = Pcache::playerMe()->kgender() == Kgender::Male ? 4 : 1;
  // Applies to the loaded features only. Skin and hair from the inventory are added afterwards
  // without this check.
  std::erase_if(rgdef, [&](DefItemShop* def) { return def->canwear != canwear; });
  for (const Item* item : *m_rgitemInventory) {
    bool fOffered = item->def->kitemcat == Kitemcat::Skin || mavProfileLooks_cpp::fHair(item);
    // Two items owned of the same kind share a definition, which should be offered once.
    if (fOffered && !std::ranges::count(rgdef, item->def)) rgdef.push_back(item->def);
  }
  return rgdef;
}

void MavProfileLooks::buildModels(Avatarmgr* avatar) {
  VectorDefItemShop rgdef = rgdefSkinAndHair();
  auto add = [&](const Kitemtype* kitemtype, std::optional<Kavatarcolor> kavatarcolor,
                 const std::vector<int32_t>& rgcolor) {
    auto mav = make<MavLookitem>(this, m_rgitemWorn, rgdef, kitemtype, kavatarcolor, rgcolor);
    // Kept twice: in the map to be found by type, and in the list that checkLeaveTab() searches
    // for changes.
    m_rghaschanged.push_back(m_mp_kitemtype_mav[kitemtype] = mav);
  };
  // The skin colour has no model of its own and goes with the head. Hair, eyes and eyebrows share
  // the other list of colours.
  add(Kitemtype::Head, Kavatarcolor::Skin, m_rgcolorSkin);
  add(Kitemtype::Hair, Kavatarcolor::Hair, m_rgcolorOther);
  add(Kitemtype::Eyes, Kavatarcolor::Eye, m_rgcolorOther);
  add(Kitemtype::Eyebrow, Kavatarcolor::Eyebrow, m_rgcolorOther);
  // Without colours fHasColor() is false, so the colour command does nothing for the mouth and the
  // nose.
  add(Kitemtype::Mouth, {}, {});
  add(Kitemtype::Nose, {}, {});
  for (const Measure& measure : kMeasures) {
    auto mav = make<MavAvatarmetric>(this, avatar, measure.kavatarmetric, measure.valueFirst, measure.valueSecond);
    m_rghaschanged.push_back(m_mp_kavatarmetric_mav[measure.kavatarmetric] = mav);
  }
  // Needs the models above, whose selected items it reads. sendUpdate() compares with this list to
  // find the features that were dropped.
  m_rgitemidWearingInitial = rgitemidFeatures();
  auto addChoices = [](MavProfileLooks* page) {
    VectorDefItemShop rgdef = page->rgdefSkinAndHair();
    for (const auto& [kitemtype, mav] : page->m_mp_kitemtype_mav) mav->addChoices(rgdef);
  };
  // Skin or hair that arrives while the page is open is added to the choices. The list is worked
  // out anew, and addChoices() skips what is already there.
  subscribeVector(m_rgitemInventory, {this, addChoices});
  setInitialized();
}

// Saving

Ref<Cancellable> MavProfileLooks::checkLeaveTab(Autocleaner* owner, const Leave& functionCallback) {
  // Before the models are built the list is empty, so leaving early counts as unchanged and sends
  // nothing.
  bool fChanged = std::ranges::any_of(m_rghaschanged, [](HasChanged* mav) { return mav->fChanged(); });
  if (fChanged) {
    wearHair();
    sendUpdate();
    // Otherwise leaving the tab a second time would save again without a new change.
    for (HasChanged* mav : m_rghaschanged) mav->resetChanged();
  }
  return allowLeaving(owner, functionCallback, fChanged);
}

// The ids of the chosen features. Hair isn't among them, since it is saved as clothing.
std::vector<int32_t> MavProfileLooks::rgitemidFeatures() const {
  using K = Kitemtype;
  std::vector<int32_t> rgitemid;
  for (const K* kitemtype : {&K::Head, &K::Eyes, &K::Eyebrow, &K::Mouth, &K::Nose}) {
    // A type with nothing selected is left out, so the result can have fewer than five ids.
    if (const DefItemShop* def = mavLookitem(kitemtype)->defSelected()) rgitemid.push_back(def->itemid);
  }
  return rgitemid;
}

// Puts on the chosen hair. While it was tried on, the old hair was only taken off the avatar. So the clothing cache is
// told of both.
void MavProfileLooks::wearHair() {
  const DefItemShop* def = mavLookitem(Kitemtype::Hair)->defSelected();
  // A clone, so that erasing from it leaves the inventory alone.
  std::vector<Ref<Item>> rgitemHair = m_rgitemInventory->vectorClone();
  std::erase_if(rgitemHair, [](Item* item) { return !mavProfileLooks_cpp::fHair(item); });
  auto chosen = std::ranges::find_if(rgitemHair, [&](Item* item) { return item->def == def; });
  // Covers both no hair chosen and a chosen one that isn't in the inventory. It also guarantees
  // that def isn't null in the loop below.
  if (chosen == rgitemHair.end()) return;
  for (Item* item : rgitemHair) {
    // Only hair with the same location gives way. The cache is told of each such item, whether or
    // not it was worn.
    bool fInItsPlace = item->def->dbvalueLocation == def->dbvalueLocation;
    if (item != *chosen && fInItsPlace) CacheClothing::instance()->notifyCarryItem(item);
  }
  CacheClothing::instance()->notifyWearItem(*chosen);
}

void MavProfileLooks::sendUpdate() {
  mavProfileLooks_cpp::SreqUpdateFeatures sreq;
  std::vector<int32_t> rgitemid = rgitemidFeatures();
  for (int32_t itemid : rgitemid) sreq.addItem(itemid, "a");
  // If the page began with 10 and 20 and the choice is now 10 and 30, the message says "a" for 10
  // and 30 and "d" for 20.
  for (int32_t itemid : m_rgitemidWearingInitial) {
    if (!std::ranges::count(rgitemid, itemid)) sreq.addItem(itemid, "d");
  }
  // The colours and measures are sent in full, including those that haven't changed, since the
  // flags only tell whether to save at all.
  sreq.msg.addInteger(Tag::kDBHairColor, mavLookitem(Kitemtype::Hair)->colorSelected());
  sreq.msg.addInteger(Tag::kDBSkinColor, mavLookitem(Kitemtype::Head)->colorSelected());
  sreq.msg.addInteger(Tag::kDBEyeColor, mavLookitem(Kitemtype::Eyes)->colorSelected());
  sreq.msg.addInteger(Tag::kDBEyebrowColor, mavLookitem(Kitemtype::Eyebrow)->colorSelected());
  for (const Measure& measure : kMeasures) {
    // The measure converts its value itself, as the message holds an integer and the model a
    // fraction.
    sreq.msg.addInteger(measure.tag, measure.onTheWire(mavMeasure(measure.kavatarmetric)->value()));
  }
  sreq.send();
}

}  // namespace profile
