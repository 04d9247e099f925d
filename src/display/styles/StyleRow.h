#pragma once

#include "base/Ref.h"

namespace display {

// A row of a table of styles. It is made when it is first used, and kept for the rest of the run, so it may be made
// from rows of any other table, and the order in which files are initialised doesn't matter. It converts to the style
// itself:
//
//   struct KstyleText {
//     static const StyleRow<StyleText> BodyLarge, MenuListItem;
//   };
//
//   constinit const StyleRow<StyleText> KstyleText::BodyLarge{[] { return StyleText::build().size(60).finish(); }},
//       KstyleText::MenuListItem{[] { return BodyLarge->clone().color(0x1E1E99).finish(); }};
template <class Style>
class StyleRow {
 public:
  constexpr explicit StyleRow(Ref<Style> (*make)()) : m_make(make) {}
  StyleRow(const StyleRow&) = delete;
  StyleRow& operator=(const StyleRow&) = delete;

  const Ref<Style>& ref() const {
    if (!m_style) m_style = new Ref<Style>(m_make());
    return *m_style;
  }
  operator const Ref<Style>&() const { return ref(); }
  Style* operator->() const { return ref().get(); }
  friend bool operator==(const Style* style, const StyleRow& row) { return style == row.ref().get(); }

 private:
  Ref<Style> (*const m_make)();
  mutable const Ref<Style>* m_style = nullptr;  // never freed: destructors at the program's end may still use it
};

}  // namespace display
