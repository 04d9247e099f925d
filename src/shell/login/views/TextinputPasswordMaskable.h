#pragma once

#include "app/model_view/SpriteView.h"

namespace display {
class Focusgroup;
}

namespace shell {

// A password's field, with a button that shows and masks it. It is two inputs with the same text, of which one is on
// the screen.
class TextinputPasswordMaskable : public SpriteView {
 public:
  TextinputPasswordMaskable(Autocleaner* autocleanerParent, Focusgroup* focusgroup, bool fNewPassword = false);

  const Trig trig_changed = trigNext(), trig_enter = trigNext();

  const std::string& stInput() const;
  void setStInput(const std::string& st);
  // The one on the screen.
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

// Gives a field the focus, but not on a phone, where that would bring up the keyboard unasked.
void offerFocus(Textinput* textinput);

}  // namespace shell
