#include "features/leaderboard/server/CacheLeaderboard.h"

#include <gtest/gtest.h>

#include "app/place_navigation/model/Gamecat.h"
#include "features/leaderboard/classic/MavLeaderboard.h"
#include "platform/background/Background.h"
#include "standin/leaderboards/Scores.h"
#include "testing/SignedIn.h"

namespace leaderboard {
namespace cacheLeaderboardTest_cpp {

constexpr int32_t kBlackjack = 2, kDay = 1, kWeek = 2, kMonth = 3;

struct Board : testing::SignedIn {
  using SignedIn::SignedIn;

  Ref<MvectorGameplayer_RO> ask(int32_t dbvalueKtimespan) {
    return cache->getLeaderboard(owner, {.dbvalueKleaderboard = kBlackjack, .dbvalueKtimespan = dbvalueKtimespan}, 4,
                                 nullptr);
  }
  void load() {
    // The bound of 2000 rounds makes a load that never ends fail the checks that follow, instead
    // of hanging the test.
    for (int i = 0; i < 2000 && !cache->fDataLoaded(); ++i) platform::handOverFinished(2), settle(), pass(20);
  }
  // The expected result: a plain sort of what everybody has won, added up day by day.
  std::vector<Scorer> sums(int32_t dbvalueKtimespan) {
    std::map<int32_t, Scorer> byId;
    standin::scores::Days days = standin::scores::daysOf(servers.world, dbvalueKtimespan, 0);
    for (int32_t day = days.first; day < days.end; ++day) {
      for (const Scorer& scorer : standin::scores::of(servers.world, kBlackjack, 0, {day, day + 1})) {
        // emplace leaves an existing entry alone, so the first day supplies the name and league,
        // and later days add only their score.
        if (auto [entry, fNew] = byId.emplace(scorer.userid, scorer); !fNew) entry->second.score += scorer.score;
      }
    }
    std::vector<Scorer> all;
    for (const auto& [userid, scorer] : byId) all.push_back(scorer);
    // The map yields rising user ids and the sort is stable, so of two equal scores the lower id
    // comes first.
    std::ranges::stable_sort(all, std::greater(), &Scorer::score);
    return all;
  }

  // Members are initialized after the base class, so the cache is fetched only once SignedIn has
  // been constructed.
  CacheLeaderboard* cache = CacheLeaderboard::instance();
};

}  // namespace cacheLeaderboardTest_cpp

TEST(Ranking, showsTheTopAndThePlayersNeighbours) {
  using Places = std::vector<int32_t>;
  // The neighbours of place 7 start at 3 and join the top three without a gap. From place 8 they
  // start at 4, and place 3 drops out.
  EXPECT_EQ(placesShown(30, 7, 4), (Places{0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11}));
  EXPECT_EQ(placesShown(30, 8, 4), (Places{0, 1, 2, 4, 5, 6, 7, 8, 9, 10, 11, 12}));
  EXPECT_EQ(placesShown(30, 27, 4), (Places{0, 1, 2, 23, 24, 25, 26, 27, 28, 29}));
  EXPECT_EQ(placesShown(30, 7, 3), (Places{0, 1, 2, 4, 5, 6, 7, 8, 9, 10}));
  EXPECT_EQ(placesShown(2, 0, 4), (Places{0, 1}));
}

TEST(Ranking, aResultFileIsReadWholeOrNotAtAll) {
  using namespace std::string_literals;
  // The s suffix keeps the zero bytes, at which a plain C string would end. The score takes two
  // words, high one first: 1 * 4294967296 + 2 = 4294967298.
  std::string row =
      "\0\0\0\7"
      "\0\0\0\1\0\0\0\2"
      "\0\2Al"
      "\0\1p"
      "\0\0\0\3"
      "\0\0\0\2"s;
  std::vector<Scorer> read = readResultFile("\0\0\0\1\0\0\0\1"s + row + "more");
  ASSERT_EQ(read.size(), 1u);
  EXPECT_EQ(std::tuple(read[0].userid, read[0].score, read[0].name, read[0].urlPlayer, read[0].dbvalueKleague),
            std::tuple(7, 4294967298., "Al", "p", 2));
  // In turn: a different first word, a count far beyond the data, a header cut short, and no data.
  for (const std::string& bad : {"\0\0\0\2\0\0\0\1"s + row, "\0\0\0\1\x7f\xff\xff\xff"s + row, "\0\0\0\1"s, ""s}) {
    EXPECT_THROW(readResultFile(bad), Error);
  }
}

TEST(Leaderboard, bothBoardsEqualAPlainSortOfTheSums) {
  using namespace cacheLeaderboardTest_cpp;
  Board board;
  const app::DefGame* blackjack = app::KgamecatCorvella::Blackjack.rgdefGame().front();
  board.player().win(blackjack->gameid, 9000);
  // Moves on by a day in milliseconds, so that the two wins fall on different days and have to be
  // added up.
  board.frames.next(86'400'000);
  board.player().win(blackjack->gameid, 4000);

  std::vector<Scorer> league = board.sums(kMonth);
  std::erase_if(league, [](const Scorer& scorer) { return scorer.dbvalueKleague != 0; });
  Ref<MvectorGameplayer_RO> list = board.ask(kMonth);
  board.load();
  // Three top places, four neighbours, the player and four more make 12 rows, with the player at
  // row 7.
  ASSERT_EQ(list->length(), 12);
  EXPECT_EQ(list->getAt(7)->userid, 1001);
  for (Gameplayer* row : *list) {
    EXPECT_EQ(std::pair(row->userid, row->score()),
              std::pair(league.at(row->index()).userid, league.at(row->index()).score));
  }

  // Two choices follow each other, so the answer for the first one must be dropped.
  std::vector<Scorer> all = board.sums(kWeek);
  auto mav = make<classic::MavLeaderboard>(board.owner);
  mav->kleaderboardSelected(classic::Kleaderboard_Old::MultiplayerBlackjack);
  mav->ktimeframe(classic::Ktimeframe::ThisWeek);
  board.settle();
  EXPECT_EQ(mav->ctopscoreTotal(), std::min<int64_t>(std::ssize(all), 1000));
  mav->requestRange(500, 20, nullptr);
  board.settle();
  for (int32_t place = 500; place < 520; ++place) {
    EXPECT_EQ(mav->requestFromServerCacheOnly(place)->topscore->userID, all[place].userid);
  }
  EXPECT_FALSE(mav->requestFromServerCacheOnly(520));
}

TEST(Leaderboard, keepsOnlyWholeListsAndLetsALatePushChangeNoState) {
  using namespace cacheLeaderboardTest_cpp;
  Board board({"Leaderboard 1 error:1"});
  board.ask(kDay);
  board.load();
  EXPECT_TRUE(board.cache->fHadError());

  board.servers.world.set("next=long");
  Ref<MvectorGameplayer_RO> late = board.ask(kDay);
  EXPECT_FALSE(board.cache->fDataLoaded());
  board.settle();
  board.servers.world.set("next=badfile");
  board.ask(kWeek);
  board.load();
  // Lets the push for the day list arrive after the week list has failed: it fills its own list,
  // but the error stays.
  board.pass(6000), board.settle();
  EXPECT_TRUE(board.cache->fHadError());
  EXPECT_EQ(late->length(), 12);

  EXPECT_EQ(board.ask(kDay), late);
  EXPECT_TRUE(board.cache->fDataLoaded() && !board.cache->fHadError());
  board.pass(61'000);
  // The variable still holds the old list, so a new one can't have the same address by chance.
  EXPECT_NE(board.ask(kDay), late);
}

}  // namespace leaderboard
