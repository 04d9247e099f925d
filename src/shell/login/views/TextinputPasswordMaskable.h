#pragma once

#include "app/model_view/SpriteView.h"

namespace display {
class Focusgroup;
}

namespace shell {

// A password field with a button that shows or masks its text. It consists of two inputs with the same text, of which
// one is visible.
class TextinputPasswordMaskable : public SpriteView {
 public:
  TextinputPasswordMaskable(Autocleaner* autocleanerParent, Focusgroup* focusgroup, bool fNewPassword = false);

  const Trig trig_changed = trigNext(), trig_enter = trigNext();

  const std::string& stInput() const;
  void setStInput(const std::string& st);
  // The input that is visible.
  Textinput* textinput() const { return m_textinputShown; }

  void addToFocusgroup();
  void removeFromFocusgroup();

 private:
  void onChanged(Textinput* textinput);
  void onEnter() { triggers().fire(trig_enter); }
  void toggle();

  const Ref<Focusgroup> m_focusgroup;
  Ref<Textinput> m_textinputShown, m_textinputOther;
  Ref<ButtonText> m_buttonToggle;
  bool m_fMasked = true;
};

// Gives a field the focus, but not on a phone, where that would open the keyboard unasked.
void offerFocus(Textinput* textinput);

}  // namespace shell
