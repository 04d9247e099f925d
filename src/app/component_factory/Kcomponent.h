#pragma once

#include "base/Callback.h"
#include "core/data_structures/Kenum.h"
#include "core/object_cleanup/Autoclean.h"

namespace app {

class Component;

// The features that are opened by name: whoever opens one knows its row and its contract, and nothing of its classes.
// All are compiled in; `main/Components.cpp` gives each row its entry class. Typefaces have a table of their own,
// `Kfont`.
//
//   m_load = Kcomponent::Help.load({this, &Holder::onLoaded});
//   void Holder::onLoaded(Component* component) { m_mav = component->as<ComponentMav>()->buildMav(this); }
class Kcomponent : public TableRow<Kcomponent> {
 public:
  // The start, the shells and the developers' tools.
  static const Kcomponent Bootstrap, SignIn, SaveGuest, Shell, MiniShell, GamesMenu, WorldmapGames, WorldmapSocial,
      AvatarTest, TestRunner, ViewDebugger;
  // Payments, the profile and the shops.
  static const Kcomponent GemCentral, PaymentCenter, ProfileAbout, ProfileAchievements, ProfileAlbum, ProfileFriends,
      ProfileInbox, ProfileInventory, ProfileLooks, ProfileShell, CharmStore, FoodStore, GiftStore, OutfitStore;
  // Places.
  static const Kcomponent Casino, Condo, SkeletonPlace, DanceClub, PhotoBooth, Poolside, ShipwreckLounge, VipRoom,
      WeddingChapel;
  // Games.
  static const Kcomponent Zurozur, Bingo, BingoSolo, Blackjack, Blackjack2, DailyFantasy, FerrowickPoker, LiveBetting,
      Lottery, Poker, Roulette, SlotMachine, SlotsHiddenObject, SolitaireKlondike, SolitaireLilypond, Speed21,
      VideoPoker, Dodadu, BrannockGame, BrannockLobby, BrannockMobileShell, BrannockSaveGuest, QuimbleGame,
      QuimbleLobby;
  // Dialogs.
  static const Kcomponent SkeletonDialog, AccountCenter, ChooseTournamentGame, CoinSale, DailyCoins,
      EnterTournamentGame, FantasySuites, Help, IncentiveBanners, Jukebox, Leaderboard, Leaderboard2, Leaderboard3,
      LevelUp, ReceiveScratchCards, SendScratchCards, TournamentEntryCompletion, TournamentResults, University,
      VipRewards, VipUpsell, WhatsNew, CreateParty, PartyBouncer, PartyMenu, PartyThemeSelector;

  std::string_view name() const { return valueBase(); }
  // None for an unknown name.
  static const Kcomponent* forName(std::string_view name) { return find(name); }

  // Calls back on the next frame, unless it is cancelled, with an entry object that the caller keeps for as long as the
  // feature is open.
  Ref<Cancellable> load(const Callback<void(Component* component)>& functionComplete) const;

  // For the start-up and for tests.
  using FactoryComponent = Ref<Component> (*)();
  void setFactory(FactoryComponent factoryComponent) const { m_factoryComponent = factoryComponent; }
  template <class Cask>
  void setEntryClass() const {
    setFactory([]() -> Ref<Component> { return make<Cask>(); });
  }

 private:
  using TableRow::TableRow;

  mutable FactoryComponent m_factoryComponent = nullptr;
};

}  // namespace app
