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

// The touch that has ended on the object, if it wasn't taken elsewhere first.
const glaze::Touch* getTap(const glaze::TouchEvent& event, DisplayObject* dob);

// The avatar of a player in a social room. It shows what he says, performs what he performs, follows his changes of
// clothes, and opens his card when it is tapped. Whoever makes it places it.
class ViewAvatar : public SpriteAvatarDynamic {
 public:
  ViewAvatar(Autocleaner* owner, MavPlayerSocial* mav, bool fStaticImage = false);

  MavPlayerSocial* mav() const { return m_mav; }
  // It lies on the room's view, not in the avatar.
  ViewChatBubble* chatBubble() const { return m_chatBubble; }

  bool fMe() const;
  bool fBuilt() const { return m_fBuilt; }
  // It is built and has a parent, and isn't busy with something that its room has it act out.
  bool fReady() const { return m_fReady; }

 protected:
  void fReady(bool fReady) { m_fReady = fReady; }
  // Once, when it is both built and in a parent. Overrides call this one first.
  virtual void onAddedToStage();
  virtual void onReceivedAnim();

  // Its calls end with the avatar.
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
