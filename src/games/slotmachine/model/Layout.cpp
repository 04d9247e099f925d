/*
 * Computes where everything in a machine's room lies, once, in the constructor. The steps build on
 * each other: the reels decide where the cabinet and the deck are, the buttons are placed on the
 * deck, the numbers fit around the buttons and may move those for the bet, and the counter and
 * lamps take what is settled by then. The free functions measure inside one unscaled set of reels,
 * while rcReel() turns that into the room's coordinates with the set's scale and location.
 */
#include "games/slotmachine/model/Layout.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace slotmachine {
namespace layout_cpp {

constexpr double kGap = 12, kBetButton = 90, kPayTableButton = 180, kHeightNumber = 90, kLamp = 70;
constexpr double kRetentionIcon = 130;
// Above the reels are the back button, the title and the jackpot, below them the controls. Reels that would reach into
// either are made smaller.
constexpr double kTopOfReels = 240, kBottomOfReels = 1800, kMiddleOfHeader = 114;

Rect between(double left, double top, double right, double bottom) {
  return {left, top, right - left, bottom - top};
}

// The part of a number's box that isn't covered by obstacles on the same line.
Rect fitted(Rect box, std::initializer_list<Rect> obstacles) {
  double left = box.x, right = box.right();
  for (const Rect& obstacle : obstacles) {
    // Skips obstacles above or below the line. The caption under the number counts as part of it.
    if (obstacle.bottom() <= box.y || obstacle.y >= box.bottom() + Layout::heightCaption) continue;
    // An obstacle whose middle lies left of the box's first 100 units cuts the left side, any
    // other the right. For a box from 500 to 900, an obstacle from 450 to 540 has its middle at
    // 495, so the box starts at 552.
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
  // A reel with fewer cells is centred in the set's height: 3 cells of 100 in a height of 400
  // start at 50.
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
  int ccolumn = config.numReelSetsPerRow;
  // Each set has a frame of its own.
  double spacing = std::max(config.reelSetSpacing, 1.5 * widthCabinetFrame);
  // A row of sets becomes as wide as one unscaled set. With a width of 1000, 2 sets per row and a
  // spacing of 40, the scale is 0.48.
  scaleSet = (set.width - (ccolumn - 1) * spacing) / ccolumn / set.width;
  for (int iset = 0; iset < config.numReelSets; ++iset) {
    rglocationSet.push_back(config.locationReels + Point{iset % ccolumn * (set.width * scaleSet + spacing),
                                                         iset / ccolumn * (set.height * scaleSet + spacing)});
  }
  // Needs the scale and the locations set above, and has to be repeated once they change.
  rcReels = rcOfAllReels();
  double top = std::max(rcReels.y, kTopOfReels), bottom = std::min(rcReels.bottom(), kBottomOfReels);
  // Reels from 200 to 1900 are cut to 240 and 1800, which gives 1560 / 1700, about 0.92. Reels
  // within the limits keep a scale of 1.
  double scale = (bottom - top) / rcReels.height;
  for (Point& location : rglocationSet) {
    // Shrinks the distances from the top middle of all reels and puts that point in the middle of
    // the room, so the reels end up centred even at a scale of 1.
    location = Point{rcFrame.center().x, top} + (location - Point{rcReels.center().x, rcReels.y}) * scale;
  }
  scaleSet *= scale;
  rcReels = rcOfAllReels();
  rcCabinet = rcReels.grown(widthCabinetFrame, widthCabinetFrame);
  rcBackground = rcFrame.grown(-config.locationBackground.x, -config.locationBackground.y);
  // If the cabinet starts low enough, the title gets a wide strip of its own above it. Otherwise
  // it has to fit in the header, to the left of the jackpot.
  rcTitle = rcCabinet.y > 300 ? between(400, 190, 2480, rcCabinet.y - 2)
                              : between(200, kMiddleOfHeader - 62, 1030, rcCabinet.y - 2);
  rcSymbols = between(1860, 0, 2860, std::min(rcCabinet.y, 190.) - 2);
  rcDeck = between(0, rcReels.bottom() + 20, rcFrame.width, rcFrame.height);
}

void Layout::placeButtons() {
  using namespace layout_cpp;
  double top = rcDeck.y + kGap, bottom = rcFrame.height - kGap;
  rcSpin = between(config.locationBtnSpin.x, std::max(config.locationBtnSpin.y, top), rcFrame.width - kGap, bottom);
  // The button for auto-spin is smaller, and beside the other.
  double widthAuto = rcSpin.x - kGap - config.locationBtnAutoSpin.x;
  // The height is limited by the button's own width, by the room left on the deck and by 78% of
  // the spin button, with which it shares its middle line.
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
  // With buttons at 1900, a number that would start above 1967.5 moves up to their line at 1900,
  // and a lower one starts at 2002 or below. The numbers also join the buttons if there is no room
  // below them, which keeps the limits of the clamp in order.
  y = y < yBet + 0.75 * kBetButton || yBelow > yLowest ? yBet : std::clamp(y, yBelow, yLowest);
  // The exact comparison works because `y` was either assigned this very value or lies below the
  // buttons.
  if (y == yBet) {
    // Beside the number, they are as high as that and its caption.
    double side = kHeightNumber + heightCaption;
    // The down button keeps its right edge and the up button its left, so with the down button on
    // the left the space between them stays.
    rcBetDown = {rcBetDown.right() - side, y, side, side};
    rcBetUp = {rcBetUp.x, y, side, side};
  }
  auto onLine = [y](const DataTextField& field) { return Rect{field.box.x, y, field.box.width, kHeightNumber}; };
  // The order sets the priority: the winnings only give way to buttons, the bet also to the
  // winnings, and the bank to the bet.
  rcWinnings = fitted(onLine(config.dataWinnings), {rcBetDown, rcBetUp, rcAutoSpin});
  Rect rcBetween{rcBetDown.x, y, rcBetUp.right() - rcBetDown.x, kHeightNumber};
  rcBet = fitted(y == yBet ? rcBetween : onLine(config.dataBet), {rcBetDown, rcBetUp, rcWinnings});
  if (y != yBet) {
    // If the buttons are above the bet, they share its width.
    double width = (rcBet.width - kGap) / 2, height = std::min(y - kGap - yBet, kHeightNumber * 1.25);
    Rect left{rcBet.x, y - kGap - height, width, height}, right = left.moved(width + kGap, 0);
    // Keeps the buttons on the sides that the machine gave them.
    if (rcBetUp.x < rcBetDown.x) std::swap(left, right);
    rcBetDown = left;
    rcBetUp = right;
  }
  // Comes last because the bet buttons have only now reached their final places.
  rcBank = fitted(onLine(config.dataBank), {rcPayTable, rcBetDown, rcBetUp, rcBet});
}

void Layout::placeFreeSpins() {
  using namespace layout_cpp;
  // The counter takes the place of the auto-spin button, so it moves along with that.
  rcFreeSpinPlate = rcAutoSpin;
  rcSpins = rcFreeSpinPlate.grown(-0.1 * rcFreeSpinPlate.width, -0.24 * rcFreeSpinPlate.height)
                .moved(0, 0.15 * rcFreeSpinPlate.height);
}

// In a column between the reels' frame and the room's, below the sign that tells what they are for.
void Layout::placeLamps() {
  using namespace layout_cpp;
  int clamp = int(config.retentionMeterPoints.size());
  double x = (rcCabinet.right() + rcFrame.right()) / 2;
  rcRetentionIcon = {x - kRetentionIcon / 2, rcCabinet.y - kRetentionIcon / 2, kRetentionIcon, kRetentionIcon};
  // Only the number of meter points matters here, not where they lie. The lower bound of 1
  // prevents a division by zero on machines without a meter.
  double top = rcRetentionIcon.bottom() + kGap, step = (rcDeck.y - kGap - top) / std::max(clamp, 1);
  // Runs backwards, so the first lamp in the list is the lowest one.
  for (int i = clamp - 1; i >= 0; --i) rgrcLamp.push_back({x - kLamp / 2, top + i * step, kLamp, kLamp});
}

Rect Layout::rcOfAllReels() const {
  Rect all;
  for (int iset = 0; iset < config.numReelSets; ++iset) {
    // Unites the visible cells of the reels, so margins within `reelWidth` and `reelHeight` don't
    // count.
    for (int ireel = 0; ireel < kReels; ++ireel) all = all.united(rcReel(iset, ireel));
  }
  return all;
}

Rect Layout::rcReel(int iset, int ireel) const {
  // Scales before moving, because the set's location is already in the room's units.
  return Matrix::scaling(scaleSet, scaleSet)
      .apply(rcOfReel(config, ireel))
      .moved(rglocationSet[iset].x, rglocationSet[iset].y);
}

// What goes on for long doesn't begin among the numbers.
Point Layout::locationOf(const ParticleFamily& family, const DataParticle& particle) const {
  Point at = locationOf(particle);
  // As y grows downwards, the minimum lifts a low effect to the lower edge of the reels.
  return family.fLasts ? Point{at.x, std::min(at.y, rcReels.bottom())} : at;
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
      // Without an anchor the particle's own point counts.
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
      // With one picture at 0 and its twin at 2600 in a room of 2880, both get a width of 280.
      width = rcFrame.width - other.location.x - x;
    }
  }
  // Reaches down to the side pictures or the reels, whichever start lower.
  if (foreground.name == "foreground_top") return between(x, y, rcFrame.width, std::max(ySides, rcReels.y));
  if (foreground.name == "foreground_left") return between(x, y, rcReels.x, yBottom);
  // Starts at the reels' edge at the latest, so no gap opens beside them.
  if (foreground.name == "foreground_right") return between(std::min(x, rcReels.right()), y, rcFrame.width, yBottom);
  if (foreground.name == "foreground_bottom") return between(x, y, rcFrame.width, std::max(rcDeck.y, y) + 20);
  // Ornaments without a twin are 260 wide, or less where the room ends.
  return {x, y, std::min(width, rcFrame.width - x), 260};
}

}  // namespace slotmachine
