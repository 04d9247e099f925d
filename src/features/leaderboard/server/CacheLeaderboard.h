#pragma once

#include <map>

#include "core/broadcasting/Broadcast.h"
#include "core/helpers/Delayer.h"
#include "features/leaderboard/model/Ranking.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/server_objects/Cache.h"
#include "server/server_objects/game_players/Gameplayer.h"
#include "server/server_objects/player_interface/Kleague.h"
#include "server/server_objects/player_interface/Player.h"

namespace leaderboard {

struct ServerpushLeaderboardNotification;
struct SretvalGetLeaderboard;

enum class KstateLeaderboardLoading { None, GameserverRequest, CacheRequest, Parsing };

// Ranked lists, cut to the rows that a board shows. A list is asked of the game server, comes in a push, and is
// completed from the result files that the push names. It is kept for a minute once it is whole.
//
// The properties tell of the list that was asked for last. A push for an earlier one only fills that.
class CacheLeaderboard : public Cache<CacheLeaderboard>, public BroadcastBase {
 public:
  using Answered = Callback<void(Kserror kserror, bool fLongRequest)>;

  CacheLeaderboard();

  // Whole, or empty and filled later. A global list has so many neighbours on each side of the signed-in player. The
  // callback gets the server's answer, if the server is asked and no other list is meanwhile.
  MvectorGameplayer_RO* getLeaderboard(Autocleaner* owner, const LeaderboardKey& key, int32_t cneighbour,
                                       const Answered& functionAnswered);

  // The signed-in player's.
  PROPERTY(const Kleague*, kleagueCurrentNotification)
  PROPERTY(KstateLeaderboardLoading, kstateLeaderboard)
  // The load is over, with or without an error.
  PROPERTY(bool, fDataLoaded)
  bool fHadError() const { return m_fHadError; }

 private:
  class List;

  void onDispose() override;
  void supersede();
  void onFriends(MvectorPlayer_RO* rgplayer);
  void ask();
  void onAnswer(const SretvalGetLeaderboard& sretval);
  void onNotification(const ServerpushLeaderboardNotification& serverpush);
  void endLoad(bool fError);

  std::map<std::pair<LeaderboardKey, int32_t>, Ref<List>> m_mp_key_list;
  Ref<List> m_listCurrent;
  Ref<Cancellable> m_outstanding;  // the wait for the friends, or the request
  Ref<CancellableCallback<Kserror, bool>> m_reply;
  Timer m_timerPatience{this};
  bool m_fHadError = false;
};

}  // namespace leaderboard
