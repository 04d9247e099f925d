#pragma once

#include <map>

#include "core/helpers/Delayer.h"
#include "server/server_objects/Cache.h"

namespace server {

class Player;
struct ServerpushRelationship;
struct SretvalRelationship;

// What one player is to another. `Unknown`: the server didn't say.
enum class Krelation { Unknown, Self, None, Friend, RequestedFriend, RequestedFriendDenied };

class CacheRelation : public Cache<CacheRelation> {
 public:
  CacheRelation();

  static Ref<Cancellable> getRelation(Autocleaner* autocleaner, Player* playerAsking, int32_t useridAskingAbout,
                                      const Callback<void(Krelation krelation)>& functionCallback,
                                      bool fForceLatestFromServer = false);

  // Of the signed-in player; for the friends cache.
  void notifyNewFriend(int32_t userid);
  void notifyRemoveFriend(int32_t userid);
  // He has asked that player to be his friend: the server knows best what they are now.
  void forget(int32_t userid);

 private:
  using Pair = std::pair<int32_t, int32_t>;  // who asks, and about whom
  using Reply = CancellableCallback<Krelation>;

  void onAnswer(const Pair& pair, Reply* reply, const SretvalRelationship& sretval);
  void onRelationship(const ServerpushRelationship& serverpush);

  std::map<Pair, Krelation> m_mp_pair_krelation;
};

}  // namespace server
