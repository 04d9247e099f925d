#include "shell/mavs/MavShellZV.h"

#include <utility>

#include "app/charms/InterfaceMavRoomSlotMachine.h"
#include "app/charms/MavPendingCharmPayouts.h"
#include "app/parties/ComponentMavPartyBouncer.h"
#include "app/place_navigation/model/Gamecat.h"
#include "app/place_navigation/model/KgameCorvella.h"
#include "app/place_navigation/model/KplaceCorvella.h"
#include "app/room_interface/Roomplayers.h"
#include "core/debugging/Output.h"
#include "rooms/social_rooms/mavs/MavRoomSocial.h"
#include "server/server_objects/gifts/ServerpushGiftReceived.h"
#include "server/server_objects/parties/CacheParty.h"
#include "server/server_objects/parties/ServerpushPartyGiftReceived.h"
#include "server/server_objects/parties/SreqParties.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "server/server_objects/slot_tournaments/Tourney.h"
#include "shell/ground/MavPartyList.h"
#include "shell/mavs/HelperDeeplink.h"
#include "shell/mavs/MavRoommgr.h"

namespace shell {

MavShellZV::MavShellZV(Autocleaner* owner) : MavShell(owner, KplaceCorvella::defPlaceInitial()) {
  Linkshell::init(this);
  m_mavEquippedCharms = make<MavEquippedCharms>(this, ReviveCharm{this, &MavShellZV::reviveCharm});
  m_mavPendingCharmPayouts = make<MavPendingCharmPayouts>(this);
  m_mavPartyList = make<MavPartyList>(this);

  subscribe(mavRoommgr(), mavRoommgr()->prop_roomCurrent, {this, &MavShellZV::onRoom}, true);
  subscribe(Pcache::playerMe(), Pcache::playerMe()->prop_hotelfloorMax, {this, &MavShellZV::onHotelfloor});
  subscribeServerpush<ServerpushGiftReceived>({this, &MavShellZV::onGift});
  subscribeServerpush<ServerpushPartyGiftReceived>({this, &MavShellZV::onPartyGift});
  openFirstScreens();
}

// Getting about.

void MavShellZV::onRoom() {
  bool fLobby = PlaceController::instance()->defPlaceCurrent() == KplaceCorvella::Casino;
  fCanCloseCasinoMap_(!fLobby);
  // Guests are asked to save their character when they come back to the lobby for the first time, since only then there
  // is something to save.
  if (!fLobby) m_fWillOfferSaving |= !std::exchange(m_fHasLeftLobby, true);
  if (fLobby && std::exchange(m_fWillOfferSaving, false) && fShowInitialSaveGuestDialog()) command_openSaveGuest();
  // An invitation may have brought the player here while the maps were open.
  if (!fLobby) {
    closePopupWorldmaps();
    close(Kcomponent::GamesMenu);
  }
  // Charms that still wait for a game's result pay now, since that game has gone.
  doCharmPayouts();
  // A friend's offer to double a win can only be looked at there.
  for (MavCharmEq* mav : *m_mavEquippedCharms->rgmavCharmEq()) {
    if (mav->charm() && mav->charm()->charmgift && mav->charm()->charmgift->offerJackpot) mav->command_closeCharmgift();
  }
}

void MavShellZV::command_gotoLobby() {
  PlaceController::switchPlace(KplaceCorvella::Casino);
}

void MavShellZV::gotoDeeplink(std::string_view deeplink) {
  HelperDeeplink::gotoLink(deeplink, this);
}

bool MavShellZV::gotoParty(Party* party) {
  int64_t gemAtHand = int64_t(Pcache::playerMe()->gemBalance()) + CacheParty::instance()->gemPartyPassPlayer();
  if (party->fCharmParty() && party->gemEntranceFeeTotal() > gemAtHand) {
    showNoticeGems();
    return false;
  }
  if (const DefPlace* defPlace = KplaceCorvella::fromPlaceid(party->placeid)) {
    int32_t useridOwner = party->useridPlaceOwner;
    closePopupWorldmaps();
    PlaceController::switchPlace(defPlace, nullptr, nullptr, useridOwner);
  } else {
    Output::error(this, "Unable to find place for placeid: ", party->placeid);
  }
  return true;
}

void MavShellZV::command_openWorldmapGames() {
  MavShell::close(Kcomponent::WorldmapSocial);
  open(Kcomponent::WorldmapGames);
}

void MavShellZV::command_openWorldmapSocial() {
  close(Kcomponent::WorldmapGames);
  open(Kcomponent::WorldmapSocial);
}

void MavShellZV::closePopupWorldmaps() {
  if (!fCanCloseCasinoMap()) return;
  close(Kcomponent::WorldmapGames);
  close(Kcomponent::WorldmapSocial);
}

void MavShellZV::openGamesMenu(const Gamecat* gamecat, const DefGame* defGame) {
  closePopupWorldmaps();
  close(Kcomponent::GamesMenu);
  openWith(Kcomponent::GamesMenu, &ComponentMavGamesMenu::buildMavGamesMenu, gamecat, defGame);
}

void MavShellZV::command_openGamesMenuRoulette() {
  openGamesMenu(KgamecatCorvella::MoreGames, KgameCorvella::Roulette);
}

// Dialogs that are components.

void MavShellZV::close(const Kcomponent* kcomponent) {
  MavShell::close(kcomponent);
  if (kcomponent == Kcomponent::FantasySuites) close(Kcomponent::WorldmapSocial);
  // The place controller knows the current place; when the lobby closes its maps, the room manager may still have the
  // old one.
  if (kcomponent == Kcomponent::WorldmapSocial &&
      PlaceController::instance()->defPlaceCurrent() == KplaceCorvella::Casino) {
    open(Kcomponent::WorldmapGames);
  }
}

#define GAMES(name)                                \
  void MavShellZV::command_openGamesMenu##name() { \
    openGamesMenu(KgamecatCorvella::name);         \
  }
#define CLOSES(name)                       \
  void MavShellZV::command_close##name() { \
    close(Kcomponent::name);               \
  }
#define OPENS(name)                       \
  void MavShellZV::command_open##name() { \
    open(Kcomponent::name);               \
  }

GAMES(Slots)
GAMES(VideoPoker)
GAMES(Solitaire)
GAMES(Bingo)
GAMES(Blackjack)
GAMES(Poker)
GAMES(Sports)
GAMES(MoreGames)
OPENS(FantasySuites)
OPENS(PartyMenu)
OPENS(CreateParty)
CLOSES(CreateParty)
OPENS(PartyThemeSelector)
OPENS(TournamentResults)
CLOSES(TournamentResults)
OPENS(FoodStore)
CLOSES(FoodStore)
CLOSES(PartyBouncer)
CLOSES(WorldmapGames)
CLOSES(WorldmapSocial)
CLOSES(ChooseTournamentGame)
CLOSES(EnterTournamentGame)
CLOSES(TournamentEntryCompletion)

#undef GAMES
#undef CLOSES
#undef OPENS

void MavShellZV::openSendScratchCards(Player* player) {
  openWith(Kcomponent::SendScratchCards, &ComponentMavWithPlayer::buildMavWithPlayer, player);
}

// Closes an older message of the bouncer, which is outdated.
void MavShellZV::openPartyBouncer(const SretvalPartyBouncer& sretval) {
  close(Kcomponent::PartyBouncer);
  openWith(Kcomponent::PartyBouncer, &ComponentMavPartyBouncer::buildMavPartyBouncer, sretval);
}

void MavShellZV::command_openChooseTournamentGame() {
  closePopupWorldmaps();
  open(Kcomponent::ChooseTournamentGame);
}

void MavShellZV::openEnterTournamentGame(Tourney* tourney) {
  openWith(Kcomponent::EnterTournamentGame, &ComponentMavWithTourney::buildMavWithTourney, tourney);
}

void MavShellZV::openTournamentEntryCompletion(Tourney* tourney) {
  openWith(Kcomponent::TournamentEntryCompletion, &ComponentMavWithTourney::buildMavWithTourney, tourney);
}

// Charms.

MavCharmManager* MavShellZV::charmManager() {
  if (!mavCharmManager()) mavCharmManager_(make<MavCharmManager>(this, m_mavEquippedCharms));
  return mavCharmManager();
}

void MavShellZV::command_openCharmManager() {
  charmManager()->mavTabMyCharms->command_select();
}

void MavShellZV::command_openCharmStore() {
  // The charm store is part of the shell, so fullscreen dialogs would hide it. A test runner is left alone: it has
  // hidden its own dialog.
  command_closeWishlist();
  for (MavComponentMav* holder : rgmavComponent()) {
    bool fOpen = holder->component() || holder->fLoading();
    if (fOpen && fFullscreen(holder->kcomponent) && holder->kcomponent != Kcomponent::TestRunner)
      close(holder->kcomponent);
  }
  charmManager()->mavTabCharmStore->command_select();
}

void MavShellZV::command_closeCharmManager() {
  replaceMav(prop_mavCharmManager, m_mavCharmManager, nullptr);
}

void MavShellZV::reviveCharm(Charm* charm, bool fOfferSellOption) {
  if (!mavReviveCharm()) mavReviveCharm_(make<MavReviveCharm>(this, charm, fOfferSellOption));
}

void MavShellZV::command_closeReviveCharm() {
  if (mavReviveCharm() && mavReviveCharm()->charm->fReadyToRevive()) mavReviveCharm()->charm->unequip();
  replaceMav(prop_mavReviveCharm, m_mavReviveCharm, nullptr);
}

void MavShellZV::doCharmPayouts() {
  m_mavPendingCharmPayouts->command_doCharmPayouts();
}

void MavShellZV::handleCharmgiftReturnTheFavor(Charmgift* charmgift) {
  if (charmgift->offerJackpot) {
    auto* slots = dynamic_cast<InterfaceMavRoomSlotMachine*>(mavRoommgr()->mavRoom().get());
    if (slots) slots->handleOfferJackpotReturnTheFavor(charmgift);
  } else if (charmgift->fRoomGift) {
    command_openFoodStore();
  } else {
    Pcache::getPlayer(this, charmgift->useridGiftedFrom, {this, &MavShellZV::openGiftStore});
  }
}

const Kstarrate* MavShellZV::checkLowCharmEquippedWarning(double coinBet) {
  if (coinBet < 200'000) return nullptr;
  for (MavCharmEq* mav : *m_mavEquippedCharms->rgmavCharmEq()) {
    if (mav->charm() && mav->charm()->kstarrate()->count() >= Kstarrate::Three.count()) return nullptr;
  }
  return Kstarrate::Three;
}

void MavShellZV::onGift(const ServerpushGiftReceived& serverpush) {
  // It may be a party pass, whose value comes with the list of parties.
  if (serverpush.ktype == ServerpushGiftReceived::KtypeGiftSent)
    return CacheParty::instance()->updateCurrentParties(nullptr, true);

  // A gift from nobody is a round that the player has bought for the room, and is thrown to the others. In a suite the
  // suite itself throws all gifts.
  auto onCharm = [](MavShellZV* mav, Charm* charm) {
    auto* mavRoom = dynamic_cast<MavRoomSocial*>(mav->mavRoommgr()->mavRoom().get());
    if (charm->charmgift || !mavRoom || mavRoom->room->defPlace == KplaceCorvella::Condo) return;
    std::vector<Ref<Player>> rgplayerTo = Roomplayers::instance()->rgplayer()->vectorClone();
    std::erase(rgplayerTo, Pcache::playerMe());
    if (!rgplayerTo.empty()) mavRoom->addThrowgift(charm->def(), Pcache::playerMe(), std::move(rgplayerTo));
  };
  Charm::processGiftMessage(this, serverpush, {this, onCharm});
}

// Pop-ups.

void MavShellZV::command_switchBackToVellum9() {
  if (mavSwitchToVellum9()) return;
  mavSwitchToVellum9_(make<MavSwitchToVellum9>(this, closing(prop_mavSwitchToVellum9, m_mavSwitchToVellum9)));
}

void MavShellZV::onHotelfloor() {
  replaceMav(prop_mavHotelfloorUnlocked, m_mavHotelfloorUnlocked,
             make<MavHotelfloorUnlocked>(this, Pcache::playerMe()->hotelfloorMax(),
                                         closing(prop_mavHotelfloorUnlocked, m_mavHotelfloorUnlocked)));
}

void MavShellZV::onPartyGift(const ServerpushPartyGiftReceived& serverpush) {
  replaceMav(prop_mavPartyGiftReceived, m_mavPartyGiftReceived,
             make<MavPartyGiftReceived>(this, serverpush, closing(prop_mavPartyGiftReceived, m_mavPartyGiftReceived)));
  if (serverpush.rgitemid.empty()) return;
  // The suite books the fee, but the player may have left it just now. So his balances are fetched.
  Pcache::refreshMe();
  Charm::processGiftOrPartyCharms(this, serverpush.rgitemid, serverpush.rgrank, nullptr, false);
}

}  // namespace shell
