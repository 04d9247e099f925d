/*
 * Runs a machine's reels together and draws the wild reels, frames and pay lines over them. `spin`
 * starts the reels one after another, and `stopOn` later gives them the result with staggered
 * times. `advance` moves them in each frame and fires one trigger when a reel locks in and another
 * when all are at rest. The methods that show wins read the resting reels. `spin` removes their
 * marks, but a wild reel stays until `hideWildReel`.
 */
#include "games/slotmachine/views/SlotReels.h"

#include <algorithm>
#include <cmath>

#include "display/rigbone/SpriteArmature.h"
#include "display/slicing_tiling/Slice.h"
#include "display/texture_assets/ImageX.h"
#include "display/texture_assets/ManifestTexture.h"
#include "games/slotmachine/model/DataSpinResult.h"
#include "games/slotmachine/model/Layout.h"
#include "games/slotmachine/views/SlotReel.h"

namespace slotmachine {
namespace slotReels_cpp {

constexpr double kSecondsBetweenStarts = 0.06, kSecondsSuspense = 1, kSecondsQuick = 0.11, kSecondsBetweenQuick = 0.017;

Ref<glaze::Image> mkCentered(glaze::Texture* texture, Point center, uint32_t color) {
  auto image = make<glaze::Image>(texture);
  image->alignPivot();
  image->setPosition(center.x, center.y);
  image->setColor(color);
  return image;
}

}  // namespace slotReels_cpp

// A share up to 1 darkens the colour, and one from 1 to 2 lightens it towards white. With 1.12, a
// channel of 100 becomes 100 + 155 * 0.12, cut to 118. A share outside 0 to 2 would spill into
// other channels.
uint32_t shade(uint32_t color, double share) {
  uint32_t shaded = 0;
  for (int shift : {0, 8, 16}) {
    double channel = color >> shift & 255;
    shaded |= uint32_t(share <= 1 ? channel * share : channel + (255 - channel) * (share - 1)) << shift;
  }
  return shaded;
}

SlotReels::SlotReels(Autocleaner* owner, const ConfigSlotMachine& config, const std::string& txfolder)
    : SpriteView(owner),
      m_config(config),
      m_textureLine(mkTexture(kTxDefaults + "/ui/payline")),
      m_textureJoint(mkTexture(kTxDefaults + "/ui/payline_joint")) {
  auto place = [this](const Ref<DisplayObject>& dob, const Rect& rc) {
    dob->setPosition(rc.x, rc.y);
    addChild(dob);
  };
  for (int ireel = 0; ireel < kReels; ++ireel) {
    Rect rc = rcOfReel(config, ireel);
    if (config.hasReelBackground) {
      place(mkImage(txfolder + "/ui/reel_background", rc.width, rc.height), rc);
    } else {
      Ref<SpriteSlice> plate = mkSlice(kTxDefaults + "/ui/reel_plate", Slice3(300, 300, false), rc.width, rc.height);
      plate->setColor(shade(config.frameColor, 1.12));
      place(plate, rc);
    }
  }
  // The reels get a loop of their own, so that all backgrounds are added before them.
  for (int ireel = 0; ireel < kReels; ++ireel) {
    Rect rc = rcOfReel(config, ireel);
    Reel& reel = m_rgreel[ireel];
    // The shade lies behind the symbols and darkens only the background, as `SlotReel::highlight`
    // dims the symbols itself.
    place(reel.shade = mkQuad(rc.width, rc.height, 0, 0.65), rc);
    reel.shade->setVisible(false);
    place(reel.reel = make<SlotReel>(this, txman(), config, ireel, txfolder), rc);
    place(reel.glow = mkSlice(kTxDefaults + "/ui/reel_glow", Slice9(90, 90, 90, 90), rc.width, rc.height), rc);
    reel.glow->setVisible(false);
    // The animation is made for the configured wild reel, or for every reel if a machine with a
    // wild reel has several sets. Elsewhere `wild` stays null, which the other methods check.
    if (ireel != config.wildReel && (config.numReelSets == 1 || !config.hasWildReel())) continue;
    std::string txname = txfolder + "/animations/wildreel";
    addChild(reel.wild = mkSpriteArmature(txname, "Piece"));
    double width = ManifestTexture::getWidth(txname), height = ManifestTexture::getHeight(txname);
    reel.wild->setScaleX(rc.width / width);
    reel.wild->setScaleY(rc.height / height);
    reel.wild->setPosition(rc.center().x, rc.center().y);
    reel.wild->setClipRect(Rect{-width / 2, -height / 2, width, height});
    reel.wild->setVisible(false);
  }
  addChild(m_lines);
  setTouchable(false);
  onEnterFrame({this, &SlotReels::advance});
}

SlotReels::~SlotReels() = default;

void SlotReels::spin() {
  clearHighlights();
  m_second = 0;
  // No reel has locked in yet, so the next one in line for a glow is reel 0.
  m_ireelLockedIn = -1;
  m_fSpinning = true;
  m_fQuick = false;
  for (int ireel = 0; ireel < kReels; ++ireel) {
    m_rgreel[ireel].reel->start(ireel * slotReels_cpp::kSecondsBetweenStarts);
  }
}

void SlotReels::stopOn(const Board& board, Pace pace) {
  // `pace.first` counts from the start of the spin, but a reel counts from now: with 1 second, of
  // which 0.4 have passed, 0.6 are left. A reel needs at least the time of its landing.
  double seconds = std::max(pace.first - m_second, SlotReel::kSecondsLanding);
  int cscatter = 0, cbonus = 0;
  bool fSuspense = false;
  for (int ireel = 0; ireel < kReels; ++ireel, seconds += pace.between) {
    bool fHasBonus = std::ranges::count(m_config.positions[ireel], KposType::BonusGame, &ModelReelPosition::posType);
    // The counts cover only the reels to the left. Two scatters make every later reel exciting,
    // but two bonus symbols only those whose strip has another.
    m_rgreel[ireel].fAwaited = cscatter >= 2 || (cbonus >= 2 && fHasBonus);
    // The suspense is added once, but as `seconds` runs on, it delays all later reels too. If reel
    // 2 is awaited and would stop at 1.2 with 0.3 between reels, it stops at 2.2 and reel 3 at
    // 2.5.
    if (m_rgreel[ireel].fAwaited && !std::exchange(fSuspense, true)) seconds += slotReels_cpp::kSecondsSuspense;
    m_rgreel[ireel].reel->stopOn(board[ireel], seconds);
    cscatter += int(std::ranges::count(board[ireel], KposType::Scatter));
    cbonus += int(std::ranges::count(board[ireel], KposType::BonusGame));
  }
  // A quick stop requested before the result came found no times to shorten, so it is repeated
  // here.
  if (m_fQuick) forceQuickStop();
}

void SlotReels::forceQuickStop() {
  using namespace slotReels_cpp;
  m_fQuick = true;
  // `hurry` keeps the shorter time, so a reel that is about to stop isn't delayed.
  for (int ireel = 0; ireel < kReels; ++ireel)
    m_rgreel[ireel].reel->hurry(kSecondsQuick + ireel * kSecondsBetweenQuick);
}

void SlotReels::advance(double dsecond) {
  if (!m_fSpinning) return;
  m_second += dsecond;
  bool fAllAtRest = true;
  for (int ireel = 0; ireel < kReels; ++ireel) {
    Reel& reel = m_rgreel[ireel];
    if (reel.reel->advance(dsecond)) {
      m_ireelLockedIn = ireel;
      reel.fAwaited = false;
      triggers().fire(trig_lockIn);
    }
    // Only the reel after the last one that locked in can glow, so the glow passes from one
    // awaited reel to the next.
    reel.glow->setVisible(reel.fAwaited && ireel == m_ireelLockedIn + 1);
    reel.glow->setAlpha(0.8 + 0.2 * std::sin(m_second * 18));
    // A reel that has locked in still bounces, so the last trigger comes after the final bounce.
    fAllAtRest &= reel.reel->fAtRest();
  }
  if (!fAllAtRest) return;
  // The flag is cleared before the trigger fires. Otherwise a spin started by a listener would be
  // ended here.
  m_fSpinning = false;
  triggers().fire(trig_allStopped);
}

Board SlotReels::board() const {
  Board board;
  for (const Reel& reel : m_rgreel) {
    Column& column = board.emplace_back(reel.reel->column());
    // The reel underneath keeps its own symbols, so the wild one that covers it is reported
    // instead.
    if (reel.wild && reel.wild->fVisible()) std::ranges::fill(column, KposType::Wild);
  }
  return board;
}

void SlotReels::setFindPelloraAvailable(bool fAvailable) {
  for (Reel& reel : m_rgreel) reel.reel->fPelloraAvailable = fAvailable;
}

void SlotReels::showWildReel(int ireel, bool fArriving) {
  Reel& reel = m_rgreel[ireel];
  if (!reel.wild || reel.wild->fVisible()) return;
  reel.wild->setVisible(true);
  reel.wild->playAdvanced(this, fArriving ? "on" : "win", -1, -1, 1);
}

void SlotReels::animateWildReel() {
  for (Reel& reel : m_rgreel) {
    if (reel.wild && reel.wild->fVisible()) reel.wild->playAdvanced(this, "win", -1, -1, 1);
  }
}

void SlotReels::hideWildReel() {
  for (Reel& reel : m_rgreel) {
    if (reel.wild) reel.wild->setVisible(false);
  }
}

std::vector<Cell> SlotReels::cellsOf(int iline, int creel) const {
  std::vector<Cell> rgcell;
  for (int ireel = 0; ireel < creel; ++ireel) rgcell.push_back({ireel, m_config.paylines[iline][ireel]});
  return rgcell;
}

void SlotReels::highlight(const std::vector<Cell>& rgcell, bool fFramed) {
  unsigned rows[kReels] = {};
  // Each row has one bit, so a cell shared by several lines counts once. The rows 0 and 2 give 5.
  for (Cell cell : rgcell) rows[cell.ireel] |= 1u << cell.irow;
  for (int ireel = 0; ireel < kReels; ++ireel) {
    const Reel& reel = m_rgreel[ireel];
    // Reels without a marked cell are included, because a mask of 0 dims all their symbols.
    std::vector<Rect> pieces = reel.reel->highlight(rows[ireel]);
    reel.shade->setVisible(true);
    if (!fFramed || !rows[ireel]) continue;
    Rect rc = rcOfReel(m_config, ireel);
    if (reel.wild && reel.wild->fVisible()) pieces = {{0, 0, rc.width, rc.height}};
    for (const Rect& piece : pieces) addFrame(piece.moved(rc.x, rc.y), m_config.paylineColors[0]);
  }
}

void SlotReels::showWins(const DataSpinResult& result, int iset) {
  int cline = int(m_config.paylines.size());
  // Up to three winning lines are drawn. With more, the winning pieces are framed instead. The
  // number is that of all sets together.
  bool fLines = result.winningPaylines.size() <= 3;
  std::vector<Cell> rgcell;
  for (const DataPayline& line : result.winningPaylines) {
    if (line.id / cline != iset) continue;
    if (fLines) showPayline(line.id % cline);
    std::ranges::copy(cellsOf(line.id % cline, line.patternLength), back_inserter(rgcell));
  }
  for (const DataScatter& scatter : result.winningScatters) {
    // Scatters are marked with set 0 only.
    if (iset == 0) std::ranges::copy(scatter.positions, back_inserter(rgcell));
  }
  highlight(rgcell, !fLines);
}

void SlotReels::showPayline(int iline, int creelFramed) {
  using slotReels_cpp::mkCentered;
  uint32_t color = m_config.paylineColors[iline % m_config.paylineColors.size()];
  // Lines are shifted a little, so that those that share cells run side by side.
  double dy = creelFramed ? 0 : (iline % 7 - 3) * m_config.posHeight / 16;
  std::vector<Point> rgpoint;
  for (Cell cell : cellsOf(iline, kReels)) rgpoint.push_back(rcOfCell(m_config, cell).center() + Point{0, dy});

  Point half{m_config.posWidth / 2, 0};
  // Half a cell at either end takes the line to the outer edges of the first and last reels.
  addSegment(rgpoint.front() - half, rgpoint.front(), color);
  for (int ireel = 0; ireel < kReels; ++ireel) {
    addSegment(rgpoint[ireel], ireel + 1 < kReels ? rgpoint[ireel + 1] : rgpoint[ireel] + half, color);
  }
  for (int ireel = 0; ireel < kReels; ++ireel) {
    // The joints are added after all segments, so that they cover the places where these meet.
    m_lines->addChild(mkCentered(m_textureJoint, rgpoint[ireel], m_config.colorPaylineJoints ? color : 0xFFFFFF));
    if (ireel < creelFramed) addFrame(rcOfCell(m_config, {ireel, m_config.paylines[iline][ireel]}), color);
  }
}

void SlotReels::addFrame(const Rect& rc, uint32_t color) {
  Ref<SpriteSlice> frame = mkSlice(kTxDefaults + "/ui/payline_frame", Slice9(60, 60, 60, 60), rc.width, rc.height);
  frame->setPosition(rc.x, rc.y);
  frame->setColor(color);
  m_lines->addChild(frame);
}

void SlotReels::addSegment(Point from, Point to, uint32_t color) {
  Ref<glaze::Image> segment = slotReels_cpp::mkCentered(m_textureLine, (from + to) * 0.5, color);
  segment->setTexturePart({0.25, 0, 0.5, 1});
  segment->setWidth(std::hypot(to.x - from.x, to.y - from.y));
  // The image turns about its centre, which is halfway between the points, so its ends meet both.
  // From (0, 0) to (300, 400) it is 500 long.
  segment->setRotation(std::atan2(to.y - from.y, to.x - from.x));
  m_lines->addChild(segment);
}

// Wild reels are left as they are, so they stay in sight when the marks of a win are removed.
void SlotReels::clearHighlights() {
  m_lines->removeChildren(true);
  for (Reel& reel : m_rgreel) {
    reel.reel->clearHighlights();
    reel.shade->setVisible(false);
  }
}

}  // namespace slotmachine
