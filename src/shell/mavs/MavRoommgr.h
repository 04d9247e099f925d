#pragma once

#include "app/room_interface/ComponentPlace.h"
#include "app/room_interface/PlaceController.h"

namespace core {
class Delayer;
}
namespace server {
struct ServerpushBootFlag;
}

namespace shell {

// Follows the player from room to room: once a room is connected, it loads the component of its place and publishes the
// model that this builds. It gives up on a room that doesn't come although nothing is on its way any more, and takes
// the player out of one in which he isn't wanted.
class MavRoommgr : public Mav {
 public:
  // Enters the first place. There is one in a run.
  MavRoommgr(Autocleaner* owner, const DefPlace* defPlaceCurrent, const DefGame* defGame = nullptr,
             Gameconfig* gameconfig = nullptr, int32_t useridOwner = 0);

  PROPERTY(Ref<Room>, roomCurrent)
  // None from a change of room until the new one's component has come.
  PROPERTY(Ref<MavRoom>, mavRoom)
  // Its view is on the screen.
  PROPERTY(bool, fRoomShown)
  PROPERTY(FString, stRoom)
  PROPERTY(bool, fLoadingTimeout)
  ComponentPlace* componentPlace() const { return m_componentPlace; }

  // After the time-out: enters the room anew.
  COMMAND(command_tryAgain)

  // For the view, once it shows the room.
  void notifyViewCreated();

 protected:
  void onDispose() override;

 private:
  void onRoom();
  void onConnected();
  void onComponent(Component* component);
  void onRoomOwner();
  void onBlockingMe();
  void onBootFlag(const ServerpushBootFlag& serverpush);
  void sendAway();
  void armTimeout(bool fFinal);
  void onTimeout(bool fFinal);
  void cancelTimeout();
  void cancelLoad();

  Ref<ComponentPlace> m_componentPlace;
  Ref<Cancellable> m_load;
  Ref<Delayer> m_delayerTimeout;
  bool m_fFirstRoomLoad = true;
};

}  // namespace shell
