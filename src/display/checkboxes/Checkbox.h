#pragma once

#include "display/checkboxes/Toggle.h"
#include "display/styles/StyleRow.h"

namespace display {

using StyleCheckbox = StyleToggle;

struct KstyleCheckbox {
  static const StyleRow<StyleCheckbox> Standard;
};

// An option that can be checked, with or without a text.
class Checkbox : public Toggle {
 public:
  // The callback gets the check box after each change. The initial state isn't reported.
  Checkbox(Autocleaner* autocleaner, const Ref<StyleCheckbox>& style, const FString& stLabel = {},
           bool fChecked = false, const Triggers::Listener& functionCheckChanged = nullptr);

  const Trig trig_checkChanged = trigNext();
  bool fChecked() const { return fOn(); }
  void setChecked(bool fChecked) { setOn(fChecked, trig_checkChanged); }

  // Only for a check box that has a text.
  const FString& stLabel() const;
  void setStLabel(const FString& stLabel);
  double xLabel() const;
  double yLabel() const;

 private:
  void onClick() override { setChecked(!fChecked()); }
};

}  // namespace display
