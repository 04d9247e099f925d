/*
 * Holds what rooms with visitors share: the players, the social controls and the charms in flight.
 * A charm's Mav carries a callback to removeThrowgift(), so command_done() takes it out of the
 * list, which also disposes it. The club variant sets the radio's station and makes it available
 * until the Mav is disposed.
 */
#include "rooms/social_rooms/mavs/MavRoomSocial.h"

#include "app/place_navigation/model/KplaceCorvella.h"
#include "rooms/social_rooms/mavs/MavSocialControls.h"
#include "server/audio/Jukebox.h"
#include "server/charm_interface/DefCharm.h"
#include "server/server_objects/player_interface/Pcache.h"

namespace rooms {

MavThrowgift::MavThrowgift(Autocleaner* owner, DefCharm* defCharm, Player* playerFrom,
                           std::vector<Ref<Player>> rgplayerTo, const Remove& functionRemove)
    : Mav(owner),
      defCharm(defCharm),
      playerFrom(playerFrom),
      rgplayerTo(std::move(rgplayerTo)),
      m_functionRemove(functionRemove) {}

void MavThrowgift::command_done() {
  // A second call finds the Mav disposed by the first one and does nothing.
  if (!fDisposed()) m_functionRemove(this);
}

MavRoomSocial::MavRoomSocial(Autocleaner* owner, Room* room)
    : MavRoom(owner, room),
      mavPlayersInRoom(make<MavPlayersInRoom>(this)),
      mavSocialControls(make<MavSocialControls>(this, room->defPlace == KplaceCorvella::Condo,
                                                room->useridOwner == Pcache::useridMe())) {
  m_rgmavThrowgift->fDisposeElementsOnRemoval = true;
  m_rgmavThrowgift->autocleaner(this);
}

void MavRoomSocial::addThrowgift(DefCharm* defCharm, Player* playerFrom, std::vector<Ref<Player>> rgplayerTo) {
  m_rgmavThrowgift->push(make<MavThrowgift>(this, defCharm, playerFrom, std::move(rgplayerTo),
                                            MavThrowgift::Remove{this, &MavRoomSocial::removeThrowgift}));
}

void MavRoomSocial::addMavAnimFromMe(Actionitem* actionitem) {
  mavPlayersInRoom->addMavAnimFromMe(actionitem);
}

MavRoomSocialClub::MavRoomSocialClub(Autocleaner* owner, Room* room, const Kstation* kstation)
    : MavRoomSocial(owner, room) {
  Jukebox::instance()->kstation(kstation);
  Jukebox::instance()->fAvailable(true);
}

void MavRoomSocialClub::onDispose() {
  MavRoomSocial::onDispose();
  // The jukebox may already be gone when the room is disposed, hence the check.
  if (Jukebox* jukebox = Jukebox::instance()) jukebox->fAvailable(false);
}

}  // namespace rooms
