#pragma once

#include <optional>

#include "app/room_interface/mavs/MavRoom.h"
#include "core/helpers/Delayer.h"
#include "games/speed21/model/Wire.h"

namespace app {
class Round;
}
namespace services {
class Tweener;
}

namespace speed21 {

using namespace app;

struct SretvalMoveCard;
struct SretvalStartGame;

// The room's model: the menus, and one game after another. A card is played at once; the score and the coins are those
// that the server answers.
class MavRoomSpeed21 : public MavRoom {
 public:
  enum class Phase { TitleMenu, BetMenu, PowerUpMenu, Playing, Outro, Countdown, PerfectGame, Finishing, GameOver };

  MavRoomSpeed21(Autocleaner* owner, Room* room);

  // The name of the theme, and of its folder of pictures and sounds.
  const std::string theme;

  PROPERTY(Phase, phase, Phase::TitleMenu)
  // True while the server is asked for a deck.
  PROPERTY(bool, fStarting)
  PROPERTY_RW(int32_t, betAmount, kBets[0])
  PROPERTY_RW(int32_t, iPowerUp)
  const PowerUp& powerUp() const { return kPowerUps[iPowerUp()]; }

  // The current game. It exists from the first deal on, and stays after its end for the summary.
  const Speed21GameLogic& logic() const { return *m_logic; }
  PROPERTY(int32_t, score)
  PROPERTY(double, coinsWon)
  PROPERTY(int32_t, remainingTime)
  const Trig trig_played = trigNext();
  const Speed21GameLogic::Play& play() const { return m_play; }

  COMMAND(command_showTitleMenu)
  COMMAND(command_showBetSizeMenu)
  COMMAND(command_showPowerUpMenu)
  COMMAND(command_startGame)
  void playCardInRow(int32_t rowIndex);

 private:
  FString stAtStake();
  void showMenu(Phase phase);
  void showInsufficientMoneyDialog();
  void onStarted(const SretvalStartGame& sretval);
  void askForDeal();
  void onStartLost();
  void onMoved(const SretvalMoveCard& sretval);
  void book(const SretvalMoveCard& sretval);

  void runClock(int32_t dtick, const Callback<void()>& functionZero);
  void onClock(std::string_view, double seconds);
  void endGame();
  void countDown();
  void showPerfectGame();
  void finish();
  void onFinished(const SretvalMoveCard& sretval);
  void onFinishLost();

  const Ref<Round> m_roundBet, m_roundWins;
  std::optional<Speed21GameLogic> m_logic;
  Speed21GameLogic::Play m_play;
  Weak<Tweener> m_tweenerClock;
  double m_msEnd = 0;  // when the game's time is up, by the server's date
  Timer m_timerOutro{this};
};

}  // namespace speed21
