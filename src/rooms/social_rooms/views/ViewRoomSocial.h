#pragma once

#include "app/room_interface/views/ViewRoom.h"

namespace core {
class DelayerGroup;
}

namespace display {
class SpriteRow;
}
namespace app {
class MavPlayerSocial;
}

namespace rooms {

class MavRoomSocial;
class MavThrowgift;
class ViewAvatar;

// The base of the views of all rooms that show their visitors. It keeps an avatar for each player, fades out those who
// leave and lets thrown gifts fly. A room decides which kind of avatar it shows, and where:
//
//   void ViewTable::initAvatar(MavPlayerSocial* mav, ViewAvatar* avatar) { m_rgseat[seatOf(mav)]->addChild(avatar); }
//
// Avatars are made one at a time, the signed-in player's first; none before the frame after the room's view, so that
// overrides find their object complete.
class ViewRoomSocial : public ViewRoom {
 public:
  ViewRoomSocial(Autocleaner* owner, MavRoomSocial* mav);

  // The container for chat bubbles, which are added on top.
  virtual Container* layerOfChatBubbles() { return this; }

 protected:
  MavRoomSocial* mav() const { return m_mav; }
  // All avatars in the order in which they were made, without those that are fading out.
  const std::vector<Ref<ViewAvatar>>& rgviewAvatar() const { return m_rgviewAvatar; }
  MvectorOf_RO<MavPlayerSocial>* rgmavPlayerSocial() const;
  // Null for somebody who has no avatar yet.
  ViewAvatar* getAvatarFromMav(const MavPlayerSocial* mavPlayer) const;
  ViewAvatar* getAvatarFromUserid(int32_t userid) const;

  // Makes a plain avatar, and hands it to `initAvatar`.
  virtual Ref<ViewAvatar> createViewAvatar(MavPlayerSocial* mavPlayer);
  virtual void initAvatar(MavPlayerSocial*, ViewAvatar*) {}
  // Called when the avatar's player has left. Overrides must call this one.
  virtual void destroyViewAvatar(ViewAvatar* avatar);

  // Makes copies of an item fly from one player's chest to the others', where they stay until the caller disposes them.
  Ref<SpriteRow> letFly(const std::string& urlItem, int32_t useridFrom, const std::vector<int32_t>& rguseridTo);
  static constexpr int32_t dtickFlight = 800;

  // Delayed calls that end with the room.
  DelayerGroup* delayers() const { return m_delayers; }

 private:
  void onPlayers();
  void loadNextAvatar();
  void onAvatarComplete();
  void onThrowgifts(MvectorOf_RO<MavThrowgift>*, const MvectorList<MavThrowgift>& added,
                    const MvectorList<MavThrowgift>&, Kvecchange);
  void throwGift(MavThrowgift* mav);

  const Ref<MavRoomSocial> m_mav;
  const Ref<DelayerGroup> m_delayers;
  std::vector<Ref<ViewAvatar>> m_rgviewAvatar;
  Weak<ViewAvatar> m_viewAvatarLoading;
};

}  // namespace rooms
