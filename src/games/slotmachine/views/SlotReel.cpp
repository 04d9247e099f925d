/*
 * Simulates one reel as a ring of cells along which a window moves. `start` sets it turning,
 * `stopOn` gives it a result and a time, and `advance`, called for each step, moves the position,
 * writes the result ahead of the window, lands and bounces. `show` then sets the images from the
 * position. Indices grow upwards but rows are counted from the top, which is why the two are
 * converted into each other throughout.
 */
#include "games/slotmachine/views/SlotReel.h"

#include <algorithm>
#include <cmath>

#include "base/Text.h"
#include "display/rigbone/SpriteArmature.h"
#include "display/texture_assets/Txman.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/skeleton/Armature.h"

namespace slotmachine {
namespace slotReel_cpp {

// Lengths are measured in cells.
constexpr double kSecondsPull = 0.13, kPull = 0.16, kSecondsRunUp = 0.1, kSpeed = 22;
constexpr double kSecondsBounce = 0.22, kBounce = 0.3;
constexpr uint32_t kDimmed = 0x606060;

// A merging symbol turns as single cells, and so does one that the configuration doesn't have. Any
// other takes its full height.
int rowsTurning(const ModelReelPosition* position) {
  return !position || position->fMerges() ? 1 : position->rows;
}

}  // namespace slotReel_cpp

SlotReel::SlotReel(Autocleaner* owner, Txman* txman, const ConfigSlotMachine& config, int ireel,
                   const std::string& txfolder)
    : SpriteX(owner, txman),
      m_config(config),
      m_strip(config.positions[ireel]),
      m_txfolder(txfolder),
      m_rows(config.numVisiblePositions[ireel]) {
  // `Ten` is loaded even if the machine lacks it, because it is the images' first texture and the
  // default of a tape slot.
  for (int i = 0; i < kCountKposType; ++i) {
    if (config.find(KposType(i)) || KposType(i) == KposType::Ten) loadPictures(KposType(i));
  }
  // There is one image more than there are rows, as a window between two cells shows a part of
  // both: with 3 rows and position 5.4, the cells 5 to 8 are in sight.
  for (int i = 0; i <= m_rows; ++i) {
    auto image = make<glaze::Image>(m_pictures[int(KposType::Ten)].still[0]);
    image->setWidth(config.posWidth);
    image->setHeight(config.posHeight);
    addChild(m_rgimage.emplace_back(image));
  }
  setClipRect(Rect{0, 0, config.posWidth, m_rows * config.posHeight});
  setTouchable(false);
  show();
}

void SlotReel::loadPictures(KposType kpos) {
  Pictures& pictures = m_pictures[int(kpos)];
  pictures.blurred = mkTexture(m_config.txnamePiece(kpos, true));
  const ModelReelPosition* position = m_config.find(kpos);
  // `still` has `kReels + 1` entries, so `maxNumPositions` mustn't exceed `kReels`.
  for (int rows = 0; rows <= (position && position->fMerges() ? m_config.maxNumPositions : 0); ++rows) {
    pictures.still[rows] = mkTexture(m_config.txnamePiece(kpos, false, rows));
    // This loads the piece's animation, so that it is there when the piece wins.
    txman()->buildArmature(text(m_txfolder, "/animations/pieces/", nameOf(kpos, rows)), "Piece");
  }
}

void SlotReel::start(double secondsDelay) {
  clearHighlights();
  m_phase = Phase::Turning;
  // The time starts below zero, and the reel stays in place until it reaches 0.
  m_second = -secondsDelay;
  m_secondsLeft.reset();
}

void SlotReel::stopOn(const Column& column, double seconds) {
  m_result = column;
  m_secondsLeft = seconds;
}

void SlotReel::hurry(double seconds) {
  // Before `stopOn` there is no time to shorten, so the call has no effect then.
  if (m_secondsLeft) m_secondsLeft = std::min(*m_secondsLeft, seconds);
}

bool SlotReel::advance(double dsecond) {
  using namespace slotReel_cpp;
  if (m_phase == Phase::Rest) return false;
  m_second += dsecond;
  // The countdown is lowered only at the end of the step, hence the subtraction here.
  if (m_phase == Phase::Turning && m_secondsLeft && *m_secondsLeft - dsecond <= kSecondsLanding) {
    writeResult();
    m_phase = Phase::Landing;
  }
  // This is tested after the phase may have changed, so a single long step can write the result
  // and lock in at once. The result is never skipped.
  bool fLocksIn = m_phase == Phase::Landing && *m_secondsLeft <= dsecond;
  if (fLocksIn) {
    m_phase = Phase::Bouncing;
    m_second = 0;
    m_position = m_indexRest;
    merge();
  } else if (m_phase == Phase::Landing) {
    // The step covers the same share of the way left as of the time left, so the reel arrives on
    // time at an even speed: with 4 cells and 0.2 seconds to go, a step of 0.05 moves it by 1
    // cell.
    m_position += (m_indexRest - m_position) * dsecond / *m_secondsLeft;
  } else if (m_phase == Phase::Bouncing) {
    double share = std::min(m_second / kSecondsBounce, 1.);
    // The root makes the reel rise fast and sink slowly. After a quarter of the time the sine is
    // already 1, and the reel is 0.3 * 0.75 = 0.225 cells past its rest.
    m_position = m_indexRest + kBounce * std::sin(M_PI * std::sqrt(share)) * (1 - share);
    if (share == 1) m_phase = Phase::Rest;
  } else if (m_second < kSecondsPull) {
    m_position = m_indexRest - kPull * std::sin(M_PI / 2 * std::max(m_second, 0.) / kSecondsPull);
  } else {
    // The speed grows from 0 to its full value during the run-up. A late frame counts as 0.1
    // seconds at most, which is 2.2 cells.
    m_position += kSpeed * std::min((m_second - kSecondsPull) / kSecondsRunUp, 1.) * std::min(dsecond, 0.1);
  }
  if (m_secondsLeft) *m_secondsLeft -= dsecond;
  show();
  return fLocksIn;
}

void SlotReel::writeByChance() {
  auto weightOf = [this](const ModelReelPosition& position) {
    // With a weight of 0 the symbol adds nothing to the sum, and the loop below passes over it.
    return position.posType == KposType::Pellora && !fPelloraAvailable ? 0 : position.weight;
  };
  int sum = 0;
  for (const ModelReelPosition& position : m_strip) sum += weightOf(position);
  // Draws by weight: with the weights 2, 3 and 5, a draw of 4 becomes 2 and then -1, which picks
  // the second position.
  int drawn = m_random.nextIntRange(sum);
  auto position = m_strip.begin();
  while ((drawn -= weightOf(*position)) >= 0) ++position;
  int rows = slotReel_cpp::rowsTurning(&*position);
  // The foot of a piece is written first, since it enters the window first.
  for (int irow = rows - 1; irow >= 0; --irow) slot(m_indexEnd++) = {position->posType, irow, rows};
}

// Writes the result on the tape. A run of one symbol consists of whole pieces, except where the window cuts them: a run
// at its top ends with the foot of a piece, and any other begins with a head.
void SlotReel::writeResult() {
  // The result goes beyond everything in sight. At position 10.4 with 3 rows, the cells 10 to 13
  // are visible and the result begins at 15, which leaves 14 for the cell below it.
  m_indexRest = int(std::floor(m_position)) + m_rows + 2;
  auto inRow = [this](int irow) -> Slot& { return slot(m_indexRest + m_rows - 1 - irow); };
  for (int first = 0, end = 0; first < m_rows; first = end) {
    while (end < m_rows && m_result[end] == m_result[first]) ++end;
    int rows = slotReel_cpp::rowsTurning(m_config.find(m_result[first]));
    // If a run at the top has 2 cells of a piece of 3 rows, `hidden` is 1 and the cells get the
    // piece's rows 1 and 2.
    int hidden = first == 0 ? (rows - (end - first) % rows) % rows : 0;
    for (int irow = first; irow < end; ++irow) inRow(irow) = {m_result[first], (irow - first + hidden) % rows, rows};
  }
  // The cells next to the window are visible when the reel bounces and is pulled back. They continue the pieces that
  // are cut.
  m_indexEnd = m_indexRest + m_rows;
  // With row 2 of a piece at the top, this adds its rows 1 and 0 above the window. With row 0 it
  // adds nothing.
  for (Slot above = inRow(0); above.irow-- > 0;) slot(m_indexEnd++) = above;
  Slot below = inRow(m_rows - 1);
  below.irow = (below.irow + 1) % below.rows;
  inRow(m_rows) = below;
}

// Turns each run of a merging symbol into one tall piece: three cells in a run become the rows 0
// to 2 of a piece of height 3. This relies on the result and the rest index of `writeResult`.
void SlotReel::merge() {
  for (int first = 0, end = 0; first < m_rows; first = end) {
    while (end < m_rows && m_result[end] == m_result[first]) ++end;
    const ModelReelPosition* position = m_config.find(m_result[first]);
    if (!position || !position->fMerges()) continue;
    for (int irow = first; irow < end; ++irow) {
      slot(m_indexRest + m_rows - 1 - irow) = {m_result[first], irow - first, end - first, true};
    }
  }
}

void SlotReel::show() {
  using namespace slotReel_cpp;
  int indexBottom = int(std::floor(m_position));
  while (m_indexEnd <= indexBottom + m_rows) writeByChance();
  bool fFast = m_phase == Phase::Landing || (m_phase == Phase::Turning && m_second > kSecondsPull + kSecondsRunUp);
  for (int i = 0; i <= m_rows; ++i) {
    const Slot& shown = slot(indexBottom + i);
    const Pictures& pictures = m_pictures[int(shown.kpos)];
    glaze::Image* image = m_rgimage[i];
    image->setTexture(shown.fMerged ? pictures.still[shown.rows] : fFast ? pictures.blurred : pictures.still[0]);
    // Row 1 of a piece of 3 rows shows the middle third of the picture.
    image->setTexturePart({0, double(shown.irow) / shown.rows, 1, 1. / shown.rows});
    image->setY((m_rows - 1 - i + m_position - indexBottom) * m_config.posHeight);
  }
}

Column SlotReel::column() const {
  Column column;
  for (int irow = 0; irow < m_rows; ++irow) column.push_back(slotInRow(irow).kpos);
  return column;
}

std::vector<Rect> SlotReel::highlight(unsigned rows) {
  std::vector<Rect> places;
  clearHighlights();
  for (int first = 0, end; first < m_rows; first = end) {
    const Slot& piece = slotInRow(first);
    // A piece that is cut at the top has fewer rows left: one of 3 rows that begins with its row 1
    // ends after 2 cells.
    end = std::min(first + piece.rows - piece.irow, m_rows);
    // One marked row is enough for the whole piece to play. For a piece in the rows 1 and 2, the
    // bits are shifted by 1 and masked with 3.
    bool fPlays = rows >> first & ((1u << (end - first)) - 1);
    for (int irow = first; irow < end; ++irow) {
      m_rgimage[m_rows - 1 - irow]->setColor(slotReel_cpp::kDimmed);
      m_rgimage[m_rows - 1 - irow]->setVisible(!fPlays);
    }
    if (!fPlays) continue;
    places.push_back({0, first * m_config.posHeight, m_config.posWidth, (end - first) * m_config.posHeight});
    std::string name = nameOf(piece.kpos, piece.fMerged ? piece.rows : 0);
    Ref<SpriteArmature> armature = mkSpriteArmature(text(m_txfolder, "/animations/pieces/", name), "Piece");
    // A machine may use another machine's art, which was made for cells of another size.
    const Rect& art = m_pictures[int(piece.kpos)].still[piece.fMerged ? piece.rows : 0]->frame();
    armature->setScaleX(m_config.posWidth / art.width);
    armature->setScaleY(piece.rows * m_config.posHeight / art.height);
    // This is the middle of the whole piece, even if the window cuts it: with 3 rows, of which 1
    // is hidden at the top, it is 0 - 1 + 1.5 = 0.5 cells down.
    armature->setPosition(m_config.posWidth / 2, (first - piece.irow + piece.rows / 2.) * m_config.posHeight);
    armature->playLoop("win");
    addChild(m_rgpiecePlaying.emplace_back(armature));
  }
  return places;
}

void SlotReel::clearHighlights() {
  for (const Ref<DisplayObject>& piece : std::exchange(m_rgpiecePlaying, {})) piece->removeFromParent(true);
  for (glaze::Image* image : m_rgimage) {
    image->setColor(0xFFFFFF);
    image->setVisible(true);
  }
}

}  // namespace slotmachine
