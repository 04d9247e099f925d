#pragma once

#include "display/scrollbars/StyleScrollbar.h"
#include "display/styles/Style.h"

namespace display {

class BuilderStyleDropdown;

struct FieldsDropdown {
  Ref<StyleButton> styleButton, styleValue;
  uint32_t colorListBackground = 0xFFFFFF;
  std::string txnameListBackground;
  std::shared_ptr<const SliceBase> sliceBackground;
  double marginValuesLeft = 0, marginValuesTop = 0, marginValuesRight = 0, marginValuesBottom = 0;
  bool fDropUp = false;
  Ref<StyleScrollbar> styleScrollbar;
};

// The look of drop-downs: the button, and the list that it opens.
class StyleDropdown : public Style<FieldsDropdown, BuilderStyleDropdown> {
 public:
  using Style::Style;

  const Ref<StyleButton>& styleButton() const { return m_fields.styleButton; }
  // The list's plain background; a background texture is tinted with it.
  uint32_t colorListBackground() const { return m_fields.colorListBackground; }
  const std::string& txnameListBackground() const { return m_fields.txnameListBackground; }
  const SliceBase* sliceBackground() const { return m_fields.sliceBackground.get(); }
  double marginValuesLeft() const { return m_fields.marginValuesLeft; }
  double marginValuesTop() const { return m_fields.marginValuesTop; }
  double marginValuesRight() const { return m_fields.marginValuesRight; }
  double marginValuesBottom() const { return m_fields.marginValuesBottom; }
  const Ref<StyleButton>& styleValue() const { return m_fields.styleValue; }
  bool fDropUp() const { return m_fields.fDropUp; }  // the list opens upward, the first value lowest
  // Used only by lists whose height is limited.
  const Ref<StyleScrollbar>& styleScrollbar() const { return m_fields.styleScrollbar; }
};

class BuilderStyleDropdown : public StyleBuilder<StyleDropdown, FieldsDropdown> {
 public:
  using Self = BuilderStyleDropdown;

  Self& styleButton(const Ref<StyleButton>& style) { return m_fields.styleButton = style, *this; }
  Self& colorListBackground(uint32_t color) { return m_fields.colorListBackground = color, *this; }
  Self& txnameListBackground(const std::string& txname) { return m_fields.txnameListBackground = txname, *this; }
  template <class Slice>
  Self& sliceBackground(const Slice& slice) {
    return m_fields.sliceBackground = std::make_shared<const Slice>(slice), *this;
  }
  Self& marginValuesLeft(double margin) { return m_fields.marginValuesLeft = margin, *this; }
  Self& marginValuesTop(double margin) { return m_fields.marginValuesTop = margin, *this; }
  Self& marginValuesRight(double margin) { return m_fields.marginValuesRight = margin, *this; }
  Self& marginValuesBottom(double margin) { return m_fields.marginValuesBottom = margin, *this; }
  Self& marginsValues(double left, double top, double right, double bottom) {
    return marginValuesLeft(left).marginValuesTop(top).marginValuesRight(right).marginValuesBottom(bottom);
  }
  Self& styleValue(const Ref<StyleButton>& style) { return m_fields.styleValue = style, *this; }
  Self& fDropUp(bool fDropUp) { return m_fields.fDropUp = fDropUp, *this; }
  Self& styleScrollbar(const Ref<StyleScrollbar>& style) { return m_fields.styleScrollbar = style, *this; }
};

}  // namespace display
