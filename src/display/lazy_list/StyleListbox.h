/*
 * Describes a list's looks and measures as one set of plain fields, which the builder fills in and
 * the finished style hands out through getters. The style has no setters, so changes are made on a
 * builder before the style is finished.
 */
#pragma once

#include "display/scrollbars/StyleScrollbar.h"
#include "display/styles/Style.h"

namespace display {

// Declared ahead because StyleListbox names it as a template argument, while the builder in turn
// needs StyleListbox.
class BuilderStyleListbox;

// The defaults give a vertical list with one entry in a row and no spacing. Raising `crocoGrid`
// calls for a positive `duGridSpacing` as well, or the style's constructor reports an error.
struct FieldsListbox {
  bool fVert = true;
  double marginLeft = 0, marginTop = 0, marginRight = 0, marginBottom = 0;
  uint32_t colorBackground = 0;
  double alphaBackground = 1;
  int32_t crocoGrid = 1;
  // The two spacings are measured differently. `duGridSpacing` goes from start to start and
  // includes the entry: 60 puts three entries at 0, 60 and 120. `duMainSpacing` is the gap alone:
  // with 10, rows of 100 start 110 apart.
  double duGridSpacing = 0, duMainSpacing = 0, duLeadingEdge = 0;
  Ref<StyleScrollbar> styleScrollbar;
};

// How a list looks and how its entries lie.
class StyleListbox : public Style<FieldsListbox, BuilderStyleListbox> {
 public:
  explicit StyleListbox(const FieldsListbox& fields);

  bool fVert() const { return m_fields.fVert; }
  double marginLeft() const { return m_fields.marginLeft; }
  double marginTop() const { return m_fields.marginTop; }
  double marginRight() const { return m_fields.marginRight; }
  double marginBottom() const { return m_fields.marginBottom; }
  uint32_t colorBackground() const { return m_fields.colorBackground; }
  double alphaBackground() const { return m_fields.alphaBackground; }
  int32_t crocoGrid() const { return m_fields.crocoGrid; }                               // entries in a row
  double duGridSpacing() const { return m_fields.duGridSpacing; }                        // from one of them to the next
  double duMainSpacing() const { return m_fields.duMainSpacing; }                        // between rows
  double duLeadingEdge() const { return m_fields.duLeadingEdge; }                        // before the first
  const Ref<StyleScrollbar>& styleScrollbar() const { return m_fields.styleScrollbar; }  // none: no scroll bar
};

class BuilderStyleListbox : public StyleBuilder<StyleListbox, FieldsListbox> {
 public:
  using Self = BuilderStyleListbox;

  // The comma runs the assignment first and then yields the builder, so calls can be chained; the
  // other setters work the same way.
  Self& fVert(bool fVert) { return m_fields.fVert = fVert, *this; }
  Self& marginLeft(double margin) { return m_fields.marginLeft = margin, *this; }
  Self& marginTop(double margin) { return m_fields.marginTop = margin, *this; }
  Self& marginRight(double margin) { return m_fields.marginRight = margin, *this; }
  Self& marginBottom(double margin) { return m_fields.marginBottom = margin, *this; }
  Self& margins(double left, double top, double right, double bottom) {
    return marginLeft(left).marginTop(top).marginRight(right).marginBottom(bottom);
  }
  Self& colorBackground(uint32_t color) { return m_fields.colorBackground = color, *this; }
  Self& alphaBackground(double alpha) { return m_fields.alphaBackground = alpha, *this; }
  Self& crocoGrid(int32_t croco) { return m_fields.crocoGrid = croco, *this; }
  Self& duGridSpacing(double du) { return m_fields.duGridSpacing = du, *this; }
  Self& duMainSpacing(double du) { return m_fields.duMainSpacing = du, *this; }
  Self& duLeadingEdge(double du) { return m_fields.duLeadingEdge = du, *this; }
  Self& styleScrollbar(const Ref<StyleScrollbar>& style) { return m_fields.styleScrollbar = style, *this; }
};

}  // namespace display
