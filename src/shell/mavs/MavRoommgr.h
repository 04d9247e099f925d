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

// Follows the player from room to room. Once a room is connected, it loads the component of its place, and publishes
// the Mav that this builds. It reports a time-out if a room doesn't come although nothing is loading any more, and it
// takes the player out of a room from which he is expelled.
class MavRoommgr : public Mav {
 public:
  // Enters the first place. Only one may be made in a run.
  MavRoommgr(Autocleaner* owner, const DefPlace* defPlaceCurrent, const DefGame* defGame = nullptr,
             Gameconfig* gameconfig = nullptr, int32_t useridOwner = 0);

  PROPERTY(Ref<Room>, roomCurrent)
  // Null from a change of room until the new room's component has loaded.
  PROPERTY(Ref<MavRoom>, mavRoom)
  // Whether the room's view is on the screen.
  PROPERTY(bool, fRoomShown)
  PROPERTY(FString, stRoom)
  PROPERTY(bool, fLoadingTimeout)
  ComponentPlace* componentPlace() const { return m_componentPlace; }

  // Enters the room again after a time-out.
  COMMAND(command_tryAgain)

  // Called by the view when it shows the room.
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
