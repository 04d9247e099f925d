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

// A box of text that the player edits, on any stage that a window shows. Letters stand exactly where a label of that
// size and style has them.
//
// While it has the focus it takes the keys, typed text, the clipboard and input methods of the window. One editor has
// it at a time; a press on another takes it over, and whoever leaves the stage loses it.
class TextEditor : public GlyphText {
 public:
  struct Look {
    platform::TextFormat format;  // lengths in units of the editor
    platform::TextValign valign = platform::TextValign::Top;
    bool fWrap = false;
    bool fPassword = false;  // shows stars, and can't be copied
    bool fReadonly = false;  // can be selected and copied, nothing else
  };
  TextEditor(const Look& look, double width, double height);

  const std::string& text() const { return m_text.text(); }
  // Nothing shows, not even what is being composed.
  bool fEmpty() const { return text().empty() && m_preview.empty(); }
  // Not held to what the player may enter.
  void setText(std::string_view text);
  void setSize(double width, double height);

  // See `EditableText`. Without line breaks, Enter enters nothing.
  void setRestrict(std::string_view pattern) { m_text.stRestrict = pattern; }
  void setMostCharacters(int32_t ccharMax) { m_text.ccharMax = std::size_t(std::max(ccharMax, 0)); }
  void setOneLine(bool fOneLine) { m_text.fOneLine = fOneLine; }
  // Of several characters at once.
  void setPreventPaste(bool fPrevent) { m_fPreventPaste = fPrevent; }

  // Only on a stage that is shown.
  void focus();
  void blur();
  bool fFocused() const { return s_focused == this; }
  // As a tap there does. In the editor's coordinates.
  void placeCaret(Point at) { moveCaret(placeAt(at), false); }
  void select(std::size_t anchor, std::size_t caret);
  std::string_view selected() const { return m_text.selected(); }

  Event<> textChanged;  // by the player, also when he only composes
  Event<> focusLost;
  // What is pressed while it has the focus, before the editor does anything with it.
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

  // The text as it is shown: with stars, and with what an input method is composing. Its places are those of the
  // layout.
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

  // Pixels of the layout.
  double m_scale = 0;  // to a unit; 0 as long as it wasn't drawn
  Point m_scroll;
  double m_dyText = 0;
  double m_xWanted = -1;  // where the caret wants to be in lines above and below

  Ref<platform::Window> m_window;  // while it has the focus
  Matrix m_toWindow;
  Rect m_rcWindow;
  double m_secondsMoved = 0;  // since then the caret blinks
  bool m_fCaretShown = false;
  double m_secondsPressed = -1;
  Point m_ptPressed;
  bool m_fSelecting = false;
};

}  // namespace glaze
