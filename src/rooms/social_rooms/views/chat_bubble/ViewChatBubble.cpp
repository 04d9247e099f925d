/*
 * Shows a bubble over an avatar with a line of chat, a special emoticon or the sign that the
 * player is away. Messages and the away state only note what is due; showWhatIsDue builds it once
 * the avatar is ready and within a room. layoutBubble then puts it into the room's layer and the
 * shared list s_rgChatBubble, and update moves it every frame, away from the edges and the other
 * bubbles. clearBubble undoes the display and has to run before the next bubble is built.
 */
#include "rooms/social_rooms/views/chat_bubble/ViewChatBubble.h"

#include <algorithm>

#include "app/chat/EmoticonsGpu.h"
#include "app/room_interface/mavs/MavPlayersInRoom.h"
#include "core/helpers/Delayer.h"
#include "core/helpers/HelperEnterFrame.h"
#include "core/helpers/HelperString.h"
#include "display/lazy_list/SpriteRow.h"
#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "platform/glaze/Touch.h"
#include "rooms/social_rooms/views/ViewAvatar.h"
#include "rooms/social_rooms/views/ViewRoomSocial.h"
#include "rooms/social_rooms/views/chat_bubble/SpecialEmoticon.h"
#include "services/tweening/Tweener.h"

namespace rooms {

ViewChatBubble::ViewChatBubble(Autocleaner* owner, ViewAvatar* avatar, MavPlayerSocial* mavPlayerSocial)
    : SpriteView(owner), m_avatar(avatar), m_mavPlayerSocial(mavPlayerSocial) {
  subscribe(mavPlayerSocial, mavPlayerSocial->prop_fAfk, {this, &ViewChatBubble::onAfk}, true);
  subscribeVectorDetailed(mavPlayerSocial->rgchatmsg(), {this, &ViewChatBubble::onMessages});
  onTouch({this, &ViewChatBubble::onTouched});
}

void ViewChatBubble::onDispose() {
  // A retry must not run after disposal, and the shared list must not keep this bubble, since the
  // others go through it every frame.
  if (m_delayerRetry) m_delayerRetry->cancel();
  clearBubble();
  SpriteView::onDispose();
}

// What is due is left alone, because showWhatIsDue clears the old bubble just before it takes up
// the new line.
void ViewChatBubble::clearBubble() {
  offEnterFrame({this, &ViewChatBubble::update});
  std::erase(s_rgChatBubble, this);
  removeChildren(true);
  m_shown = nullptr;
  m_content = nullptr;
  m_body = m_tail = nullptr;
  m_yScroll = m_yScrollStop = 0;
  m_fFading = false;
}

void ViewChatBubble::onTouched(glaze::TouchEvent& event) {
  if (!event.getTouch(this, glaze::TouchPhase::Ended)) return;
  event.stopPropagation();
  clearBubble();
}

// What is shown

// Shows the latest line, which replaces the one before.
void ViewChatBubble::onMessages(MvectorOf_RO<Chatmsg>*, const MvectorList<Chatmsg>& added, const MvectorList<Chatmsg>&,
                                Kvecchange) {
  // A chat line takes some frames longer to get here than the sign that its sender is away, so a line just after the
  // sign was said before it.
  constexpr int32_t kLate = 250;
  // If the sign came at tick 1000, a line at 1200 is dropped and one at 1250 is shown.
  if (m_mavPlayerSocial->fAfk() && HelperEnterFrame::tick() - m_tickAfk < kLate) return;
  for (Chatmsg* chatmsg : added) m_chatmsgDue = chatmsg;
  showWhatIsDue();
}

void ViewChatBubble::onAfk() {
  clearBubble();
  m_fAfkDue = m_mavPlayerSocial->fAfk();
  m_tickAfk = HelperEnterFrame::tick();
  showWhatIsDue();
}

void ViewChatBubble::showWhatIsDue() {
  cancelAndClear(m_delayerRetry);
  if (!m_chatmsgDue && !m_fAfkDue) return;
  if (!m_avatar->fReady() || !viewRoom()) {
    // Tries again every 250 ticks. A line that comes in the meantime replaces the one that waits.
    m_delayerRetry = Delayer::call(250, {this, &ViewChatBubble::showWhatIsDue});
    return;
  }

  clearBubble();
  addChild(m_shown = make<SpriteRow>(this));
  m_fAfkDue = false;
  Ref<Chatmsg> chatmsg = std::exchange(m_chatmsgDue, nullptr);
  // A line goes before the sign: if both are due, the sign is dropped.
  if (!chatmsg) return showIcon(m_shown->mkImage("shared/icons/afk").get());

  std::string_view stEmoticon = EmoticonsGpu::specialEmoticonOf(chatmsg->stChat);
  if (stEmoticon.empty()) return showText(*chatmsg);
  auto emoticon = make<SpecialEmoticon>(m_shown.get());
  emoticon->show(SpecialEmoticon::itemIdFromUrl(stEmoticon));
  showIcon(emoticon);
}

void ViewChatBubble::showIcon(DisplayObject* dob) {
  m_shown->addChild(dob);
  layoutBubble(dob->getBounds());
}

void ViewChatBubble::showText(const Chatmsg& chatmsg) {
  constexpr double kMargin = 25, kWidthLeast = 200;
  // longer lines are cut, so that a stranger can't cover the room; the chat log shows them whole
  constexpr std::size_t kLongest = 500;
  Ref<StyleText> styleText = StyleText::build()
                                 .ktypeface(chatmsg.style.fBold ? Ktypeface::AllerBold : Ktypeface::AllerRegular)
                                 .size(chatmsg.style.size)
                                 .color(chatmsg.style.colorText)
                                 .centerX()
                                 .finish();
  auto mkText = [&](std::string_view st) {
    Ref<LabelString> measured = m_shown->mkLabelString(st, styleText);
    // The text is measured without a set width first, so that a short line gets a narrow bubble
    // and a long one is held to widthMax.
    double width = std::clamp(measured->width(), widthMin, widthMax) + paddingText;
    measured->dispose();
    return m_shown->mkLabelString(st, styleText, width);
  };

  // The lines of text and emoticons are stacked, and centred on x = 0.
  m_content = make<Container>();
  Point size;
  for (const std::string& piece : EmoticonsGpu::splitByEmoticons(firstCodeUnits(chatmsg.stChat, kLongest))) {
    if (HelperString::trim(piece).empty()) continue;
    std::string txname = EmoticonsGpu::getTextureFromEmoticon(piece);
    Ref<DisplayObject> dob =
        txname.empty() ? Ref<DisplayObject>(mkText(HelperString::trim(piece))) : m_shown->mkImage(txname);
    dob->setPosition(-dob->width() / 2, size.y);
    m_content->addChild(dob);
    size = {std::max(size.x, dob->width()), size.y + dob->height()};
  }
  if (!m_content->cchild()) return clearBubble();
  // Zero or less if the text fits, and then scrollOrFade doesn't scroll.
  m_yScrollStop = std::trunc(size.y) - heightMax;

  Rect rcBody{0, 0, std::max(size.x + 2 * kMargin, kWidthLeast), std::min(size.y, heightMax) + 2 * kMargin};
  Ref<SpriteSlice> body =
      m_shown->mkSlice("shared/ui/dialogs/speechbubble/body", Slice9(40, 40, 40, 40), rcBody.width, rcBody.height);
  body->setColor(chatmsg.style.colorBubble);
  m_shown->addChild(m_body = body);

  Ref<ImageX> tail = m_shown->mkImage("shared/ui/dialogs/speechbubble/tailbottom", 46, 56);
  tail->setColor(chatmsg.style.colorBubble);
  tail->alignPivot(0.5, 0);
  tail->setPosition(rcBody.width / 2, rcBody.height - 18);
  m_shown->addChild(m_tail = tail);

  auto window = make<Container>();
  window->setPosition(rcBody.width / 2, kMargin);
  // The window is clipped rather than the content, as the content moves up inside it when a long
  // text scrolls.
  window->setClipRect(Rect{-size.x / 2, 0, size.x, heightMax});
  window->addChild(m_content);
  m_shown->addChild(window);
  layoutBubble(rcBody);
}

void ViewChatBubble::layoutBubble(const Rect& rcShown) {
  m_rcBox = rcShown.grown(10, 10);
  m_tickIdle = HelperEnterFrame::tick();
  s_rgChatBubble.push_back(this);
  onEnterFrame({this, &ViewChatBubble::update});

  viewRoom()->layerOfChatBubbles()->addChild(this);
  // The pivot lies 20 below the box, at its middle, so the position is the point over the avatar's
  // head at which the bubble points. anchor needs the parent that addChild has just set.
  setPivotX(m_rcBox.center().x);
  setPivotY(m_rcBox.bottom() + 20);
  setPosition(anchor().x, anchor().y);

  for (const char* axis : {"scaleX", "scaleY"})
    m_shown->mkTweener(this, 500, EasingParabola::easeOut())->tweenFromTo(axis, 0, 1)->start();
  m_shown->mkTweener(m_shown, 300, &EasingSine::easeIn)->tweenFromTo("alpha", 0, 1)->start();
}

// Where it is

ViewRoomSocial* ViewChatBubble::viewRoom() const {
  for (Container* dobc = m_avatar->parent(); dobc; dobc = dobc->parent()) {
    if (auto* view = dynamic_cast<ViewRoomSocial*>(dobc)) return view;
  }
  return nullptr;
}

Point ViewChatBubble::anchor() const {
  if (!viewRoom()) return {x(), y()};
  Rect bounds = m_avatar->getBounds(parent());
  return {bounds.center().x, bounds.y};
}

void ViewChatBubble::update(double dsecond) {
  Point at = anchor();
  // A bubble covers the avatar's head rather than leave the room. The room's upper edge is lower where the picture is
  // raised for the control bar.
  double yLeast = parent()->pivotY() + y() - layoutBox().y;
  // A bubble held at the upper edge can't give way in height, so keepApart leaves its y alone.
  // With a pivot of 0, y of 300 and a box top of 120, yLeast is 180.
  m_fLockY = at.y < yLeast;
  push(at.x - x(), std::max(at.y, yLeast) - y());
  keepBetweenSides();
  for (ViewChatBubble* other : s_rgChatBubble) {
    if (other != this && other->parent() == parent()) keepApart(other);
  }
  updateTail(at);
  scrollOrFade(dsecond);
}

void ViewChatBubble::keepBetweenSides() {
  double width = layoutBox().width;
  double dxRight = std::min(ViewRoom::widthRoom - (x() + width), 0.), dxLeft = std::max(width - x(), 0.);
  // keepApart doesn't move a pair sideways if a side of the room holds either of them.
  m_fLockX = dxRight < 0 || dxLeft > 0;
  push(dxRight + dxLeft, 0);
}

void ViewChatBubble::keepApart(ViewChatBubble* other) {
  Rect box = layoutBox(), boxOther = other->layoutBox(), overlap = box.intersection(boxOther);
  if (overlap.fEmpty()) return;
  // At some tables each avatar has a parent of its own.
  Point way = m_avatar->localToStage({}) - other->m_avatar->localToStage({});
  // An overlap of more than half the smaller height means the bubbles are side by side. Each moves
  // by half the overlap's width: for 40, that of the avatar on the right goes 20 to the right, the
  // other 20 to the left.
  if (overlap.height > std::min(box.height, boxOther.height) / 2 && !m_fLockX && !other->m_fLockX) {
    double dx = overlap.width / (way.x > 0 ? -2 : 2);
    other->push(dx, 0);
    push(-dx, 0);
    return;
  }
  // The upper avatar's bubble goes up and the other down, each by half, or one by the whole height
  // if the other is locked. If both are, neither moves.
  double dy = overlap.height / (m_fLockY || other->m_fLockY ? 1 : 2) * (way.y > 0 ? -1 : 1);
  if (!other->m_fLockY) other->push(0, dy);
  if (!m_fLockY) push(0, -dy);
}

void ViewChatBubble::updateTail(Point anchor) {
  double dx = anchor.x - x();
  // Small movements are ignored, since the bubble wavers a little about its place, and the tail must not flap.
  if (!m_tail || std::abs(dx) < 12) return;
  m_tail->setScaleX(std::copysign(m_tail->scaleX(), -dx));
  // For a body 300 wide and dx of 50 the tail is at 120 + 50 = 170, between 80 and 220. The clamp
  // needs a body at least 160 wide, which kWidthLeast of 200 ensures.
  m_tail->setX(std::clamp(m_body->width() * (dx > 0 ? 0.4 : 0.6) + dx, 80., m_body->width() - 80));
}

void ViewChatBubble::scrollOrFade(double dsecond) {
  constexpr double kScrollPerSecond = 30;
  if (m_yScroll < m_yScrollStop) {
    m_yScroll = std::min(m_yScroll + kScrollPerSecond * dsecond, m_yScrollStop);
    m_content->setY(-m_yScroll);
    // The time until the fade counts from the end of the scrolling.
    m_tickIdle = HelperEnterFrame::tick();
  } else if (!m_fFading && !m_mavPlayerSocial->fAfk() && HelperEnterFrame::tick() - m_tickIdle >= dtickRemove) {
    // Keeps the fade from starting anew in each frame; clearBubble resets it at the end.
    m_fFading = true;
    m_shown->mkTweener(m_shown, 300, &EasingSine::easeOut)
        ->tweenTo("alpha", 0)
        ->setComplete({this, &ViewChatBubble::clearBubble})
        ->start();
  }
}

}  // namespace rooms
