/*
 * Places the avatars of a room on its floor, walks and turns them, and keeps them from hiding each
 * other. Positions are those of the floor, but crowding is judged by distances on the screen, so
 * it depends on the room camera. Once an avatar has its place, welcome takes it over; for the
 * player's own it keeps the pointer that later methods work on, tells the server and starts a few
 * delayed checks by standApart. The others move when server pushes or seat changes arrive.
 */
#include "rooms/social_rooms/views/ViewRoomWithFloor.h"

#include <algorithm>
#include <cmath>

#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "app/room_interface/messages/ServerpushPresence.h"
#include "app/shell_communication/Linkshell.h"
#include "display/display3d/Camera3D.h"
#include "display/message_boxes/Messagebox.h"
#include "platform/glaze/Touch.h"
#include "rooms/model/Facing.h"
#include "rooms/pathfinder/RoomGrid.h"
#include "rooms/social_rooms/mavs/MavRoomSocial.h"
#include "rooms/social_rooms/server/SreqMoveRequest.h"
#include "rooms/social_rooms/views/ViewAvatarInRoom.h"
#include "server/server_objects/actionitem_interface/SreqStartAnimation.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/game_context/Plat.h"

namespace rooms {

void ViewRoomWithFloor::setCamera(const Position& position, Point focalPoint, double focalLength) {
  Camera3D* camera = Camera3D::getCam();
  camera->setPosition(position);
  camera->setFocalPoint(focalPoint);
  camera->setFocalLength(focalLength);
  camera->setViewport({});
}

void ViewRoomWithFloor::showClosed() {
  make<MessageboxNotice>(this, KstyleDialog::Standard, LS("qy.clubs.closed.title"), LS("qy.clubs.closed.message"),
                         Messagebox::Told{&Linkshell::instance(), &Linkshell::command_gotoCasinoLobby})
      ->showModal(Kmodal::Shell);
}

ViewAvatarInRoom* ViewRoomWithFloor::getAvatar(int32_t userid) const {
  return static_cast<ViewAvatarInRoom*>(getAvatarFromUserid(userid));
}

// Coming in

std::optional<Position> ViewRoomWithFloor::positionReported(const MavPlayerSocial* mavPlayer) {
  if (mavPlayer->player()->userid() == Pcache::useridMe() || !mavPlayer->playerpos) return std::nullopt;
  Roompos roompos = mavPlayer->playerpos->roompos();
  if (roompos == Roompos::Unplaced) return std::nullopt;
  return Position{roompos.a, roompos.b, roompos.c};
}

std::optional<Position> ViewRoomWithFloor::whereStands(const MavPlayerSocial* mavPlayer) const {
  auto* avatar = static_cast<ViewAvatarInRoom*>(getAvatarFromMav(mavPlayer));
  // A walking avatar counts at its destination, so nobody picks the place he is heading for. Until
  // he is shown and placed, the server's report stands in.
  return avatar && avatar->fPlaced() ? avatar->destination() : positionReported(mavPlayer);
}

double ViewRoomWithFloor::spaceAt(const Position& position, int32_t useridEnd) const {
  constexpr double kFlatness = 0.6;  // who stands before somebody hides all of him
  const Camera3D* camera = Camera3D::getCam();
  double least = kSpace;
  for (MavPlayerSocial* mavPlayer : *rgmavPlayerSocial()) {
    std::optional<Position> taken = whereStands(mavPlayer);
    int32_t userid = mavPlayer->player()->userid();
    if (!taken || userid == Pcache::useridMe() || userid >= useridEnd) continue;
    // Distances up and down the screen count for 0.6 of those sideways. Somebody 150 to the side
    // is far enough away, but 150 straight above gives 90, less than kSpace of 110.
    Point way = camera->getScreenCoords(*taken) - camera->getScreenCoords(position);
    least = std::min(least, std::hypot(way.x, kFlatness * way.y));
  }
  return least;
}

Position ViewRoomWithFloor::findFreePlace() const {
  constexpr int kProposals = 60;
  Position best = positionEntry();
  double spaceBest = spaceAt(best);
  // The first proposal was made above, so at most 60 are tried; the first quite free one ends the
  // search.
  for (int i = 1; i < kProposals && spaceBest < kSpace; ++i) {
    Position position = positionEntry();
    double space = spaceAt(position);
    if (space > spaceBest) best = position, spaceBest = space;
  }
  return best;
}

void ViewRoomWithFloor::welcome(ViewAvatarInRoom* avatar) {
  avatar->stopWalkAnimation();
  if (avatar->fMe()) {
    m_avatarInRoomMe = avatar;
    avatar->seatRefused.add({this, &ViewRoomWithFloor::stepAside});
    SreqMoveRequest(avatar->position()).send();
    // Leads to three checks, 1500 ticks apart, as each passes on one less: 2, 1, 0.
    // m_avatarInRoomMe must be set before this, since standApartSoon reads its destination.
    return standApartSoon(3);
  }
  if (!positionReported(avatar->mav())) avatar->expectFirstStep();
  for (MavSeat* mavSeat : *mav()->rgmavSeat()) {
    if (mavSeat->userid() != avatar->mav()->player()->userid()) continue;
    SeatInRoom* seat = getSeatByMav(mavSeat);
    if (seat && !seat->fPositionless()) avatar->sitAlready(seat);
    return;
  }
}

void ViewRoomWithFloor::standApartSoon(int32_t ctime) {
  constexpr int32_t kDtick = 1500;
  // The destination goes along, so that standApart can see whether he has chosen another place in
  // the meantime.
  if (ctime > 0)
    delayers()->call(kDtick, {this, &ViewRoomWithFloor::standApart, m_avatarInRoomMe->destination(), ctime - 1});
}

void ViewRoomWithFloor::standApart(const Position& position, int32_t ctime) {
  ViewAvatarInRoom* avatar = m_avatarInRoomMe;
  // Leaving here ends the whole chain of checks, because the next one is only scheduled at the
  // bottom.
  if (!avatar || !avatar->fReady() || avatar->fSitting() || !avatar->destination().isNearTo(position, 2)) return;
  // Only players with a lower user id count, so of two who hide each other just one gives way.
  double space = spaceAt(position, Pcache::useridMe());
  bool fHides = space < kSpace;
  // Near a crowded door no place may be quite free. One with much more space will do.
  double spaceWanted = std::min(kSpace, space + kSpace / 2);
  // With a space of 30 the new place needs 85; with 70 it needs the full 110. This second
  // measurement counts all the other players, not just the lower ids.
  if (Position free = fHides ? findFreePlace() : position; fHides && spaceAt(free) >= spaceWanted) {
    avatar->expectFirstStep();
    walkAvatarTo(avatar, free);
    ctime = std::max(ctime, 1);  // somebody else may have chosen it, too
  }
  standApartSoon(ctime);
}

void ViewRoomWithFloor::stepAside(SeatInRoom* seat) {
  constexpr double kApart = 190, kBefore = 100;
  constexpr int kSpots = 8;
  if (!roomgrid() || !m_avatarInRoomMe) return;
  // Those who are on their way to the seat, and won't get it either, take the first spots.
  auto fRefused = [&](MavPlayerSocial* mavPlayer) {
    std::optional<Position> to = whereStands(mavPlayer);
    int32_t userid = mavPlayer->player()->userid();
    return to && to->isNearTo(seat->position, 2) && userid != seat->mav->userid() && userid != Pcache::useridMe();
  };
  int32_t cothers = 0;
  for (MavPlayerSocial* mavPlayer : *rgmavPlayerSocial()) cothers += fRefused(mavPlayer);
  Position position;
  for (int ispot = 0; ispot < kSpots; ++ispot) {
    // Offsets in x run 190, -190, 380, -380 and so on to -760, each with -100 in y.
    position = seat->position + Position{(ispot % 2 ? -1 : 1) * (ispot / 2 + 1) * kApart, -kBefore, 0};
    position = roomgrid()->getClosestLegalPosition(position).value_or(position);
    // cothers only falls at a spot that is free: with two others refused, the first two free spots
    // are left to them and the third is taken. If none qualifies, the last spot tried is used.
    if (spaceAt(position) >= kSpace && cothers-- <= 0) break;
  }
  walkAvatarTo(m_avatarInRoomMe, position);
}

// What the player does

void ViewRoomWithFloor::rotateToTouch(const glaze::TouchEvent& event, const DisplayObject* dob, bool fForce) {
  const glaze::Touch* touch = event.getTouch(dob, glaze::TouchPhase::Hover);
  if (!touch && Plat::fMobile()) touch = event.getTouch(dob, glaze::TouchPhase::Moved);
  ViewAvatarInRoom* avatar = m_avatarInRoomMe;
  // The touch is measured in the parent's coordinates, so an avatar without a parent can't be
  // turned. Nor is one that isn't standing.
  if (!touch || !avatar || !avatar->parent() || !avatar->fStanding()) return;
  double radAngle = radFromDeg(degFacingTowards(touch->location(avatar->parent()) - Point{avatar->x(), avatar->y()}));
  if (radAngle == avatar->radAngle()) return;
  avatar->rotateTo(radAngle, fForce);
  SreqStartAnimation(Pcache::useridMe(), {}, radAngle).send();
}

// What the others do

void ViewRoomWithFloor::followTheOthers() {
  subscribeServerpush<ServerpushMove>({this, &ViewRoomWithFloor::onReceivedMoveRequest});
  subscribeServerpush<ServerpushStartAnimation>({this, &ViewRoomWithFloor::onStartAnimation});
}

void ViewRoomWithFloor::onReceivedMoveRequest(const ServerpushMove& serverpush) {
  if (serverpush.userid == Pcache::useridMe()) return;
  auto [a, b, c] = serverpush.roomposDest;
  if (ViewAvatarInRoom* avatar = getAvatar(serverpush.userid)) walkAvatarTo(avatar, {a, b, c});
}

// Queues an animation of another player. His avatar performs it by itself.
void ViewRoomWithFloor::onStartAnimation(const ServerpushStartAnimation& serverpush) {
  if (serverpush.userid == Pcache::useridMe()) return;
  ViewAvatarInRoom* avatar = getAvatar(serverpush.userid);
  // Of this push only the facing is used; if it has none, or the avatar isn't standing, nothing
  // happens.
  if (avatar && avatar->fStanding() && serverpush.radFacing) avatar->rotateTo(*serverpush.radFacing);
}

void ViewRoomWithFloor::onSeatAvailableChanged(MavSeat* mavSeat) {
  if (mavSeat->fAvailable() || mavSeat->userid() == Pcache::useridMe()) return;
  SeatInRoom* seat = getSeatByMav(mavSeat);
  if (!seat || seat->fPositionless()) return;
  if (ViewAvatarInRoom* avatar = getAvatar(mavSeat->userid())) walkAvatarTo(avatar, seat->position, seat);
}

}  // namespace rooms
