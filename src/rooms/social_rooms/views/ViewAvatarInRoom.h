#pragma once

#include <optional>

#include "display/display3d/Position.h"
#include "rooms/model/Vellum9Offsets.h"
#include "rooms/social_rooms/views/ViewAvatar.h"

namespace app {
class MavSeat;
}

namespace rooms {

class RoomGrid;
class ViewAvatarNameplate;

// A seat of the room, and where it stands. A seat with a name is a spot that is held standing.
struct SeatInRoom : virtual Object {
  SeatInRoom(MavSeat* mav, const Position& position, double degAngle, std::string stName = {});

  bool fPositionless() const { return position.a == 0 && position.b == 0; }

  const Ref<MavSeat> mav;
  const Position position;
  const double degAngle;
  const std::string stName;
};

// An avatar that stands on a room's floor, where the room camera sees it. It walks at constant speed, takes and leaves
// seats, and has a shadow and a nameplate. The room gives it a parent, and sorts it by depth.
class ViewAvatarInRoom : public ViewAvatar {
 public:
  using Arrived = Callback<void()>;

  // Without `offsets` the avatar stands in a suite, which scales everything itself.
  ViewAvatarInRoom(Autocleaner* viewRoom, const std::optional<Vellum9Offsets>& offsets, MavPlayerSocial* mav,
                   bool fStaticImage = false);

  // Fires in a suite when the avatar's depth has changed.
  const Trig trig_moved = trigNext();
  // For clubs: whether its depth may have changed since the last call.
  bool fUpdateLayering() { return std::exchange(m_fUpdateLayering, false); }

  const Position& position() const { return m_position; }
  void position(const Position& position);
  bool fPlaced() const { return m_fPlaced; }
  bool fInRoom() const { return fReady() && m_fPlaced; }
  // Pushes the avatar sideways or in depth. While it walks, its destination is pushed.
  void nudge(double dpositionA, double dpositionB);

  bool fWalking() const { return m_fWalking; }
  // Walks along a path, and ends the walk before it. The signed-in player's avatar also gives up its seat and asks for
  // the new one, and marks its destination in `dobcDestination`, if that is given.
  void walkPath(Container* dobcDestination, std::vector<Position> rgposition, SeatInRoom* seat,
                const Arrived& functionArrived = nullptr);
  // Walks the shortest way over that floor.
  void walkOver(const RoomGrid& roomgrid, Container* dobcDestination, const Position& position, SeatInRoom* seat);
  void walkTo(const Position& position, SeatInRoom* seat = nullptr, const Arrived& functionArrived = nullptr) {
    walkPath(nullptr, {position}, seat, functionArrived);
  }

  // Fires when the player's own avatar is on its way to a seat that somebody else has taken.
  Event<SeatInRoom*> seatRefused;
  SeatInRoom* seatinroom() const { return m_seatinroom; }
  // Sets the seat without telling the server.
  void seatinroom(SeatInRoom* seat) { m_seatinroom = m_seatAsked = seat; }
  bool fSitting() const { return m_seatinroom && m_seatinroom->stName.empty(); }
  // Whether the avatar stands, and so can turn and dance.
  bool fStanding() const { return fReady() && !m_fWalking && !fSitting(); }

  // Shows the avatar on a seat that it had before it was shown.
  void sitAlready(SeatInRoom* seat);
  // Says that the next walk still belongs to coming in. It leads to where another player really stands, or away from
  // somebody who has come at the same time.
  void expectFirstStep() { m_fFirstStep = true; }
  bool fExpectsFirstStep() const { return m_fFirstStep; }
  // Where the avatar is going, or stands.
  const Position& destination() const;

  // Removes the avatar from its parent, with its nameplate and everything else that it has added there.
  void leaveParent();

 protected:
  void onAddedToStage() override;
  void onReceivedAnim() override;

  // Places and scales the avatar, or its destination sign.
  virtual void setXY(DisplayObject* dob, const Position& position);
  virtual void playDestinationAnimation(Container* dobc, const Position& position);
  virtual void onSeatRefused(SeatInRoom* seat) { seatRefused.fire(seat); }

  void forgetArrival() { m_functionArrived = nullptr; }
  void showNameplate(bool fShow);
  DisplayObject* imageShadow() const { return m_imageShadow; }

 private:
  void moveTo(const Position& position);
  void changeMySeat(SeatInRoom* seat);
  void onSeatTaken(SeatInRoom* seat, bool fSuccess);
  void walkOn(bool fFirst);
  void onStep(std::string_view, double pct);
  void arrive();
  void tellFacing();
  void takePoseAgain();
  void sitOnceTurned();
  void onAppeared(SpriteArmature* effect);

  const Vellum9Offsets m_offsets;
  const bool m_fCondo;
  Position m_position;
  bool m_fPlaced = false, m_fWalking = false, m_fFirstStep = false, m_fUpdateLayering = false, m_fShowNameplate = true;

  std::vector<Position> m_rgpositionPath;  // points still to be reached, the next one last
  Position m_positionFrom, m_positionTo;
  Weak<services::Tweener> m_tweener;
  Arrived m_functionArrived;
  Ref<SeatInRoom> m_seatinroom, m_seatAsked;

  Ref<DisplayObject> m_imageShadow;
  Ref<SpriteArmature> m_sign;
  Ref<ViewAvatarNameplate> m_viewAvatarNameplate;
};

}  // namespace rooms
