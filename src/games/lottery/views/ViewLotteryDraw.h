#pragma once

#include "core/helpers/Delayer.h"
#include "games/lottery/mavs/MavLotteryDraw.h"
#include "games/lottery/views/ViewRoomLottery.h"

namespace glaze {
class ParticleSystem;
}

namespace lottery {

class DialogShowWinnings;

// Shows a drawing, ball by ball, and then what the player has won.
class ViewLotteryDraw : public ViewLotteryScreen {
 public:
  ViewLotteryDraw(ViewRoomLottery* viewRoom, MavLotteryDraw* mav);
  ~ViewLotteryDraw() override;

 private:
  using Effect = glaze::ParticleSystem;

  void onDispose() override;
  void build();
  // Plays a particle effect, below the target if there is one, or else on top of the screen.
  Effect* playParticle(std::string_view name, Point at, DisplayObject* target = nullptr);
  void fadeAway(Effect* effect, int32_t dtick, double shareOfTime = 0.6);
  void removeParticle(std::string_view name);
  bool fUltraball(int32_t iball) const { return iball + 1 == std::ssize(m_mav->rgWinningNumbers); }

  // The steps of the drawing, in their order.
  void showInfoPopup();
  void drawBall(int32_t iball);
  void gesture();
  void bringUltraMachine();
  void flyBall(int32_t iball);
  void setInPlace(int32_t iball, Container* ball);
  void completeDrawing();
  void showWinnings();
  void showWinningsDialog();
  void onClaimed();

  const Ref<MavLotteryDraw> m_mav;
  Ref<ParticleHelper> m_particles;
  Ref<SpriteArmature> m_machineUltra;
  Ref<Container> m_results;
  Weak<DialogShowWinnings> m_dialog;
  Timer m_timerNoWinners{this};
};

}  // namespace lottery
