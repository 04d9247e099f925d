#include "rooms/poolside/views/ViewAvatarPoolside.h"

#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "core/helpers/PRandom.h"
#include "display/rigbone/SpriteArmature.h"
#include "rooms/clubs/ViewRoomClubBase.h"
#include "rooms/poolside/mavs/MavRoomPoolside.h"
#include "rooms/social_rooms/server/SreqMoveRequest.h"
#include "rooms/social_rooms/views/chat_bubble/ViewChatBubble.h"
#include "services/game_context/URLs.h"
#include "services/tweening/TweenerGroup.h"

namespace rooms {

ViewAvatarPoolside::ViewAvatarPoolside(ViewRoomClubBase* viewRoom, MavPlayerSocial* mav)
    : ViewAvatarInRoom(viewRoom, viewRoom->vellum9Offsets(), mav), m_viewRoom(viewRoom) {}

// In the water

void ViewAvatarPoolside::cutOffAtWaist(bool fCut) {
  constexpr double kPoolDepth = 380, kClipInWater = -90;
  if (!parent()) return;
  bool fFirst = !std::exchange(m_fSeen, true);
  if (std::exchange(m_fCut, fCut) == fCut) return;

  if (!m_ripple) {
    m_content = make<Container>();
    while (cchild()) m_content->addChild(childAt(0));
    m_clip = make<Container>();
    m_clip->setClipRect(Rect{-878, -848, 1756, 920});
    m_clip->addChild(m_content);

    m_ripple = mkSpriteArmature("clubs/poolside/animations/pool_ripple_animation", "pool_ripple");
    m_ripple->setPosition(-0.05 * m_clip->width(), -20);
    m_ripple->setName("ripple");
    m_ripple->playLoop("on");
    addChild(m_ripple);
    addChild(m_clip);
  }

  if (fFirst) {
    m_clip->setY(kClipInWater);
    m_content->setY(kPoolDepth);
    return;
  }
  if (m_sinking) m_sinking->cancel();
  m_sinking = mkTweenerGroup(100);
  m_sinking->add(m_clip)->tweenTo("y", fCut ? kClipInWater : 0);
  if (fCut) {
    m_sinking->add(m_content, 600, &EasingBounce::easeOut)->tweenTo("y", kPoolDepth);
  } else {
    m_sinking->add(m_content)->tweenTo("y", 0);
    m_sinking->setComplete({this, &ViewAvatarPoolside::onOutOfWater});
  }
  m_sinking->start();
}

void ViewAvatarPoolside::onOutOfWater() {
  removeChild(std::exchange(m_ripple, nullptr).get(), true);
  while (m_content->cchild()) addChild(m_content->childAt(0));
  removeChild(std::exchange(m_clip, nullptr).get(), true);
}

Rect ViewAvatarPoolside::boundsThrough(const Matrix& matrix) const {
  if (!m_clip) return ViewAvatarInRoom::boundsThrough(matrix);
  Rect bounds = m_clip->getBounds();
  bounds.height += 60;
  return matrix.apply(bounds);
}

// Off the board

void ViewAvatarPoolside::dive(const Kdive* kdive) {
  if (!fInRoom()) return;
  m_kdive = kdive;
  fReady(false);
  walkPath(nullptr, m_viewRoom->roomgrid()->getShortestPath(position(), Kdive::positionBoardBase), nullptr,
           {this, &ViewAvatarPoolside::climb});
  if (fMe()) SreqMoveRequest(kdive->positionMove()).send();
}

void ViewAvatarPoolside::showOnGround(bool fShow) {
  if (fShow && !fReady()) return;  // the next dive has begun
  showNameplate(fShow);
  imageShadow()->setVisible(fShow);
}

void ViewAvatarPoolside::climb() {
  showOnGround(false);
  chatBubble()->clearBubble();
  walkTo({-1700, 2000, 210}, nullptr, {this, &ViewAvatarPoolside::walkToEdge});
}

void ViewAvatarPoolside::walkToEdge() {
  walkTo({-920, 2000, 210}, nullptr, {this, &ViewAvatarPoolside::jump});
}

void ViewAvatarPoolside::jump() {
  setClipRect(Rect{-400, -1600, 2000, 2000});
  const char* stSex = mav()->player()->kgender() == Kgender::Female ? "female" : "male";
  startAnimation(text(URLs::urlImage(), "i/avatars/animation/", stSex, "/", m_kdive->stAnimation));
  delayers()->call(m_kdive->dtickSplash, {this, &ViewAvatarPoolside::splash});
  delayers()->call(3400, {this, &ViewAvatarPoolside::emerge});
}

void ViewAvatarPoolside::splash() {
  if (!parent()) return;
  m_splash = mkSpriteArmature("clubs/poolside/animations/pool_splash_animation", "pool_splash");
  m_splash->setPosition(m_kdive->xSplash, 1440);
  m_splash->setName("splash");
  m_splash->setTouchable(false);
  parent()->addChildAt(m_splash, parent()->indexOf(this));
  m_splash->play(this, "splash_on");
}

// Brings the diver up at a random spot, which each client chooses by itself.
void ViewAvatarPoolside::emerge() {
  stopWalkAnimation();
  fReady(true);
  disposeAndClear(m_splash);
  delayers()->call(1000, {this, &ViewAvatarPoolside::showOnGround, true});
  position({450 + 100 * randomFraction(), 1550 + 100 * randomFraction(), 0});
  if (fMe()) SreqMoveRequest(position()).send();
  setClipRect(std::nullopt);
}

}  // namespace rooms
