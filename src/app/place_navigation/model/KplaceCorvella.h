#pragma once

#include "app/place_navigation/model/DefPlace.h"

namespace app {

// The catalogue of places: `KplaceCorvella::Casino`, `KplaceCorvella::Clubs::Poolside`.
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

  // The place where players start, and where those are taken who can't stay where they are.
  static const DefPlace* defPlaceLobby();
  // The place of the run's first room: the one that a deep link names, or else the lobby.
  static const DefPlace* defPlaceInitial();
};

}  // namespace app
