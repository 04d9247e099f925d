#pragma once

#include <map>

#include "rooms/condo/model/CondoGeometry.h"
#include "rooms/social_rooms/views/ViewRoomWithFloor.h"

namespace server {
class PlayerFull;
}

namespace rooms {

class CondoArt;
class MavRoomCondo;
class SittableCondoObject;
class SubscriberCondoMessages;
class ViewCondo;

// The view of a suite, on its owner's hotel floor and in his theme. It can be shown once everything has loaded. The
// first few players are animated figures; the others are pictures until one of those leaves.
class ViewRoomCondo : public ViewRoomWithFloor {
 public:
  ViewRoomCondo(Autocleaner* owner, MavRoomCondo* mav, const Loaded& functionOnLoaded);

 private:
  void onDispose() override;
  void onManifest();
  void onLayout(const platform::Xml& xml);
  void onOwner(PlayerFull* playerOwner);
  void onArt();
  void addSeats();
  void giveUp(std::string_view stWhy);
  void handOver() { std::exchange(m_functionOnLoaded, nullptr)(); }
  void onCharmParty();

  Ref<ViewAvatar> createViewAvatar(MavPlayerSocial* mavPlayer) override;
  void initAvatar(MavPlayerSocial* mavPlayer, ViewAvatar* avatar) override;
  void destroyViewAvatar(ViewAvatar* avatar) override;
  Container* layerOfChatBubbles() override { return m_layerBubbles; }
  void walkAvatarTo(ViewAvatarInRoom* avatar, const Position& position, SeatInRoom* seat = nullptr) override;
  const RoomGrid* roomgrid() const override;
  Position positionEntry() const override;
  SeatInRoom* getSeatByMav(const MavSeat* mavSeat) const override;
  void onSeatAvailableChanged(MavSeat* mavSeat) override;

  void onTouchFloor(glaze::TouchEvent& event);
  void onTouchItem(SittableCondoObject* object, glaze::TouchEvent& event);
  void throwAll(int32_t useridFrom, const std::string& url);

  const Ref<MavRoomCondo> m_mav;
  Loaded m_functionOnLoaded;
  Ref<Cancellable> m_loadLayout;
  std::optional<CondoLayout> m_layout;
  Ref<CondoArt> m_art;
  Ref<ViewCondo> m_scene;
  std::map<int32_t, Ref<SeatInRoom>> m_mp_slot_seat;
  Ref<SubscriberCondoMessages> m_messages;
  const Ref<Container> m_layerBubbles = make<Container>();  // below the button of the charm party
  Ref<DisplayObject> m_viewPartyStatus;
};

}  // namespace rooms
