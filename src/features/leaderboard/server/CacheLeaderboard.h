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

// Ranked lists, reduced to the rows that a board shows. A list is requested from the game server, comes as a push, and
// is completed from the result files that the push names. A complete list is cached for a minute.
//
// The properties describe the list that was requested last. A push for an earlier one only fills that list.
class CacheLeaderboard : public Cache<CacheLeaderboard>, public BroadcastBase {
 public:
  using Answered = Callback<void(Kserror kserror, bool fLongRequest)>;

  CacheLeaderboard();

  // Returns a list, which is either complete, or empty and filled later. A global list has `cneighbour` players on each
  // side of the signed-in player. `functionAnswered` receives the server's answer, if the server is asked and no other
  // list is requested meanwhile.
  MvectorGameplayer_RO* getLeaderboard(Autocleaner* owner, const LeaderboardKey& key, int32_t cneighbour,
                                       const Answered& functionAnswered);

  // The league of the signed-in player.
  PROPERTY(const Kleague*, kleagueCurrentNotification)
  PROPERTY(KstateLeaderboardLoading, kstateLeaderboard)
  // Whether the load has ended, with or without an error.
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
  Ref<Cancellable> m_outstanding;  // the wait for the list of friends, or the request
  Ref<CancellableCallback<Kserror, bool>> m_reply;
  Timer m_timerPatience{this};
  bool m_fHadError = false;
};

}  // namespace leaderboard
