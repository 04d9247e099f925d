#pragma once

#include "app/model_view/SpriteView.h"

namespace core {
class Delayer;
}

namespace display {
class SpriteRow;
}

namespace server {
class Chatmsg;
}

namespace app {
class MavPlayerSocial;
}

namespace rooms {

class ViewAvatar;
class ViewRoomSocial;

// What a player says in the room, above his avatar; or the sign that he is away. It lies on the room's view, follows
// the avatar, keeps inside the room and out of the other bubbles' way, scrolls what is too high, and fades after a
// while. Nothing is shown before the avatar is ready.
class ViewChatBubble : public SpriteView {
 public:
  static constexpr double widthMin = 120, widthMax = 520, heightMax = 236, paddingText = 20;
  static constexpr int32_t dtickRemove = 6000;

  ViewChatBubble(Autocleaner* owner, ViewAvatar* avatar, MavPlayerSocial* mavPlayerSocial);

  void clearBubble();

 private:
  void onDispose() override;

  void onMessages(MvectorOf_RO<Chatmsg>*, const MvectorList<Chatmsg>& added, const MvectorList<Chatmsg>&, Kvecchange);
  void onAfk();
  void showWhatIsDue();
  void showText(const Chatmsg& chatmsg);
  void showIcon(DisplayObject* dob);
  void layoutBubble(const Rect& rcShown);

  void update(double dsecond);
  void keepBetweenSides();
  void keepApart(ViewChatBubble* other);
  void updateTail(Point anchor);
  void scrollOrFade(double dsecond);
  void onTouched(glaze::TouchEvent& event);

  ViewRoomSocial* viewRoom() const;
  // In the room's view: the point at the top of the avatar's head, and the rectangle that the bubble occupies, without
  // its tail.
  Point anchor() const;
  Rect layoutBox() const { return matrix().apply(m_rcBox); }
  // Moves the bubble a tenth of the way. It is called in every frame, so the bubble glides.
  void push(double dx, double dy) { setPosition(x() + dx / 10, y() + dy / 10); }

  inline static std::vector<ViewChatBubble*> s_rgChatBubble;  // all bubbles that are visible

  const Weak<ViewAvatar> m_avatar;
  const Ref<MavPlayerSocial> m_mavPlayerSocial;
  Ref<Chatmsg> m_chatmsgDue;
  bool m_fAfkDue = false;
  int32_t m_tickAfk = 0;
  Ref<Delayer> m_delayerRetry;

  // The bubble as it is shown now, and its parts. An icon has no bubble, so the parts are null.
  Ref<SpriteRow> m_shown;
  Ref<DisplayObject> m_body, m_tail;
  Ref<Container> m_content;
  Rect m_rcBox;

  int32_t m_tickIdle = 0;
  double m_yScroll = 0, m_yScrollStop = 0;
  bool m_fFading = false, m_fLockX = false, m_fLockY = false;
};

}  // namespace rooms
