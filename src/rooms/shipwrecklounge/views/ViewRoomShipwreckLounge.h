#pragma once

#include "rooms/clubs/ViewRoomClubBase.h"

namespace rooms {

class MavAvatarShipwreckLounge;
class MavRoomShipwreckLounge;
class ViewAvatarShipwreckLounge;

// A club with a bar that any player may tend. `Kbartend` explains how the clients stay in step.
class ViewRoomShipwreckLounge : public ViewRoomClubBase {
 public:
  ViewRoomShipwreckLounge(Autocleaner* owner, MavRoomShipwreckLounge* mav, const Loaded& functionOnLoaded);

 private:
  void onReady() override;
  Ref<ViewAvatarInRoom> mkAvatar(MavPlayerSocial* mavPlayer) override;
  void onAvatarPlaced(ViewAvatarInRoom* avatar) override;
  void onSeatAvailableChanged(MavSeat* mavSeat) override;
  void walkAvatarTo(ViewAvatarInRoom* avatar, const Position& position, SeatInRoom* seat) override;

  ViewAvatarShipwreckLounge* avatarMe() const;
  ViewAvatarShipwreckLounge* occupantOf(const MavSeat* mavSeat) const;
  bool fBartenderMe() const;

  void hire(ViewAvatarShipwreckLounge* avatar);
  void hireOccupant();
  void quit();
  void onRefused();
  void onOutOfBar();
  void onBartender();
  void fadeIn(DisplayObject* dob);

  void onBartend();
  void onPour();
  void pourForNewcomer();
  void onDrink();
  void onTakeDrink(glaze::TouchEvent& event);
  void signalDrink(const char* stSignal);

  const Ref<MavRoomShipwreckLounge> m_mav;
  // The player whom this client takes for the bartender, or null.
  Ref<MavAvatarShipwreckLounge> m_mavAvatarBartender;

  Ref<Button> m_buttonBartend, m_buttonPour, m_buttonQuit;
  Ref<DelayerGroup> m_delayersButtons;
  Ref<Container> m_drink;
  // The walk that the player asked for while he stood behind the bar. It follows when he has come out.
  Callback<void()> m_functionWalkOn;
};

}  // namespace rooms
