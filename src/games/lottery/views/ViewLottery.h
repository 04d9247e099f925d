#pragma once

#include "core/helpers/Delayer.h"
#include "games/lottery/mavs/MavLottery.h"
#include "games/lottery/views/ViewRoomLottery.h"

namespace lottery {

// The screen of the open lottery: jackpots, the time until the drawing, the rules and the player's tickets.
class ViewLottery : public ViewLotteryScreen {
 public:
  ViewLottery(ViewRoomLottery* viewRoom, MavLottery* mav);
  ~ViewLottery() override;

 private:
  void addBoard();
  void tick();
  void buildTicketsButton();
  void onRules();
  void onTickets();
  void showRules();
  void showOverview();
  void onWaiting();

  const Ref<MavLottery> m_mav;
  Ref<Label> m_labelTime;
  Ref<Button> m_buttonTickets;
  Timer m_timerTick{this};
};

}  // namespace lottery
