#pragma once

#include "avatar/views/SpriteAvatarDynamic.h"

namespace core {
class DelayerGroup;
}

namespace glaze {
struct Touch;
}

namespace server {
struct ServerpushChangedClothes;
}

namespace app {
class MavAnim;
class MavPlayerSocial;
}  // namespace app

namespace rooms {

class ViewChatBubble;

// Returns the touch that has just ended on the object, unless another object handled it first.
const glaze::Touch* getTap(const glaze::TouchEvent& event, DisplayObject* dob);

// The avatar of a player in a social room. It shows his chat lines, performs his moves, follows his changes of clothes,
// and opens his card when it is tapped. Whoever makes it places it.
class ViewAvatar : public SpriteAvatarDynamic {
 public:
  ViewAvatar(Autocleaner* owner, MavPlayerSocial* mav, bool fStaticImage = false);

  MavPlayerSocial* mav() const { return m_mav; }
  // The bubble is a child of the room's view, not of the avatar.
  ViewChatBubble* chatBubble() const { return m_chatBubble; }

  bool fMe() const;
  bool fBuilt() const { return m_fBuilt; }
  // Whether the avatar is built and has a parent, and isn't busy with a scene that its room has it play.
  bool fReady() const { return m_fReady; }

 protected:
  void fReady(bool fReady) { m_fReady = fReady; }
  // Called once, when the avatar is built and has a parent. Overrides must call this one first.
  virtual void onAddedToStage();
  virtual void onReceivedAnim();

  // Delayed calls that end with the avatar.
  DelayerGroup* delayers() const { return m_delayers; }

 private:
  void onAvatarBuilt();
  void enterIfPossible();
  void onChangedClothes(const ServerpushChangedClothes& serverpush);
  void onTouched(glaze::TouchEvent& event);

  const Ref<MavPlayerSocial> m_mav;
  const Ref<DelayerGroup> m_delayers;
  Ref<ViewChatBubble> m_chatBubble;
  Weak<MavAnim> m_mavAnimStarted;
  bool m_fBuilt = false, m_fReady = false;
};

}  // namespace rooms
