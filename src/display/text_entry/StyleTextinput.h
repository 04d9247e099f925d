#pragma once

#include "display/buttons/StyleButton.h"
#include "display/styles/Style.h"

namespace display {

class BuilderStyleTextinput;

struct FieldsTextinput {
  Ref<StyleButton> styleButton;
  Ref<StyleText> styleText, styleTextPrompt;
  bool fShowPromptWhenFocused = true, fMultiline = false, fReadonly = false;
};

// How a text input looks, and what may be entered.
class StyleTextinput : public Style<FieldsTextinput, BuilderStyleTextinput> {
 public:
  explicit StyleTextinput(const FieldsTextinput& fields);

  // The style of the frame; its margins are those of the text.
  const Ref<StyleButton>& styleButton() const { return m_fields.styleButton; }
  const Ref<StyleText>& styleText() const { return m_fields.styleText; }
  const Ref<StyleText>& styleTextPrompt() const { return m_fields.styleTextPrompt; }  // null: that of the text
  bool fShowPromptWhenFocused() const { return m_fields.fShowPromptWhenFocused; }
  bool fMultiline() const { return m_fields.fMultiline; }
  bool fReadonly() const { return m_fields.fReadonly; }  // the text can be selected and copied, not changed
  double widthDefault() const { return m_fields.styleButton->widthDefault(); }
  double heightDefault() const { return m_fields.styleButton->heightDefault(); }
};

class BuilderStyleTextinput : public StyleBuilder<StyleTextinput, FieldsTextinput> {
 public:
  using Self = BuilderStyleTextinput;

  Self& styleButton(const Ref<StyleButton>& styleButton) { return m_fields.styleButton = styleButton, *this; }
  Self& styleText(const Ref<StyleText>& styleText) { return m_fields.styleText = styleText, *this; }
  Self& styleTextPrompt(const Ref<StyleText>& styleText) { return m_fields.styleTextPrompt = styleText, *this; }
  Self& fShowPromptWhenFocused(bool flag) { return m_fields.fShowPromptWhenFocused = flag, *this; }
  Self& fMultiline(bool flag) { return m_fields.fMultiline = flag, *this; }
  Self& fReadonly(bool flag) { return m_fields.fReadonly = flag, *this; }
};

}  // namespace display
