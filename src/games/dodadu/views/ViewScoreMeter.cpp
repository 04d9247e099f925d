/*
 * Draws a game's points as a column of two-layered blocks, and keeps it in step with the model.
 * Changes of the points or of the state lead to updateScore(), which only shows, hides or fades
 * layers that the constructor has made. Width is handled apart from that: setBlockWidth() is
 * called once at the start and then by the tween that a tap begins. Pointers exist only on the
 * player's own column, so the code that serves them loops over nothing elsewhere.
 */
#include "games/dodadu/views/ViewScoreMeter.h"

#include "display/currency/LabelCurrency.h"
#include "display/slicing_tiling/Slice.h"
#include "games/dodadu/mavs/MavGameState.h"
#include "rooms/social_rooms/views/ViewAvatar.h"
#include "services/tweening/Tweener.h"

namespace dodadu {
namespace viewScoreMeter_cpp {

using Assets = DodaduAssetManager;

constexpr double kWidthCollapsed = 109, kWidthExpanded = 400, kDyBlock = 25, kYTop = -32, kCap = 54;
constexpr double kAlphaUnbanked = 0.45;
constexpr uint32_t kColorGround = 0x3A2660;
constexpr int32_t kDtickWidening = 250;

double yOfBlock(int iblock) {
  // Block 0 is the lowest, at 25 * 49 - 32 = 1193, and block 49 is at -32.
  return kDyBlock * (ViewScoreMeter::NUM_BLOCKS - 1 - iblock) + kYTop;
}

}  // namespace viewScoreMeter_cpp

ViewScoreMeter::ViewScoreMeter(Autocleaner* owner, MavGameState* state, bool fMine)
    : ViewPanel(owner, DodaduAssetManager::kRegular), m_state(state) {
  using namespace viewScoreMeter_cpp;
  m_ground = addAt(mkQuad(1, 1, kColorGround), {0, kYTop});
  for (int iblock = 0; iblock < NUM_BLOCKS; ++iblock) {
    auto addLayer = [&](const char* name) {
      return addAt(mkSlice(Assets::tx(name), Slice3(kCap, kCap)), {0, yOfBlock(iblock)});
    };
    // Braces evaluate from left to right, so the empty layer is added first and lies beneath the
    // filled one.
    m_blocks.push_back({addLayer("icons/point_marker_unbanked"), addLayer("icons/point_marker_banked")});
  }
  setBlockWidth({}, kWidthCollapsed);
  setTouchable(fMine);
  if (fMine) addPointers();
  subscribe(state, state->prop_pointsBanked, {this, &ViewScoreMeter::updateScore}, true);
  subscribe(state, state->prop_pointsUnbankedDisplay, {this, &ViewScoreMeter::updateScore});
  subscribe(state, state->prop_uiState, {this, &ViewScoreMeter::updateScore});
}

void ViewScoreMeter::addPointers() {
  using namespace viewScoreMeter_cpp;
  std::string txnameStone = Assets::tx("icons/opponent_payout_stones_unbanked");
  for (const Milestone& milestone : PAYOUTS) {
    // A milestone of 1000 points belongs to block 1000 / 200 - 1 = 4, at 1093, so its pointer is
    // put at 1118.
    Point at{0, yOfBlock(milestone.points / POINTS_PER_BLOCK - 1) + kDyBlock};
    PayoutPointer pointer{addAt(make<ViewPanel>(this, Assets::kRegular), at),
                          addAt(make<ViewPanel>(this, Assets::kRegular), at)};
    pointer.collapsed->addAt(mkImage(txnameStone), {-43, -23});
    pointer.collapsed->addNumber(milestone.points, {-kWidthCollapsed - 190, -34, 180, 46},
                                 {38, Assets::kGold, Kalign::Right});
    pointer.expanded->addAt(mkImage(txnameStone), {-415, -30});
    pointer.payout = pointer.expanded->addAt(mkLabelCoin(0, styleOf({Assets::kSmall})), {-360, -30});
    pointer.expanded->setVisible(false);
    m_pointers.push_back(pointer);
  }
  setUseHandCursor(true);
  onTouch({this, &ViewScoreMeter::onTouched});
}

void ViewScoreMeter::updatePayouts(int32_t coinsBet) {
  // The pointers were made in the order of PAYOUTS, so one index serves both.
  for (std::size_t i = 0; i < m_pointers.size(); ++i) m_pointers[i].payout->setCoin(coinsBet * PAYOUTS[i].multiple);
}

void ViewScoreMeter::updateScore() {
  int banked = m_state->pointsBanked() / POINTS_PER_BLOCK;
  // The points are added before the division, so that remainders count. With 300 banked and 300 at
  // stake, block 0 is solid, and blocks 1 and 2 are faded over their empty layers.
  int total = (m_state->pointsBanked() + m_state->pointsAtStake()) / POINTS_PER_BLOCK;
  for (int iblock = 0; iblock < NUM_BLOCKS; ++iblock) {
    m_blocks[iblock].empty->setVisible(iblock >= banked);
    m_blocks[iblock].filled->setVisible(iblock < total);
    m_blocks[iblock].filled->setAlpha(iblock < banked ? 1 : viewScoreMeter_cpp::kAlphaUnbanked);
  }
}

void ViewScoreMeter::onTouched(glaze::TouchEvent& event) {
  using namespace viewScoreMeter_cpp;
  if (!getTap(event, this)) return;
  m_fCollapsed = !m_fCollapsed;
  for (PayoutPointer& pointer : m_pointers) {
    pointer.collapsed->setVisible(m_fCollapsed);
    pointer.expanded->setVisible(!m_fCollapsed);
  }
  // Two tweens must not set the width at once. The new one starts from the current width, so a tap
  // halfway turns back without a jump.
  if (m_tweener) m_tweener->dispose();
  m_tweener = mkTweener(this, kDtickWidening, &EasingCubic::easeOut)
                  ->setFunctionSetValue({this, &ViewScoreMeter::setBlockWidth})
                  ->tweenFromTo("blockWidth", m_blockWidth, m_fCollapsed ? kWidthCollapsed : kWidthExpanded)
                  ->start();
}

void ViewScoreMeter::setBlockWidth(std::string_view, double blockWidth) {
  m_blockWidth = blockWidth;
  for (PointBlock& block : m_blocks) {
    for (SpriteSlice* layer : {block.empty.get(), block.filled.get()}) {
      layer->setWidth(blockWidth);
      // The right edge stays at 0, so the column widens to the left.
      layer->setX(-blockWidth);
    }
  }
  m_ground->setSize(blockWidth, NUM_BLOCKS * viewScoreMeter_cpp::kDyBlock);
  m_ground->setX(-blockWidth);
}

}  // namespace dodadu
