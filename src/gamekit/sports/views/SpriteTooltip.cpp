#include "gamekit/sports/views/SpriteTooltip.h"

#include <numbers>

#include "display/layout/Layr.h"
#include "display/slicing_tiling/Slice.h"
#include "display/text_rendering/Label.h"
#include "display/texture_assets/ImageX.h"
#include "gamekit/sports/views/SportsViews.h"
#include "platform/glaze/Touch.h"

namespace gamekit {

namespace spriteTooltip_cpp {

constexpr double kMargin = 50;
constexpr double kOverlap = 8;  // how far the body overlaps the tail
constexpr double kFreeAtTheRight = 200;

}  // namespace spriteTooltip_cpp

SpriteTooltip::SpriteTooltip(Autocleaner* autocleanerParent, const FString& stContents,
                             const Callback<void()>& functionClose, bool fPreventAccidentalClick, const Look& look,
                             Align align)
    : SpriteView(autocleanerParent),
      m_functionClose(functionClose),
      m_widthGame(look.widthGame),
      m_heightGame(look.heightGame),
      m_align(align) {
  using spriteTooltip_cpp::kMargin;
  bool fMultiline = stContents.toString().find('\n') != std::string::npos;
  auto style = look.styletextBase->clone().color(0x824800).ktextfit(fMultiline ? Ktextfit::None : Ktextfit::Wrap);
  m_label = fMultiline ? mkLabel(stContents, style.finish(), widthMax - 2 * kMargin)
                       : mkLabelEven(*this, stContents, style.finish(), widthMax - 2 * kMargin);
  m_label->setTouchable(false);
  addChild(m_body = mkSlice(look.txnameBody, Slice9(20, 20, 20, 20), widthMax, m_label->height() + 2 * kMargin));
  addChild(m_tail = mkImage(look.txnameTail));
  m_tail->alignPivot();
  m_tail->setTouchable(false);
  addChild(m_label);
  if (fPreventAccidentalClick) addChild(mkQuad(m_widthGame, m_heightGame, 0, 0));
  onTouch({this, &SpriteTooltip::onTouched});
}

void SpriteTooltip::positionAt(const DisplayObject* dobTarget) {
  using namespace spriteTooltip_cpp;
  Rect target = dobTarget->getBounds(parent());
  bool fAbove = m_align == Align::Above || (m_align == Align::Default && target.y > m_heightGame - target.y);
  double dxTail = m_tail->width() / 2, dyTail = m_tail->height() / 2;

  m_tail->setRotation(fAbove ? 0 : std::numbers::pi);
  m_tail->setPosition(target.center().x, fAbove ? target.y - dyTail : target.y + target.height + dyTail);
  m_body->setX(m_tail->x() - dxTail - kMargin);
  if (m_body->x() + widthMax >= m_widthGame - kFreeAtTheRight) m_body->setX(m_tail->x() + dxTail + kMargin - widthMax);
  m_body->setY(fAbove ? m_tail->y() - dyTail + kOverlap - m_body->height() : m_tail->y() + dyTail - kOverlap);
  Layr::centerXY(m_body, m_label);
}

void SpriteTooltip::onTouched(glaze::TouchEvent& event) {
  if (event.getTouch(this, glaze::TouchPhase::Ended)) m_functionClose();
}

}  // namespace gamekit
