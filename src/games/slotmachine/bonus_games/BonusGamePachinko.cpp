/*
 * Drops balls through a field of pegs so that each lands on a prize that was fixed before it fell.
 * `updateAndReset` builds the field from `m_bins`, and `move`, reached by a touch or from the base
 * class, takes the next prize, chooses a bin for it and works out the ball's whole path at once.
 * `advance` then runs on each frame: it swings the chute, carries the balls along their paths and
 * hands the finished ones to `land`, which shows the prize and ends the move with `award`. The
 * settings have to arrive before the first field is built, because pegs, bins and paths share one
 * column grid.
 */
#include "games/slotmachine/bonus_games/BonusGamePachinko.h"

#include <algorithm>
#include <cmath>

#include "core/helpers/PRandom.h"
#include "games/slotmachine/views/LabelSlotWinnings.h"
#include "platform/formats/Json.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/Touch.h"
#include "services/loading/Qloadmgr.h"
#include "services/tweening/Tweener.h"

namespace slotmachine {
namespace bonusGamePachinko_cpp {

// In each row, a ball moves half a column to one side.
constexpr int kRows = 8, kBallsMost = 20;
constexpr double kWidth = 2430, kYChute = 500, kYPegs = 720, kBetweenRows = 130, kYBins = 1820, kAbovePeg = 62;
constexpr double kHopsPerSecond = 4.5;

}  // namespace bonusGamePachinko_cpp

BonusGamePachinko::BonusGamePachinko(Autocleaner* owner, const Setup& setup)
    : BonusGame(owner, setup, LS("qy.slotmachine.bonusgame.drop"), bonusGamePachinko_cpp::kBallsMost) {
  // The settings and the frame handler can both call back before a game has been set up, so
  // `onSettings` and `advance` each check for that.
  Qloadmgr::addFile(setup.urlConfig, {this, &BonusGamePachinko::onSettings});
  onEnterFrame({this, &BonusGamePachinko::advance});
}

BonusGamePachinko::~BonusGamePachinko() = default;

// Reads the bins' prizes. Without settings the bins are blank, but the balls still show what they win.
void BonusGamePachinko::onSettings(const platform::Json& json) {
  // A ball needs a neighbouring column to step to, hence at least two bins. Once a field exists
  // its pegs and labels are laid out for the old bins, so late settings are ignored.
  if (json["bins"].count() < 2 || m_field) return;
  m_bins.clear();
  for (const platform::Json& bin : json["bins"].elements()) m_bins.push_back(bin.number());
}

void BonusGamePachinko::loadTextures() {
  for (const char* name : {"chute", "ball", "peg", "bin"}) texture(name);
}

double BonusGamePachinko::xOf(double column) const {
  // Columns count from 0, and halves lie between two bins. With 9 bins a column is 2430 / 9 = 270
  // wide, so column 0 is at x 360 and column 8 at 2520.
  return 1440 + ((column + 0.5) / m_bins.size() - 0.5) * bonusGamePachinko_cpp::kWidth;
}

void BonusGamePachinko::updateAndReset(Container* field) {
  using namespace bonusGamePachinko_cpp;
  m_field = field;
  field->addChild(mkQuad(2880, 2160, 0, 0));
  field->setUseHandCursor(true);
  field->onTouch({this, &BonusGamePachinko::onTouched});
  int cbin = int(m_bins.size());
  for (int irow = 0; irow < kRows; ++irow) {
    // Odd rows are shifted by half a column and have one peg less: with 9 bins, 9 pegs and 8 pegs
    // by turns.
    for (double column = irow % 2 * 0.5; column <= cbin - 1; ++column) {
      field->addChild(mkCentered("peg", {xOf(column), kYPegs + irow * kBetweenRows}));
    }
  }
  for (int ibin = 0; ibin < cbin; ++ibin) {
    Ref<glaze::Image> bin = mkCentered("bin", {xOf(ibin), kYBins});
    bin->setWidth(kWidth / cbin);
    field->addChild(bin);
    // A prize of 0 stands for an unknown one, so the bin stays blank.
    if (!m_bins[ibin]) continue;
    auto label = make<LabelSlotWinnings>(this, txman(), nullptr, styleOfNumbers(KfontSlot::Number, 64),
                                         bin->getBounds().grown(-28, 0).moved(0, 20));
    label->setValue(m_bins[ibin] * betPerLine());
    field->addChild(label);
  }
  field->addChild(m_chute = mkCentered("chute", {1440, kYChute}));
}

void BonusGamePachinko::onTouched(glaze::TouchEvent& event) {
  if (event.getTouch(m_field, glaze::TouchPhase::Began)) move();
}

void BonusGamePachinko::move() {
  using namespace bonusGamePachinko_cpp;
  std::optional<double> prize = takePrize();
  if (!prize) return;
  // The target is the bin with the closest prize, and if there are several of these, the one nearest to the chute.
  int cbin = int(m_bins.size()), target = 0;
  auto distance = [&](int ibin) {
    // Pairs compare by their first value, then by the second. Blank bins all differ from the prize
    // by the same amount, so the nearest bin wins. With a bet of 5, a prize of 400 goes to a bin
    // of 80, since 80 * 5 = 400.
    return std::pair(std::abs(m_bins[ibin] * betPerLine() - *prize), std::abs(xOf(ibin) - m_chute->x()));
  };
  for (int ibin = 1; ibin < cbin; ++ibin) {
    if (distance(ibin) < distance(target)) target = ibin;
  }
  double column = std::round((m_chute->x() - xOf(0)) / (xOf(1) - xOf(0)));
  // Eight half steps cover at most four columns, so a ball that starts farther from its target
  // begins at a nearer peg.
  column = std::clamp(column, target - kRows / 2., target + kRows / 2.);

  Ball& ball = m_balls.emplace_back(mkCentered("ball"), std::vector<Point>{{m_chute->x(), kYChute}}, *prize);
  for (int irow = 0; irow < kRows; ++irow) {
    ball.path.push_back({xOf(column), kYPegs + irow * kBetweenRows - kAbovePeg});
    double step = randomFraction() < 0.5 ? -0.5 : 0.5, next = column + step;
    // A step is turned round if it would leave the field or put the target out of reach of the
    // rows that remain. After the last row the permitted distance is 0, so the ball ends exactly
    // above its bin.
    bool fLost = next < 0 || next > cbin - 1 || std::abs(next - target) > (kRows - 1 - irow) / 2.;
    column += fLost ? -step : step;
  }
  ball.path.push_back({xOf(target), kYBins - 60});
  m_field->addChild(ball.image);
  // Puts the new ball at the chute at once; with no time passed, nothing else moves.
  advance(0);
}

void BonusGamePachinko::advance(double dsecond) {
  using namespace bonusGamePachinko_cpp;
  if (!m_chute) return;
  // The sine takes the chute from the first bin's middle to the last one's and back in about 5.7
  // seconds.
  m_chute->setX(1440 + (xOf(0) - 1440) * std::sin((m_second += dsecond) * 1.1));
  for (auto ball = m_balls.begin(); ball != m_balls.end();) {
    ball->hops += kHopsPerSecond * dsecond;
    std::size_t ihop = std::size_t(ball->hops);
    // A path has 10 points and so 9 hops, which take 2 seconds. This check also keeps `ihop + 1`
    // within the path below.
    if (ihop + 1 >= ball->path.size()) {
      land(*ball);
      ball = m_balls.erase(ball);
      continue;
    }
    double share = ball->hops - ihop, lift = ihop == 0 ? 0 : 110;
    Point from = ball->path[ihop], way = ball->path[ihop + 1] - from;
    // The squared share makes the fall speed up. The lift adds a bounce off the peg, 27.5 at the
    // middle of a hop; the first hop has none, as the ball just drops from the chute.
    ball->image->setPosition(from.x + way.x * share, from.y + way.y * share * share - lift * share * (1 - share));
    ++ball;
  }
}

void BonusGamePachinko::land(const Ball& ball) {
  ball.image->removeFromParent(true);
  Ref<DisplayObject> label = mkPrize(ball.prize);
  label->setPosition(ball.path.back().x, ball.path.back().y);
  m_field->addChild(label);
  popIn(label);
  mkTweener(label, 1400, &EasingSine::easeIn)->tweenTo("y", label->y() - 260)->tweenTo("alpha", 0)->start();
  award(ball.prize);
}

}  // namespace slotmachine
