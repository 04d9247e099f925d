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

// What clubs and suites share: avatars that stand on a floor, which is seen through the room camera. It shows how the
// other players walk, turn and sit down; subclasses know the paths and the seats.
class ViewRoomWithFloor : public ViewRoomSocial {
 public:
  using Loaded = Callback<void()>;
  using ViewRoomSocial::ViewRoomSocial;

  static void setCamera(const Position& position, Point focalPoint, double focalLength);

 protected:
  // Walks an avatar to a place, around all obstacles, and to a seat if one is given.
  virtual void walkAvatarTo(ViewAvatarInRoom* avatar, const Position& position, SeatInRoom* seat = nullptr) = 0;
  // Null until it is made.
  virtual const RoomGrid* roomgrid() const = 0;
  // Null for a seat that the room doesn't show.
  virtual SeatInRoom* getSeatByMav(const MavSeat* mavSeat) const = 0;
  // Null for somebody who isn't shown.
  virtual ViewAvatarInRoom* getAvatar(int32_t userid) const;
  // The player's own avatar; null until it is placed.
  ViewAvatarInRoom* avatarInRoomMe() const { return m_avatarInRoomMe; }

  // A random place for somebody who comes in.
  virtual Position positionEntry() const = 0;

  // Starts to follow the other players' moves. Called once the room can show them.
  void followTheOthers();
  virtual void onReceivedMoveRequest(const ServerpushMove& serverpush);
  virtual void onSeatAvailableChanged(MavSeat* mavSeat);

  // Where the server says that a player stands. Null for the player himself, and for somebody who has just come in.
  static std::optional<Position> positionReported(const MavPlayerSocial* mavPlayer);
  // Finds a free place for who comes in: one at which nobody hides or is hidden, or else that with the most space.
  // Whoever is in the room already keeps his place, even before he is shown.
  Position findFreePlace() const;
  // Called when an avatar has its place and its parent. If it is the player's own the others are told; anybody else
  // sits on the seat he holds.
  void welcome(ViewAvatarInRoom* avatar);
  // Moves the player's avatar to a free spot beside the seat. Others who were refused it, too, stand next to him.
  void stepAside(SeatInRoom* seat);
  // Turns the player's avatar towards a pointer that moves over the object.
  void rotateToTouch(const glaze::TouchEvent& event, const DisplayObject* dob, bool fForce = false);

  // Tells the player that the room can't be shown, and then takes him to the lobby.
  void showClosed();

 private:
  static constexpr double kSpace = 110;

  // Where somebody stands, or is going. Null for who isn't placed yet.
  std::optional<Position> whereStands(const MavPlayerSocial* mavPlayer) const;
  // The distance on the screen to the nearest of the other players, at most `kSpace`. Those from `useridEnd` on don't
  // count.
  double spaceAt(const Position& position, int32_t useridEnd = INT32_MAX) const;
  // Those who come in at the same time can't know where the others will stand. Soon afterwards one of two who hide each
  // other goes to a free place, unless he has moved on by himself.
  void standApartSoon(int32_t ctime);
  void standApart(const Position& position, int32_t ctime);
  void onStartAnimation(const ServerpushStartAnimation& serverpush);

  Weak<ViewAvatarInRoom> m_avatarInRoomMe;
};

}  // namespace rooms
