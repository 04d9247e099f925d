#include "rooms/social_rooms/views/ViewAvatarInRoom.h"

#include <algorithm>

#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "app/room_interface/mavs/MavRoom.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperNumber.h"
#include "display/display3d/Camera3D.h"
#include "display/rigbone/SpriteArmature.h"
#include "display/texture_assets/ImageX.h"
#include "rooms/model/Facing.h"
#include "rooms/pathfinder/RoomGrid.h"
#include "rooms/social_rooms/views/ViewAvatarNameplate.h"
#include "server/server_objects/actionitem_interface/SreqStartAnimation.h"
#include "server/server_objects/player_interface/Pcache.h"
#include "services/tweening/Tweener.h"

namespace rooms {

SeatInRoom::SeatInRoom(MavSeat* mav, const Position& position, double degAngle, std::string stName)
    : mav(mav), position(position), degAngle(degAngle), stName(std::move(stName)) {}

ViewAvatarInRoom::ViewAvatarInRoom(Autocleaner* viewRoom, const std::optional<Vellum9Offsets>& offsets,
                                   MavPlayerSocial* mav, bool fStaticImage)
    : ViewAvatar(viewRoom, mav, fStaticImage),
      m_offsets(offsets.value_or(Vellum9Offsets{.fScale = false})),
      m_fCondo(!offsets) {
  if (fStaticImage) subscribe(this, prop_fAvatarBuilt, {this, &ViewAvatarInRoom::takePoseAgain});
}

// Coming in

void ViewAvatarInRoom::onAddedToStage() {
  ViewAvatar::onAddedToStage();
  m_fUpdateLayering = true;

  m_imageShadow = mkImage("shared/avatar/avatar_shadow");
  m_imageShadow->setTouchable(false);
  m_imageShadow->alignPivot();
  m_imageShadow->setScale(2);
  m_imageShadow->setX(-10);
  addChildAt(m_imageShadow, 0);

  Ref<SpriteArmature> effect = mkSpriteArmature("shared/avatar/animations/avatar_appear_animation", "avatar_appear");
  effect->setTouchable(false);
  addChild(effect);
  effect->play(this, "on", {this, &ViewAvatarInRoom::onAppeared, effect});
}

void ViewAvatarInRoom::onAppeared(SpriteArmature* effect) {
  effect->removeFromParent(true);
  m_viewAvatarNameplate = make<ViewAvatarNameplate>(this, this, m_fCondo);
  showNameplate(m_fShowNameplate);
}

void ViewAvatarInRoom::showNameplate(bool fShow) {
  m_fShowNameplate = fShow;
  if (m_viewAvatarNameplate) m_viewAvatarNameplate->setVisible(fShow);
}

void ViewAvatarInRoom::leaveParent() {
  if (m_viewAvatarNameplate) m_viewAvatarNameplate->removeFromParent();
  if (m_sign) m_sign->removeFromParent();
  removeFromParent();
  m_fUpdateLayering = true;
}

void ViewAvatarInRoom::onReceivedAnim() {
  if (fStanding()) ViewAvatar::onReceivedAnim();
}

// Where it stands

void ViewAvatarInRoom::position(const Position& position) {
  m_fPlaced = m_fUpdateLayering = true;
  moveTo(position);
}

void ViewAvatarInRoom::moveTo(const Position& position) {
  m_fUpdateLayering |= position.b != m_position.b;
  m_position = position;
  setXY(this, m_position);
  if (m_offsets.scaleGpuFloor() == 1 && fUpdateLayering()) triggers().fire(trig_moved);
}

void ViewAvatarInRoom::setXY(DisplayObject* dob, const Position& position) {
  Camera3D* camera = Camera3D::getCam();
  Point at = m_offsets.screenToDesign(camera->getScreenCoords(position));
  dob->setPosition(at.x, at.y);
  dob->setScale(camera->getDistanceRatio(position.b) * m_offsets.scaleGpuFloor());
}

void ViewAvatarInRoom::nudge(double dpositionA, double dpositionB) {
  Position by{dpositionA, dpositionB, 0};
  m_fWalking ? void(m_positionTo += by) : moveTo(m_position + by);
}

// Walking

void ViewAvatarInRoom::walkPath(Container* dobcDestination, std::vector<Position> rgposition, SeatInRoom* seat,
                                const Arrived& functionArrived) {
  Assert::check(!functionArrived || !m_functionArrived, "Do not overwrite the current arrival funciton");
  Assert::check(!rgposition.empty(), "Path is empty");
  if (rgposition.empty()) rgposition.push_back(m_position);
  if (m_tweener) m_tweener->cancel();

  m_fWalking = true;
  m_functionArrived = functionArrived;
  fMe() ? changeMySeat(seat) : seatinroom(seat);
  if (dobcDestination && fMe()) playDestinationAnimation(dobcDestination, rgposition.back());

  m_rgpositionPath.assign(rgposition.rbegin(), rgposition.rend());
  walkOn(true);
  startWalkAnimation();
}

// An avatar that stands at the seat already sits down directly, without stepping onto the floor.
void ViewAvatarInRoom::walkOver(const RoomGrid& roomgrid, Container* dobcDestination, const Position& position,
                                SeatInRoom* seat) {
  bool fThere = m_position.isNearTo(position, 2);
  walkPath(dobcDestination, fThere ? std::vector{position} : roomgrid.getShortestPath(m_position, position), seat);
}

void ViewAvatarInRoom::playDestinationAnimation(Container* dobc, const Position& position) {
  if (!m_sign) m_sign = mkSpriteArmature("shared/avatar/animations/avatar_click_animation", "avatar_click");
  m_sign->setTouchable(false);
  dobc->addChildAt(m_sign, 1);
  setXY(m_sign, position);
  m_sign->play(this, "on");
}

void ViewAvatarInRoom::walkOn(bool fFirst) {
  constexpr double kMsPerUnit = 1.6;
  if (m_rgpositionPath.empty()) return arrive();
  m_positionFrom = m_position;
  m_positionTo = m_rgpositionPath.back();
  m_rgpositionPath.pop_back();
  if (m_positionFrom != m_positionTo) rotateTo(radFromDeg(degFacingOfTravel(m_positionFrom, m_positionTo)), true);

  bool fLast = m_rgpositionPath.empty();
  Easing easing = fFirst ? (fLast ? &EasingSine::easeInOut : &EasingSine::easeIn)
                         : (fLast ? &EasingSine::easeOut : &EasingLinear::easeNone);
  m_tweener = mkTweener(this, HelperNumber::wrapToInt(m_positionFrom.distanceTo(m_positionTo) * kMsPerUnit), easing)
                  ->setFunctionSetValue({this, &ViewAvatarInRoom::onStep})
                  ->tweenFromTo("pctWalked", 0, 1)
                  ->setComplete({this, &ViewAvatarInRoom::walkOn, false})
                  ->start();
}

void ViewAvatarInRoom::onStep(std::string_view, double pct) {
  auto between = [&](double Position::*axis) {
    return HelperNumber::interpolate(m_positionFrom.*axis, m_positionTo.*axis, pct);
  };
  moveTo({between(&Position::a), between(&Position::b), between(&Position::c)});
}

void ViewAvatarInRoom::arrive() {
  m_fWalking = false;
  if (fSitting()) {
    rotateTo(radFromDeg(m_seatinroom->degAngle), true);
    sitOnceTurned();
  } else {
    stopWalkAnimation();
  }
  // Who has just come in may face away from the viewer then, so he is turned.
  if (std::exchange(m_fFirstStep, false) && !fSitting()) {
    rotateTo(0, true);
    // The others see him arrive a little later, and don't turn who still walks.
    constexpr int32_t kDtickToArrive = 500;
    if (fMe()) delayers()->call(kDtickToArrive, {this, &ViewAvatarInRoom::tellFacing});
  }
  std::exchange(m_functionArrived, nullptr)();
}

void ViewAvatarInRoom::tellFacing() {
  if (fStanding()) SreqStartAnimation(Pcache::useridMe(), {}, radAngle()).send();
}

// Repeats walking or sitting when the animated figure has replaced the picture, which can do neither.
void ViewAvatarInRoom::takePoseAgain() {
  if (!fAvatarBuilt() || !m_fPlaced) return;
  m_fWalking ? startWalkAnimation() : arrive();
}

const Position& ViewAvatarInRoom::destination() const {
  if (!m_fWalking) return m_position;
  return m_rgpositionPath.empty() ? m_positionTo : m_rgpositionPath.front();
}

// Seats

void ViewAvatarInRoom::sitAlready(SeatInRoom* seat) {
  position(seat->position);
  seatinroom(seat);
  setAngle(radFromDeg(seat->degAngle));
  if (!fSitting()) return;
  // The person takes a moment to sit down, which nobody is to see.
  constexpr int32_t kDtickToSit = 300;
  stopAndSitAnimation();
  setVisible(false);
  delayers()->call(kDtickToSit, {this, &ViewAvatarInRoom::setVisible, true});
}

void ViewAvatarInRoom::sitOnceTurned() {
  if (m_fWalking || !fSitting()) return;
  fRotating() ? void(delayers()->call(250, {this, &ViewAvatarInRoom::sitOnceTurned})) : stopAndSitAnimation();
}

// Gives up the old seat and asks for a new one. A seat that was only asked for is given up, too: the server handles the
// requests in order.
void ViewAvatarInRoom::changeMySeat(SeatInRoom* seat) {
  if (m_seatAsked == seat) return;
  auto onReleased = [](ViewAvatarInRoom* avatar, int32_t index) {
    Output::info(avatar, avatar->mav()->player()->userid(), " RELEASED SEAT ", index);
  };
  if (m_seatAsked) m_seatAsked->mav->vacate({this, onReleased, m_seatAsked->mav->index});
  m_seatinroom = nullptr;
  m_seatAsked = seat;
  if (seat) seat->mav->take({this, &ViewAvatarInRoom::onSeatTaken, seat});
}

void ViewAvatarInRoom::onSeatTaken(SeatInRoom* seat, bool fSuccess) {
  if (m_seatAsked != seat || fDisposed()) return;
  seatinroom(fSuccess ? seat : nullptr);
  if (!fSuccess) return onSeatRefused(seat);
  Output::info(this, mav()->player()->userid(), " TOOK SEAT ", seat->mav->index);
}

}  // namespace rooms
