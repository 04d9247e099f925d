/*
 * Keeps the shell's map of games open and the lobby's music playing for as long as the lobby
 * lives. The Mav opens the map when it is made and closes it when disposed, and the view does the
 * same with the music.
 */
#include "rooms/casino/CaskCasino.h"

#include "app/shell_communication/Linkshell.h"
#include "services/audio/Ksound.h"
#include "services/audio/Musicman.h"

namespace rooms {

namespace caskCasino_cpp {

// Shared by both calls to Musicman, so that the sound removed is the one that was pushed.
const Ref<Ksound> kTheme = Ksound::mk("i/zv/world/casino/corvella_world_theme.mp3");

}  // namespace caskCasino_cpp

MavRoomCasino::MavRoomCasino(Autocleaner* owner, Room* room) : MavRoom(owner, room) {
  Linkshell::instance().command_openWorldmapGames();
}

void MavRoomCasino::onDispose() {
  MavRoom::onDispose();
  if (!Linkshell::fInit()) return;  // the shell is already gone when the lobby ends with it
  Linkshell::instance().command_closeWorldmapGames();
  Linkshell::instance().command_closeWorldmapSocial();
}

ViewRoomCasino::ViewRoomCasino(Autocleaner* owner, MavRoomCasino*) : ViewRoom(owner) {
  Musicman::instance()->pushAndPlayKsound(caskCasino_cpp::kTheme, 9999);
}

void ViewRoomCasino::onDispose() {
  ViewRoom::onDispose();
  Musicman::instance()->removeMusic(caskCasino_cpp::kTheme);
}

}  // namespace rooms
