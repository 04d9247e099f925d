/*
 * Shows part of a content by shifting it against the scroll position and clipping it to the
 * window. The position lives in the scroller, which the touch areas, the wheel and the bar act on;
 * updateClip listens to it and moves the content. The constructor makes the bar before the
 * background, because the background is sized to the room that the bar leaves.
 */
#include "display/scrolling/SpriteScrollable.h"

#include "core/debugging/Output.h"
#include "display/scrollbars/Scrollbar.h"
#include "display/scrolling/ScrollerDob.h"
#include "display/texture_assets/Txman.h"

namespace display {

SpriteScrollable::SpriteScrollable(Autocleaner* autocleaner, bool fVert, double width, double height,
                                   const Ref<StyleScrollbar>& styleScrollbar, double duContent,
                                   Container* spriteContent)
    : m_owner(autocleaner, this),
      m_width(width),
      m_height(height),
      m_spriteContent(spriteContent ? Ref<Container>(spriteContent) : make<Container>()),
      m_scroller(make<ScrollerDob>(autocleaner, fVert, fVert ? height : width, duContent)) {
  addChild(m_spriteContent);
  if (styleScrollbar) {
    m_txmanScrollbar = make<Txman>(autocleaner);
    m_scrollbar = make<Scrollbar>(autocleaner, m_txmanScrollbar, styleScrollbar, fVert, fVert ? height : width);
    (fVert ? width : height) -= duScrollbar();
    // The parameter has just lost the bar's thickness, so this puts the bar right next to the
    // content's room. m_width and m_height keep the full size.
    m_scrollbar->setPosition(fVert ? width : 0, fVert ? 0 : height);
    addChild(m_scrollbar);
    m_scroller->setScrollbar(m_scrollbar);
  }
  m_background = make<glaze::Quad>(width, height, 0, 0);
  // Index 0 puts it behind the content and the bar, so it doesn't cover them.
  addChildAt(m_background, 0);
  // Called once right away, so that the content is clipped before anything scrolls.
  listenToScroll({this, &SpriteScrollable::updateClip}, true);
  addTouchArea(m_background);
  addTouchArea(m_spriteContent);
}

void SpriteScrollable::onDispose() {
  Container::onDispose();
  m_scroller->dispose();
  if (m_txmanScrollbar) m_txmanScrollbar->dispose();
  m_owner.leave();
}

double SpriteScrollable::duContent() const {
  return m_scroller->duContent();
}

void SpriteScrollable::setDuContent(double duContent) {
  m_scroller->duContent(duContent);
}

double SpriteScrollable::uScroll() const {
  return m_scroller->uScroll();
}

double SpriteScrollable::duScrollbar() const {
  Assert::check(bool(m_scrollbar), "duScrollbar is not valid if styleScrollbar was not specified.");
  if (!m_scrollbar) return 0;
  return m_scroller->fVert ? m_scrollbar->width() : m_scrollbar->height();
}

void SpriteScrollable::listenToScroll(const Callback<void()>& functionListener, bool fFireListener) {
  m_scroller->listeners().add(m_scroller->prop_uScroll, this, functionListener, fFireListener);
}

void SpriteScrollable::addTouchArea(DisplayObject* dob) {
  m_scroller->addTouchArea(dob);
}

void SpriteScrollable::updateClip() {
  Point at = m_scroller->fVert ? Point{0, uScroll()} : Point{uScroll(), 0};
  m_spriteContent->setPosition(-at.x, -at.y);
  // The clip is in the content's own coordinates: at 300 on a vertical view, the content lies at
  // -300 and its clip begins at 300.
  m_spriteContent->setClipRect(Rect{at.x, at.y, m_width, m_height});
}

}  // namespace display
