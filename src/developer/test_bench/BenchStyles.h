/*
 * Declares the named styles as static constants, whose definitions give each row the function that
 * builds its style.
 */
#pragma once

#include "display/buttons/StyleButton.h"
#include "display/dropdowns/StyleDropdown.h"
#include "display/styles/StyleRow.h"
#include "display/text_entry/StyleTextinput.h"

namespace developer {

// The looks that the sheets show, as dialogs have them.
struct BenchStyles {
  // Shortens the declarations here; the definitions spell the type out as StyleRow.
  template <class Style>
  using Row = StyleRow<Style>;

  static const Row<StyleText> Note;
  static const Row<StyleButton> Tab;
  static const Row<StyleButton> Primary, Secondary, Buy, Clear, Close, Help, Back;
  static const Row<StyleTextinput> Textinput, TextinputMultiline, TextinputReadonly;
  static const Row<StyleScrollbar> Scrollbar;
  static const Row<StyleDropdown> Dropdown, DropdownUp;
};

}  // namespace developer
