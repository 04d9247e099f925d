#pragma once

#include "app/model_view/ViewTabs.h"
#include "display/buttons/StyleButton.h"
#include "display/checkboxes/Checkbox.h"
#include "display/dialogs/StyleDialog.h"
#include "display/scrollbars/StyleScrollbar.h"
#include "display/styles/StyleRow.h"

namespace profile {

using namespace app;

// They need the manifest "profile".
struct KstyleProfile {
  static const StyleRow<StyleDialog> styleDialogProfileShell;
  // Square, with an icon above a text; and one with a text alone that lets the page shine through.
  static const StyleRow<StyleButton> styleButton, styleButtonClear;
  // Shows only under the mouse.
  static const StyleRow<StyleButton> styleButtonBare;
  static const StyleRow<StyleCheckbox> styleCheckboxStar;
  static const StyleRow<StyleScrollbar> styleScrollbarRightEdge;
  // Of the tabs within a page.
  static constexpr double heightTab = 160;
  static StyleTabs tabs();
};

}  // namespace profile
