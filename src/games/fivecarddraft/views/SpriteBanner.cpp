/*
 * Lays out a banner at its resting place and animates it from there. sweepIn moves each part off
 * to one side and lets it slide back, and playIntro adds the drift, the sounds and the shrinking,
 * all timed from the moment of the call.
 */
#include "games/fivecarddraft/views/SpriteBanner.h"

#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "services/tweening/Tweener.h"

namespace fivecarddraft {

SpriteBanner::SpriteBanner(ViewOfDraft* owner, const FString& stBanner, const FString& stSecondary, uint32_t color,
                           double size)
    : ViewOfDraft(owner) {
  setTouchable(false);
  m_quad = addQuad({0, kY, GAME_WIDTH, kHeight}, kWhite);
  m_ribbon = addRibbon("dlg_ribbon_jackpot", kY + 20);
  // Two lines share the inner height of 280, with 140 each; a single line gets all of it.
  Rect box{300, kY + 30, GAME_WIDTH - 600, (kHeight - 60) / (stSecondary ? 2 : 1)};
  m_rglabel.push_back(addLine(stBanner, box, plain(size, color)));
  if (stSecondary) m_rglabel.push_back(addLine(stSecondary, box.moved(0, box.height), plain(size, color)));
}

SpriteBanner::~SpriteBanner() = default;

void SpriteBanner::sweepIn() {
  auto sweep = [this](DisplayObject* dob, double xFrom, int32_t dtickDelay) {
    // The resting place has to be read before the part is moved away.
    double x = dob->x();
    dob->setX(xFrom);
    moveTo(dob, "x", x, 150, dtickDelay);
  };
  sweep(m_ribbon, GAME_WIDTH, 500);
  sweep(m_quad, -GAME_WIDTH, 600);
  // The lines arrive last, at 800 + 150 = 950, which is kDtickSweep. Change both together, since
  // playIntro starts the drift at that time.
  for (Label* label : m_rglabel) sweep(label, GAME_WIDTH, 800);
}

void SpriteBanner::playIntro(Point atEnd, const Callback<void()>& functionComplete) {
  constexpr int32_t kDtickDrift = 2200, kDtickShrink = 200;
  auto playStart = [](SoundManager* sounds) {
    if (!sounds->isPlaying(START_GAME)) sounds->play(START_GAME);
  };
  for (Label* label : m_rglabel) {
    // These targets are worked out before sweepIn, while the labels are still at rest. Afterwards
    // x would be the starting point at the screen's edge.
    mkTweener(label, kDtickDrift)->tweenTo("x", label->x() - 200)->setDelay(kDtickSweep)->start(false);
  }
  sweepIn();
  m_sounds->play(GAMESTART_BANNER_SWEEP);
  after(this, 500, {m_sounds.get(), playStart});
  // Shrinking begins at 3150 and functionComplete follows at 3350.
  after(this, kDtickSweep + kDtickDrift, {this, &SpriteBanner::shrinkAway, atEnd});
  after(this, kDtickSweep + kDtickDrift + kDtickShrink, functionComplete);
}

void SpriteBanner::shrinkAway(Point atEnd) {
  m_sounds->play(GAMESTART_BANNER_DISAPPEAR);
  for (int ichild = 0; ichild < cchild(); ++ichild) {
    if (childAt(ichild) != m_rglabel.front().get()) fadeOut(childAt(ichild), 200);
  }
  mkTweener(m_rglabel.front(), 200)
      ->tweenTo("x", atEnd.x)
      ->tweenTo("y", atEnd.y)
      ->tweenTo("scaleX", 0.5)
      ->tweenTo("scaleY", 0.5)
      ->start();
}

Ref<SpriteBanner> mkNewSeriesCard(ViewOfDraft* owner) {
  constexpr double kY = SpriteBanner::kY;
  auto card = make<SpriteBanner>(owner, Common::getString("main.new_series"), FString(), kWhite, 150);
  Ref<ImageX> logo = card->addPicture("game_logo", {GAME_WIDTH / 2, kY});
  logo->alignPivot();
  Ref<ImageX> mascot = card->addPicture("mascot_point-pose_sm", {0, kY - 36});
  // Mirroring makes the picture extend to the left of its x, so it is moved right by its own width
  // to fill the same space.
  mascot->setX(mascot->width());
  mascot->setScaleX(-1);
  // This puts the banner's lower edge at kYOwnTray + 150.
  card->setY(kYOwnTray + 150 - kY - SpriteBanner::kHeight);
  return card;
}

}  // namespace fivecarddraft
