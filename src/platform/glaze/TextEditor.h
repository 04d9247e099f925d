#pragma once

#include "platform/glaze/GlyphText.h"
#include "platform/text/EditableText.h"

namespace platform {
struct KeyInput;
struct TypedText;
struct WheelInput;
class Window;
}  // namespace platform

namespace glaze {

// An editable text, on any stage that is shown in a window. Letters are placed exactly as in a label with the same size
// and style.
//
// While it has the focus, it gets the window's keys, typed text, clipboard and input methods. Only one editor has the
// focus: a press on another one moves it there, and an editor that leaves the stage loses it.
class TextEditor : public GlyphText {
 public:
  struct Look {
    platform::TextFormat format;  // lengths are in units of the editor
    platform::TextValign valign = platform::TextValign::Top;
    bool fWrap = false;
    bool fPassword = false;  // shows stars, and prevents copying
    bool fReadonly = false;  // allows only selecting and copying
  };
  TextEditor(const Look& look, double width, double height);

  const std::string& text() const { return m_text.text(); }
  // Whether nothing is shown, not even text that an input method is composing.
  bool fEmpty() const { return text().empty() && m_preview.empty(); }
  // Sets the text without checking the restrictions for the player.
  void setText(std::string_view text);
  void setSize(double width, double height);

  // These set restrictions: see `EditableText`. Without line breaks, the Enter key enters nothing.
  void setRestrict(std::string_view pattern) { m_text.stRestrict = pattern; }
  void setMostCharacters(int32_t ccharMax) { m_text.ccharMax = std::size_t(std::max(ccharMax, 0)); }
  void setOneLine(bool fOneLine) { m_text.fOneLine = fOneLine; }
  // Prevents entering several characters at once.
  void setPreventPaste(bool fPrevent) { m_fPreventPaste = fPrevent; }

  // Works only on a stage that is shown.
  void focus();
  void blur();
  bool fFocused() const { return s_focused == this; }
  // Places the caret like a tap at that point, which is in own coordinates.
  void placeCaret(Point at) { moveCaret(placeAt(at), false); }
  void select(std::size_t anchor, std::size_t caret);
  std::string_view selected() const { return m_text.selected(); }

  Event<> textChanged;  // fired after changes by the player, also while he composes
  Event<> focusLost;
  // Fired for each key while the editor has the focus, before it handles the key.
  Event<const platform::KeyInput&> keyPressed;

  Rect boundsThrough(const Matrix& matrix) const override { return matrix.apply(Rect{0, 0, m_width, m_height}); }
  void draw(Painter& painter) override;
  platform::PointerShape pointerShape() const override;

 protected:
  void onDispose() override;

 private:
  using Unit = platform::EditableText::Unit;

  void onPointer(TouchEvent& event);
  void onKey(const platform::KeyInput& key);
  bool onShortcut(const platform::KeyInput& key);
  void onTyped(const platform::TypedText& typed);
  void onWheel(const platform::WheelInput& wheel);
  void onFrame();

  void enter(std::string_view text);
  void paste();
  void copy();
  void erase(std::size_t upTo);
  void edited();
  void moveCaret(std::size_t place, bool fExtends);
  void moveByLines(double dyLines, bool fExtends);

  // The text as it is shown: with stars for a password, and with text that an input method is composing. Positions in
  // the layout refer to it.
  std::string shown() const;
  std::size_t shownPlace(std::size_t place) const;
  std::size_t placeAt(Point at) const;
  Rect caretRect() const;

  void layOut(double scale);
  double heightText() const;
  bool fScrollsDown() const;
  void scrollToCaret();
  void scrollTo(Point scroll);
  void drawRange(Painter& painter, std::size_t begin, std::size_t end, bool fUnderline) const;

  inline static TextEditor* s_focused = nullptr;

  Look m_look;
  double m_width, m_height;
  platform::EditableText m_text;
  std::string m_preview;
  int m_icharPreviewCaret = 0;
  bool m_fPreventPaste = false;

  // The following are in pixels of the layout.
  double m_scale = 0;  // pixels to a unit; 0 before the first drawing
  Point m_scroll;
  double m_dyText = 0;
  double m_xWanted = -1;  // the x to which the caret returns in longer lines when it moves up or down

  Ref<platform::Window> m_window;  // null without the focus
  Matrix m_toWindow;
  Rect m_rcWindow;
  double m_secondsMoved = 0;  // when the caret last moved, from which on it blinks
  bool m_fCaretShown = false;
  double m_secondsPressed = -1;
  Point m_ptPressed;
  bool m_fSelecting = false;
};

}  // namespace glaze
