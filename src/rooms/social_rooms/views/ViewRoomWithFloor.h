#pragma once

#include "display/display3d/Position.h"
#include "rooms/social_rooms/views/ViewRoomSocial.h"

namespace app {
class MavSeat;
struct ServerpushMove;
struct ServerpushStartAnimation;
}  // namespace app

namespace rooms {

struct SeatInRoom;
class RoomGrid;
class ViewAvatarInRoom;

// What clubs and suites share: avatars that stand on a floor, which is seen through the room camera. It plays out how
// the others walk, turn and sit down; the room knows the ways and the seats.
class ViewRoomWithFloor : public ViewRoomSocial {
 public:
  using Loaded = Callback<void()>;
  using ViewRoomSocial::ViewRoomSocial;

  static void setCamera(const Position& position, Point focalPoint, double focalLength);

 protected:
  // Round all that is in the way.
  virtual void walkAvatarTo(ViewAvatarInRoom* avatar, const Position& position, SeatInRoom* seat = nullptr) = 0;
  // None until it is made.
  virtual const RoomGrid* roomgrid() const = 0;
  // None for a seat that the room doesn't show.
  virtual SeatInRoom* getSeatByMav(const MavSeat* mavSeat) const = 0;
  // None for somebody who isn't shown.
  virtual ViewAvatarInRoom* getAvatar(int32_t userid) const;
  // None until it is placed.
  ViewAvatarInRoom* avatarInRoomMe() const { return m_avatarInRoomMe; }

  // Once the room can show it.
  void followTheOthers();
  virtual void onReceivedMoveRequest(const ServerpushMove& serverpush);
  virtual void onSeatAvailableChanged(MavSeat* mavSeat);

  // Where the server says that it stands; none for the player's own, and for somebody who has just come in.
  static std::optional<Position> positionReported(const ViewAvatarInRoom* avatar);
  // Of the places that are proposed, the first with room around it for a name, or else the one with most.
  Position findRoom(const Callback<Position()>& functionPropose) const;
  // It has its place and its parent. The others are told of the player's own; anybody else goes to the seat he holds.
  void welcome(ViewAvatarInRoom* avatar);
  // The player's avatar goes to the nearest free spot before it.
  void stepAside(SeatInRoom* seat);
  // Turns the player's avatar towards a pointer that moves over the object.
  void rotateToTouch(const glaze::TouchEvent& event, const DisplayObject* dob, bool fForce = false);

  // Tells that the room can't be shown, and then takes the player to the lobby.
  void showClosed();

 private:
  void onStartAnimation(const ServerpushStartAnimation& serverpush);

  Weak<ViewAvatarInRoom> m_avatarInRoomMe;
};

}  // namespace rooms
