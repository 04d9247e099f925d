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

  // Closes the board, once the player's record has come.
  COMMAND(command_showProfile)

 private:
  void onPlayer(Player* player);

  MavLeaderboard* const m_mav;
};

// Each choice asks how many players are ranked; their rows are fetched when they are wanted, and kept until the next
// choice. What is answered for an earlier choice is dropped.
class MavLeaderboard : public Mav {
 public:
  using Rows = std::vector<Ref<MavLeaderboardItem>>;
  using GotRows = Callback<void(int32_t imavFirst, const Rows& rgmav)>;

  explicit MavLeaderboard(Autocleaner* owner);

  PROPERTY_RW(const Ktimeframe*, ktimeframe, Ktimeframe::Today)
  PROPERTY_RW(bool, fFriendsOnly)
  PROPERTY_RW(const Kleaderboard_Old*, kleaderboardSelected, Kleaderboard_Old::Slots)
  // Of the count for this choice.
  PROPERTY(std::optional<Kserror>, kserror)
  // The list takes touches.
  PROPERTY_RW(bool, fEnabled, true)
  // The following two are those of this choice.
  PROPERTY(bool, fInitialized)
  int32_t ctopscoreTotal() const { return m_ctopscoreTotal; }
  // From 0; -1 for a player who isn't ranked.
  int32_t cPlayerRank() const { return m_cPlayerRank; }

  // None unless it has been fetched.
  MavLeaderboardItem* requestFromServerCacheOnly(int32_t position) const {
    return m_rgmavFragmented.getValue(position).get();
  }
  // Calls back later with those that there are; after a failure with none.
  void requestRange(int32_t first, int32_t count, const GotRows& functionGot);

 private:
  void requestCount();
  void onCount(const SretvalTopPlayers& sretval);
  SreqTopPlayers sreqRange(int32_t first, int32_t count) const;
  void onRange(int32_t first, int32_t count, CancellableCallback<int32_t, const Rows&>* reply,
               const SretvalTopPlayers& sretval);

  // Owns the requests and the rows of one choice.
  Ref<Mav> m_choice;
  VectorFragmented<Ref<MavLeaderboardItem>> m_rgmavFragmented;
  int32_t m_ctopscoreTotal = 0, m_cPlayerRank = -1;
};

}  // namespace leaderboard::classic
