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

  // Of the last five players who were asked about they are kept.
  Ref<Cancellable> getDancemoves(Autocleaner* autocleaner, int32_t userid, const Got& functionCallback,
                                 bool fGetLatestFromServer = false);
  // Each an `ActionitemStack`, in the order of their ids.
  Ref<Cancellable> getEmoticons(Autocleaner* autocleaner, const Got& functionCallback,
                                bool fGetLatestFromServer = false);

  // Whoever has the signed-in player perform a move puts it at the front.
  const Ref<MvectorActionitem> rgactionitemDancemoveRecent = make<MvectorActionitem>(true);

 private:
  using Reply = CancellableCallback<MvectorActionitem_RO*>;

  void onDefs(Reply* reply, const std::vector<Ref<DefItemFull>>& rgdef);
  void askForCounts(Reply* reply);
  void onCounts(Reply* reply, const Sretval& sretval);

  const Ref<MvectorActionitem> m_rgactionitemEmoticon = make<MvectorActionitem>(true);
  DictionaryCache<int32_t, ServerList<Actionitem>> m_mp_userid_rgactionitemDancemove{5};
};

}  // namespace server
