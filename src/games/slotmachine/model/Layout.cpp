#include "games/slotmachine/model/Layout.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace slotmachine {
namespace layout_cpp {

constexpr double kGap = 12, kBetButton = 90, kPayTableButton = 180, kHeightNumber = 90, kLamp = 70;
// The lowest point of the reels. If they would reach further down, they are made smaller.
constexpr double kBottomOfReels = 1850;

Rect between(double left, double top, double right, double bottom) {
  return {left, top, right - left, bottom - top};
}

// The part of a number's box that isn't covered by obstacles on the same line.
Rect fitted(Rect box, std::initializer_list<Rect> obstacles) {
  double left = box.x, right = box.right();
  for (const Rect& obstacle : obstacles) {
    if (obstacle.bottom() <= box.y || obstacle.y >= box.bottom() + Layout::heightCaption) continue;
    if (obstacle.center().x < box.x + 100) {
      left = std::max(left, obstacle.right() + kGap);
    } else {
      right = std::min(right, obstacle.x - kGap);
    }
  }
  return between(left, box.y, right, box.bottom());
}

}  // namespace layout_cpp

Rect rcOfSet(const ConfigSlotMachine& config) {
  return {0, 0, kReels * config.reelWidth + (kReels - 1) * config.reelSpacing, config.reelHeight};
}

Rect rcOfReel(const ConfigSlotMachine& config, int ireel) {
  double height = config.numVisiblePositions[ireel] * config.posHeight;
  return {ireel * (config.reelWidth + config.reelSpacing) + (config.reelWidth - config.posWidth) / 2,
          (config.reelHeight - height) / 2, config.posWidth, height};
}

Rect rcOfCell(const ConfigSlotMachine& config, Cell cell) {
  Rect rc = rcOfReel(config, cell.ireel);
  return {rc.x, rc.y + cell.irow * config.posHeight, rc.width, config.posHeight};
}

Layout::Layout(const ConfigSlotMachine& config) : config(config) {
  placeReels();
  placeButtons();
  placeNumbers();
  placeFreeSpins();
  placeLamps();
}

void Layout::placeReels() {
  using namespace layout_cpp;
  Rect set = rcOfSet(config);
  Point corner = config.locationReels;
  int ccolumn = config.numReelSetsPerRow;
  // Each set has a frame of its own.
  double spacing = std::max(config.reelSetSpacing, 1.5 * widthCabinetFrame);
  scaleSet = (set.width - (ccolumn - 1) * spacing) / ccolumn / set.width;
  if (double reach = (set.height + config.maxNumPositions * config.posHeight) / 2; corner.y + reach > kBottomOfReels) {
    corner.y += 40;
    scaleSet = (kBottomOfReels - 50 - corner.y) / reach;
    corner.x += set.width * (1 - scaleSet) / 2;
  }
  for (int iset = 0; iset < config.numReelSets; ++iset) {
    rglocationSet.push_back(corner + Point{iset % ccolumn * (set.width * scaleSet + spacing),
                                           iset / ccolumn * (set.height * scaleSet + spacing)});
    for (int ireel = 0; ireel < kReels; ++ireel) rcReels = rcReels.united(rcReel(iset, ireel));
  }
  rcCabinet = rcReels.grown(widthCabinetFrame, widthCabinetFrame);
  rcBackground = rcFrame.grown(-config.locationBackground.x, -config.locationBackground.y);
  rcTitle =
      rcReels.y > 300 ? between(400, 110, 2480, rcReels.y - 40) : between(200, 4, 1030, std::min(rcReels.y - 2, 150.));
  rcDeck = between(0, rcReels.bottom() + 20, rcFrame.width, rcFrame.height);
}

void Layout::placeButtons() {
  using namespace layout_cpp;
  double top = rcDeck.y + kGap, bottom = rcFrame.height - kGap;
  rcSpin = between(config.locationBtnSpin.x, std::max(config.locationBtnSpin.y, top), rcFrame.width - kGap, bottom);
  // The button for auto-spin is smaller, and beside the other.
  double widthAuto = rcSpin.x - kGap - config.locationBtnAutoSpin.x;
  double heightAuto =
      std::min({widthAuto, bottom - std::max(config.locationBtnAutoSpin.y, top) - kGap, rcSpin.height * 0.78});
  rcAutoSpin = {config.locationBtnAutoSpin.x, rcSpin.center().y - heightAuto / 2, widthAuto, heightAuto};
  double yBet = std::max(config.locationBtnBetDown.y, top + kGap);
  rcBetDown = {config.locationBtnBetDown.x, yBet, kBetButton, kBetButton};
  rcBetUp = {config.locationBtnBetUp.x, yBet, kBetButton, kBetButton};
  rcPayTable = {std::max(config.locationBtnPayTable.x, kGap),
                std::clamp(config.locationBtnPayTable.y, top + kGap, bottom - kPayTableButton), kPayTableButton,
                kPayTableButton};
}

// Places the amounts on one line: that of the bet buttons, or below them.
void Layout::placeNumbers() {
  using namespace layout_cpp;
  double yBet = rcBetDown.y, yBelow = rcBetDown.bottom() + kGap,
         yLowest = rcFrame.height - kGap - heightCaption - kHeightNumber;
  double y = config.dataBet.box.center().y - kHeightNumber / 2;
  y = y < yBet + 0.75 * kBetButton || yBelow > yLowest ? yBet : std::clamp(y, yBelow, yLowest);
  auto onLine = [y](const DataTextField& field) { return Rect{field.box.x, y, field.box.width, kHeightNumber}; };
  rcWinnings = fitted(onLine(config.dataWinnings), {rcBetDown, rcBetUp, rcAutoSpin});
  Rect rcBetButtons = rcBetDown.united(rcBetUp);
  rcBet = fitted(y == yBet ? rcBetButtons : onLine(config.dataBet), {rcBetDown, rcBetUp, rcWinnings});
  if (y != yBet) {
    // If the buttons are above the bet, they share its width.
    double width = (rcBet.width - kGap) / 2, height = std::min(y - kGap - yBet, kHeightNumber * 1.25);
    Rect left{rcBet.x, y - kGap - height, width, height}, right = left.moved(width + kGap, 0);
    if (rcBetUp.x < rcBetDown.x) std::swap(left, right);
    rcBetDown = left;
    rcBetUp = right;
  }
  rcBank = fitted(onLine(config.dataBank), {rcPayTable, rcBetDown, rcBetUp, rcBet});
}

void Layout::placeFreeSpins() {
  using namespace layout_cpp;
  rcFreeSpinPlate = config.dataSpins.box.center().x < rcSpin.x ? rcAutoSpin : rcSpin;
  rcFreeSpinOverlay =
      between(config.locationFreeSpinOverlay.x, config.locationFreeSpinOverlay.y, rcFrame.width, rcFrame.height)
          .united(rcFreeSpinPlate);
  rcSpins = rcFreeSpinPlate.grown(-0.1 * rcFreeSpinPlate.width, -0.24 * rcFreeSpinPlate.height)
                .moved(0, 0.15 * rcFreeSpinPlate.height);
}

// Places the lamps of the retention meter, which is moved up until it doesn't touch the buttons.
void Layout::placeLamps() {
  using namespace layout_cpp;
  const std::vector<Point>& points = config.retentionMeterPoints;
  for (auto point = points.rbegin(); point != points.rend(); ++point) {
    double lift = std::max(points.back().y + kLamp - (rcDeck.y + kGap), 0.);
    rgrcLamp.push_back({point->x - kGap, point->y - lift, kLamp, kLamp});
  }
}

Rect Layout::rcReel(int iset, int ireel) const {
  return Matrix::scaling(scaleSet, scaleSet)
      .apply(rcOfReel(config, ireel))
      .moved(rglocationSet[iset].x, rglocationSet[iset].y);
}

Point Layout::locationOf(const DataParticle& particle) const {
  using enum KparticleLoc;
  Point center = rcReels.center();
  switch (particle.xy) {
    case ReelsCenter:
      return center;
    case ReelsTopCenter:
      return {center.x, rcReels.y};
    case ReelsBottomCenter:
      return {center.x, rcReels.bottom()};
    case ReelsBottomLeft:
      return {rcReels.x, rcReels.bottom()};
    case ReelsBottomRight:
      return {rcReels.right(), rcReels.bottom()};
    case ReelsLeft:
      return {rcReels.x, center.y};
    case ReelsRight:
      return {rcReels.right(), center.y};
    case FrameTop:
      return {rcFrame.center().x, 0};
    case FrameBottom:
      return {rcFrame.center().x, rcFrame.height};
    case ButtonSpin:
      return rcSpin.center();
    case ButtonAutoSpin:
      return rcAutoSpin.center();
    case FreeSpinCounter:
      return rcSpins.center();
    default:
      return particle.location;
  }
}

// The box of a foreground picture. The four sides extend to the reels or to the next side. All other pictures are small
// ornaments.
Rect Layout::rcOf(const DataUiElement& foreground) const {
  using layout_cpp::between;
  auto [x, y] = foreground.location;
  double ySides = rcReels.y, yBottom = rcDeck.y, width = 260;
  for (const DataUiElement& other : config.foregroundElements) {
    if (other.name == "foreground_left") ySides = other.location.y;
    if (other.name == "foreground_bottom") yBottom = other.location.y;
    // A picture and its mirrored twin have the same distance from their edges.
    if (other.name == foreground.name && other.fMirrored != foreground.fMirrored) {
      width = rcFrame.width - other.location.x - x;
    }
  }
  if (foreground.name == "foreground_top") return between(x, y, rcFrame.width, std::max(ySides, rcReels.y));
  if (foreground.name == "foreground_left") return between(x, y, rcReels.x, yBottom);
  if (foreground.name == "foreground_right") return between(x, y, rcFrame.width, yBottom);
  if (foreground.name == "foreground_bottom") return between(x, y, rcFrame.width, std::max(rcDeck.y, y) + 20);
  return {x, y, std::min(width, rcFrame.width - x), 260};
}

}  // namespace slotmachine
