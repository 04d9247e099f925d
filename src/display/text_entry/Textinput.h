#pragma once

#include "core/broadcasting/Broadcast.h"
#include "core/broadcasting/Listeners.h"
#include "core/broadcasting/Triggers.h"
#include "display/SpriteX.h"
#include "display/input_focus/Focusgroup.h"
#include "display/text_entry/StyleTextinput.h"

namespace glaze {
class TextEditor;
class TouchEvent;
}  // namespace glaze
namespace platform {
struct KeyInput;
}

namespace display {

class LabelString;

// A box in which the player enters text. A click gives it the focus; a touch elsewhere takes it away. While it has the
// focus it takes the keyboard, and on phones the view moves up so that it stays above the keys.
//
// Listeners hear of every change of the text and of the focus; `trig_enter` fires when Enter is pressed. The same is
// told as events of the display list, to the input's own listeners. Members that nobody calls yet belong to it.
class Textinput : public SpriteX, public Broadcast, public Triggering, public Focusable {
 public:
  static constexpr std::string_view TEXT_CHANGED = "textinput_text_changed", ENTER_PRESSED = "textinput_text_enter";

  // A negative length is the style's.
  Textinput(Autocleaner* autocleaner, Txman* txman, const Ref<StyleTextinput>& style, double width = -1,
            double height = -1);

  Listeners& listeners() override { return m_listeners; }
  const Ref<StyleTextinput>& style() const { return m_style; }
  const Trig trig_enter = trigNext();

  const std::string& stInput() const { return m_stInput; }
  void setStInput(const std::string& stInput);
  bool fEmpty() const { return m_stInput.empty(); }
  // Shown while there is no text.
  void setStPrompt(const FString& stPrompt);

  // The characters that may be entered, as `platform::fMayEnter` knows them; nothing: all.
  const std::string& stRestrict() const { return m_stRestrict; }
  void setStRestrict(const std::string& stRestrict);
  void restrictInteger() { setStRestrict("0-9\\-"); }
  void restrictPositiveInteger() { setStRestrict("0-9"); }
  void restrictNumber() { setStRestrict("0-9\\-."); }
  void restrictPositiveNumber() { setStRestrict("0-9."); }
  void restrictAlphaNumeric() { setStRestrict("0-9a-zA-Z"); }
  void restrictAlphaNumericAllowSpaces() { setStRestrict("0-9a-zA-Z "); }
  // 0 is no limit.
  int32_t ccharMax() const { return m_ccharMax; }
  void setCcharMax(int32_t ccharMax);
  void setFPreventLineFeedEntry(bool fPrevent);
  void setFPreventPaste(bool fPrevent);

  // Only on the stage.
  bool fFocused() const override { return bool(m_editor); }
  void setFocused(bool fFocused) override;
  void onAddedToFocusgroup(Focusgroup* focusgroup) override;
  void onRemovedFromFocusgroup(Focusgroup* focusgroup) override;
  // Keys belong to a text field now, and to nobody else.
  static bool fTextfieldActive() { return s_ctextfieldActive > 0; }

  double width() const override;
  void setWidth(double width) override;
  double height() const override;
  void setHeight(double height) override;

 protected:
  void onDispose() override;

 private:
  Rect rcContent() const;
  void placeText();
  void updateLabels();
  void addEditor();
  void applyLimits();
  void removeEditor();

  void onClick() { setFocused(true); }
  void onFocusLost() { setFocused(false); }
  void onTouched(glaze::TouchEvent& event);
  void onStageTouched(glaze::TouchEvent& event);
  void onFrame();
  void onTextChanged();
  void onKey(const platform::KeyInput& key);

  inline static int32_t s_ctextfieldActive = 0;

  const Ref<StyleTextinput> m_style;
  Ref<Button> m_frame;
  Ref<Label> m_labelPrompt;
  Ref<LabelString> m_labelInput;
  Ref<glaze::TextEditor> m_editor;    // while it has the focus
  Ref<glaze::DisplayObject> m_stage;  // on which it watches for touches elsewhere
  std::string m_stInput, m_stRestrict;
  int32_t m_ccharMax = 0;
  bool m_fPreventLineFeedEntry = false, m_fPreventPaste = false;
  bool m_fTouchGaveFocus = false;  // the next touch, if any
  Ref<Focusgroup> m_focusgroup;
  Listeners m_listeners{this};

 public:
  const Prop prop_stInput = m_listeners.propNext(), prop_fFocused = m_listeners.propNext();
};

}  // namespace display
