/*
 * Draws the panels beside the cards: the queue of balls, the board of numbers, the list of winners
 * and the power meter. The first three are told what to show by their callers, through
 * `addBingball`, `light` and `updateWinners`. The meter instead listens to its `MavPowerups` and
 * redraws itself on each change, and its taps and switch go back there as commands.
 */
#include "games/bingo/hall/views/GamePanels.h"

#include <algorithm>

#include "platform/glaze/Shapes.h"
#include "services/tweening/Tweener.h"

namespace bingo::hall {
namespace gamePanels_cpp {

constexpr std::size_t kBallsShown = 6;
// Older balls stand at `kDyNewest` plus a multiple of `kDyOlder`: the second ball at 90 + 195 =
// 285, the third at 480, the sixth at 1,065.
constexpr double kScaleOlder = 0.55, kDyOlder = 195, kDyNewest = 90;
constexpr Rect kRcFill{88, 34, 79, 325};
// The bubble ends where the toasts begin.
constexpr Rect kRcBubble{-2070, 405, 1470, 190};

}  // namespace gamePanels_cpp

void SpriteBallQueue::addBingball(Bingval bingval) {
  using namespace gamePanels_cpp;
  Ref<SpriteBingo> ball = addPart({-450, 0});
  ball->addPictureAt(text("ball_", bingval.letter()), {});
  ball->addNumber(bingval.v, {-120, -50, 240, 150}, {130, kColorInk, Kalign::Center, Kalign::Center, Ktypeface::AHDN});
  ball->setRotation(-3);
  // The newest ball is at index 0, so the one to drop is at the back.
  m_rgball.push_front(ball);
  if (m_rgball.size() > kBallsShown) {
    takeAway(m_rgball.back());
    m_rgball.pop_back();
  }
  // Each ball has moved up one index, so they all get a new target. Only index 0 has full size and
  // stands at the top.
  for (std::size_t i = 0; i < m_rgball.size(); ++i) {
    double scale = i ? kScaleOlder : 1;
    tween(m_rgball[i], 500, &EasingCubic::easeOut)
        ->tweenTo("x", 0)
        ->tweenTo("y", i ? kDyNewest + double(i) * kDyOlder : 0)
        ->tweenTo("rotation", 0)
        ->tweenTo("scaleX", scale)
        ->tweenTo("scaleY", scale)
        ->start();
  }
}

SpriteNumberBoard::SpriteNumberBoard(SpriteBingo* parent, Point size) : SpriteBingo(parent), m_size(size) {
  addChild(mkQuad(size.x, size.y, 0, 0.55));
  // Added before the labels, so that the lights lie beneath the numbers.
  m_lights = addPart({});
  // Letters take 82 % of a row's height but stop at 44: rows of 50 give 41, rows of 60 would give
  // 49.2 and get 44.
  double sizeLetters = std::min(44., rcOf(0, 0).height * 0.82);
  for (int32_t iCol = 0; iCol < DIMENSION; ++iCol) {
    addText(FS(text("BINGO"[iCol])), rcOf(iCol, 0), {sizeLetters, kColorGold});
    for (int32_t iRow = 1; iRow <= Bingval::kPerColumn; ++iRow) {
      // Labels are stored column by column, which puts number v at index v - 1. `light` relies on
      // this order.
      m_rglabel.push_back(addNumber(iCol * Bingval::kPerColumn + iRow, rcOf(iCol, iRow),
                                    {sizeLetters, 0xFFFFFF, Kalign::Center, Kalign::Center, Ktypeface::AHDN}));
      m_rglabel.back()->setAlpha(0.4);
    }
  }
}

// Row 0 holds the letters, hence one row more than a column has numbers.
Rect SpriteNumberBoard::rcOf(int32_t iCol, int32_t iRow) const {
  double width = m_size.x / DIMENSION, height = m_size.y / (Bingval::kPerColumn + 1);
  return {iCol * width, iRow * height, width, height};
}

void SpriteNumberBoard::light(Bingval bingval) {
  // For 32, (32 - 1) % 15 + 1 gives row 2, below the letter and 31. The number must lie in 1 to
  // 75, as it also indexes the labels.
  Rect rc = rcOf(bingval.iCol(), (bingval.v - 1) % Bingval::kPerColumn + 1).grown(-3, -3);
  m_lights->addAt(mkQuad(rc.width, rc.height, 0xD9532A), {rc.x, rc.y});
  m_rglabel[bingval.v - 1]->setAlpha(1);
}

SpriteGameScreenWinners::SpriteGameScreenWinners(SpriteBingo* parent, int32_t crow)
    : SpriteBingo(parent), m_crow(crow) {
  addText(LS("qy.bingo.winners"), {0, 0, kSizeRow.x, 70}, {56, kColorGold});
  for (int32_t irow = 0; irow < crow; ++irow)
    addPicture("winner_bg", {0, 75 + irow * kSizeRow.y, kSizeRow.x, kSizeRow.y - 8});
}

void SpriteGameScreenWinners::updateWinners(const std::vector<Bingplayer>& winners) {
  // Stores the new count and compares the old one. The rows are rebuilt only when the number of
  // winners changes, so a list of equal length with other entries isn't redrawn.
  if (std::exchange(m_cwinnerShown, winners.size()) == winners.size()) return;
  takeAway(m_rows);
  m_rows = addPart({0, 75});
  // Skips the earliest winners when there are too many: with seven winners and five rows, i runs
  // from 2 to 6 while `irow` runs from 0 to 4.
  for (int32_t irow = 0, i = std::max(0, int32_t(winners.size()) - m_crow); i < std::ssize(winners); ++irow, ++i) {
    double y = irow * kSizeRow.y;
    m_rows->addNumber(winners[i].place, {4, y, 70, 104}, {54, kColorGold});
    m_rows->addPart<SpritePlayer>({0, y}, winners[i].userid, Rect{76, 4, 76, 96}, Rect{165, 0, 245, 104},
                                  plain(48, 0xFFFFFF, Kalign::Left));
  }
}

SpritePowerupMeter::SpritePowerupMeter(SpriteBingo* parent, MavPowerups* mav) : SpriteBingo(parent), m_mav(mav) {
  using namespace gamePanels_cpp;
  addPicture("powerup_meter_bubble_large", kRcBubble);
  m_labelBubble =
      addText({}, {kRcBubble.x + 50, kRcBubble.y + 10, 920, kRcBubble.height - 20}, plain(48, kColorInk, Kalign::Left));
  m_buttonManual = addKey("button", {kRcBubble.right() - 470, kRcBubble.y + 28, 380, 134},
                          {mav, &MavPowerups::command_toggleManual}, {}, {52});

  addKey("powerup_meter", kRcMeter, {this, &SpritePowerupMeter::onTapped});
  m_fill = addPictureAt("powerup_meter_fill", {kRcFill.center().x, kRcFill.bottom()});
  // With the pivot at the bottom, scaling in y makes the fill rise from the foot of the tube.
  m_fill->alignPivot(0.5, 1);
  m_fill->setScaleY(0);
  // The seat outlives the icons that `update` swaps in it, so the animations are put on the seat.
  m_seat = addPart(kAtSeat);

  mav->changed.add({this, &SpritePowerupMeter::update});
  update();
}

// The order of the checks matters: a locked power-up is reported as claimed before readiness is
// looked at, and a description replaces both.
FString SpritePowerupMeter::stBubble() const {
  Kpowerups kpowerup = m_mav->getCurrentPowerup();
  if (kpowerup == Kpowerups::NoPowerup) return LS("qy.bingo.meter_buy");
  if (m_fDescribing || !m_mav->fOfUse()) return fstDescription(kpowerup);
  return LS(m_mav->fLocked()  ? "qy.bingo.meter_claimed"
            : m_mav->fReady() ? "qy.bingo.meter_full"
                              : "qy.bingo.meter_filling",
            fstName(kpowerup));
}

void SpritePowerupMeter::update() {
  if (fDisposed()) return;
  // A change ends a description that the player had opened, so that the bubble shows the new
  // state.
  m_fDescribing = false;
  m_labelBubble->setSt(stBubble());
  m_buttonManual->setSt(MavPowerups::fManualPowerups() ? LS("qy.bingo.use_by_hand") : LS("qy.bingo.use_auto"));
  // A locked meter is drawn full, whatever the percentage. The cast keeps the division from
  // rounding down to 0.
  double share = m_mav->fLocked() ? 1 : m_mav->targetPercent() / double(MavPowerups::kFull);
  tween(m_fill, 400, &EasingSine::easeOut)->tweenTo("scaleY", share)->start();

  takeAway(m_icon);
  if (std::string name = getIconImageSt(m_mav->getCurrentPowerup()); !name.empty())
    m_icon = m_seat->addPictureAt(name, {}, 0.68);
  m_mav->fReady() ? throb(m_seat, 1.2) : popIn(m_seat, m_seat->scaleX());
}

// A tap claims when the meter is ready; otherwise it switches the bubble between state and
// description.
void SpritePowerupMeter::onTapped() {
  if (m_mav->fReady()) return m_mav->command_claim();
  m_fDescribing = !m_fDescribing;
  m_labelBubble->setSt(stBubble());
}

}  // namespace bingo::hall
