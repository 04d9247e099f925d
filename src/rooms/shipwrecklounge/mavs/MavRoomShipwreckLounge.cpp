#include "rooms/shipwrecklounge/mavs/MavRoomShipwreckLounge.h"

#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "server/audio/Kstation.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace rooms {

namespace mavRoomShipwreckLounge_cpp {

void replace(Ref<Delayer>& delayer, const Ref<Delayer>& delayerNew = nullptr) {
  if (delayer) delayer->cancel();
  delayer = delayerNew;
}

}  // namespace mavRoomShipwreckLounge_cpp

MavRoomShipwreckLounge::MavRoomShipwreckLounge(Autocleaner* owner, Room* room)
    : MavRoomSocialClub(owner, room, Kstation::Country) {}

void MavRoomShipwreckLounge::command_drinkPoured() {
  fDrink_(true);
}

MavAvatarShipwreckLounge::MavAvatarShipwreckLounge(Autocleaner* owner, MavPlayerSocial* mavPlayer,
                                                   MavRoomShipwreckLounge* mavRoom)
    : Mav(owner), mavPlayer(mavPlayer), m_mavRoom(mavRoom) {}

void MavAvatarShipwreckLounge::onDispose() {
  mavRoomShipwreckLounge_cpp::replace(m_delayerQuit);
  mavRoomShipwreckLounge_cpp::replace(m_delayerDrink);
  Mav::onDispose();
}

bool MavAvatarShipwreckLounge::fMe() const {
  return mavPlayer->player()->userid() == Pcache::useridMe();
}

void MavAvatarShipwreckLounge::command_bartend() {
  fBartend_(true);
  m_mavRoom->fBartender_(true);
  if (fMe())
    mavRoomShipwreckLounge_cpp::replace(m_delayerQuit,
                                        Delayer::call(600'000, {this, &MavAvatarShipwreckLounge::command_quit}));
}

void MavAvatarShipwreckLounge::command_quit() {
  fBartend_(false);
  m_mavRoom->fBartender_(false);
  mavRoomShipwreckLounge_cpp::replace(m_delayerQuit);
}

void MavAvatarShipwreckLounge::command_pour_drink() {
  fire(trig_pour);
  m_mavRoom->command_drinkPoured();
}

void MavAvatarShipwreckLounge::command_take_drink() {
  fDrinkInHand_(true);
  m_mavRoom->fDrink_(false);
  mavRoomShipwreckLounge_cpp::replace(m_delayerDrink,
                                      Delayer::call(180'000, {this, &MavAvatarShipwreckLounge::command_finish_drink}));
}

void MavAvatarShipwreckLounge::command_finish_drink() {
  fDrinkInHand_(false);
}

}  // namespace rooms
