#pragma once

#include "core/display_strings/FString.h"
#include "display/buttons/Button.h"

namespace display {

class Label;

// A button with a text, in the style's text style. A selected one takes the text style of the selected style, if that
// has another.
class ButtonText : public Button {
 public:
  ButtonText(Autocleaner* autocleaner, const Ref<StyleButton>& style, const FString& st, double width = -1,
             double height = -1, const Clicked& functionClick = nullptr, bool fPreferRasterFont = false);

  const FString& st() const;
  // Redraws the text in its place; the button keeps its size.
  void setSt(const FString& st);
  void setSelected(bool fSelected) override;

 protected:
  void onDispose() override;

 private:
  const Ref<Label> m_label;
  Ref<Label> m_labelSelected;
};

}  // namespace display
