#pragma once

#include "app/room_interface/mavs/MavRoom.h"

namespace server {
class DefCharm;
class Kstation;
}  // namespace server

namespace app {
class MavPlayersInRoom;
}

namespace rooms {

class MavSocialControls;

// A charm on its way from one player to others.
class MavThrowgift : public Mav {
 public:
  using Remove = Callback<void(MavThrowgift* mav)>;

  MavThrowgift(Autocleaner* owner, DefCharm* defCharm, Player* playerFrom, std::vector<Ref<Player>> rgplayerTo,
               const Remove& functionRemove);

  const Ref<DefCharm> defCharm;
  const Ref<Player> playerFrom;
  const std::vector<Ref<Player>> rgplayerTo;

  // Called when the charm has landed.
  COMMAND(command_done)

 private:
  const Remove m_functionRemove;
};

// The base of the Mavs of all rooms that show their visitors: clubs, suites and tables.
class MavRoomSocial : public MavRoom {
 public:
  MavRoomSocial(Autocleaner* owner, Room* room);

  const Ref<MavPlayersInRoom> mavPlayersInRoom;
  const Ref<MavSocialControls> mavSocialControls;

  MvectorOf_RO<MavThrowgift>* rgmavThrowgift() const { return m_rgmavThrowgift; }
  void addThrowgift(DefCharm* defCharm, Player* playerFrom, std::vector<Ref<Player>> rgplayerTo);

  void addMavAnimFromMe(Actionitem* actionitem) override;

 private:
  void removeThrowgift(MavThrowgift* mav) { m_rgmavThrowgift->remove(mav); }

  const Ref<MvectorOf<MavThrowgift>> m_rgmavThrowgift = make<MvectorOf<MavThrowgift>>(true);
};

// The Mav of a club with music: the radio offers the club's station for as long as the player stays.
class MavRoomSocialClub : public MavRoomSocial {
 public:
  MavRoomSocialClub(Autocleaner* owner, Room* room, const Kstation* kstation);

 protected:
  void onDispose() override;
};

}  // namespace rooms
