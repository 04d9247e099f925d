#pragma once

#include <string>

#include "app/model_view/Mav.h"
#include "app/model_view/MavSelectable.h"
#include "app/place_navigation/model/Gamecat.h"
#include "app/place_navigation/model/Leaderboard.h"
#include "core/broadcasting/Mvector.h"
#include "core/display_strings/FString.h"
#include "features/leaderboard/model/Ranking.h"
#include "platform/glaze/Container.h"
#include "server/server_objects/game_players/Gameplayer.h"
#include "server/server_objects/player_interface/Player.h"

// The models of a board's rows, and of the tabs by which a list is chosen.
namespace leaderboard {

using namespace app;

// What distinguishes the leaderboard that the menu opens (`Third`) from its forerunner in the developers' menu.
struct Generation {
  static const Generation Second, Third;

  // How many players are shown above and below the signed-in player.
  int32_t cneighbour;
  // Whether earlier time spans, such as yesterday and last week, can be chosen.
  bool fPreviousTimespans;
  // Whether games are shown by their logos, not by the pictures of the games menu.
  bool fLogos;
  // Whether a click on a row opens the player's profile, not his card.
  bool fProfiles;
  const char *stkeyAllGames, *txnameAllGames, *stkeyFriendsOnly, *stkeyGlobal;
};

class MavTimespan : public MavTab {
 public:
  MavTimespan(Autocleaner* owner, const Timespan& timespan) : MavTab(owner, timespan.nameUI()), timespan(timespan) {}
  const Timespan timespan;
};

class MavKfilterPlayer : public MavTab {
 public:
  MavKfilterPlayer(Autocleaner* owner, KfilterPlayer kfilterPlayer, const FString& st)
      : MavTab(owner, st), kfilterPlayer(kfilterPlayer) {}
  const KfilterPlayer kfilterPlayer;
};

// A game to choose. The id 0 stands for all games of that kind together.
class MavGame : public MavTab {
 public:
  MavGame(Autocleaner* owner, int32_t gameid, const Leaderboard& leaderboard, const FString& st, std::string txname)
      : MavTab(owner, st, std::move(txname)), gameid(gameid), leaderboard(leaderboard) {}
  const int32_t gameid;
  const Leaderboard leaderboard;
};

// A category, with those of its games that have a leaderboard.
class MavGamecat : public MavTab {
 public:
  MavGamecat(Autocleaner* owner, const Gamecat* gamecat, const Generation& generation);

  MvectorOf_RO<MavGame>* rgmavGame() const { return m_rgmavGame; }
  // The game that was last selected in this category, at first its first one.
  MavGame* mavGame = nullptr;

 private:
  const Ref<MvectorOf<MavGame>> m_rgmavGame = make<MvectorOf<MavGame>>(true);
};

class MavGameplayer : public Mav {
 public:
  MavGameplayer(Autocleaner* owner, Gameplayer* gameplayer) : Mav(owner), gameplayer(gameplayer) {}

  const Ref<Gameplayer> gameplayer;

  // Opens the player's card at that point of the container.
  void showMiniProfile(glaze::Container* parent, double x, double y);
  // Opens the player's profile, and closes the board.
  COMMAND(showProfile)

 private:
  void fetch(const Callback<void(PlayerFull*)>& functionGot);
  void openMiniprofile(const Weak<glaze::Container>& parent, double x, double y, PlayerFull* player);
  void openProfile(PlayerFull* player);

  Ref<Cancellable> m_fetch;
};

}  // namespace leaderboard
