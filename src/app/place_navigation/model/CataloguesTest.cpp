#include <gtest/gtest.h>

#include <algorithm>
#include <cstddef>

#include "app/place_navigation/model/Gamecat.h"
#include "app/place_navigation/model/Gameconfig.h"
#include "app/place_navigation/model/KgameCorvella.h"
#include "app/place_navigation/model/KplaceCorvella.h"
#include "core/debugging/Debugging.h"
#include "server/gameserver/messages/Tag.h"
#include "standin/art/TextureList.h"
#include "testing/EnglishTexts.h"
#include "testing/Log.h"

namespace app {

namespace cataloguesTest_cpp {

using K = KgameCorvella;
constexpr Bettor kRich{20, 1e12};

struct FutureOff {
  FutureOff() { Future::setEnabledDoNotCall(false); }
  ~FutureOff() { Future::setEnabledDoNotCall(true); }
};

MessageBody detailsOf(const DefGame* defGame, const Gameconfig* gameconfig) {
  return defGame->defPlace->createRoomrequestDetails(defGame, gameconfig);
}

}  // namespace cataloguesTest_cpp

TEST(Catalogues, everyRowIsFoundAndHasItsTextsAndPictures) {
  testing::EnglishTexts texts;
  for (const DefPlace* defPlace : KplaceCorvella::rgdefAll()) {
    EXPECT_EQ(KplaceCorvella::fromPlaceid(defPlace->placeid), defPlace);
    EXPECT_EQ(DefPlace::parseDeeplink(text("place/", defPlace->url)), defPlace);
  }
  for (const char* deeplink : {"place/", "place/CASINO", "menu/casino"})
    EXPECT_FALSE(DefPlace::parseDeeplink(deeplink));

  // The first two are entered from lobbies of their own, and the last can't be entered.
  using K = KgameCorvella;
  const DefGames rgdefUnlisted{K::ThirdParty::Quimble, K::BrannockFootball, K::Slots::PUPDNSFW};
  for (const DefGame& game : DefGame::rows()) {
    SCOPED_TRACE(game.gameid);
    EXPECT_TRUE(!game.defPlace || Gamecat::getForGame(game) || std::ranges::count(rgdefUnlisted, &game))
        << "Gamecat.cpp lists it nowhere";
    EXPECT_EQ(DefGame::fromGameid(game.gameid), &game);
    EXPECT_EQ(DefGame::fromServerUrl(game.url), game.url.empty() ? nullptr : &game);
    EXPECT_TRUE(!game.defPlace || game.defPlace->fGamePlace);
    EXPECT_TRUE(LString::fKeyExists(text("game.name", game.gameid)) &&
                LString::fKeyExists(text("game.desc_long", game.gameid)));
    for (const std::string& txname : {game.txnameLogo, game.txnameMenu, game.txnameScreenshot, game.txnameAchievement})
      EXPECT_TRUE(txname.empty() || standin::textureList().has(txname)) << txname;
  }
}

TEST(Catalogues, theFutureFlagAddsGames) {
  using namespace cataloguesTest_cpp;
  auto cfuture = [] {
    std::ptrdiff_t count = 0;
    for (const Gamecat& gamecat : Gamecat::rows())
      count += std::ranges::count(gamecat.rgdefGame(), true, &DefGame::fFuture);
    return count;
  };
  EXPECT_GT(cfuture(), 0);
  FutureOff off;
  EXPECT_EQ(cfuture(), 0);
  EXPECT_FALSE(DefGame::fromGameid(K::Dodadu.gameid));
  EXPECT_EQ(K::Slots::rgdefAll().back(), K::ThirdParty::MurderMystery);
  EXPECT_EQ(Gamecat::getForGame(K::FerrowickPoker), KgamecatCorvella::Sports);
  EXPECT_FALSE(Gamecat::getForGame(K::ThirdParty::Quimble));
  EXPECT_EQ(DefGame::fromDefPlace(KplaceCorvella::Roulette), K::Roulette);
  EXPECT_FALSE(DefGame::fromDefPlace(KplaceCorvella::Speed21));
}

TEST(Betsize, balanceAndLevelDecide) {
  testing::EnglishTexts texts;
  const struct {
    Bettor bettor;
    Betsize betsize;
    bool fAvailable;
    const char* stInError;
  } cases[] = {
      {{1, 3000}, Betsize::fixed(500), true, ""},
      {{1, 3000}, Betsize::fixed(4000), false, "must have 4,000 Coins"},
      {{1, 3000}, Betsize::fixed(2000), false, "maximum betsize of 1,500"},
      {{2, 1e7}, Betsize::fixed(2000), false, ""},
      {{3, 1e7}, Betsize::fixed(499'999), true, ""},
      {{8, 1e6}, Betsize::fixed(125'000), false, "105,000"},
      {{9, 1e6}, Betsize::fixed(1e6), true, ""},
      {{9, 1e6}, Betsize::roulette(1e5), true, ""},
      {{9, 4e6}, Betsize::roulette(1e6), false, "larger than 100,000 Coins until your bank balance reaches 5,000,000."},
      {{9, 6e6}, Betsize::roulette(1e6), false, "greater than 2% of"},
      {{9, 6e7}, Betsize::roulette(1e6), true, ""},
  };
  for (const auto& [bettor, betsize, fAvailable, stInError] : cases) {
    std::string stError = betsize.stNotAvailableError(bettor).toString();
    SCOPED_TRACE(text(bettor.level, " ", bettor.coinBalance, " ", betsize.coinMin, ": ", stError));
    EXPECT_EQ(betsize.fAvailableForPlayer(bettor), fAvailable);
    EXPECT_TRUE(*stInError ? stError.find(stInError) != stError.npos : stError.empty());
  }
  // The lowest bet size requires only the balance, not a level.
  const DefGame& game = KgameCorvella::BingoSolo;
  EXPECT_FALSE(game.buildGameconfigDefault({1, 10'000})->stError({1, 10'000}));
  EXPECT_TRUE(game.buildGameconfigDefault({1, 9999})->stError({1, 9999}));
}

TEST(Gameconfig, isReadBackAsItWasWritten) {
  using namespace cataloguesTest_cpp;
  testing::Log log;
  std::vector<std::pair<const DefGame*, Ref<Gameconfig>>> cases = {
      {K::Poker, make<GameconfigPoker>(Kpokerblind::Medium, Kpokerspeed::Turbo, true)},
      {K::ThirdParty::Quimble, make<GameconfigQuimble>("7")},
      {K::VideoPoker::Pig,
       make<GameconfigVideoPoker>(K::VideoPoker::Pig, &K::VideoPoker::Pig.rgbetsize[1], Kvideopoker::DoubleBonus)}};
  EXPECT_EQ(detailsOf(cases[0].first, cases[0].second).getInteger(Tag::kTagCustomGame8), 14);
  for (const DefGame& game : DefGame::rows()) {
    for (const Betsize& betsize : game.rgbetsize) cases.emplace_back(&game, game.buildGameconfig(&betsize));
  }
  for (const auto& [defGame, gameconfig] : cases) {
    MessageBody details = detailsOf(defGame, gameconfig);
    Ref<Gameconfig> read = defGame->buildGameconfigFromMsgbodyDetails(details, kRich);
    EXPECT_EQ(detailsOf(defGame, read).toDebugString(), details.toDebugString());
  }
}

TEST(Gameconfig, aRoomBeyondThePlayerOrUnknownStillGivesOptions) {
  using namespace cataloguesTest_cpp;
  testing::Log log;
  auto joined = [](const DefGame& game, const MessageBody& details, Bettor bettor) {
    return dynamic_cast<GameconfigSimple&>(*game.buildGameconfigFromMsgbodyDetails(details, bettor)).betsize -
           game.rgbetsize.data();
  };
  const DefGame &slots = K::Slots::CatParty, &bingo = K::BingoZaverIruvid;
  EXPECT_EQ(joined(slots, detailsOf(slots, slots.buildGameconfigDefault(kRich).get()), {4, 5000}), 1);
  EXPECT_EQ(joined(bingo, detailsOf(bingo, bingo.buildGameconfigDefault(kRich).get()), {4, 5000}), 3);

  MessageBody details = MessageBody::makeBody(Tag::kTagDetails);
  details.addInteger(Tag::kTagCustomGame2, 1);
  details.addInteger(Tag::kTagCustomGame8, 16);
  EXPECT_EQ(joined(K::Blackjack::Hula, details, kRich), 1);
  EXPECT_EQ(joined(slots, details, {1, 0}), 0);
  EXPECT_TRUE(log.took("defaulting to the first one"));
  EXPECT_EQ(GameconfigPoker::mkFromMsgbodyDetails(details)->idTable(), 10);
  EXPECT_TRUE(log.took("Cannot determine blinds for table id: 16"));
}

TEST(Catalogues, blackjackMovesToTheSecondTableAndBack) {
  using namespace cataloguesTest_cpp;
  auto speed = [] {
    return detailsOf(K::Blackjack::Hula, K::Blackjack::Hula.buildGameconfigDefault(kRich).get())
        .getInteger(Tag::kTagCustomGame5);
  };
  K::Blackjack::fBlackjack2(true);
  EXPECT_EQ(K::Blackjack::Hula.defPlace, KplaceCorvella::Blackjack::Blackjack2Multiplayer);
  EXPECT_EQ(speed(), 5);
  K::Blackjack::fBlackjack2(false);
  EXPECT_EQ(K::Blackjack::Hula.defPlace, KplaceCorvella::Blackjack::Hula);
  EXPECT_EQ(speed(), 1);
}

}  // namespace app
