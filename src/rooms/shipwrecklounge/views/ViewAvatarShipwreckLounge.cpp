#include "rooms/shipwrecklounge/views/ViewAvatarShipwreckLounge.h"

#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "avatar/clothing/ClothingManager.h"
#include "rooms/clubs/ViewRoomClubBase.h"
#include "rooms/shipwrecklounge/mavs/MavRoomShipwreckLounge.h"
#include "rooms/social_rooms/server/SreqMoveRequest.h"
#include "server/chat/Chatman.h"
#include "services/game_context/URLs.h"

namespace rooms {

namespace viewAvatarShipwreckLounge_cpp {

constexpr int32_t kRetry = 250;
constexpr WearOptions kLent{.isTryingOn = true, .special = true};

struct KUniform {
  const char *stKind, *stLocation;
};
constexpr KUniform kUniform[] = {{"shirt1", "top"}, {"pants1", "bott"}};

}  // namespace viewAvatarShipwreckLounge_cpp

ViewAvatarShipwreckLounge::ViewAvatarShipwreckLounge(ViewRoomClubBase* viewRoom, MavAvatarShipwreckLounge* mavAvatar)
    : ViewAvatarInRoom(viewRoom, viewRoom->vellum9Offsets(), mavAvatar->mavPlayer),
      mavAvatar(mavAvatar),
      m_viewRoom(viewRoom) {}

void ViewAvatarShipwreckLounge::onAddedToStage() {
  using Self = ViewAvatarShipwreckLounge;
  ViewAvatarInRoom::onAddedToStage();
  subscribe(mavAvatar, mavAvatar->prop_fBartend, {this, &Self::onBartend});
  subscribe(mavAvatar, mavAvatar->prop_fDrinkInHand, {this, &Self::onDrinkInHand});
  subscribeTrig(mavAvatar, mavAvatar->trig_pour,
                {this, &Self::announce, FString(LS("qy.clubs.shipwreck_lounge.bartender.pour"))});
  delayers()->nextFrame({this, &Self::onBartend});
}

void ViewAvatarShipwreckLounge::walkRound(const Position& position, SeatInRoom* seat, const Arrived& functionArrived) {
  walkPath(nullptr, m_viewRoom->roomgrid()->getShortestPath(this->position(), position), seat, functionArrived);
}

std::string ViewAvatarShipwreckLounge::urlItem(std::string_view stKind) const {
  return text(URLs::urlImage(), "i/zv/avatars/human_npcs/shipwreck/",
              mav()->player()->kgender() == Kgender::Female ? "f" : "m", stKind);
}

void ViewAvatarShipwreckLounge::announce(const FString& st) {
  if (fMe()) Chatman::instance()->sendRoomChat(st.toString());
}

void ViewAvatarShipwreckLounge::tellPosition() {
  if (fMe()) SreqMoveRequest(position()).send();
}

// Behind the bar

void ViewAvatarShipwreckLounge::onBartend() {
  using Self = ViewAvatarShipwreckLounge;
  if (mavAvatar->fBartend() == m_fTending) return;
  if (!fInRoom()) return void(delayers()->call(viewAvatarShipwreckLounge_cpp::kRetry, {this, &Self::onBartend}));
  m_fTending = mavAvatar->fBartend();
  fReady(false);

  SeatInRoom* seat = m_viewRoom->getSeatByName(Kbartend::Bartender);
  if (!m_fTending) return walkTo(positionExitBar, seat, {this, &Self::leaveBar});
  if (position() != positionBartender) return walkRound(positionEnterBar, seat, {this, &Self::enterBar});
  seatinroom(seat);
  wearUniform(true);
  onInBar();
}

void ViewAvatarShipwreckLounge::enterBar() {
  walkTo(positionBartender, m_viewRoom->getSeatByName(Kbartend::Bartender),
         {this, &ViewAvatarShipwreckLounge::onInBar});
  wearUniform(true);
}

void ViewAvatarShipwreckLounge::onInBar() {
  fReady(true);
  rotateTo(0);
  mavAvatar->fInBar(true);
  announce(LS("qy.clubs.shipwreck_lounge.bartender.hired"));
  tellPosition();
}

void ViewAvatarShipwreckLounge::leaveBar() {
  walkRound(positionQuit, nullptr, {this, &ViewAvatarShipwreckLounge::onOutOfBar});
  wearUniform(false);
}

void ViewAvatarShipwreckLounge::onOutOfBar() {
  fReady(true);
  if (mavAvatar->fInBar()) announce(LS("qy.clubs.shipwreck_lounge.bartender.quit"));
  mavAvatar->fInBar(false);
  tellPosition();
}

void ViewAvatarShipwreckLounge::onSeatRefused(SeatInRoom* seat) {
  if (seat->stName != Kbartend::Bartender) return ViewAvatarInRoom::onSeatRefused(seat);
  m_fTending = false;
  fReady(false);
  forgetArrival();
  m_fUniform ? walkTo(positionExitBar, nullptr, {this, &ViewAvatarShipwreckLounge::leaveBar})
             : walkTo(position(), nullptr, {this, &ViewAvatarShipwreckLounge::onOutOfBar});
  triggers().fire(trig_refused);
}

void ViewAvatarShipwreckLounge::wearUniform(bool fWear) {
  using namespace viewAvatarShipwreckLounge_cpp;
  m_fUniform = fWear;
  showNameplate(!fWear);
  for (auto [stKind, stLocation] : kUniform) {
    fWear ? clothingManager()->wear(urlItem(stKind), stLocation, kLent)
          : clothingManager()->remove(urlItem(stKind), stLocation, true, true);
  }
}

// Before it

void ViewAvatarShipwreckLounge::walkToDrinkAndTake() {
  using Self = ViewAvatarShipwreckLounge;
  if (!fInRoom())
    return void(delayers()->call(viewAvatarShipwreckLounge_cpp::kRetry, {this, &Self::walkToDrinkAndTake}));
  fReady(false);
  walkRound(positionTakeDrink, nullptr, {this, &Self::onAtDrink});
}

void ViewAvatarShipwreckLounge::onAtDrink() {
  fReady(true);
  mavAvatar->command_take_drink();
  tellPosition();
}

void ViewAvatarShipwreckLounge::onDrinkInHand() {
  if (mavAvatar->fDrinkInHand()) {
    clothingManager()->changeComplete.add({this, &ViewAvatarShipwreckLounge::onDrinkShown});
    clothingManager()->wear(urlItem("glove1"), "hand", viewAvatarShipwreckLounge_cpp::kLent);
    announce(LS("qy.clubs.shipwreck_lounge.customer.take"));
  } else {
    clothingManager()->remove(urlItem("glove1"), "hand", true, true);
    restartIdle();
    announce(LS("qy.clubs.shipwreck_lounge.customer.done"));
  }
}

void ViewAvatarShipwreckLounge::onDrinkShown() {
  clothingManager()->changeComplete.remove({this, &ViewAvatarShipwreckLounge::onDrinkShown});
  restartIdle();
}

// Starts the idle again, which is another one while a drink is held.
void ViewAvatarShipwreckLounge::restartIdle() {
  if (!fWalking()) fSitting() ? stopAndSitAnimation() : stopWalkAnimation();
}

}  // namespace rooms
