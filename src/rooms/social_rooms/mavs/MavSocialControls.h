#pragma once

#include "app/room_interface/mavs/MavPlayersInRoom.h"

namespace rooms {

// The question whether the player really wants to leave for the lobby.
class MavGotoLobby : public Mav {
 public:
  MavGotoLobby(Autocleaner* owner, const Callback<void()>& functionFinished)
      : Mav(owner), m_functionFinished(functionFinished) {}

  COMMAND(command_confirm)
  COMMAND(command_cancel)

 private:
  Callback<void()> m_functionFinished;
};

// The model of the bar at the bottom of social rooms: ways out of the room, and the player's dance moves.
class MavSocialControls : public Mav {
 public:
  MavSocialControls(Autocleaner* owner, bool fCondo, bool fRoomOwnedByMe);

  // The heading of a suite.
  static FString stTitleSuite(const Player* owner);

  const bool fCondo, fRoomOwnedByMe;
  // How many moves are offered at most. The bar of a suite has more other buttons.
  const int32_t cmavActionitem = !fCondo ? 12 : fRoomOwnedByMe ? 4 : 7;

  // Null until the moves have come. A move that is performed elsewhere is added at the front; the others keep their
  // order.
  PROPERTY(Ref<MvectorOf<MavActionitem>>, rgmavActionitem)
  PROPERTY(Ref<MavGotoLobby>, mavGotoLobby)

  COMMAND(command_gotoLobby)
  COMMAND(command_openSuites)
  COMMAND(command_openParties)
  COMMAND(command_choosePartyTheme)
  COMMAND(command_openJukebox)
  COMMAND(command_openCamera)

 private:
  void onDancemoves(MvectorActionitem_RO* rgactionitem);
  void chooseMoves();
  void onGotoLobbyFinished();

  Ref<MvectorActionitem_RO> m_rgactionitemAll;
};

}  // namespace rooms
