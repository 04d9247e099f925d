#pragma once

#include "core/data_structures/DictionaryCache.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/ServerList.h"
#include "server/server_objects/actionitem_interface/Actionitem.h"

namespace server {

struct Sretval;

class CacheActionitem : public Cache<CacheActionitem> {
 public:
  using Got = ServerList<Actionitem>::Got;
  static constexpr int32_t itemidEmoticonFirst = 26000, citemEmoticon = 13;

  // The dance moves of a player. They are cached for the last five players.
  Ref<Cancellable> getDancemoves(Autocleaner* autocleaner, int32_t userid, const Got& functionCallback,
                                 bool fGetLatestFromServer = false);
  // The signed-in player's emoticons, each an `ActionitemStack`, sorted by id.
  Ref<Cancellable> getEmoticons(Autocleaner* autocleaner, const Got& functionCallback,
                                bool fGetLatestFromServer = false);

  // The dance moves that the signed-in player has used, latest first. Whoever starts one adds it.
  const Ref<MvectorActionitem> rgactionitemDancemoveRecent = make<MvectorActionitem>(true);

 private:
  using Reply = CancellableCallback<MvectorActionitem_RO*>;

  void onDefs(Reply* reply, MvectorDefItem_RO* rgdef);
  void askForCounts(Reply* reply);
  void onCounts(Reply* reply, const Sretval& sretval);

  const Ref<ServerList<Actionitem>> m_rgactionitemEmoticon = make<ServerList<Actionitem>>();
  DictionaryCache<int32_t, ServerList<Actionitem>> m_mp_userid_rgactionitemDancemove{5};
};

}  // namespace server
