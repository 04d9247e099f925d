/*
 * Shows what to do in the current phase, how much time is left, and what each card would earn as
 * the MVP. The state given to the bar's constructor decides where the band lies and which parts
 * exist, so the methods that update the timer or the trades first test for them. Nothing here
 * registers for frames: the owner has to call updateTimer for the time to move on. The timer holds
 * a warning sound that loops until endBlink or disposal stops it. The badges report a tap through
 * their callback and change their look when select is called.
 */
#include "games/fivecarddraft/views/SpriteHintBar.h"

#include <algorithm>
#include <cmath>

#include "display/buttons/ButtonText.h"
#include "display/rigbone/SpriteArmature.h"
#include "display/text_rendering/Label.h"
#include "gamekit/tables/Countdown.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/Touch.h"
#include "rooms/social_rooms/views/ViewAvatar.h"

namespace fivecarddraft {
namespace spriteHintBar_cpp {

constexpr double HEIGHT_HINT_BAR_DEFAULT = 393, HEIGHT_HINT_BAR_RESULTS = 153, kHeightMVP = 468;
constexpr uint32_t COLOR_MVP_LABEL_DESELECTED = 0x212121, COLOR_MVP_LABEL_SELECTED = 0xB14B00;
constexpr double kDtickWarning = 5000, kDtickBlink = 250, kWidthBadge = 440;
constexpr int32_t kDtickFly = 200;

// In the draft the band ends 40 units above the trade row, and in the MVP round it hangs from the
// top bar. In other states it ends 160 units above the badges.
Rect bandOf(Kstate iState) {
  if (iState == cStateDiscard)
    return {0, kYTradeHand - HEIGHT_HINT_BAR_DEFAULT - 40, GAME_WIDTH, HEIGHT_HINT_BAR_DEFAULT};
  if (iState == cStateMVPSelection) return {0, TOP_BAR_HEIGHT, GAME_WIDTH, kHeightMVP};
  return {0, SpriteMVPBadges::kY - HEIGHT_HINT_BAR_RESULTS - 160, GAME_WIDTH, HEIGHT_HINT_BAR_RESULTS};
}

}  // namespace spriteHintBar_cpp

TimerBar::TimerBar(ViewOfDraft* owner) : ViewOfDraft(owner) {
  addChild(m_bar = make<BarCountdown>(this, txman(), kWidth, kHeight));
  m_labelSeconds = addNumber(0, {kWidth + 10, -20, 130, kHeight + 40}, {84});
}

TimerBar::~TimerBar() = default;

void TimerBar::onDispose() {
  // The warning loops for ever, so without this it would go on sounding after the bar is gone.
  endBlink();
  ViewOfDraft::onDispose();
}

void TimerBar::update() {
  using namespace spriteHintBar_cpp;
  double dtickLeft = m_gamelogic->tickTurnTimeLeft();
  m_bar->setShare(m_gamelogic->pctTurnTimeLeft());
  // Rounding up shows 5 for 4200 ticks, and 0 only once the time is over.
  m_labelSeconds->setValue(std::clamp(std::ceil(dtickLeft / 1000), 0., 999.));
  // The exchange stands last, so the flag is set only when the other two conditions hold, and the
  // sound starts once. The bar then blinks until endBlink, even if the time left should grow
  // again.
  if (m_fArmed && dtickLeft < kDtickWarning && !std::exchange(m_fBlinking, true)) {
    m_sounds->chainSound(m_sounds->play(WARNING_START), WARNING_LOOP, SoundManager::kForEver);
  }
  // A period is 500 ticks, with the bar dim in the lower half: 4600 left gives a remainder of 100
  // and a dim bar, 4900 gives 400 and a full one.
  m_bar->setAlpha(m_fBlinking && std::fmod(dtickLeft, 2 * kDtickBlink) < kDtickBlink ? 0.35 : 1);
}

void TimerBar::endBlink() {
  // Nothing arms the bar again, so later updates move the time but start no new warning. The
  // closing sound is played only if a warning was on.
  m_fArmed = false;
  if (!std::exchange(m_fBlinking, false)) return;
  m_sounds->stop(WARNING_LOOP);
  m_sounds->play(WARNING_OFF);
}

SpriteHintBar::SpriteHintBar(ViewOfDraft* owner, Kstate iState)
    : ViewOfDraft(owner), m_iState(iState), m_rcBand(spriteHintBar_cpp::bandOf(iState)) {
  addQuad(m_rcBand, 0, 0.75);
  // The wait has just this line. Returning here leaves the timer and the button empty, which the
  // other methods rely on.
  if (iState > cStateMVPSelection) {
    addLine(Common::getString("main.standby"), m_rcBand, plain(100, kLightBlue));
    return;
  }
  // Measured from the band's middle, the hint runs from -170 to -40, the footer from there to 40,
  // and the timer starts at 80.
  Rect rcHint{600, m_rcBand.center().y - 170, GAME_WIDTH - 1200, 130};
  m_rcFooter = {rcHint.x, rcHint.bottom(), rcHint.width, 80};
  m_spriteTimerBar = addAt(make<TimerBar>(this), {(GAME_WIDTH - TimerBar::kWidth) / 2, m_rcFooter.bottom() + 40});
  if (iState == cStateDiscard) {
    m_labelHint = addLine(Common::getString("main.draftround"), rcHint, plain(100, kGreen));
    m_labelFooter = addLine(FString::Empty, m_rcFooter, plain(50, kYellow));
    m_buttonPowerup = addTextButton(Common::getString("powerup.extra_trade"), {2370, m_rcBand.y + 120, 460, 150},
                                    {this, &SpriteHintBar::useExtraTrade}, "btn_blue", 56);
    updateTrades();
  } else {
    m_labelHint = addLine(Common::getString("main.mvpround"), rcHint, plain(100, kLightBlue));
    m_labelFooter = addLine(Common::getString("main.mvpround_footer"), m_rcFooter, plain(50, kYellow));
    // While the grace period lasts, the timer is hidden. updateTimer passes over a hidden timer,
    // so no warning can start before showTimer.
    m_spriteTimerBar->setVisible(m_gamelogic->fMVPGracePeriodOver());
  }
  updateTimer();
}

SpriteHintBar::~SpriteHintBar() = default;

void SpriteHintBar::flyIn(int32_t dtickDelay) {
  setX(-GAME_WIDTH);
  moveTo(this, "x", 0, spriteHintBar_cpp::kDtickFly, dtickDelay);
}

void SpriteHintBar::flyOut() {
  endBlink();
  moveTo(this, "x", GAME_WIDTH, spriteHintBar_cpp::kDtickFly);
  after(this, spriteHintBar_cpp::kDtickFly, {this, &DisplayObject::removeFromParent, true});
}

void SpriteHintBar::updateTrades() {
  if (!m_buttonPowerup) return;
  setLine(m_labelFooter, Common::getString("main.draftround_footer", m_gamelogic->sync().cMaxDiscardable), m_rcFooter);
  m_buttonPowerup->setVisible(m_gamelogic->cExtraTrades() > 0);
}

void SpriteHintBar::useExtraTrade() {
  // The key for the extra trade comes here too, so the button's visibility is the test for both
  // ways: with no extra trade left, neither works.
  if (!m_buttonPowerup || !m_buttonPowerup->fVisible()) return;
  m_sounds->play(PROCEED_PROMPT);
  m_gamelogic->setPowerupUsed(KPowerup::kExtraTrade);
}

void SpriteHintBar::updateTimer() {
  if (m_spriteTimerBar && m_spriteTimerBar->fVisible()) m_spriteTimerBar->update();
}

void SpriteHintBar::showTimer() {
  if (m_spriteTimerBar) fadeIn(m_spriteTimerBar, 250);
}

void SpriteHintBar::endBlink() {
  if (m_spriteTimerBar) m_spriteTimerBar->endBlink();
}

void SpriteHintBar::expire() {
  takeAway(m_spriteTimerBar);
  // The MVP bar loses just its timer and keeps its text; the draft's bar is cleared for the
  // waiting line.
  if (m_iState != cStateDiscard) return;
  takeAway(m_buttonPowerup);
  takeAway(m_labelFooter);
  takeAway(m_labelHint);
  addLine(Common::getString("main.waiting"), m_rcBand, plain(100, kLightBlue));
}

SpriteMVPBadges::SpriteMVPBadges(ViewOfDraft* owner, const Callback<void(int32_t)>& functionTapped)
    : ViewOfDraft(owner), m_functionTapped(functionTapped) {
  using namespace spriteHintBar_cpp;
  for (int32_t icard = 0; Badge & badge : m_rgbadge) {
    Rect rc{xOfCard(icard) + (kWidthCard - kWidthBadge) / 2 - 10, kY, kWidthBadge, kHeightBadge};
    badge.armature =
        addAt(mkSpriteArmature("games/ferrowick_poker/animations/mvp_badge", "badge", "idle"), rc.center());
    badge.armature->setTouchable(false);
    // The small addition makes up for binary fractions: 100 * 0.29 comes out just below 29 and
    // would be cut to 28.
    auto percent = int32_t(std::floor(100 * m_gamelogic->pctMVPBonusForPosition(rgkpositionCardOrder[icard]) + 1e-6));
    badge.label = addLine(Common::getString("main.mvp_label", percent), {rc.x + 200, rc.y, rc.width - 230, rc.height},
                          {70, COLOR_MVP_LABEL_DESELECTED});
    // This invisible area is added after the picture and the label, so it lies over both and takes
    // the taps for the whole badge.
    Ref<glaze::Quad> area = addQuad(rc, 0, 0);
    area->setUseHandCursor(true);
    area->onTouch({this, &SpriteMVPBadges::onTouched, icard++});
  }
}

SpriteMVPBadges::~SpriteMVPBadges() = default;

void SpriteMVPBadges::onTouched(int32_t icard, glaze::TouchEvent& event) {
  if (getTap(event, event.currentTarget())) m_functionTapped(icard);
}

void SpriteMVPBadges::idle() {
  // With a card selected, the idle loop would replace the animation of its badge.
  if (fSlot(m_icardSelected)) return;
  for (Badge& badge : m_rgbadge) badge.armature->playLoop("idle");
}

void SpriteMVPBadges::select(int32_t icardSelected) {
  using namespace spriteHintBar_cpp;
  m_icardSelected = icardSelected;
  for (int32_t icard = 0; Badge & badge : m_rgbadge) {
    bool fSelected = icard++ == icardSelected;
    uint32_t color = fSelected ? COLOR_MVP_LABEL_SELECTED : COLOR_MVP_LABEL_DESELECTED;
    badge.label->setStyleText(badge.label->styleText()->clone().color(color).finish());
    // Each badge goes back to its idle pose first, so the one selected before loses its mark. With
    // -1 no index matches, and all stay that way.
    badge.armature->reset("idle");
    if (fSelected) badge.armature->play(this, "select");
  }
}

}  // namespace fivecarddraft
