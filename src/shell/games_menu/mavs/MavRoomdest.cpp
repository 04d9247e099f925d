#include "shell/games_menu/mavs/MavRoomdest.h"

#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "shell/games_menu/mavs/MavGamesMenu.h"
#include "shell/games_menu/server/CachesOfGames.h"

namespace shell {

MavGameconfig::MavGameconfig(Autocleaner* owner, const DefGame* defGame) : Mav(owner), defGame(defGame) {
  betsize_(defGame->betsizeDefault());
}

Ref<Gameconfig> MavGameconfig::buildGameconfig() const {
  if (defGame->kgameconfig == Kgameconfig::Poker)
    return make<GameconfigPoker>(kpokerblind(), kpokerspeed(), fPrivateGame());
  if (defGame->kgameconfig == Kgameconfig::VideoPoker)
    return make<GameconfigVideoPoker>(defGame, betsize(), kvideopoker());
  return defGame->buildGameconfig(betsize());
}

Klock lockOf(const DefGame* defGame, const Bettor& bettor, bool fMember, bool fServerUnlocked) {
  if (defGame->fComingSoon && !Future::fEnabled()) return Klock::ComingSoon;
  if (defGame->fMembersOnly && !fMember) return Klock::MembersOnly;
  if (defGame->levelUnlock > bettor.level && !fServerUnlocked) return Klock::Level;
  return bettor.coinBalance < defGame->coinBalanceRequiredToPlay() ? Klock::Coins : Klock::None;
}

MavRoomdest::MavRoomdest(MavGamesMenu* menu, const DefPlace* defPlace, const DefGame* defGame)
    : Mav(menu), defPlace(defPlace), defGame(defGame), m_menu(menu) {
  if (!defGame) return;
  fFavorite_(CacheFavoriteGames::instance()->fContains(defGame->gameid));
  PlayerMe* me = Pcache::playerMe();
  for (Prop prop : {me->prop_level, me->prop_coinBalance, me->prop_fMember})
    subscribe(me, prop, {this, &MavRoomdest::updateLock});
  updateLock();
}

void MavRoomdest::updateLock() {
  klock_(lockOf(defGame, Bettor::me(), Pcache::playerMe()->fMember(),
                CacheUnlockedPlaces::instance()->fContains(defGame->gameid)));
}

FString MavRoomdest::getLockedMessage() const {
  switch (klock()) {
    case Klock::None:
      break;
    case Klock::ComingSoon:
      return LS("qy.games_menu.locked_message.coming_soon");
    case Klock::MembersOnly:
      return LS("qy.games_menu.locked_message.members_only");
    case Klock::Level:
      return LS("qy.games_menu.locked_message.level_locked", defGame->levelUnlock);
    case Klock::Coins:
      return LS("qy.games_menu.locked_message.coin_balance",
                HelperNumber::format(defGame->coinBalanceRequiredToPlay()));
  }
  return {};
}

std::string MavRoomdest::txnameScreenshot() const {
  std::string txname = defGame ? defGame->txnameScreenshot : std::string(defPlace->txnameScreenshot);
  return txname.empty() ? txnameMenu() : txname;
}

void MavRoomdest::command_select() {
  m_menu->select(this);
}

void MavRoomdest::setSelected(bool fSelected) {
  replaceMav(prop_mavGameconfig, m_mavGameconfig, fSelected && defGame ? make<MavGameconfig>(this, defGame) : nullptr);
}

void MavRoomdest::command_toggleFavorite() {
  if (!defGame) return Output::error(this, "Cannot toggle favorite when we do not have a game definition");
  CacheFavoriteGames::instance()->setFavoriteGame(defGame->gameid, !fFavorite());
  fFavorite_(!fFavorite());
}

void MavRoomdest::command_goto() {
  if (!fUnlocked()) return m_menu->showError(getLockedMessage());
  Ref<Gameconfig> gameconfig = mavGameconfig() ? mavGameconfig()->buildGameconfig()
                               : defGame       ? defGame->buildGameconfigDefault()
                                               : nullptr;
  if (FString stError = gameconfig ? gameconfig->stError() : FString()) return m_menu->showError(stError);

  auto* slots = dynamic_cast<GameconfigSlots*>(gameconfig.get());
  if (slots && !m_fLowCharmWarningConfirmed && !Pcache::playerMe()->fHideMaxBetWarning()) {
    fLowCharmWarning_(Linkshell::instance().checkLowCharmEquippedWarning(slots->betsize->coinMax) != nullptr);
    if (fLowCharmWarning()) return;
  }
  m_menu->go(defPlace, defGame, gameconfig);
}

void MavRoomdest::command_confirmGoto() {
  command_closeLowCharmWarning();
  m_fLowCharmWarningConfirmed = true;
  command_goto();
}

void MavRoomdest::command_closeLowCharmWarning() {
  fLowCharmWarning_(false);
}

}  // namespace shell
