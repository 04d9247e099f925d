#pragma once

#include "core/display_strings/FString.h"
#include "core/helpers/Delayer.h"
#include "rooms/social_rooms/mavs/MavRoomSocial.h"

namespace lottery {
using namespace rooms;

class MavLottery;
class MavLotteryDraw;
struct SretvalCheckForWinners;
struct SretvalGetActiveLottery;

// The room. It has a drawing that the player hasn't seen yet, or else the open lottery, until that is drawn.
class MavRoomLottery : public MavRoomSocial {
 public:
  MavRoomLottery(Autocleaner* owner, Room* room);
  ~MavRoomLottery() override;

  // True once there is a drawing or an open lottery.
  PROPERTY(bool, fReady)
  PROPERTY(FString, stError)
  MavLottery* mavLottery() const { return m_mavLottery; }
  MavLotteryDraw* mavLotteryDraw() const { return m_mavLotteryDraw; }

  COMMAND(command_loadNextLottery)
  // Closes the error. If there is no lottery, that leads to the lobby.
  COMMAND(command_clearError)
  COMMAND(command_back)

 private:
  void onWinners(const SretvalCheckForWinners& sretval);
  void getActiveLottery();
  void onActiveLottery(const SretvalGetActiveLottery& sretval);
  void onNoLottery();
  void onLotteryReady();
  void awaitDrawing(double secondsLeast);
  void onDrawingDue();

  Ref<MavLottery> m_mavLottery;
  Ref<MavLotteryDraw> m_mavLotteryDraw;
  Timer m_timerDrawing{this};
  bool m_fClosed = false;
};

}  // namespace lottery
