/*
 * Defines the rows of the games catalogue other than those in Slots, and switches blackjack
 * between two kinds of tables. The macro and the helper functions fill DefGameFields, and what a
 * row omits comes from the defaults there, such as picture names derived from txfolder. The
 * blackjack rows start with the first table of their Tables entry. fBlackjack2 later rewrites the
 * place and the speeds of all four, so these rows can't be const.
 */
#include "app/place_navigation/model/KgameCorvella.h"

#include "app/place_navigation/model/KplaceCorvella.h"

namespace app {

namespace kgameCorvella_cpp {

using Speed = KspeedBlackjack;

// The place of a blackjack game, and its speeds at low and at high stakes.
struct Table {
  const DefPlace* defPlace;
  // kspeedLow belongs to rgbetsize[0] and kspeedHigh to rgbetsize[1].
  Speed kspeedLow, kspeedHigh;
};

// A game with its table before and after the switch to Blackjack2. The pointer isn't const because
// the switch writes through it.
struct Tables {
  DefGame* defGame;
  Table first, second;
};

using Game = KgameCorvella::Blackjack;
using Place = KplaceCorvella::Blackjack;

// These constants hold only addresses and speeds, so they are ready before the rows that read them
// are constructed. High stakes in Classic run at MultiBetHigh, and at TurboBlacktie after the
// switch.
constexpr Tables kClassic{&Game::Classic,
                          {&Place::Classic, Speed::MultiBetLow, Speed::MultiBetHigh},
                          {&Place::Blackjack2Multiplayer, Speed::NormalBlacktie, Speed::TurboBlacktie}};
// The second table names one speed twice, so after the switch both bet sizes of the solo game run
// at the same speed.
constexpr Tables kClassicSolo{&Game::ClassicSolo,
                              {&Place::ClassicSolo, Speed::SingleBetLow, Speed::SingleBetHigh},
                              {&Place::Blackjack2SinglePlayer, Speed::SoloBlacktie, Speed::SoloBlacktie}};
// The second table has the same place as that of kClassic. Once switched, DefGame::fromDefPlace
// finds two games there and gives null.
constexpr Tables kHula{&Game::Hula,
                       {&Place::Hula, Speed::MultiBetLow, Speed::MultiBetHigh},
                       {&Place::Blackjack2Multiplayer, Speed::NormalHula, Speed::TurboHula}};
// Shares its second place with kClassicSolo in the same way; only the speeds tell those two tables
// apart.
constexpr Tables kHulaSolo{&Game::HulaSolo,
                           {&Place::HulaSolo, Speed::SingleBetLow, Speed::SingleBetHigh},
                           {&Place::Blackjack2SinglePlayer, Speed::SoloHula, Speed::SoloHula}};

// Makes a row with exactly two bet sizes, low stakes first, which fBlackjack2 relies on when it
// indexes them. As kgameconfig isn't given and rgbetsize isn't empty, the options are Simple. The
// url is kept as a view, so the caller must pass text that outlives the row, as the literals below
// do.
DefGameFields blackjack(int32_t gameid, std::string_view url, std::string_view folder, const Table& table) {
  return {.gameid = gameid,
          .defPlace = table.defPlace,
          .txfolder = text("gamelogos/blackjack/", folder),
          .leaderboard = Leaderboard{&Kleaderboard::MultiplayerBlackjack},
          .rgbetsize = {Betsize::blackjack(1, 100, 250'000, table.kspeedLow),
                        Betsize::blackjack(2, 5000, 1'000'000, table.kspeedHigh)},
          .url = url,
          .fAllowPlayersAtDifferentBetSizes = false};
}

// Video poker has three ranges of bets, each ten times the one before.
DefGameFields videoPoker(int32_t gameid, std::string_view url, int32_t levelUnlock, double coinMin) {
  // For Pig, a coinMin of 2000 gives 2000 to 10,000, then 20,000 to 100,000, then 200,000 to
  // 1,000,000. The url also ends the name of the picture folder, so a new server name needs a
  // folder to match.
  return {.gameid = gameid,
          .defPlace = &KplaceCorvella::VideoPoker,
          .txfolder = text("gamelogos/video_poker/poker_", url),
          .leaderboard = Leaderboard{&Kleaderboard::VideoPoker},
          .rgbetsize = {Betsize::range(1, coinMin, coinMin * 5, coinMin),
                        Betsize::range(2, coinMin * 10, coinMin * 50, coinMin * 50),
                        Betsize::range(3, coinMin * 100, coinMin * 500, coinMin * 500)},
          .url = url,
          .kgameconfig = Kgameconfig::VideoPoker,
          .levelUnlock = levelUnlock};
}

// Without bet sizes the options are plain. The screenshot is emptied because the default would
// name a picture in the folder. All milestones have a null place, so DefGame::fromDefPlace gives
// null when asked for it.
DefGameFields milestone(int32_t gameid, std::string_view folder) {
  return {.gameid = gameid, .txfolder = text("gamelogos/milestones/", folder), .txnameScreenshot = ""};
}

}  // namespace kgameCorvella_cpp

// The ids are the game server's. Those from 666 to 100000 are free; the machines take theirs from them too.
// clang-format off
#define GAME(row, id, place, folder, ...)                                                                      \
  const DefGame KgameCorvella::row{                                                                            \
      {.gameid = id, .defPlace = &KplaceCorvella::place, .txfolder = "gamelogos/" folder, __VA_ARGS__}};
// The arguments after the kind are optional: with none, the comma left before the closing brace is
// still valid in a braced list.
#define BOARD(kind, ...) .leaderboard = Leaderboard{&Kleaderboard::kind, __VA_ARGS__}

// What follows the folder are designated initializers, which must keep the order of the fields in
// DefGameFields. The folder must be a string literal, since the macro joins it to a prefix: Poker
// gets gamelogos/poker/classic, and its logo is gamelogos/poker/classic/logo. A row without
// kgameconfig is Simple if it has bet sizes, like Roulette, and Plain if not, like Zurozur. Of the
// rows made by this macro only MurderMystery has a url, so room requests for the others carry no
// game name.
GAME(SolitaireKlondike, 458, SolitaireKlondike, "solitaire/klondike", BOARD(CardGame),
     .rgbetsize = {Betsize::range(1, 1000, 5'000'000, 1000)})
GAME(SolitaireLilypond, 401, SolitaireLilypond, "solitaire/lilypond", BOARD(CardGame),
     .rgbetsize = {Betsize::range(1, 1000, 5'000'000, 1000)})
GAME(Speed21Casino, 662, Speed21, "speed21/casino", BOARD(Speed21),
     .rgbetsize = {Betsize::range(1, 2000, 1'000'000, 2000)}, .fFuture = true)
GAME(Speed21PixiePanic, 528, Speed21, "speed21/pixie_panic", BOARD(Speed21),
     .rgbetsize = {Betsize::range(1, 2000, 1'000'000, 2000)})
GAME(Speed21SurfsUp, 539, Speed21, "speed21/surfs_up", BOARD(Speed21),
     .rgbetsize = {Betsize::range(1, 2000, 1'000'000, 2000)}, .fComingSoon = true, .txnameScreenshot = "")
GAME(BingoVuviviZorive, 525, BingoVuviviZorive, "bingo/vuvivizorive", BOARD(BingoGame),
     .rgbetsize = {Betsize::fixed(1000), Betsize::fixed(5000), Betsize::fixed(25'000), Betsize::fixed(125'000)},
     .fAllowPlayersAtDifferentBetSizes = false, .dbvalueGametype = 1)
GAME(BingoZaverIruvid, 527, BingoZaverIruvid, "bingo/zaveriruvid", BOARD(BingoGame),
     .rgbetsize = {Betsize::fixed(1000), Betsize::fixed(5000), Betsize::fixed(25'000), Betsize::fixed(125'000)},
     .fAllowPlayersAtDifferentBetSizes = false, .dbvalueGametype = 3)
GAME(BingoSolo, 649, BingoSolo, "bingo/solo", BOARD(BingoGame),
     .rgbetsize = {Betsize::range(1, 10'000, 5'000'000, 10'000)})
GAME(Zurozur, 475, Zurozur, "sportsbook", BOARD(BettingOnQuestions))
GAME(FerrowickPoker, 540, FerrowickPoker, "ferrowick_poker", BOARD(FerrowickPoker),
     .rgbetsize = {Betsize::fixed(5000), Betsize::fixed(50'000), Betsize::fixed(1'000'000)},
     .fAllowPlayersAtDifferentBetSizes = false)
GAME(DailyFantasy, 571, DailyFantasy, "corbane_daily_fantasy", BOARD(DailyFantasy, true))
GAME(LiveBetting, 651, LiveBetting, "live_betting", BOARD(LiveBetting, true),
     .rgbetsize = {Betsize::range(1, 5000, 500'000, 5000), Betsize::range(2, 1'000'000, 100'000'000, 1'000'000)},
     .txnameScreenshot = "")
GAME(BrannockFootball, 644, BrannockGame, "brannock_football",
     .txnameAchievement = "gamelogos/corbane_daily_fantasy/achievement")
GAME(Poker, 576, Poker, "poker/classic", BOARD(MultiplayerPoker), .kgameconfig = Kgameconfig::Poker)
GAME(LotteryUltraBall, 645, Lottery, "lottery/hit_it_big", BOARD(UltraBallLottery))
GAME(Dodadu, 652, DodaduClassic, "dodadu/classic",
     .rgbetsize = {Betsize::range(0, 1000, 50'000, 1000), Betsize::range(1, 100'000, 5'000'000, 100'000),
                   Betsize::range(2, 10'000'000, 500'000'000, 10'000'000)},
     .fFuture = true, .txnameScreenshot = "")
GAME(Roulette, 661, Roulette, "roulette/casino", BOARD(Roulette),
     .rgbetsize = {Betsize::roulette(1000), Betsize::roulette(10'000), Betsize::roulette(100'000),
                   Betsize::roulette(1'000'000)},
     .txnameScreenshot = "")

GAME(ThirdParty::Quimble, 389, ThirdParty::QuimbleGame, "quimble", BOARD(Quimble), .kgameconfig = Kgameconfig::Quimble)
GAME(ThirdParty::MurderMystery, 638, ThirdParty::SlotsHiddenObject, "slots_hidden_object/murder_mystery",
     BOARD(SlotMachine),
     .rgbetsize = {Betsize::range(1, 500, 1000, 500), Betsize::range(2, 2000, 4000, 4000),
                   Betsize::range(3, 5000, 10'000, 10'000), Betsize::range(4, 30'000, 50'000, 50'000),
                   Betsize::range(5, 150'000, 250'000, 250'000)},
     .url = "slot_hidden/murder_mystery", .txnameLogo = "gamelogos/slots_hidden_object/murder_mystery/logo_murder")

#undef BOARD
#undef GAME
// clang-format on

const DefGame KgameCorvella::VideoPoker::Puppy{kgameCorvella_cpp::videoPoker(313, "puppy", 1, 1000)};
// The server's name for it is porker, so its pictures are in the folder poker_porker.
const DefGame KgameCorvella::VideoPoker::Pig{kgameCorvella_cpp::videoPoker(627, "porker", 3, 2000)};
// Has the same bets as Pig, but its levelUnlock is 5 and not 3.
const DefGame KgameCorvella::VideoPoker::Swimsuit{kgameCorvella_cpp::videoPoker(331, "swimsuit", 5, 2000)};

// The four rows are built from the first tables, so fBlackjack2() is false until the setter turns
// it on.
DefGame KgameCorvella::Blackjack::Classic{
    kgameCorvella_cpp::blackjack(321, "blackjack_game", "classic_mutli", kgameCorvella_cpp::kClassic.first)};
DefGame KgameCorvella::Blackjack::ClassicSolo{
    kgameCorvella_cpp::blackjack(344, "blackjack_solo_game", "classic", kgameCorvella_cpp::kClassicSolo.first)};
DefGame KgameCorvella::Blackjack::Hula{
    kgameCorvella_cpp::blackjack(435, "blackjack_hula", "hula_mutli", kgameCorvella_cpp::kHula.first)};
DefGame KgameCorvella::Blackjack::HulaSolo{
    kgameCorvella_cpp::blackjack(436, "blackjack_solo_hula", "hula", kgameCorvella_cpp::kHulaSolo.first)};

// The milestone ids start just above 100000, where the range that the machines draw from ends.
const DefGame KgameCorvella::MilestoneWealth{kgameCorvella_cpp::milestone(100001, "wealth")};
const DefGame KgameCorvella::MilestoneDedication{kgameCorvella_cpp::milestone(100002, "dedication")};
const DefGame KgameCorvella::MilestoneScratch{kgameCorvella_cpp::milestone(100003, "scratch")};
const DefGame KgameCorvella::MilestonePartyFavors{kgameCorvella_cpp::milestone(100004, "party_favors")};
const DefGame KgameCorvella::MilestoneCharms{kgameCorvella_cpp::milestone(100005, "charms")};
const DefGame KgameCorvella::MilestoneSecret{kgameCorvella_cpp::milestone(100006, "secret")};
const DefGame KgameCorvella::MilestoneLevelUp{kgameCorvella_cpp::milestone(100007, "level_up")};

// Looks at Classic alone, which is enough as long as the four rows are changed only by the setter,
// since it moves them together.
bool KgameCorvella::Blackjack::fBlackjack2() {
  return Classic.defPlace == kgameCorvella_cpp::kClassic.second.defPlace;
}

// Both directions read from the same constants, so the switch can be undone, and repeating it
// changes nothing. Bet sizes are edited in place and none is added or removed, so options that
// point to one stay valid and see the new speed.
void KgameCorvella::Blackjack::fBlackjack2(bool fBlackjack2) {
  using namespace kgameCorvella_cpp;
  // The list copies the tables, but each copy points to the same game, so the writes reach the
  // real rows.
  for (const Tables& tables : {kClassic, kClassicSolo, kHula, kHulaSolo}) {
    const Table& table = fBlackjack2 ? tables.second : tables.first;
    tables.defGame->defPlace = table.defPlace;
    // Relies on the order in blackjack(): index 0 is low stakes, 1 is high. For Hula the speeds
    // become NormalHula and TurboHula, or MultiBetLow and MultiBetHigh on the way back.
    tables.defGame->rgbetsize[0].kspeed = table.kspeedLow;
    tables.defGame->rgbetsize[1].kspeed = table.kspeedHigh;
  }
}

}  // namespace app
