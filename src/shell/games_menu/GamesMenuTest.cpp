#include <gtest/gtest.h>

#include "app/place_navigation/model/KgameCorvella.h"
#include "core/debugging/Debugging.h"
#include "shell/games_menu/mavs/MavGamesMenu.h"
#include "shell/games_menu/server/CachesOfGames.h"
#include "testing/SignedIn.h"
#include "testing/WaitUntil.h"

namespace shell {

namespace gamesMenuTest_cpp {

using K = KgameCorvella;

struct Favorites : GameidList {
  explicit Favorites(std::vector<int32_t> rggameid = {}) { m_rggameid = std::move(rggameid); }
};

Ref<MavGamesMenu> open(testing::SignedIn& in, const Gamecat* gamecat, const DefGame* defGame = nullptr) {
  auto mav = make<MavGamesMenu>(in.owner, gamecat, defGame);
  EXPECT_TRUE(testing::waitUntil([&] { return in.frames.next(), mav->fReady(); }));
  return mav;
}

}  // namespace gamesMenuTest_cpp

TEST(GamesMenu, theFirstReasonLocksAGame) {
  using namespace gamesMenuTest_cpp;
  const DefGame* level5 = K::VideoPoker::Swimsuit;
  EXPECT_EQ(lockOf(level5, {4, 0}, false, false), Klock::Level);
  EXPECT_EQ(lockOf(level5, {4, 1999}, false, true), Klock::Coins);
  EXPECT_EQ(lockOf(level5, {5, 2000}, false, false), Klock::None);
  EXPECT_EQ(lockOf(K::Slots::QuadSlot, {1, 0}, false, true), Klock::MembersOnly);
  EXPECT_EQ(lockOf(K::Slots::QuadSlot, {1, 0}, true, true), Klock::Coins);
  EXPECT_EQ(lockOf(K::Speed21SurfsUp, {1, 2000}, false, false), Klock::None);
  Future::setEnabledDoNotCall(false);
  EXPECT_EQ(lockOf(K::Speed21SurfsUp, {1, 2000}, true, true), Klock::ComingSoon);
  Future::setEnabledDoNotCall(true);
}

TEST(GamesMenu, isOrderedByFavoritesAndThePlayersVariant) {
  using namespace gamesMenuTest_cpp;
  platform::Json document = platform::Json::parse(R"({"videopoker": [
    {"gameorder": 0, "games": [{"gameid": 627, "order": 1}]},
    {"gameorder": 3, "games": []},
    {"gameorder": 0, "games": [{"gameid": 313, "order": 2}, {"gameid": 331, "order": 1}]}]})");
  auto sorted = [&](int32_t gameorder, std::vector<int32_t> favorites = {}) {
    DefGames games{K::VideoPoker::Swimsuit, K::VideoPoker::Pig, K::VideoPoker::Puppy};
    GameOrdering::read(document, "videopoker", gameorder)->sort(games, Favorites(favorites), {});
    return text(games[0]->url, " ", games[1]->url, " ", games[2]->url);
  };
  EXPECT_EQ(sorted(0), "porker puppy swimsuit");
  EXPECT_EQ(sorted(3), "puppy porker swimsuit");  // sorted by their levels
  EXPECT_EQ(sorted(8), "swimsuit puppy porker");
  EXPECT_EQ(sorted(8, {313, 627}), "porker puppy swimsuit");
  EXPECT_FALSE(GameOrdering::read(document, "slots", 0));

  auto shuffled = [](int32_t seed) {
    DefGames games = K::Slots::rgdefAll();
    GameOrdering().sort(games, Favorites({339}), seed);
    return games;
  };
  EXPECT_EQ(shuffled(1001), shuffled(1001));
  EXPECT_NE(shuffled(1001), shuffled(1002));
  EXPECT_EQ(shuffled(1001).front()->gameid, 339);
}

TEST(GamesMenu, opensWhateverTheServersLeaveOut) {
  using namespace gamesMenuTest_cpp;
  testing::SignedIn in(
      {"FavoriteGames 1 error:1", "GetUnlockedPlaces 1 error:1", "config/game_sorting.json 1 malformed:cut"},
      {"unlock=331"});
  URLs::updateMainURL(text("http://localhost:", in.servers.standin->portWeb(), "/qy/"));
  auto swimsuit = [](MavGamesMenu* mav) { return mav->rgmavRoomdest()->getAt(2); };
  Ref<MavGamesMenu> mav = open(in, KgamecatCorvella::VideoPoker, K::VideoPoker::Swimsuit);
  EXPECT_FALSE(mav->mavRoomdestSelected());
  EXPECT_EQ(mav->stError().toString(), swimsuit(mav)->getLockedMessage().toString());

  // The request that failed is sent again when the next menu opens.
  mav = open(in, KgamecatCorvella::VideoPoker, K::VideoPoker::Swimsuit);
  EXPECT_EQ(mav->mavRoomdestSelected(), swimsuit(mav));
  swimsuit(mav)->command_toggleFavorite();
  EXPECT_EQ(mav->rgmavRoomdest()->getAt(0)->defGame, K::VideoPoker::Swimsuit);
  in.settle();
}

}  // namespace shell
