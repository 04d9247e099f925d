/*
 * Builds a scrolling list from a background, a content container, a scroller and a Lazyscroll that
 * is given the content, the scroller and the style's grid measures. Sizes flow one way: margins,
 * widened by the scroll bar, decide the content's size, and that gives the scroller its visible
 * length. The constructor and `resize` both follow this order. The entries themselves are reached
 * through the Lazyscroll.
 */
#include "display/lazy_list/ListboxLazy.h"

#include "core/debugging/Output.h"
#include "display/lazy_list/LazyconSprite.h"
#include "display/scrollbars/Scrollbar.h"
#include "display/scrolling/ScrollerDob.h"
#include "display/texture_assets/Txman.h"
#include "platform/glaze/Shapes.h"

namespace display {

// With one entry in a row the grid spacing is not needed, so 1 and 0 pass, while 3 and 0 are
// reported. The style is still built after the report.
StyleListbox::StyleListbox(const FieldsListbox& fields) : Style(fields) {
  if (fields.crocoGrid != 1 && fields.duGridSpacing <= 0) {
    Output::error(this, "Invalid grid spacing: crocoGrid: ", fields.crocoGrid,
                  " duGridSpacing: ", fields.duGridSpacing);
  }
}

// The list has a background even if that is invisible: it takes the touches between the entries.
ListboxLazy::ListboxLazy(Autocleaner* autocleanerParent, const Ref<StyleListbox>& style, double width, double height,
                         int32_t cimageToStore)
    : SpriteContentContainer(make<glaze::Quad>(width, height, style->colorBackground(), style->alphaBackground()).get(),
                             make<LazyconSprite>().get(), width, height, style->marginLeft(), style->marginTop(),
                             style->marginRight(), style->marginBottom()),
      m_style(style),
      m_autoclean(autocleanerParent, this),
      m_content(static_cast<LazyconSprite*>(dobContent())) {
  bool fVert = style->fVert();
  if (style->styleScrollbar()) {
    m_txmanScrollbar = make<Txman>(this);
    m_scrollbar = make<Scrollbar>(this, m_txmanScrollbar.get(), style->styleScrollbar(), fVert, fVert ? height : width);
    // The bar takes its thickness out of the content: in a vertical list 220 wide with a bar of 20
    // and no margins, entries get 200. This must come before the scroller and the content are
    // sized below, as both read the result.
    setMargins(marginLeft(), marginTop(), marginRight() + (fVert ? m_scrollbar->width() : 0),
               marginBottom() + (fVert ? 0 : m_scrollbar->height()));
  }
  m_scroller = make<ScrollerDob>(this, fVert, fVert ? heightContent() : widthContent(), 0);
  m_content->resize(widthContent(), heightContent());
  m_lazyscroll = make<Lazyscroll>(this, m_content, m_scroller, cimageToStore,
                                  LazyscrollGrid{.crocoGrid = style->crocoGrid(),
                                                 .duGridSpacing = int32_t(style->duGridSpacing()),
                                                 .duLeadingEdge = style->duLeadingEdge(),
                                                 .duMainSpacing = style->duMainSpacing()});
  if (m_scrollbar) {
    placeScrollbar();
    addChild(m_scrollbar);
    m_scroller->setScrollbar(m_scrollbar);
  }
  m_scroller->addTouchArea(dobFrame());
  m_scroller->addTouchArea(m_content);
}

// What the list owns is disposed first, while the list's parts still stand.
void ListboxLazy::onDispose() {
  m_lazyscroll->dispose();
  SpriteContentContainer::onDispose();
  m_autoclean.dispose(this);
}

void ListboxLazy::placeScrollbar() {
  if (!m_scrollbar) return;
  if (m_style->fVert()) {
    // The bar lies along the far edge of the whole list, outside the content's margins.
    m_scrollbar->setX(width() - m_scrollbar->width());
    m_scrollbar->setHeight(height());
  } else {
    m_scrollbar->setY(height() - m_scrollbar->height());
    m_scrollbar->setWidth(width());
  }
}

void ListboxLazy::setFEnableUserScrolling(bool fEnable) {
  m_scroller->fEnableUserScrolling(fEnable);
  if (m_scrollbar) m_scrollbar->setVisible(fEnable);
}

void ListboxLazy::resize(double width, double height, bool fPinOppositeEdge) {
  if (width == this->width() && height == this->height()) return;
  // Taken while the old size still holds. Scrolled to 100 with 200 visible, the end is 300; pinned
  // at a new visible length of 150, the scroll position becomes 150, and otherwise it stays 100.
  double uEnd = m_scroller->uScroll() + m_scroller->duVisible();
  setWidth(width);
  setHeight(height);
  m_scroller->duVisible(m_style->fVert() ? heightContent() : widthContent());
  m_content->resize(widthContent(), heightContent());
  m_scroller->uScroll(fPinOppositeEdge ? uEnd - m_scroller->duVisible() : m_scroller->uScroll());
  placeScrollbar();
}

void ListboxLazy::resizeContentWidth(double width) {
  // Goes through a copy, so the loop holds even if a new width leads to a change of the list.
  // Entries without a picture get the width too, for when theirs is made.
  for (const Ref<LazyimgDob>& lazyimg : rglazyimg().vectorClone()) {
    lazyimg->width(width);
    if (lazyimg->dob()) lazyimg->dob()->setWidth(width);
  }
}

const std::optional<Rect>& ListboxLazy::rcClipOverride() const {
  return m_content->rcClipOverride();
}

void ListboxLazy::setRcClipOverride(const std::optional<Rect>& rcClip) {
  m_content->setRcClipOverride(rcClip);
}

void ListboxLazy::checkSimple(double width, double height, bool fCreateDob) {
  Assert::check(width > 0, "Must provide a width");
  Assert::check(height > 0, "Must provide a height");
  Assert::check(fCreateDob, "Must provide functionCreateDob");
}

}  // namespace display
