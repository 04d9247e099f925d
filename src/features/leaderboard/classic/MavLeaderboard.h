#pragma once

#include <optional>
#include <vector>

#include "app/model_view/Mav.h"
#include "core/data_structures/VectorFragmented.h"
#include "core/helpers/Delayer.h"
#include "features/leaderboard/classic/SreqTopPlayers.h"
#include "features/leaderboard/model/Kleaderboard_Old.h"
#include "server/server_objects/player_interface/Player.h"

namespace leaderboard::classic {

using namespace app;

class MavLeaderboard;

class MavLeaderboardItem : public Mav {
 public:
  MavLeaderboardItem(Autocleaner* owner, MavLeaderboard* mav, Topscore* topscore);

  const Ref<Topscore> topscore;

  // Opens the player's profile once his record has come, and closes the board.
  COMMAND(command_showProfile)

 private:
  void onPlayer(Player* player);

  MavLeaderboard* const m_mav;
};

// The model of the classic board. Each choice asks the server how many players are ranked. Their rows are fetched when
// they are needed, and kept until the next choice. Answers for an earlier choice are dropped.
class MavLeaderboard : public Mav {
 public:
  using Rows = std::vector<Ref<MavLeaderboardItem>>;
  using GotRows = Callback<void(int32_t imavFirst, const Rows& rgmav)>;

  explicit MavLeaderboard(Autocleaner* owner);

  PROPERTY_RW(const Ktimeframe*, ktimeframe, Ktimeframe::Today)
  PROPERTY_RW(bool, fFriendsOnly)
  PROPERTY_RW(const Kleaderboard_Old*, kleaderboardSelected, Kleaderboard_Old::Slots)
  // The result of asking for the number of ranked players.
  PROPERTY(std::optional<Kserror>, kserror)
  // Whether the list takes touches.
  PROPERTY_RW(bool, fEnabled, true)
  // The next two belong to the present choice.
  PROPERTY(bool, fInitialized)
  int32_t ctopscoreTotal() const { return m_ctopscoreTotal; }
  // The signed-in player's rank, counted from 0; -1 if he isn't ranked.
  int32_t cPlayerRank() const { return m_cPlayerRank; }

  // Returns a row without asking the server: null unless it has been fetched.
  MavLeaderboardItem* requestFromServerCacheOnly(int32_t position) const {
    return m_rgmavFragmented.getValue(position).get();
  }
  // Fetches some rows. Calls back later with those that exist, or after a failure with none.
  void requestRange(int32_t first, int32_t count, const GotRows& functionGot);

 private:
  void requestCount();
  void onCount(const SretvalTopPlayers& sretval);
  SreqTopPlayers sreqRange(int32_t first, int32_t count) const;
  void onRange(int32_t first, int32_t count, CancellableCallback<int32_t, const Rows&>* reply,
               const SretvalTopPlayers& sretval);

  // The owner of the requests and the rows of the present choice.
  Ref<Mav> m_choice;
  VectorFragmented<Ref<MavLeaderboardItem>> m_rgmavFragmented;
  int32_t m_ctopscoreTotal = 0, m_cPlayerRank = -1;
};

}  // namespace leaderboard::classic
