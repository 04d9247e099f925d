#pragma once

#include <map>

#include "core/helpers/Delayer.h"
#include "server/server_objects/Cache.h"

namespace server {

class Player;
struct ServerpushRelationship;
struct SretvalRelationship;

// The relation between two players. `Unknown`: the server didn't say.
enum class Krelation { Unknown, Self, None, Friend, RequestedFriend, RequestedFriendDenied };

class CacheRelation : public Cache<CacheRelation> {
 public:
  CacheRelation();

  static Ref<Cancellable> getRelation(Autocleaner* autocleaner, Player* playerAsking, int32_t useridAskingAbout,
                                      const Callback<void(Krelation krelation)>& functionCallback,
                                      bool fForceLatestFromServer = false);

  // The friends cache calls these when the signed-in player has a new friend, or has lost one.
  void notifyNewFriend(int32_t userid);
  void notifyRemoveFriend(int32_t userid);
  // To be called when the signed-in player has asked that player for his friendship, or one of them has blocked the
  // other: the next query goes to the server.
  void forget(int32_t userid);

 private:
  using Pair = std::pair<int32_t, int32_t>;  // who asks, and about whom
  using Reply = CancellableCallback<Krelation>;

  void onAnswer(const Pair& pair, Reply* reply, const SretvalRelationship& sretval);
  void onRelationship(const ServerpushRelationship& serverpush);

  std::map<Pair, Krelation> m_mp_pair_krelation;
};

}  // namespace server
