#pragma once

#include "display/buttons/StyleButton.h"
#include "display/styles/Style.h"

namespace display {

class BuilderStyleScrollbar;

struct FieldsScrollbar {
  Ref<StyleButton> styleGutterVert, styleThumbVert, styleGutterHorz, styleThumbHorz;
  bool fAutoHide = true;
  int32_t dtickTouchFadeDelay = 1000;
};

// The look of scroll bars: a gutter and a thumb for each direction that is used. The gutter's margins keep the thumb
// off its ends.
class StyleScrollbar : public Style<FieldsScrollbar, BuilderStyleScrollbar> {
 public:
  using Style::Style;

  const Ref<StyleButton>& styleGutter(bool fVert) const {
    return fVert ? m_fields.styleGutterVert : m_fields.styleGutterHorz;
  }
  const Ref<StyleButton>& styleThumb(bool fVert) const {
    return fVert ? m_fields.styleThumbVert : m_fields.styleThumbHorz;
  }
  bool fAutoHide() const { return m_fields.fAutoHide; }  // whether the bar disappears when there is nothing to scroll
  // How long the thumb stays visible after it was moved, on touch displays.
  int32_t dtickTouchFadeDelay() const { return m_fields.dtickTouchFadeDelay; }
};

class BuilderStyleScrollbar : public StyleBuilder<StyleScrollbar, FieldsScrollbar> {
 public:
  using Self = BuilderStyleScrollbar;

  Self& styleGutterVert(const Ref<StyleButton>& style) { return m_fields.styleGutterVert = style, *this; }
  Self& styleThumbVert(const Ref<StyleButton>& style) { return m_fields.styleThumbVert = style, *this; }
  Self& styleGutterHorz(const Ref<StyleButton>& style) { return m_fields.styleGutterHorz = style, *this; }
  Self& styleThumbHorz(const Ref<StyleButton>& style) { return m_fields.styleThumbHorz = style, *this; }
  Self& fAutoHide(bool fAutoHide) { return m_fields.fAutoHide = fAutoHide, *this; }
  Self& dtickTouchFadeDelay(int32_t dtick) { return m_fields.dtickTouchFadeDelay = dtick, *this; }
};

}  // namespace display
