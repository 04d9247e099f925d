#pragma once

#include <map>

#include "core/data_structures/DictionaryWeakValues.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/ServerList.h"

namespace server {

class Player;

// A gift that a player has received, as his profile shows it. There is one object for each receiver and rank.
class Itemgift : public virtual Object {
 public:
  Itemgift(int32_t useridTo, const MessageBody& msgbody);

  const int32_t useridTo, useridFrom;
  const std::string nameFrom;
  const int32_t rank;
  const Date dateAdded;
  const int32_t itemidInventory;  // rank of the receiver's item that stands for it
  const int32_t itemidGift;
  const std::string urlDatabase;

  std::string urlRoot() const;
  std::string urlItemCask() const { return urlRoot() + "/item.cask"; }
};

using MvectorItemgift_RO = MvectorOf_RO<Itemgift>;

// Players' gifts, newest first. A list is cached while somebody holds it.
class CacheItemgift : public Cache<CacheItemgift> {
 public:
  static Ref<Cancellable> getGifts(Autocleaner* autocleaner, const Player* player, int32_t citemgiftMax,
                                   const ServerList<Itemgift>::Got& functionCallback,
                                   bool fForceLatestFromServer = false);
  // The total, which may be more than are in the list; 0 until the list is loaded.
  static int32_t getTotalOwned(const Player* player);
  static void notifyGiftAdded(const Player* player, int32_t rankGift);
  static void notifyGiftRemoved(const Player* player, Itemgift* itemgift);

 private:
  struct SretvalGifts;
  struct SreqGifts;

  DictionaryWeakValues<int32_t, ServerList<Itemgift>> m_mp_userid_rgitemgift;
  std::map<int32_t, int32_t> m_mp_userid_citemgift;
};

}  // namespace server
