/*
 * Leads the room through its cycle. Loading drops both models and asks for a drawing that the
 * player hasn't seen. If there is none, the active lottery is fetched, and the room becomes ready
 * once that model is. A timer then watches the lottery's end and starts the cycle again, while
 * after a drawing the next load comes from MavLotteryDraw. Without a lottery the room counts as
 * closed, and clearing the error leaves it.
 */
#include "games/lottery/mavs/MavRoomLottery.h"

#include <algorithm>

#include "app/shell_communication/Linkshell.h"
#include "core/debugging/Output.h"
#include "games/lottery/mavs/MavLottery.h"
#include "games/lottery/mavs/MavLotteryDraw.h"

namespace lottery {
namespace mavRoomLottery_cpp {

using Self = MavRoomLottery;

// The server is asked for the drawing a little after the lottery's end. If it is late, it isn't asked again at once.
// The time left is looked at now and then, since it shrinks while the machine sleeps, and a timer waits on.
constexpr double kSecondsGrace = 0.5, kSecondsLeast = 3, kSecondsBetweenLooks = 10;

}  // namespace mavRoomLottery_cpp

MavRoomLottery::MavRoomLottery(Autocleaner* owner, Room* room) : MavRoomSocial(owner, room) {
  command_loadNextLottery();
}

// Defined here, where the types of both models are complete. The header only declares them.
MavRoomLottery::~MavRoomLottery() = default;

void MavRoomLottery::command_loadNextLottery() {
  using mavRoomLottery_cpp::Self;
  // The timer has to stop before the models go, because onDrawingDue reads m_mavLottery.
  m_timerDrawing.cancel();
  disposeAndClear(m_mavLotteryDraw);
  disposeAndClear(m_mavLottery);
  fReady_(false);
  // If no answer comes, the room goes on with the active lottery, as it does after a refusal.
  SreqCheckForWinners().send(this, {this, &Self::onWinners}, {this, &Self::getActiveLottery});
}

void MavRoomLottery::onWinners(const SretvalCheckForWinners& sretval) {
  using enum Kserror;
  if (sretval.kserror == Success) {
    m_mavLotteryDraw = make<MavLotteryDraw>(this, sretval);
    return fReady_(true);
  }
  if (sretval.kserror == UnexpectedError) {
    stError_(FS("SretvalCheckForWinners() has error: Error (1) Unexpected Error"));
  } else if (!std::ranges::count(std::array{AlreadyHas, TooSoon, NotPossible, WrongTime}, sretval.kserror)) {
    Output::warn(this, "Failed to check for winners ", toString(sretval.kserror));
  }
  // Even after an unexpected error the player gets the open lottery, with the error shown over it.
  getActiveLottery();
}

void MavRoomLottery::getActiveLottery() {
  using mavRoomLottery_cpp::Self;
  SreqGetActiveLottery().send(this, {this, &Self::onActiveLottery}, {this, &Self::onNoLottery});
}

void MavRoomLottery::onActiveLottery(const SretvalGetActiveLottery& sretval) {
  if (!fSuccess(sretval.kserror)) {
    Output::error(this, "Failed to get active lottery ", toString(sretval.kserror));
    return onNoLottery();
  }
  m_mavLottery = make<MavLottery>(this, sretval);
  // The room isn't ready yet. It waits until the lottery knows the player's ticket count.
  subscribe(m_mavLottery, m_mavLottery->prop_fReady, {this, &MavRoomLottery::onLotteryReady});
}

void MavRoomLottery::onNoLottery() {
  m_fClosed = true;
  stError_(LS("qy.ultraball.closed"));
}

void MavRoomLottery::onLotteryReady() {
  // The least wait matters if the lottery is already over here but the server had no drawing yet.
  // Without it the room would reload in a tight loop.
  awaitDrawing(mavRoomLottery_cpp::kSecondsLeast);
  fReady_(true);
  if (!m_mavLottery->fActive) stError_(LS("qy.ultraball.error.no_sale"));
}

void MavRoomLottery::awaitDrawing(double secondsLeast) {
  using namespace mavRoomLottery_cpp;
  // With 100 seconds left the next look is in 10, with 4 left in 4.5. At 2 seconds past the end it
  // is secondsLeast.
  double seconds = std::clamp(m_mavLottery->secondsLeft() + kSecondsGrace, secondsLeast, kSecondsBetweenLooks);
  m_timerDrawing.start(int32_t(seconds * 1000), {this, &Self::onDrawingDue});
}

void MavRoomLottery::onDrawingDue() {
  m_mavLottery->secondsLeft() > 0 ? awaitDrawing(0) : command_loadNextLottery();
}

void MavRoomLottery::command_clearError() {
  stError_({});
  if (m_fClosed) Linkshell::instance().command_gotoCasinoLobby();
}

void MavRoomLottery::command_back() {
  Linkshell::instance().command_openGamesMenuMoreGames();
}

}  // namespace lottery
