#pragma once

#include "rooms/social_rooms/views/ViewAvatarInRoom.h"

namespace rooms {

class MavAvatarShipwreckLounge;
class ViewRoomClubBase;

// An avatar that can go behind the bar, put on the uniform and come out again, or fetch a drink and carry it, as its
// Mav says. It isn't ready during those walks, and other requests wait.
class ViewAvatarShipwreckLounge : public ViewAvatarInRoom {
 public:
  static constexpr Position positionEnterBar{-630, 930, 0}, positionBartender{-100, 910, 0},
      positionExitBar{337, 932, 0}, positionQuit{337, 732, 0}, positionTakeDrink{-300, 700, 0};

  ViewAvatarShipwreckLounge(ViewRoomClubBase* viewRoom, MavAvatarShipwreckLounge* mavAvatar);

  const Ref<MavAvatarShipwreckLounge> mavAvatar;
  // Fires when somebody else has taken the bar while this avatar was on its way.
  const Trig trig_refused = trigNext();

  void walkToDrinkAndTake();

 private:
  void onAddedToStage() override;
  void onSeatRefused(SeatInRoom* seat) override;

  void onBartend();
  void enterBar();
  void onInBar();
  void leaveBar();
  void onOutOfBar();
  void wearUniform(bool fWear);

  void onAtDrink();
  void onDrinkInHand();
  void onDrinkShown();
  void restartIdle();

  void walkRound(const Position& position, SeatInRoom* seat, const Arrived& functionArrived);
  std::string urlItem(std::string_view stKind) const;
  // Writes a line to the chat, for the signed-in player's avatar only: the other clients hear of it from his.
  void announce(const FString& st);
  void tellPosition();

  const Weak<ViewRoomClubBase> m_viewRoom;
  bool m_fTending = false, m_fUniform = false;
};

}  // namespace rooms
