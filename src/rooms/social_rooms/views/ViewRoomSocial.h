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

// The base of the views of all rooms that show who is there. It keeps an avatar for each player, fades out those who
// leave and lets thrown gifts fly. Which kind of avatar, and where it goes, is for the room to say:
//
//   void ViewTable::initAvatar(MavPlayerSocial* mav, ViewAvatar* avatar) { m_rgseat[seatOf(mav)]->addChild(avatar); }
//
// Avatars are made one at a time, the signed-in player's first; none before the frame after the room's view, so that
// overrides find their object complete.
class ViewRoomSocial : public ViewRoom {
 public:
  ViewRoomSocial(Autocleaner* owner, MavRoomSocial* mav);

  // What the players say is shown on top of it.
  virtual Container* layerOfChatBubbles() { return this; }

 protected:
  MavRoomSocial* mav() const { return m_mav; }
  // In the order in which they were made, without those that are fading out.
  const std::vector<Ref<ViewAvatar>>& rgviewAvatar() const { return m_rgviewAvatar; }
  MvectorOf_RO<MavPlayerSocial>* rgmavPlayerSocial() const;
  // None for somebody who has no avatar, or none yet.
  ViewAvatar* getAvatarFromMav(const MavPlayerSocial* mavPlayer) const;
  ViewAvatar* getAvatarFromUserid(int32_t userid) const;

  // Makes a plain avatar, and hands it to `initAvatar`.
  virtual Ref<ViewAvatar> createViewAvatar(MavPlayerSocial* mavPlayer);
  virtual void initAvatar(MavPlayerSocial*, ViewAvatar*) {}
  // Its player has left. Overrides call this one.
  virtual void destroyViewAvatar(ViewAvatar* avatar);

  // Copies of an item fly from one player's chest to the others', where they stay until the caller disposes them.
  Ref<SpriteRow> letFly(const std::string& urlItem, int32_t useridFrom, const std::vector<int32_t>& rguseridTo);
  static constexpr int32_t dtickFlight = 800;

  // Its calls end with the room.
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
