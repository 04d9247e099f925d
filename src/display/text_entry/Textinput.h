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

// A text field. A click gives it the focus; a touch elsewhere takes that away. While it has the focus it takes all
// keys, and on phones the view moves up so that the field stays above the keyboard.
//
// `stInput` and `fFocused` are properties to subscribe to; `trig_enter` fires when Enter is pressed. The same is sent
// as events of the display list. Members that nobody calls yet belong to the class all the same.
class Textinput : public SpriteX, public Broadcast, public Triggering, public Focusable {
 public:
  static constexpr std::string_view TEXT_CHANGED = "textinput_text_changed", ENTER_PRESSED = "textinput_text_enter";

  // A negative width or height is the style's.
  Textinput(Autocleaner* autocleaner, Txman* txman, const Ref<StyleTextinput>& style, double width = -1,
            double height = -1);

  Listeners& listeners() override { return m_listeners; }
  const Ref<StyleTextinput>& style() const { return m_style; }
  const Trig trig_enter = trigNext();

  const std::string& stInput() const { return m_stInput; }
  void setStInput(const std::string& stInput);
  bool fEmpty() const { return m_stInput.empty(); }
  // The prompt shows while the field is empty.
  void setStPrompt(const FString& stPrompt);

  // The characters that may be entered, in the form that `platform::fMayEnter` takes; empty: all.
  const std::string& stRestrict() const { return m_stRestrict; }
  void setStRestrict(const std::string& stRestrict);
  void restrictInteger() { setStRestrict("0-9\\-"); }
  void restrictPositiveInteger() { setStRestrict("0-9"); }
  void restrictNumber() { setStRestrict("0-9\\-."); }
  void restrictPositiveNumber() { setStRestrict("0-9."); }
  void restrictAlphaNumeric() { setStRestrict("0-9a-zA-Z"); }
  void restrictAlphaNumericAllowSpaces() { setStRestrict("0-9a-zA-Z "); }
  // The largest number of characters; 0 is no limit.
  int32_t ccharMax() const { return m_ccharMax; }
  void setCcharMax(int32_t ccharMax);
  void setFPreventLineFeedEntry(bool fPrevent);
  void setFPreventPaste(bool fPrevent);

  // Only a field on the stage can have the focus.
  bool fFocused() const override { return bool(m_editor); }
  void setFocused(bool fFocused) override;
  void onAddedToFocusgroup(Focusgroup* focusgroup) override;
  void onRemovedFromFocusgroup(Focusgroup* focusgroup) override;
  // Whether a text field has the focus, so that keys belong to it and nobody else.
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
  Ref<glaze::TextEditor> m_editor;    // null while the field doesn't have the focus
  Ref<glaze::DisplayObject> m_stage;  // the stage on which touches elsewhere are watched
  std::string m_stInput, m_stRestrict;
  int32_t m_ccharMax = 0;
  bool m_fPreventLineFeedEntry = false, m_fPreventPaste = false;
  bool m_fTouchGaveFocus = false;  // whether the touch that ends next gave the focus
  Ref<Focusgroup> m_focusgroup;
  Listeners m_listeners{this};

 public:
  const Prop prop_stInput = m_listeners.propNext(), prop_fFocused = m_listeners.propNext();
};

}  // namespace display
