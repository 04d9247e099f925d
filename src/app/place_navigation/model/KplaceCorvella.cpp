/*
 * Defines the places as static rows and decides in which of them a run begins. The PLACE table
 * binds a server id to a component, a url, a name and a kind, with optional values behind them.
 * defPlaceInitial() asks for the browser's deep link, tests it against the environment and the
 * sort of place, and falls back on defPlaceLobby() whenever the link can't be used. The two lists
 * differ in source: rgdefAll() reads DefPlace::rows(), while rgdefPartyLocations() is written out
 * by hand.
 */
#include "app/place_navigation/model/KplaceCorvella.h"

#include "app/component_factory/Kcomponent.h"
#include "core/debugging/Output.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/URLs.h"

namespace app {

namespace kplaceCorvella_cpp {

// Shared by the six blackjack places. As a compile-time constant it is ready before the static
// rows that use it are built.
constexpr std::string_view kBlackjack = "Get 21 and win big!";
// Names for a bare bool, so that a row shows its kind. PLACE adds the namespace to them, which is
// why rows write just kVenue or kGame.
constexpr bool kVenue = false, kGame = true;

}  // namespace kplaceCorvella_cpp

// The ids are the game server's. Those from 1300 on are free.
// clang-format off
#define PLACE(row, placeid, component, url, name, kind, ...) \
  const DefPlace KplaceCorvella::row{{placeid, &Kcomponent::component, url, name, kplaceCorvella_cpp::kind, __VA_ARGS__}};

// Values after the kind are matched by position, so a row that needs a late one must fill those
// before it, as QuimbleLobby does with {} and false. A row without such values, like this one,
// leaves a comma before the closing brace, which C++ allows in a braced list but wouldn't in
// parentheses. PLACE adds no namespace to these values, hence the full name of kBlackjack.
PLACE(Clubs::DanceClub, 172, DanceClub, "dance_club", "Dance Club", kVenue)
PLACE(Clubs::PhotoBooth, 209, PhotoBooth, "photo_booth", "Photo Booth", kVenue, "Say cheese!")
PLACE(Clubs::Poolside, 171, Poolside, "poolside", "Poolside", kVenue, "Let's go swimming")
PLACE(Clubs::ShipwreckLounge, 181, ShipwreckLounge, "shipwreck_lounge", "Shipwreck Lounge", kVenue, "Let's go Arrr!")
PLACE(Clubs::VipRoom, 208, VipRoom, "vip_room", "VIP Room", kVenue, "You are so SPECIAL")
PLACE(Clubs::WeddingChapel, 177, WeddingChapel, "wedding_chapel", "Wedding Chapel", kVenue, "Good Luck!")

PLACE(ThirdParty::QuimbleGame, 1214, QuimbleGame, "quimble", "Quimble", kGame)
PLACE(ThirdParty::QuimbleLobby, 1215, QuimbleLobby, "quimble_lobby", "Quimble", kVenue, {}, false, "game.desc389",
      "gamelogos/quimble/menu", "gamelogos/quimble/screenshot")
PLACE(ThirdParty::SlotsHiddenObject, 215, SlotsHiddenObject, "slot_hidden", "Hidden Object", kGame)

// The classic blackjack table chooses its theme by the place's name: one with "Hula" in it gets the Hula theme.
PLACE(Blackjack::Classic, 197, Blackjack, "blackjack_game_gpu", "Blackjack Classic", kGame, kplaceCorvella_cpp::kBlackjack)
PLACE(Blackjack::ClassicSolo, 199, Blackjack, "blackjack_solo_game_gpu", "Blackjack Classic", kGame,
      kplaceCorvella_cpp::kBlackjack)
PLACE(Blackjack::Hula, 198, Blackjack, "blackjack_hula", "Hula Blackjack", kGame, kplaceCorvella_cpp::kBlackjack)
PLACE(Blackjack::HulaSolo, 200, Blackjack, "blackjack_solo_hula", "Hula Blackjack", kGame, kplaceCorvella_cpp::kBlackjack)
PLACE(Blackjack::Blackjack2Multiplayer, 223, Blackjack2, "blackjack2_multiplayer", "Blackjack2 Multi-player", kGame,
      kplaceCorvella_cpp::kBlackjack)
PLACE(Blackjack::Blackjack2SinglePlayer, 224, Blackjack2, "blackjack2_singleplayer", "Blackjack2 Single-player", kGame,
      kplaceCorvella_cpp::kBlackjack)

PLACE(Casino, 170, Casino, "casino", "Lobby", kVenue, "Pick a game to play!")
PLACE(SlotMachine, 194, SlotMachine, "slotmachine_gpu", "Slot Machine", kGame, "Have fun winning!", true)
PLACE(Condo, 1001, Condo, "condos/condo1", "Suite", kVenue, "Have a party!")
PLACE(VideoPoker, 195, VideoPoker, "videopoker_gpu", "Video Poker", kGame)
PLACE(SolitaireKlondike, 193, SolitaireKlondike, "solitaire_klondike_gpu", "Klondike Solitaire", kGame)
PLACE(SolitaireLilypond, 196, SolitaireLilypond, "solitaire_lilypond_gpu", "Lilypond Solitaire", kGame)
PLACE(Speed21, 205, Speed21, "speed21", "Speed 21", kGame)
PLACE(BingoVuviviZorive, 202, Bingo, "bingo2_game_gpu", "Vuvivi Zorive Bingo", kGame)
PLACE(BingoZaverIruvid, 204, Bingo, "bingo2_game_gpu/bingo_mega", "Zaver Iruvid Bingo", kGame)
PLACE(BingoSolo, 305, BingoSolo, "bingo_solo_gpu", "Zelvor", kGame)
PLACE(Zurozur, 187, Zurozur, "bet_zone", "Sports Book", kGame)
PLACE(FerrowickPoker, 207, FerrowickPoker, "ferrowick_poker", "5-Card-Draft", kGame)
PLACE(DailyFantasy, 211, DailyFantasy, "daily_fantasy", "Daily fantasy", kGame)
PLACE(LiveBetting, 220, LiveBetting, "live_betting", "Live Betting", kGame)
PLACE(BrannockGame, 218, BrannockGame, "brannock_gameroom", "Brannock Game Room", kGame)
PLACE(BrannockLobby, 217, BrannockLobby, "brannock_lobby", "Brannock", kVenue, {}, false, "game.desc644",
      "gamelogos/brannock_football/menu", "gamelogos/brannock_football/screenshot")
PLACE(Poker, 212, Poker, "poker_gpu", "Multiplayer Poker", kGame)
PLACE(Lottery, 219, Lottery, "lottery", "Rorar Ivad Uredazu", kGame)
PLACE(DodaduClassic, 652, Dodadu, "dodadu", "Dodadu Classic", kGame, "Roll the dice!")
PLACE(Roulette, 222, Roulette, "roulette_game", "Roulette", kGame, "Roulette")

#undef PLACE
// clang-format on

DefPlaces KplaceCorvella::rgdefAll() {
  DefPlaces rgdef;
  for (const DefPlace& defPlace : DefPlace::rows()) rgdef.push_back(defPlace);
  return rgdef;
}

// A new club doesn't get in by being declared; it must be added here too. Condo is the one place
// in the list from outside Clubs.
DefPlaces KplaceCorvella::rgdefPartyLocations() {
  return {Clubs::DanceClub,
          Clubs::PhotoBooth,
          Clubs::Poolside,
          Clubs::ShipwreckLounge,
          Clubs::VipRoom,
          Clubs::WeddingChapel,
          Condo};
}

const DefPlace* KplaceCorvella::defPlaceLobby() {
  // The environment chooses the lobby by its id. Casino bears the name "Lobby", but nothing here
  // ties the two together.
  return fromPlaceid(Kenv::current()->placeidStartingRoom);
}

const DefPlace* KplaceCorvella::defPlaceInitial() {
  const DefPlace* defPlace = DefPlace::parseDeeplink(URLs::deeplinkBrowser());
  // Having no place to link to is the ordinary case, so it goes to the lobby without a warning.
  if (!defPlace) return defPlaceLobby();
  if (!Kenv::current()->fAllowDeeplinkToPlace) {
    // The environment is tested first, so where deep links are off the warning is the same for all
    // places, and the kind of place doesn't matter.
    Output::warn("KplaceCorvella", "Attempted to deep link to a place in an environment which does not support this.");
  } else if (defPlace->fGamePlace || defPlace == Condo) {
    // Condo is a venue in the table, yet it needs an owner, so it is tested by itself beside the
    // game places. A link to Roulette or to Condo ends here, one to Clubs::Poolside is returned
    // below.
    Output::warn("KplaceCorvella", "This place can't be entered without a game or an owner: ", defPlace->url);
  } else {
    return defPlace;
  }
  // Both refusals warn and then arrive here, so a bad link never keeps the player from starting.
  return defPlaceLobby();
}

}  // namespace app
