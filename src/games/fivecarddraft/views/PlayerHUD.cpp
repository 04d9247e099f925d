/*
 * Builds the picture of one seat from a fixed stack of layers and fills those layers as a game
 * goes on. The constructor creates the layers and labels once, and resetForNewGame hides what
 * belongs to a single game. At the end, initWinnings puts the art for the place into its layers,
 * fades them in and loads two coin showers, which onShowersLoaded sets behind and in front of the
 * money strip. After that, each setCurrentWinnings changes the amount and starts the showers
 * again. The flag m_fPending, taken from the seat in update, blocks the score dock and the
 * winnings.
 */
#include "games/fivecarddraft/views/PlayerHUD.h"

#include "display/particles/ParticleHelper.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/effects/LabelWinnings.h"
#include "platform/glaze/BlendMode.h"
#include "platform/glaze/ParticleSystem.h"
#include "services/tweening/Tweener.h"

namespace fivecarddraft {
namespace playerHUD_cpp {

// This is 239.5. The pod is 440 wide, so it runs from x 19.5 to 459.5, and its bottom at y 2
// overlaps the name plate slightly.
constexpr double kXMiddle = PlayerHUD::widthAvatar / 2;
constexpr Rect kRcPod{kXMiddle - 220, -418, 440, 420}, kRcName{24, 0, PlayerHUD::widthAvatar - 48, PlayerHUD::yBottom};
// The dock's middle lies 20 below the pod's top edge: half of its height of 140 is taken off
// again, which gives y -468.
constexpr Rect kRcDock{kXMiddle - 150, kRcPod.y + 20 - 70, 300, 140};
constexpr Rect kRcWinnings{PlayerHUD::kRcMoneyStrip.x + 100, PlayerHUD::kRcMoneyStrip.y + 5, 250, 79};
constexpr Point kBadge{kRcPod.x - 24, kRcPod.y + 298};
// These words complete texture names, and their number is the upper limit for a place in
// initWinnings.
constexpr const char* kPlacings[] = {"first", "second", "third"};
constexpr int32_t kDtickFade = 300;

}  // namespace playerHUD_cpp

PlayerHUD::PlayerHUD(ViewOfDraft* owner, const Seat& seat, bool fSelf)
    : ViewOfDraft(owner), iseat(seat.iSeatIndex), userid(seat.userID) {
  using namespace playerHUD_cpp;
  addImage(tx(fSelf ? "player_pod_gameplay_self" : "player_pod_gameplay"), kRcPod);
  // The list holds the addresses of the fields so that each new layer can be stored in its own
  // field. Its order is the stacking order, as is the order of the additions below.
  for (auto* layer : {&m_layerPlacingPod, &m_layerAvatar, &m_layerBadge, &m_layerShowerA, &m_layerMoney}) {
    *layer = addLayer();
  }
  m_layerMoney->addImage(tx("money_strip"), kRcMoneyStrip);
  m_labelWinnings = m_layerMoney->addLine(FS("0"), kRcWinnings,
                                          {.size = 64, .color = 0xFF6000, .ktypeface = ktypefaceLiberatorMedium});
  addPicture(fSelf ? "tray_label_playername" : "tray_label_playername_other", {});
  m_spriteNameplateHilight = addPicture("tray_label_playername", {});
  // The plate is drawn a second time with additive blending, so it brightens what lies under it.
  // At alpha 0, which resetForNewGame sets, it adds nothing.
  m_spriteNameplateHilight->setBlendMode(&glaze::BlendMode::add);
  m_layerShowerB = addLayer();
  m_layerTray = addLayer();
  m_labelName = addLine(FString::Empty, kRcName, plain(46));
  m_layerScore = addLayer();
  m_layerScore->addImage(tx("score_dock"), kRcDock);
  m_labelScore =
      m_layerScore->addCounter(kRcDock.grown(-24, 0).moved(0, 10), {.size = 120, .ktypeface = ktypefaceLiberatorHeavy});
  m_spriteReady = addPicture("ready_check", kBadge);
  // The reset touches layers, the highlight, the ready check and the score label, so it has to
  // come after all of them are made.
  resetForNewGame();
  update(seat);
}

PlayerHUD::~PlayerHUD() = default;

// The avatar is taken off its layer before the base class cleans up, because it belongs to its
// maker. The particle helper is null unless winnings have been prepared since the last reset.
void PlayerHUD::onDispose() {
  m_layerAvatar->removeChildren();
  if (m_particles) m_particles->dispose();
  ViewOfDraft::onDispose();
}

Ref<ViewOfDraft> PlayerHUD::addLayer() {
  return addAt(make<ViewOfDraft>(this), {});
}

void PlayerHUD::update(const Seat& seat) {
  m_fPending = seat.khudstate == KHUDState::Waiting;
  setLine(m_labelName, FS(seat.stPlayerName), playerHUD_cpp::kRcName);
  addChild(m_spriteReady);
}

void PlayerHUD::setAvatar(DisplayObject* spriteAvatar, bool fNpc) {
  // Null keeps the avatar that is shown now, and one that is already in the layer isn't placed
  // again.
  if (!spriteAvatar || spriteAvatar->parent() == m_layerAvatar.get()) return;
  m_layerAvatar->removeChildren();
  spriteAvatar->setScale(fNpc ? 0.4 : 1.15);
  fNpc ? spriteAvatar->setPosition(100, -400) : spriteAvatar->setPosition(playerHUD_cpp::kXMiddle, 400);
  m_layerAvatar->addChild(spriteAvatar);
}

void PlayerHUD::showReadyCheck(bool fReady) {
  m_spriteReady->setVisible(fReady);
}

void PlayerHUD::showScoreDock() {
  if (!m_fPending) fadeIn(m_layerScore, playerHUD_cpp::kDtickFade);
}

void PlayerHUD::setScore(double score, int32_t dtick) {
  m_labelScore->countTo(score, dtick);
}

void PlayerHUD::highlight() {
  mkTweener(m_spriteNameplateHilight, 350)->tweenFromTo("alpha", 0, 1)->setPingPong(true)->start();
}

void PlayerHUD::initWinnings(int32_t iplacing, const Callback<void()>& functionFadeInComplete) {
  using namespace playerHUD_cpp;
  // For a waiting player, or a place outside 1 to 3, functionFadeInComplete is not called, so a
  // caller must not depend on it to go on.
  if (m_fPending || iplacing < 1 || iplacing > std::ssize(kPlacings)) return;
  const char* stPlacing = kPlacings[iplacing - 1];
  for (ViewOfDraft* layer : {m_layerPlacingPod.get(), m_layerBadge.get(), m_layerTray.get()}) {
    // Old art is removed first, or a second call would stack new pictures on it. The money layer
    // isn't in this list, since its strip and label are made once in the constructor.
    layer->removeChildren(true);
    fadeIn(layer, kDtickFade);
  }
  m_layerPlacingPod->addImage(tx(text("player_pod_", stPlacing)), kRcPod);
  m_layerBadge->addPicture(text("place_badge_", stPlacing), kBadge);
  m_layerTray->addPicture(text("tray_label_playername_", stPlacing), {});
  if (!m_gamelogic->fTutorialGame()) fadeIn(m_layerMoney, kDtickFade);
  loadShowers(iplacing);
  setCurrentWinnings(0);
  after(this, kDtickFade, functionFadeInComplete);
}

void PlayerHUD::loadShowers(int32_t iplacing) {
  // First place gets 3 seconds, second 2 and third 1. For second place the names below end in 2a
  // and 2b.
  m_secondsParticleDuration = 4 - iplacing;
  m_particleCoinShowerA = m_particleCoinShowerB = nullptr;
  if (m_particles) m_particles->dispose();
  m_particles = make<ParticleHelper>(this, txman());
  std::string name = text("games/ferrowick_poker/particles/coin_shower_", iplacing);
  std::vector names{name + 'a', name + 'b'};
  m_particles->loadParticles(names, {this, &PlayerHUD::onShowersLoaded, names});
}

void PlayerHUD::onShowersLoaded(const std::vector<std::string>& names) {
  using playerHUD_cpp::kXMiddle;
  // A reset may have cleared the helper while the files were loading. If one of the two showers is
  // missing, neither is placed.
  if (!m_particles) return;
  m_particleCoinShowerA = m_particles->stopParticle(names[0]);
  m_particleCoinShowerB = m_particles->stopParticle(names[1]);
  if (!m_particleCoinShowerA || !m_particleCoinShowerB) return;
  m_layerShowerA->addAt(m_particleCoinShowerA, {kXMiddle, kRcMoneyStrip.y - (m_gamelogic->fTutorialGame() ? 70 : 20)});
  m_layerShowerB->addAt(m_particleCoinShowerB, {kXMiddle, 0});
}

void PlayerHUD::setCurrentWinnings(double coinWinnings) {
  if (m_fPending) return;
  m_layerMoney->setLine(m_labelWinnings, FS(Common::abbreviateCurrency(coinWinnings, 10'000'000)),
                        playerHUD_cpp::kRcWinnings);
  playCoinParticles();
}

void PlayerHUD::playCoinParticles(int32_t secondsOverride) {
  // The override is stored, so later calls without one use it too, until loadShowers sets the
  // duration again.
  if (secondsOverride > 0) m_secondsParticleDuration = secondsOverride;
  if (!m_particleCoinShowerA || !m_particleCoinShowerB) return;
  auto startB = [](PlayerHUD* hud) {
    // This is tested again because the showers can be cleared during the delay of 250.
    if (hud->m_particleCoinShowerB) hud->m_particleCoinShowerB->start(hud->m_secondsParticleDuration);
  };
  m_particleCoinShowerA->start(m_secondsParticleDuration);
  after(this, 250, {this, startB});
}

void PlayerHUD::fadeoutBeforeRoundRecap() {
  // In a tutorial game the money layer was not faded in, so the badge stays as well.
  if (!m_layerMoney->fVisible()) return;
  fadeOut(m_layerMoney, 200);
  fadeOut(m_layerBadge, 200);
}

void PlayerHUD::resetForNewGame() {
  for (auto* layer : {&m_layerPlacingPod, &m_layerBadge, &m_layerMoney, &m_layerTray, &m_layerScore}) {
    (*layer)->setVisible(false);
  }
  m_spriteNameplateHilight->setAlpha(0);
  showReadyCheck(false);
  setScore(0, 0);
  // With the helper gone too, a load that finishes late is ignored by onShowersLoaded.
  m_particleCoinShowerA = m_particleCoinShowerB = nullptr;
  disposeAndClear(m_particles);
}

}  // namespace fivecarddraft
