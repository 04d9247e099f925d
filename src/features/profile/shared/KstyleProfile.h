#pragma once

#include "app/model_view/ViewTabs.h"
#include "display/buttons/StyleButton.h"
#include "display/checkboxes/Checkbox.h"
#include "display/dialogs/StyleDialog.h"
#include "display/scrollbars/StyleScrollbar.h"
#include "display/styles/StyleRow.h"

namespace profile {

using namespace app;

// Styles of the profile. They need the manifest "profile".
struct KstyleProfile {
  static const StyleRow<StyleDialog> styleDialogProfileShell;
  // Square buttons with an icon above a text, and transparent buttons with only a text.
  static const StyleRow<StyleButton> styleButton, styleButtonClear;
  // A button without a background until the mouse is over it.
  static const StyleRow<StyleButton> styleButtonBare;
  static const StyleRow<StyleCheckbox> styleCheckboxStar;
  static const StyleRow<StyleScrollbar> styleScrollbarRightEdge;
  // The height of the tabs within a page.
  static constexpr double heightTab = 160;
  static StyleTabs tabs();
};

}  // namespace profile
