#pragma once

#include "games/fivecarddraft/views/ViewOfDraft.h"

namespace display {
class ParticleHelper;
}
namespace glaze {
class ParticleSystem;
}

namespace fivecarddraft {

// A seat at the lower edge of the table: the player's avatar on a pod, over a name plate whose upper left corner is the
// origin. Score, place and winnings are shown when they are due, and never for a player who waits.
class PlayerHUD : public ViewOfDraft {
 public:
  static constexpr double widthAvatar = 479, yBottom = 90;
  static constexpr Rect kRcMoneyStrip{40, -328, 400, 84};

  PlayerHUD(ViewOfDraft* owner, const Seat& seat, bool fSelf);
  ~PlayerHUD() override;

  const int32_t iseat, userid;

  void update(const Seat& seat);
  // Shows an avatar, which still belongs to its maker.
  void setAvatar(DisplayObject* spriteAvatar, bool fNpc);
  void showReadyCheck(bool fReady);

  void showScoreDock();
  void setScore(double score, int32_t dtick);
  // Lets the plate light up for a moment.
  void highlight();
  // Prepares the winnings of one of the first three places.
  void initWinnings(int32_t iplacing, const Callback<void()>& functionFadeInComplete);
  void setCurrentWinnings(double coinWinnings);
  void playCoinParticles(int32_t secondsOverride = -1);
  void fadeoutBeforeRoundRecap();
  void resetForNewGame();

 private:
  void onDispose() override;
  Ref<ViewOfDraft> addLayer();
  void loadShowers(int32_t iplacing);
  void onShowersLoaded(const std::vector<std::string>& names);

  // The layers, from the back to the front.
  Ref<ViewOfDraft> m_layerPlacingPod, m_layerAvatar, m_layerBadge, m_layerShowerA, m_layerMoney, m_layerShowerB,
      m_layerTray, m_layerScore;
  Ref<ImageX> m_spriteNameplateHilight, m_spriteReady;
  Ref<Label> m_labelName, m_labelWinnings;
  Ref<LabelWinnings> m_labelScore;
  Ref<ParticleHelper> m_particles;
  Ref<glaze::ParticleSystem> m_particleCoinShowerA, m_particleCoinShowerB;
  double m_secondsParticleDuration = 0;
  bool m_fPending = false;
};

}  // namespace fivecarddraft
