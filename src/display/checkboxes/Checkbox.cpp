#include "display/checkboxes/Checkbox.h"

#include "display/SpriteX.h"
#include "display/buttons/StyleButton.h"
#include "display/text_rendering/KstyleText.h"
#include "display/text_rendering/Label.h"

namespace display {

// While the mouse button is down, the box already shows the state that the release will set.
constinit const StyleRow<StyleCheckbox> KstyleCheckbox::Standard{[] {
  const char *txnameOver = "shared/ui/buttons/checkbox/over",
             *txnameCheckedOver = "shared/ui/buttons/checkbox/checked_over";
  Ref<StyleButton> styleChecked = StyleButtonTx::build()
                                      .txnameUp("shared/ui/buttons/checkbox/checked_up")
                                      .txnameOver(txnameCheckedOver)
                                      .txnameDown(txnameOver)
                                      .slice(Slice9(20, 20, 20, 20))
                                      .finish();
  return StyleCheckbox::build()
      .styleButton(StyleButtonTx::build()
                       .txnameUp("shared/ui/buttons/checkbox/up")
                       .txnameOver(txnameOver)
                       .txnameDown(txnameCheckedOver)
                       .slice(Slice9(20, 20, 20, 20))
                       .styleSelected(styleChecked)
                       .finish())
      .styleText(KstyleText::StandardButton->clone().color(0xFFFFFF).finish())
      .dxSpacing(50)
      .finish();
}};

Checkbox::Checkbox(Autocleaner* autocleaner, const Ref<StyleCheckbox>& style, const FString& stLabel, bool fChecked,
                   const Triggers::Listener& functionCheckChanged)
    : Toggle(autocleaner, *style, stLabel, fChecked) {
  if (functionCheckChanged) triggers().add(trig_checkChanged, this, functionCheckChanged);
}

const FString& Checkbox::stLabel() const {
  return label()->st();
}

void Checkbox::setStLabel(const FString& stLabel) {
  label()->setSt(stLabel);
}

double Checkbox::xLabel() const {
  return label()->x();
}

double Checkbox::yLabel() const {
  return label()->y();
}

Ref<Checkbox> SpriteXAbstract::mkCheckbox(const Ref<StyleToggle>& style, const FString& stLabel, bool fChecked,
                                          const Clicked& functionCheckChanged) {
  return make<Checkbox>(autocleaner(), style, stLabel, fChecked, functionCheckChanged);
}

}  // namespace display
