#include "server/server_objects/outfit_interface/Outfit.h"

#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_requests/Sreq.h"
#include "server/server_objects/Live.h"
#include "server/server_objects/item_interface/CacheInventory.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/URLs.h"

namespace server {

namespace outfit_cpp {

Ref<Outfit> fromMessage(const MessageBody& msgbody) {
  return Outfit::mk(msgbody.getInteger(Tag::kDBSlot), msgbody.getString(Tag::kDBName), msgbody.getString(Tag::kDBURL),
                    msgbody.getInteger(Tag::kDBImageVersion));
}

struct SretvalGetOutfitNames : Sretval {
  std::vector<Ref<Outfit>> rgoutfit = readChildren(msgbody, Tag::kDBOutfits, &fromMessage);
};
struct SreqGetOutfitNames : SreqInfo<MsgTag::kTagMessageGetOutfitNames, SretvalGetOutfitNames> {};

struct SretvalStoreOutfit : Sretval {
  Kserror kserror = msgbody.getKserror();
  Ref<Outfit> outfit = fSuccess(kserror)
                           ? Outfit::mk(msgbody.getInteger(Tag::kTagSlot), msgbody.getString(Tag::kTagName),
                                        msgbody.getString(Tag::kTagURL), msgbody.getInteger(Tag::kDBImageVersion))
                           : nullptr;
};
struct SreqStoreOutfit : SreqInfo<MsgTag::kTagMessageStoreOutfit, SretvalStoreOutfit> {
  SreqStoreOutfit(std::string_view name, std::string_view rgbytePng, const std::vector<int32_t>& rgitemid) {
    msg.addString(Tag::kDBName, name);
    msg.addByteArray(Tag::kDBChangeImage, rgbytePng);
    for (int32_t itemid : rgitemid) msg.createChild(Tag::kDBItems).addInteger(Tag::kDBItemID, itemid);
  }
};

template <MsgTag msgtag>
struct SreqOutfit : SreqInfo<msgtag, Sretval> {
  explicit SreqOutfit(int32_t outfitid) {
    this->msg.addInteger(Tag::kTagUser, Pcache::useridMe());
    this->msg.addInteger(Tag::kTagType, 1);
    this->msg.addInteger(Tag::kTagSlot, outfitid);
  }
};
using SreqGetOutfit = SreqOutfit<MsgTag::kTagMessageGetOutfit>;
using SreqDeleteOutfit = SreqOutfit<MsgTag::kTagMessageDeleteOutfit>;

using GotItems = CancellableCallback<const std::vector<Ref<Item>>&, bool>;

void pickItems(GotItems* reply, MvectorItem_RO* rgitemOwned, const Sretval& sretval) {
  std::vector<Ref<Item>> rgitem;
  for (const MessageBody& row : sretval.msgbody.getChildByTag(Tag::kTagItems).getChildren(Tag::kTagItems)) {
    for (Item* item : *rgitemOwned) {
      if (item->def->itemid != row.getInteger(Tag::kDBItemID) || item->kitemstatus() == Kitemstatus::Sold) continue;
      if (item->def->kitemcat != Kitemcat::Skin && std::find(rgitem.begin(), rgitem.end(), item) == rgitem.end())
        rgitem.push_back(item);
      break;
    }
  }
  reply->doCallback(rgitem, fListLoaded(rgitemOwned) && !fRefused(sretval.msgbody));
}

void askForPieces(GotItems* reply, int32_t outfitid, MvectorItem_RO* rgitemOwned) {
  SreqGetOutfit(outfitid).send(nullptr, {reply, &pickItems, rgitemOwned},
                               {reply, &GotItems::doCallback, std::vector<Ref<Item>>(), false});
}

}  // namespace outfit_cpp

Outfit::Outfit(int32_t outfitid, const std::string& name, const std::string& url, int32_t versionImage)
    : outfitid(outfitid), name(name), url(url), versionImage(versionImage) {}

Ref<Outfit> Outfit::mk(int32_t outfitid, const std::string& name, const std::string& url, int32_t versionImage) {
  Ref<Outfit> outfit = Live<int32_t, Outfit>::findOrMake(outfitid, outfitid, name, url, versionImage);
  Assert::check(outfit->name == name && outfit->url == url && outfit->versionImage == versionImage,
                "Property mismatch");
  return outfit;
}

std::string Outfit::urlImage() const {
  return url.empty()
             ? ""
             : text(URLs::urlCdnDynamicPersonal(), Pcache::playerMe()->url(), "/", url, "?outfit=", versionImage);
}

Ref<Cancellable> Outfit::saveCurrent(Autocleaner* autocleaner, std::string_view name, std::string_view rgbytePng,
                                     const std::vector<int32_t>& rgitemid,
                                     const Callback<void(Kserror, Outfit*)>& functionComplete) {
  using Reply = CancellableCallback<Kserror, Outfit*>;
  auto reply = make<Reply>(autocleaner, functionComplete);
  auto onAnswer = [](Reply* reply, const outfit_cpp::SretvalStoreOutfit& sretval) {
    if (sretval.outfit) CacheOutfits::notifyNewOutfitPurchased(sretval.outfit);
    reply->doCallback(sretval.kserror, sretval.outfit);
  };
  outfit_cpp::SreqStoreOutfit(name, rgbytePng, rgitemid)
      .send(nullptr, {reply.get(), onAnswer}, {reply.get(), &Reply::doCallback, Kserror::BadConnection, nullptr});
  return reply;
}

Ref<Cancellable> Outfit::deleteFromInventory(Autocleaner* autocleaner, const Callback<void()>& functionComplete) {
  using Reply = CancellableCallback<>;
  static constexpr auto finish = [](Outfit* outfit, Reply* reply, bool fDeleted) {
    outfit->fDeleteInProgress_(false);
    if (fDeleted) CacheOutfits::instance()->m_rgoutfit->remove(outfit);
    reply->doCallback();
  };
  auto onAnswer = [](Outfit* outfit, Reply* reply, const Sretval& sretval) {
    finish(outfit, reply, !fRefused(sretval.msgbody));
  };

  auto reply = make<Reply>(autocleaner, functionComplete);
  fDeleteInProgress_(true);
  outfit_cpp::SreqDeleteOutfit(outfitid).send(nullptr, {this, onAnswer, reply}, {this, finish, reply, false});
  return reply;
}

void Outfit::getItems(Autocleaner* autocleaner,
                      const Callback<void(const std::vector<Ref<Item>>&, bool)>& functionCallback) {
  auto reply = make<outfit_cpp::GotItems>(autocleaner, functionCallback);
  CacheInventory::getInventory(autocleaner, false, {reply.get(), &outfit_cpp::askForPieces, outfitid});
}

Ref<Cancellable> CacheOutfits::getOutfits(Autocleaner* autocleaner, const ServerList<Outfit>::Got& functionCallback,
                                          bool fRequestLatestFromServer) {
  return instance()->m_rgoutfit->get(autocleaner, functionCallback, fRequestLatestFromServer,
                                     outfit_cpp::SreqGetOutfitNames(), &outfit_cpp::SretvalGetOutfitNames::rgoutfit);
}

void CacheOutfits::notifyNewOutfitPurchased(Outfit* outfit) {
  if (instance()->m_rgoutfit->fLoaded()) instance()->m_rgoutfit->unshift(outfit);
}

}  // namespace server
