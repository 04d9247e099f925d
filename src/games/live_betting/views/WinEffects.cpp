/*
 * Plays two celebrations of a win, both built on a base that loads particle effects and disposes
 * of them with the view. The tab for a winning entry spins its coin from construction on, but
 * rises and tosses coins only after animate has been called. The effect for a lightning bet needs
 * no such call: its constructor places the parts out of sight and schedules strike, drift, leave
 * and the caller's callback on one timeline.
 */
#include "games/live_betting/views/WinEffects.h"

#include "core/helpers/HelperString.h"
#include "display/particles/ParticleHelper.h"
#include "display/rigbone/SpriteArmature.h"
#include "platform/glaze/ParticleSystem.h"
#include "services/tweening/Tweener.h"

namespace live_betting {

namespace winEffects_cpp {

constexpr double kHeightPlate = 400, kHeightBolt = 900, kDrift = 50;
// Times since the effect began.
constexpr int32_t kTickStrike = 500, kTickDrift = 800, kTickBlast = 900, kTickLeave = 3300, kTickEnd = 3550;

double xCentered(const DisplayObject* dob) {
  return (kWidthRoom - dob->width()) / 2;
}

}  // namespace winEffects_cpp

ViewWithParticles::ViewWithParticles(Autocleaner* owner) : SpriteView(owner) {}

ViewWithParticles::~ViewWithParticles() = default;

void ViewWithParticles::onDispose() {
  if (m_particles) m_particles->dispose();
  SpriteView::onDispose();
}

// Creates the helper on first use. The effect starts in onLoaded, so the container and the
// position travel with the callback until the texture has loaded.
void ViewWithParticles::emit(std::string_view name, Container* container, Point at, double seconds) {
  if (!m_particles) m_particles = make<ParticleHelper>(this, txman());
  std::string txname = tx(text("particles/", name));
  m_particles->loadParticle(txname, {this, &ViewWithParticles::onLoaded, txname, container, at, seconds});
}

void ViewWithParticles::onLoaded(const std::string& txname, Container* container, Point at, double seconds) {
  glaze::ParticleSystem* system = m_particles->startParticle(txname);
  if (!system) return;
  // With 0 seconds no duration is set, and the effect runs on as startParticle left it.
  if (seconds > 0) system->start(seconds);
  system->setPosition(at.x, at.y);
  system->setTouchable(false);
  container->addChild(system);
}

void ViewWithParticles::stopEmitting(std::string_view name) {
  if (m_particles) m_particles->disposeParticle(tx(text("particles/", name)));
}

ViewEntryWinEffect::ViewEntryWinEffect(Autocleaner* owner, const Clicked& functionClick) : ViewWithParticles(owner) {
  constexpr int32_t kFrames = 24;
  constexpr Point kCoin{140, 115};
  constexpr double kXText = 560;
  // The order of the children sets the layers: tossed coins behind, then the button, then coin and
  // texts. The front layer takes no touches, so that clicks on it reach the button.
  addChild(m_behind = make<Container>());
  addChild(mkButton(buildButton("winticket_tab").finish(), nullptr, kSize.x, kSize.y, functionClick));
  auto front = Put::at(this, make<Container>(), {0, 0});
  front->setTouchable(false);
  emit("livebet_winner_coin_radial", Put::at(front, make<Container>(), {0, 0}).get(), kCoin);
  for (int32_t i = 1; i <= kFrames; ++i)
    m_rgtexture.push_back(mkTexture(tx("coin_spin/" + HelperString::padLeft(i, 4))));
  m_coin = Put::center(front, mkImage(tx("coin_spin/0001"), 170, 170), kCoin);
  Put::center(front, mkLabel(LiveBettingCommon::st("you_won_caps_exclamation"), white(KText::Label80Bold)),
              {kXText, 75});
  Put::center(front, mkLabel(LiveBettingCommon::st("click_to_collect"), white(KText::Label50)), {kXText, 160});
  spin(0);
}

void ViewEntryWinEffect::spin(std::size_t iframe) {
  m_coin->setTexture(m_rgtexture[iframe]);
  // Integer division gives 62 ms a frame, so the 24 frames make a turn in about 1.5 seconds. The
  // index wraps from 23 to 0. The textures must be in place before the first call, since the
  // remainder is taken by their number.
  after(this, 1000 / 16, {this, &ViewEntryWinEffect::spin, (iframe + 1) % m_rgtexture.size()});
}

void ViewEntryWinEffect::animate() {
  // The rise starts from the current y, so the view has to be positioned before this call. From y
  // = 1000 it ends at 740, and then the coins are tossed.
  mkTweener(this, 300, &EasingBounce::easeOut)
      ->tweenTo("y", y() - kSize.y)
      ->setComplete({this, &ViewEntryWinEffect::toss})
      ->start();
  KsoundLiveBetting::WinNotify->play(this);
}

void ViewEntryWinEffect::toss() {
  // The two sources lie at a third and two thirds of the width, at x = 300 and x = 600, halfway up
  // the tab.
  emit("coins_toss1", m_behind, {kSize.x / 3, kSize.y / 2}, 3);
  emit("coins_toss2", m_behind, {kSize.x * 2 / 3, kSize.y / 2}, 3);
}

ViewLightningBetWinEffect::ViewLightningBetWinEffect(Autocleaner* owner, const FString& stMessage,
                                                     const Callback<void()>& functionComplete)
    : ViewWithParticles(owner) {
  using namespace winEffects_cpp;
  using Self = ViewLightningBetWinEffect;
  setTouchable(false);
  addChild(m_darkness =
               mkImageWithInsetTextureEdges(tx("frames/lightning_darkness"), 1, 1, 1, 1, kWidthRoom, kHeightRoom));
  m_bolt = Put::at(this, mkSpriteArmature(tx("animations/lightning_win_boltstrike"), "lightning_bolt_strike"),
                   {kWidthRoom / 2, kHeightTopBar + kHeightBolt / 2});
  m_bolt->setVisible(false);
  // Clips what lies above its own top, which is the lower edge of the top bar. The tab waits there
  // at minus its height and seems to come out from under the bar.
  auto window = Put::at(this, make<Container>(), {0, kHeightTopBar});
  window->setClipRect(Rect{0, 0, kWidthRoom, kHeightRoom});
  m_tab = mkImage(tx("icons/lightning_centertab"));
  Put::at(window, m_tab, {xCentered(m_tab), -m_tab->height()});
  m_plate =
      Put::at(this, mkQuad(kWidthRoom, kHeightPlate, 0x123C8C, 0.7), {-kWidthRoom, (kHeightRoom - kHeightPlate) / 2});
  // The two labels wait just outside opposite edges, this one on the right and the message on the
  // left, and slide in past each other.
  m_labelCalled = Put::left(this, mkLabel(LiveBettingCommon::st("you_called_it"), tinted(KText::Label100Bold, kGold)),
                            {kWidthRoom, kHeightRoom / 2 - 70});
  // The width limit leaves 200 in all, so a centred message has at least 100 on either side, and
  // still 50 after drifting by 50.
  m_labelMessage =
      Put::right(this, mkLabel(stMessage, white(KText::Label100)), {0, kHeightRoom / 2 + 70}, kWidthRoom - 4 * kDrift);

  fadeIn(m_darkness, kTickStrike);
  KsoundLiveBetting::LightningStrike->play(this);
  after(this, kTickStrike, {this, &Self::strike});
  after(this, kTickDrift, {this, &Self::drift});
  // The blast is placed at the lower end of the bolt, whose centre lies half of kHeightBolt
  // further up.
  after(this, kTickBlast, {this, [](Self* self) {
                             self->emit("lightning_blast", self, {kWidthRoom / 2, kHeightTopBar + kHeightBolt}, 0.25);
                           }});
  after(this, kTickLeave, {this, &Self::leave});
  after(this, kTickEnd, functionComplete);
}

void ViewLightningBetWinEffect::slide(DisplayObject* dob, double x, int32_t dtick, int32_t dtickDelay) {
  mkTweener(dob, dtick)->tweenTo("x", x)->setDelay(dtickDelay)->start();
}

void ViewLightningBetWinEffect::strike() {
  m_bolt->setVisible(true);
  m_bolt->play(this, "lightning_bolt_strike");
  mkTweener(m_tab, 100)->tweenTo("y", 0)->start();
  slide(m_plate, 0, 100);
  // The labels set off 100 ms after the plate and take 200 ms. From the strike at 500 they arrive
  // at 800, just when drift takes over.
  for (DisplayObject* label : {m_labelCalled, m_labelMessage}) slide(label, winEffects_cpp::xCentered(label), 200, 100);
}

void ViewLightningBetWinEffect::drift() {
  using namespace winEffects_cpp;
  for (auto [label, dx] : {std::pair{m_labelCalled, -kDrift}, {m_labelMessage, kDrift}}) {
    // Moves the labels slowly apart for 3300 - 800 = 2500 ms, until leave begins. The start is
    // given explicitly, so the drift begins at the centre even if the slide has not quite ended.
    mkTweener(label, kTickLeave - kTickDrift)->tweenFromTo("x", xCentered(label), xCentered(label) + dx)->start();
  }
}

void ViewLightningBetWinEffect::leave() {
  // The exit takes 3550 - 3300 = 250 ms and so fills the time up to the caller's callback. Plate
  // and message go on to the right, while the other label goes back to the left.
  constexpr int32_t kDtick = winEffects_cpp::kTickEnd - winEffects_cpp::kTickLeave;
  fadeOut(m_darkness, kDtick);
  mkTweener(m_tab, kDtick)->tweenTo("y", -m_tab->height())->start();
  slide(m_plate, kWidthRoom, kDtick);
  slide(m_labelCalled, -m_labelCalled->width(), kDtick);
  slide(m_labelMessage, kWidthRoom, kDtick);
}

}  // namespace live_betting
