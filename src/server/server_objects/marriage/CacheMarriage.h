#pragma once

#include "core/data_structures/DictionaryWeakValues.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/ServerList.h"
#include "server/server_objects/marriage/Marriage.h"

namespace server {

// The marriages and proposals of players. A list is cached while somebody holds it.
class CacheMarriage : public Cache<CacheMarriage> {
 public:
  Ref<Cancellable> requestMarriage(Autocleaner* autocleaner, Player* player, bool fForceLatestFromServer,
                                   const ServerList<Marriage>::Got& functionCallback);

 private:
  DictionaryWeakValues<int32_t, ServerList<Marriage>> m_mp_userid_rgmarriage;
};

}  // namespace server
