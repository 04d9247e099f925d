#pragma once

#include <vector>

#include "core/data_structures/Kenum.h"
#include "core/display_strings/HasNameUI.h"
#include "server/gameserver/messages/MessageBody.h"

namespace app {

class DefGame;
class DefPlace;
class Gameconfig;
class Kcomponent;

using DefPlaces = std::vector<const DefPlace*>;

struct DefPlaceFields {
  int32_t placeid;
  // Shows the rooms of this place.
  const Kcomponent* kcomponent;
  // What the game server and deep links call it.
  std::string_view url;
  std::string_view stName;
  // Its rooms are entered with a game.
  bool fGamePlace = false;
  std::string_view stLine = "Have fun!";
  // The player goes from one of its games to the next without leaving the room.
  bool fSupportsGameSwitching = false;
  // A lobby that the games menu lists like a game has pictures, and a description in the player's language.
  std::string_view stkeyDescription, txnameMenu, txnameScreenshot;
};

// A place of the world, or a kind of game room. Every room belongs to one.
class DefPlace : public TableRow<DefPlace, int32_t>, public DefPlaceFields, public HasNameUI {
 public:
  explicit DefPlace(const DefPlaceFields& fields) : TableRow(fields.placeid), DefPlaceFields(fields) {}

  // None where nothing matches.
  static const DefPlace* getByServerUrl(std::string_view url);
  static const DefPlace* parseDeeplink(std::string_view deeplink);
  static bool fHasPlaceDeeplink(std::string_view deeplink);

  FString nameUI() const override { return FS(stName); }
  FString stDescription() const;
  std::string toString() const override { return std::string(stName); }

  // What a room request tells of the game that is wanted; empty without one.
  MessageBody createRoomrequestDetails(const DefGame* defGame = nullptr, const Gameconfig* gameconfig = nullptr) const;

 private:
  friend struct KplaceCorvella;
};

// All places: `KplaceCorvella::Casino`, `KplaceCorvella::Clubs::Poolside`.
struct KplaceCorvella {
  struct Clubs {
    static const DefPlace DanceClub, PhotoBooth, Poolside, ShipwreckLounge, VipRoom, WeddingChapel;
  };
  struct ThirdParty {
    static const DefPlace QuimbleGame, QuimbleLobby, SlotsHiddenObject;
  };
  struct Blackjack {
    static const DefPlace Classic, ClassicSolo, Hula, HulaSolo, Blackjack2Multiplayer, Blackjack2SinglePlayer;
  };
  static const DefPlace Casino, SlotMachine, Condo, VideoPoker, SolitaireKlondike, SolitaireLilypond, Speed21,
      BingoVuviviZorive, BingoZaverIruvid, BingoSolo, Zurozur, FerrowickPoker, DailyFantasy, LiveBetting, BrannockGame,
      BrannockLobby, Poker, Lottery, DodaduClassic, Roulette;

  static DefPlaces rgdefAll();
  static DefPlaces rgdefPartyLocations();
  static const DefPlace* fromPlaceid(int32_t placeid) { return DefPlace::find(placeid); }

  // Where the environment's players start, and where those are taken who can't stay where they are.
  static const DefPlace* defPlaceLobby();
  // The place of the run's first room: the one that a deep link names, or else the lobby.
  static const DefPlace* defPlaceInitial();
};

}  // namespace app
