#pragma once

#include "core/broadcasting/Triggers.h"
#include "core/display_strings/FString.h"
#include "core/object_cleanup/Autoclean.h"
#include "display/styles/Style.h"
#include "display/text_rendering/StyleText.h"
#include "platform/glaze/Container.h"

namespace display {

class BuilderStyleToggle;
class Button;
class Label;
class StyleButton;

struct FieldsToggle {
  Ref<StyleButton> styleButton;
  Ref<StyleText> styleText;
  double dxSpacing = 0;
};

// The look of check boxes and radio buttons. One that is on takes the selected look of the button's style.
class StyleToggle : public Style<FieldsToggle, BuilderStyleToggle> {
 public:
  explicit StyleToggle(const FieldsToggle& fields);

  const Ref<StyleButton>& styleButton() const { return m_fields.styleButton; }
  const Ref<StyleText>& styleText() const { return m_fields.styleText; }
  double dxSpacing() const { return m_fields.dxSpacing; }  // between the button and the text
};

class BuilderStyleToggle : public StyleBuilder<StyleToggle, FieldsToggle> {
 public:
  using Self = BuilderStyleToggle;

  Self& styleButton(const Ref<StyleButton>& styleButton) { return m_fields.styleButton = styleButton, *this; }
  Self& styleText(const Ref<StyleText>& styleText) { return m_fields.styleText = styleText, *this; }
  Self& dxSpacing(double dxSpacing) { return m_fields.dxSpacing = dxSpacing, *this; }
};

// A button that is on or off, and perhaps a text to its right.
class Toggle : public glaze::Container, public Triggering {
 public:
  bool fEnabled() const;
  virtual void setEnabled(bool fEnabled);

 protected:
  // An empty text makes no label.
  Toggle(Autocleaner* autocleaner, const StyleToggle& style, const FString& stLabel, bool fOn);
  void onDispose() override;

  bool fOn() const;
  // Sets the state, and fires the trigger if that was a change.
  void setOn(bool fOn, Trig trig);
  virtual void onClick() = 0;
  Label* label() const { return m_label; }

 private:
  OwnedBy m_owner;
  Ref<Button> m_button;
  Ref<Label> m_label;
};

}  // namespace display
