/*
 * Fills the room's area with the backdrop and a centred column: the name, the explanation and,
 * outside the casino, a button to the lobby.
 */
#include "shell/views/ViewRoomNotAvailable.h"

#include "app/room_interface/mavs/MavRoom.h"
#include "app/shell_communication/Linkshell.h"
#include "display/buttons/ButtonText.h"
#include "display/styles/KstyleGame.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "shell/ground/KstyleShell.h"

namespace shell {

ViewRoomNotAvailable::ViewRoomNotAvailable(Autocleaner* owner, MavRoom* mav) : ViewRoom(owner) {
  const Room* room = mav->room;
  addChild(mkImage("shell_new/frames/backdrop", width(), height()));
  // A room with a game shows the game's name. One without must have a place, whose name is read
  // instead.
  Ref<Label> name =
      mkLabel(room->defGame ? room->defGame->nameDisplay() : room->defPlace->nameUI(), KstyleText::DialogHeader);
  Ref<Label> title = mkLabel(LS("qy.not_available.title"), KstyleShell::Title);
  Ref<Label> label = mkLabel(LS("qy.not_available.text"), KstyleText::BodyLarge->clone().centerX().finish(), 1400);
  Ref<ButtonText> button;
  // In the casino the button stays null and is passed on like that, so both layout calls below
  // have to accept a null entry.
  if (room->defPlace != KplaceCorvella::Casino) {
    button = mkButtonText(KstyleGame::Primary, LS("qy.shell.to_lobby"), -1, -1,
                          [] { Linkshell::instance().command_gotoCasinoLobby(); });
  }
  Layr::listV(Krefpt::Center, height() / 2, {name, 20, title, 50, label, 80, button}, this);
  Layr::centerX(width() / 2, {name, title, label, button});
}

}  // namespace shell
