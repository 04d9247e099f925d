/*
 * Plays a drawing as a chain of delayed steps, each of which schedules the next. Once the
 * particles are loaded the scenery is built, a message is shown, and then drawBall and flyBall
 * alternate until the last number, the ultraball, has flown; it comes from a machine of its own.
 * After the finale the winnings are shown in a dialog, or a message says that there are none. Both
 * ways end in a claim, whose answer arrives in onClaimed and leads to the next lottery.
 */
#include "games/lottery/views/ViewLotteryDraw.h"

#include <algorithm>

#include "display/particles/ParticleHelper.h"
#include "display/rigbone/SpriteArmature.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "games/lottery/views/KstyleLottery.h"
#include "games/lottery/views/LotteryDialogs.h"
#include "platform/glaze/ParticleSystem.h"
#include "services/json_driven/SoundJsonDriven.h"
#include "services/tweening/Tweener.h"

namespace lottery {
namespace viewLotteryDraw_cpp {

using Self = ViewLotteryDraw;

constexpr double X_LOTTO_BALL_ORIGIN = 615, Y_LOTTO_BALL_ORIGIN = 894, X_LOTTO_BALL_LARGE = 1160,
                 Y_LOTTO_BALL_LARGE = 185;
constexpr double SPACE_BTWN_BALLS = 120, SCALE_LOTTO_BALL_SMALL = 0.6, BALL_SCALE = 0.5;
constexpr int32_t DELAY_NEXT_BALL_DRAW = 1900, DELAY_TRIGGER_PULSE_SOUND = 530, DELAY_TRIGGER_MASCOT = 350;
constexpr int32_t DURATION_INFO_POPUP = 2200, kDtickNoWinners = 1800, kDtickPause = 2400, kDtickBeforeFinale = 400;
constexpr int32_t kDtickFlight = 800, kDtickInPlace = 1200, kDtickFinale = 8000;
constexpr int32_t kDtickSmokeHidden = 220, kDtickSmoke = 7000, kDtickSmokeFade = 1000;
constexpr Point kOrigin{X_LOTTO_BALL_ORIGIN, Y_LOTTO_BALL_ORIGIN}, kSmoke{655, 1074}, kFinale{1550, 350};
constexpr double kShareTrail = 0.7, kAlphaInPlace = 0.6;

// Each effect that playParticle starts has to be listed here, since only these are loaded before
// build runs.
constexpr const char* kEffects[] = {"ball_drawing_1",
                                    "ball_drawing_2",
                                    "trail_ultraball_2",
                                    "finale_1",
                                    "finale_2",
                                    "pot_change_3",
                                    "set_in_place_1",
                                    "set_in_place_2",
                                    "set_in_place_ultraball_1",
                                    "set_in_place_ultraball_2",
                                    "trail_normal_1"};

std::string nameOfEffect(std::string_view name) {
  return KstyleLottery::txname(text("particles/", name));
}

std::string txnameBall(bool fUltraball) {
  return KstyleLottery::txname(fUltraball ? "icons/results_ball_ultra" : "icons/results_ball_normal");
}

const char* trailOf(bool fUltraball) {
  return fUltraball ? "trail_ultraball_2" : "trail_normal_1";
}

Easing slowing(double shareOfTime = 0.6) {
  return EasingParabola::ease(0.765, shareOfTime);
}

}  // namespace viewLotteryDraw_cpp

ViewLotteryDraw::ViewLotteryDraw(ViewRoomLottery* viewRoom, MavLotteryDraw* mav)
    : ViewLotteryScreen(viewRoom), m_mav(mav) {
  using namespace viewLotteryDraw_cpp;
  setTouchable(false);
  subscribe(mav, mav->prop_fClaimWinnings, {this, &Self::onClaimed});
  std::vector<std::string> names;
  for (const char* name : kEffects) names.push_back(nameOfEffect(name));
  m_particles = make<ParticleHelper>(this, txman());
  // Nothing is drawn until the effects are there, because build is the callback of this load.
  m_particles->loadParticles(names, {this, &Self::build});
}

ViewLotteryDraw::~ViewLotteryDraw() = default;

void ViewLotteryDraw::onDispose() {
  // The swirl starts with the ultraball's machine and normally stops in completeDrawing. Leaving
  // in between would skip that step, so it is stopped here too.
  m_viewRoom->soundManager()->stop("lottery_ball_reveal_swirl");
  m_particles->dispose();
  ViewLotteryScreen::onDispose();
}

void ViewLotteryDraw::build() {
  using namespace viewLotteryDraw_cpp;
  for (bool fUltra : {false, true}) mkTexture(txnameBall(fUltra));
  // Has to come before addMachine, which puts the machine into the scenery created here.
  buildScenery();
  addMachine(true)->removeFromParent(true);  // loads the machine's pictures, which are kept
  m_viewRoom->soundManager()->reset("pellora_gesture");
  subscribe(m_mav, m_mav->prop_mavDialogShowWinnings, {this, &Self::showWinningsDialog});
  after(this, kDtickPause, {this, &Self::showInfoPopup});
}

// Effects

ViewLotteryDraw::Effect* ViewLotteryDraw::playParticle(std::string_view name, Point at, DisplayObject* target) {
  Effect* effect = m_particles->startParticle(viewLotteryDraw_cpp::nameOfEffect(name));
  effect->removeFromParent();
  effect->setPosition(at.x, at.y);
  // An effect that fadeAway has handled ends with alpha 0, so it would stay invisible if it were
  // started again.
  effect->setAlpha(1);
  // The index is one less than the target's, so the effect also goes below the sibling just under
  // the target. A target at 3 puts it at 2; a target at 0 is clamped to 0 and moves up to 1.
  target ? target->parent()->addChildAt(effect, std::max(target->parent()->indexOf(target) - 1, 0)) : addChild(effect);
  return effect;
}

// Fades from the effect's current alpha to 0, and only then stops and detaches it, so that its
// particles don't vanish at once.
void ViewLotteryDraw::fadeAway(Effect* effect, int32_t dtick, double shareOfTime) {
  auto remove = [](Effect* faded) { faded->stop(true), faded->removeFromParent(); };
  mkTweener(effect, dtick, viewLotteryDraw_cpp::slowing(shareOfTime))
      ->tweenTo("alpha", 0)
      ->setComplete({effect, remove})
      ->start();
}

void ViewLotteryDraw::removeParticle(std::string_view name) {
  Effect* effect = m_particles->stopParticle(viewLotteryDraw_cpp::nameOfEffect(name));
  effect->stop(true);
  effect->removeFromParent();
}

// The drawing

void ViewLotteryDraw::showInfoPopup() {
  using namespace viewLotteryDraw_cpp;
  auto popup = make<SpriteInfoPopup>(this, m_mav.get(), ViewRoom::widthRoom);
  addChild(popup);
  Callback<void()> next{this, &Self::drawBall, 0};
  // A drawing without numbers has no ball 0 to fetch, so it goes straight to the winnings.
  if (m_mav->rgWinningNumbers.empty()) next = {this, &Self::showWinnings};
  after(this, DURATION_INFO_POPUP, {popup.get(), &SpriteInfoPopup::closeInfoPopup, next});
}

// Draws one ball: the machine's "on" animation runs to its end and then calls flyBall, which
// schedules the next index. The sound and the mascot run beside it on their own delays. With six
// numbers, indexes 0 to 4 use the normal machine and 5 the ultra machine.
void ViewLotteryDraw::drawBall(int32_t iball) {
  using namespace viewLotteryDraw_cpp;
  after(this, DELAY_TRIGGER_PULSE_SOUND, {this, &Self::play, std::string("lottery_ball_reveal_pulse")});
  after(this, DELAY_TRIGGER_MASCOT, {this, &Self::gesture});
  if (fUltraball(iball)) {
    bringUltraMachine();
  } else {
    if (iball == 0) play("lottery_ball_reveal_intro");
    for (const char* name : {"ball_drawing_1", "ball_drawing_2"}) playParticle(name, kOrigin, m_machine);
  }
  (fUltraball(iball) ? m_machineUltra : m_machine)->play(this, "on", {this, &Self::flyBall, iball});
}

void ViewLotteryDraw::gesture() {
  m_mascot->play(this, "on", {m_mascot.get(), &SpriteArmature::playLoop, std::string("idle")});
  play("pellora_gesture");
}

void ViewLotteryDraw::bringUltraMachine() {
  using namespace viewLotteryDraw_cpp;
  for (const char* name : {"ball_drawing_1", "ball_drawing_2"}) removeParticle(name);
  m_machineUltra = addMachine(true);
  // Hidden rather than removed, because completeDrawing shows it again.
  m_machine->setVisible(false);
  Effect* smoke = playParticle("pot_change_3", kSmoke, m_machineUltra);
  smoke->setVisible(false);
  // The smoke already runs while hidden, so it has developed for 220 ms when it appears.
  after(this, kDtickSmokeHidden, {smoke, &Effect::setVisible, true});
  after(this, kDtickSmoke, {this, &Self::fadeAway, smoke, kDtickSmokeFade, 0.6});
  play("lottery_ball_reveal_swirl");
}

void ViewLotteryDraw::flyBall(int32_t iball) {
  using namespace viewLotteryDraw_cpp;
  bool fUltra = fUltraball(iball);
  // One container holds the balls of the whole drawing, so the earlier ones stay in view as new
  // ones arrive.
  if (!m_results) addChild(m_results = make<Container>());
  auto ball = make<Container>();
  Ref<ImageX> image = mkImage(txnameBall(fUltra));
  image->setScale(BALL_SCALE);
  ball->addChild(image);
  Ref<LabelNumber> number =
      mkLabelNumber(m_mav->rgWinningNumbers[iball], KstyleLottery::styleCurseCasual120PtDarkGray());
  number->setScale(BALL_SCALE);
  number->setPosition((image->width() - number->width()) / 2, (image->height() - number->height()) / 2);
  ball->addChild(number);
  // Measured before the ball is scaled, since both the resting place and the trail are computed
  // from the unscaled width.
  double width = ball->width();
  ball->setPosition(kOrigin.x, kOrigin.y);
  ball->setScale(SCALE_LOTTO_BALL_SMALL);
  (fUltra ? m_machineUltra : m_machine)->playLoop("idle");

  // With a width of 100, ball 2 rests at x = 1160 + 220 * 2 = 1600. Balls end at double scale, 200
  // wide, which leaves a gap of 20.
  Point rest{X_LOTTO_BALL_LARGE + (width + SPACE_BTWN_BALLS) * iball, Y_LOTTO_BALL_LARGE};
  double offset = kShareTrail * width;
  Effect* trail = playParticle(trailOf(fUltra), {});
  // Moves the trail from the screen into the results, directly before the ball, so that it lies
  // below it. The trail itself stays at 0, 0; its emitter is what moves along with the ball.
  m_results->addChild(trail);
  m_results->addChild(ball);
  // The easing has a state, so each tweened number needs one of its own.
  auto move = [&](Object* target, const char* field, double from, double to) {
    mkTweener(target, kDtickFlight, slowing())->tweenFromTo(field, from, to)->start();
  };
  move(ball, "x", kOrigin.x, rest.x);
  move(ball, "y", kOrigin.y, rest.y);
  move(trail, "emitterX", kOrigin.x + offset, rest.x + offset);
  move(trail, "emitterY", kOrigin.y + offset, rest.y + offset);
  mkTweener(ball, kDtickFlight, EasingParabola::ease(2, 0.5))
      ->tweenTo("scaleX", 2)
      ->tweenTo("scaleY", 2)
      ->setComplete({this, &Self::setInPlace, iball, ball.get()})
      ->start();
  play("lottery_ball_move");
  if (fUltra) return after(this, DELAY_NEXT_BALL_DRAW + kDtickBeforeFinale, {this, &Self::completeDrawing});
  // The flight takes 800 of these 1900 ms, so setInPlace has removed the trail before the next
  // ball needs the same effect.
  after(this, DELAY_NEXT_BALL_DRAW, {this, &Self::drawBall, iball + 1});
}

void ViewLotteryDraw::setInPlace(int32_t iball, Container* ball) {
  using namespace viewLotteryDraw_cpp;
  bool fUltra = fUltraball(iball);
  removeParticle(trailOf(fUltra));
  for (int i : {1, 2}) {
    Effect* effect =
        playParticle(text(fUltra ? "set_in_place_ultraball_" : "set_in_place_", i), ball->getBounds().center(), ball);
    // Comes after playParticle, which sets alpha to 1, and before the fade, which starts from this
    // value.
    effect->setAlpha(kAlphaInPlace);
    fadeAway(effect, kDtickInPlace);
  }
  play(fUltra ? "lottery_ball_ultra_place" : "lottery_ball_place");
}

void ViewLotteryDraw::completeDrawing() {
  using namespace viewLotteryDraw_cpp;
  m_viewRoom->soundManager()->stop("lottery_ball_reveal_swirl");
  takeAway(m_machineUltra);
  m_machine->setVisible(true);
  // The finale fades over 8000 ms but the winnings follow after 2400, so it goes on behind them.
  for (const char* name : {"finale_1", "finale_2"}) fadeAway(playParticle(name, kFinale), kDtickFinale, 0.5);
  play("lottery_confetti");
  after(this, kDtickPause, {this, &Self::showWinnings});
}

// The winnings

void ViewLotteryDraw::showWinnings() {
  // The dialog isn't opened here: the command changes the model's property, and showWinningsDialog
  // reacts to it.
  if (m_mav->cWinningSoloTickets > 0) return m_mav->command_showWinningsDialog();
  auto popup = make<SpriteInfoPopup>(this, m_mav.get(), ViewRoom::widthRoom, true);
  addChild(popup);
  // The message stays long enough to be read, even if the claim's answer comes sooner.
  auto close = [](ViewLotteryDraw* self, SpriteInfoPopup* shown) {
    shown->closeInfoPopup(nullptr);
    if (self->m_mav->fClaimWinnings()) self->m_mav->command_loadNextLottery();
  };
  // Started before the claim, so that onClaimed finds it pending even if the answer comes at once.
  // Whichever ends later loads the next lottery: an answer after 500 ms leaves it to the timer at
  // 1800, while one after 2500 leaves it to onClaimed.
  m_timerNoWinners.start(viewLotteryDraw_cpp::kDtickNoWinners, {this, close, popup.get()});
  m_mav->command_claimWinnings();
}

void ViewLotteryDraw::showWinningsDialog() {
  // A repeated change of the property must not put a second dialog over the open one.
  if (m_dialog && !m_dialog->fClosed()) return;
  auto dialog = make<DialogShowWinnings>(this, m_mav.get());
  dialog->showModal(Kmodal::Shell);
  m_dialog = dialog.get();
}

void ViewLotteryDraw::onClaimed() {
  // The winnings are credited first on every path. An open dialog then takes over, counts up the
  // coins and leads on itself.
  int32_t dtickCount = m_mav->creditWinnings();
  if (m_dialog && !m_dialog->fClosed()) return m_dialog->showClaimWinnings(dtickCount);
  if (!m_timerNoWinners.fPending()) m_mav->command_loadNextLottery();
}

}  // namespace lottery
