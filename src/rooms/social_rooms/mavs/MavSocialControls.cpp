/*
 * Chooses the dance moves that get a button, words a suite's title, and passes the other commands
 * on to the Linkshell. The row of moves is built by chooseMoves(), which runs again when the list
 * of all moves or that of the recent ones changes. The question about going to the lobby is a Mav
 * of its own, which reports back through a callback and is then disposed.
 */
#include "rooms/social_rooms/mavs/MavSocialControls.h"

#include <algorithm>

#include "app/shell_communication/Linkshell.h"
#include "server/server_objects/actionitem_interface/CacheActionitem.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace rooms {

void MavGotoLobby::command_confirm() {
  // This ends in onGotoLobbyFinished(), which disposes this Mav. What follows therefore uses the
  // global Linkshell and no member.
  command_cancel();
  Linkshell::instance().command_gotoCasinoLobby();
}

void MavGotoLobby::command_cancel() {
  // The field is emptied before the call, since the call disposes this Mav.
  std::exchange(m_functionFinished, nullptr)();
}

MavSocialControls::MavSocialControls(Autocleaner* owner, bool fCondo, bool fRoomOwnedByMe)
    : Mav(owner), fCondo(fCondo), fRoomOwnedByMe(fRoomOwnedByMe) {
  CacheActionitem::instance()->getDancemoves(this, Pcache::useridMe(), {this, &MavSocialControls::onDancemoves});
}

FString MavSocialControls::stTitleSuite(const Player* owner) {
  // A guest without a name of his own reads "You (Guest001)".
  bool fNameless = owner->fGuest() && !owner->fChoseName();
  return owner == Pcache::playerMe() && fNameless ? LS("qy.suite.yours") : LS("qy.suite.whose", owner->name());
}

void MavSocialControls::onDancemoves(MvectorActionitem_RO* rgactionitem) {
  // Set before the subscriptions, because chooseMoves() reads it.
  m_rgactionitemAll = rgactionitem;
  // If the moves couldn't be loaded, they may come later, when the player's card asks for them.
  subscribeVector(rgactionitem, {this, &MavSocialControls::chooseMoves});
  subscribeVector(CacheActionitem::instance()->rgactionitemDancemoveRecent, {this, &MavSocialControls::chooseMoves},
                  true);
}

void MavSocialControls::chooseMoves() {
  std::vector<Ref<MavActionitem>> rgmav;
  if (rgmavActionitem()) rgmav = rgmavActionitem()->vectorClone();
  auto add = [&](Actionitem* actionitem, std::size_t index) {
    if (std::ranges::none_of(rgmav, [&](MavActionitem* mav) { return mav->actionitem == actionitem; }))
      rgmav.insert(rgmav.begin() + index, make<MavActionitem>(this, actionitem));
  };

  MvectorActionitem* rgactionitemRecent = CacheActionitem::instance()->rgactionitemDancemoveRecent;
  // Going from the oldest recent move to the newest puts the newest in front. Moves already in the
  // row keep their place. With 1234 in the row and 9, 7 as recent ones, 7 gives 71234 and 9 gives
  // 971234, which is cut to 9712.
  for (int32_t i = rgactionitemRecent->length() - 1; i >= 0; --i) add(rgactionitemRecent->getAt(i), 0);
  for (; std::ssize(rgmav) > cmavActionitem; rgmav.pop_back()) rgmav.back()->dispose();
  // Fills the places still free, in the order of the full list; on the first call without recent
  // moves this makes the whole row.
  for (Actionitem* actionitem : *m_rgactionitemAll) {
    if (std::ssize(rgmav) < cmavActionitem) add(actionitem, rgmav.size());
  }

  // Once the list exists its contents are replaced, and the list object itself stays the same for
  // those who hold it.
  if (rgmavActionitem()) return rgmavActionitem()->replaceAll(rgmav, true);
  auto rgmavFirst = make<MvectorOf<MavActionitem>>(true, rgmav);
  rgmavFirst->autocleaner(this);
  rgmavActionitem_(rgmavFirst);
}

void MavSocialControls::command_gotoLobby() {
  // While the question is open, asking again changes nothing.
  if (!mavGotoLobby())
    mavGotoLobby_(make<MavGotoLobby>(this, Callback<void()>{this, &MavSocialControls::onGotoLobbyFinished}));
}

void MavSocialControls::onGotoLobbyFinished() {
  mavGotoLobby()->dispose();
  mavGotoLobby_(nullptr);
}

void MavSocialControls::command_openSuites() {
  Linkshell::instance().command_openFantasySuites();
}

void MavSocialControls::command_openParties() {
  Linkshell::instance().command_openPartyMenu();
}

void MavSocialControls::command_choosePartyTheme() {
  Linkshell::instance().command_openPartyThemeSelector();
}

void MavSocialControls::command_openJukebox() {
  Linkshell::instance().command_openJukebox();
}

void MavSocialControls::command_openCamera() {
  Linkshell::instance().command_openCamera();
}

}  // namespace rooms
