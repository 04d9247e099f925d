/*
 * Edits text in a box, with caret, selection, scrolling, clipboard and previews from input
 * methods. While focused, the editor listens to its window; keys, typed text and touches change
 * `m_text`, then the text is laid out again and scrolled to the caret. Layout, scroll position and
 * caret are in pixels, the box and touches in the editor's own units, with `m_scale` between them.
 * `draw` finds the real scale and lays the text out again when it changes. Places in the text
 * differ from those in the layout while there is a preview or a password.
 */
#include "platform/glaze/TextEditor.h"

#include <cmath>

#include "base/Text.h"
#include "platform/clock/Clock.h"
#include "platform/glaze/Painter.h"
#include "platform/glaze/Stage.h"
#include "platform/window/Window.h"

namespace glaze {

using platform::KeyInput;
using platform::TextLayout;
namespace key = platform::key;

namespace textEditor_cpp {

constexpr double kSecondsBlink = 0.53, kSecondsDoubleClick = 0.4;
constexpr uint32_t kSelection = 0x3399FF;
constexpr double kAlphaSelection = 0.45;

}  // namespace textEditor_cpp

TextEditor::TextEditor(const Look& look, double width, double height) : m_look(look), m_width(width), m_height(height) {
  onTouch({this, &TextEditor::onPointer});
  onNotice(Notice::RemovedFromStage, {this, &TextEditor::blur});
  // The scale on the screen is unknown until the first `draw`, but the other methods need a
  // layout.
  layOut(1);
}

void TextEditor::onDispose() {
  // Comes first, while the listeners for the loss of focus are still there to hear it.
  blur();
  textChanged.clear();
  focusLost.clear();
  keyPressed.clear();
  GlyphText::onDispose();
}

platform::PointerShape TextEditor::pointerShape() const {
  return platform::PointerShape::Text;
}

void TextEditor::setText(std::string_view text) {
  if (text == this->text()) return;
  m_text.setText(text);
  m_preview.clear();
  layOut(m_scale);
  scrollToCaret();
}

void TextEditor::setSize(double width, double height) {
  m_width = width;
  m_height = height;
  layOut(m_scale);
}

void TextEditor::focus() {
  if (fFocused() || fDisposed() || !stage() || !stage()->window()) return;
  // Only one editor has the focus. The reference keeps the old one alive while its listeners are
  // told.
  if (s_focused) Ref<TextEditor>(s_focused)->blur();
  s_focused = this;
  m_window = stage()->window();
  m_window->keyChanged.add({this, &TextEditor::onKey});
  m_window->textTyped.add({this, &TextEditor::onTyped});
  m_window->wheelTurned.add({this, &TextEditor::onWheel});
  // This is the box from the last `draw`, which reports a new one if it has changed.
  m_window->startTextInput(m_rcWindow);
  onEnterFrame({this, &TextEditor::onFrame});
  scrollToCaret();
}

void TextEditor::blur() {
  if (!fFocused()) return;
  // Cleared first, so that a listener that calls `blur` again finds nothing to do.
  s_focused = nullptr;
  m_window->keyChanged.remove({this, &TextEditor::onKey});
  m_window->textTyped.remove({this, &TextEditor::onTyped});
  m_window->wheelTurned.remove({this, &TextEditor::onWheel});
  m_window->stopTextInput();
  m_window = nullptr;
  offEnterFrame({this, &TextEditor::onFrame});
  m_fSelecting = false;
  // An unfinished preview is dropped, not entered.
  if (!m_preview.empty()) {
    m_preview.clear();
    layOut(m_scale);
  }
  changed();
  focusLost.fire();
}

void TextEditor::select(std::size_t anchor, std::size_t caret) {
  m_text.select(anchor, caret);
  // A negative value means that no column is remembered, so the next move by lines starts from the
  // caret's own.
  m_xWanted = -1;
  scrollToCaret();
}

void TextEditor::moveCaret(std::size_t place, bool fExtends) {
  m_text.moveCaret(place, fExtends);
  m_xWanted = -1;
  scrollToCaret();
}

void TextEditor::onPointer(TouchEvent& event) {
  const Touch* touch = event.getTouch(this);
  if (!touch) return;
  Point at = touch->location(this);
  if (touch->phase == TouchPhase::Began) {
    focus();
    double seconds = platform::clock().seconds();
    bool fSamePlace = std::hypot(at.x - m_ptPressed.x, at.y - m_ptPressed.y) < m_look.format.size / 4;
    bool fDouble = seconds - m_secondsPressed < textEditor_cpp::kSecondsDoubleClick && fSamePlace;
    if (fDouble) {
      if (m_look.fPassword) {
        select(0, text().size());
      } else {
        m_text.selectWordAt(placeAt(at));
        scrollToCaret();
      }
    } else {
      moveCaret(placeAt(at), event.fShift());
    }
    // After a double click, dragging doesn't replace the selected word.
    m_fSelecting = !fDouble;
    // After a double click the time is set far enough back that a third click counts as a single
    // one.
    m_secondsPressed = fDouble ? -1 : seconds;
    m_ptPressed = at;
  } else if (touch->phase == TouchPhase::Moved && m_fSelecting) {
    moveCaret(placeAt(at), true);
  } else if (touch->phase == TouchPhase::Ended) {
    m_fSelecting = false;
  }
}

void TextEditor::onKey(const KeyInput& key) {
  if (!key.fDown) return;
  // Listeners may release the editor or take its focus away, hence also the check after the call.
  Ref<TextEditor> alive = this;
  keyPressed.fire(key);
  if (!fFocused() || onShortcut(key)) return;
  bool fExtends = key.modifiers.fShift, fControl = key.modifiers.fControl;
  std::size_t caret = m_text.caret();
  // Left and Right then only go to that end of the selection, without a further step.
  bool fLeavesSelection = m_text.fSelected() && !fExtends && !fControl;
  // In a password, jumping by words would reveal where they end.
  auto before = [&] {
    if (fControl && m_look.fPassword) return std::size_t(0);
    return m_text.placeBefore(caret, fControl ? Unit::Word : Unit::Character);
  };
  auto behind = [&] {
    if (fControl && m_look.fPassword) return text().size();
    return m_text.placeBehind(caret, fControl ? Unit::Word : Unit::Character);
  };
  // Undoes the conversion in `placeAt`, so that the point lies at the height of the caret's line.
  // An x far outside then finds the line's edge.
  auto lineEdge = [&](double x) { return placeAt({x, (caretRect().center().y + m_dyText - m_scroll.y) / m_scale}); };
  switch (key.code) {
    case key::Left:
      return moveCaret(fLeavesSelection ? m_text.begin() : before(), fExtends);
    case key::Right:
      return moveCaret(fLeavesSelection ? m_text.end() : behind(), fExtends);
    case key::Home:
      return moveCaret(fControl ? 0 : lineEdge(-1e6), fExtends);
    case key::End:
      return moveCaret(fControl ? text().size() : lineEdge(1e6), fExtends);
    case key::Up:
      return moveByLines(-1, fExtends);
    case key::Down:
      return moveByLines(1, fExtends);
    case key::PageUp:
    case key::PageDown: {
      // One line less than fits, so that a line of the old page stays in view, but at least one: a
      // box of 200 pixels with a caret of 20 moves by 9.
      double clines = std::max(1., std::floor(m_height * m_scale / caretRect().height) - 1);
      return moveByLines(key.code == key::PageUp ? -clines : clines, fExtends);
    }
    case key::Backspace:
      return erase(before());
    case key::Delete:
      return erase(behind());
    case key::Enter:
      // A single line ignores Enter here; listeners to `keyPressed` have already received it.
      if (!m_text.fOneLine) enter("\n");
  }
}

bool TextEditor::onShortcut(const KeyInput& key) {
  // Control and Alt together (AltGr) enter characters on many keyboards.
  bool fControl = key.modifiers.fControl && !key.modifiers.fAlt, fShift = key.modifiers.fShift;
  int code = key.code;
  // The older keys are treated as letters: Control+Insert copies, Shift+Insert pastes and
  // Shift+Delete cuts.
  if (code == key::Insert) code = fControl ? 'C' : fShift ? 'V' : code;
  if (code == key::Delete && fShift) code = 'X';
  // A plain letter is no shortcut and arrives through `onTyped`. The translated keys pass even
  // without Control, because their code has changed.
  if (!fControl && code == key.code) return false;
  switch (code) {
    case 'A':
      select(0, text().size());
      return true;
    case 'C':
      copy();
      return true;
    case 'X':
      // The key counts as used even if there is nothing to cut; otherwise Shift+Delete would go on
      // to erase in `onKey`.
      if (!m_text.fSelected() || m_look.fPassword) return true;
      copy();
      erase(m_text.caret());
      return true;
    case 'V':
      paste();
      return true;
    case 'Y':
    case 'Z': {
      bool fRedo = code == 'Y' || fShift;
      if (!m_look.fReadonly && (fRedo ? m_text.redo() : m_text.undo())) edited();
      return true;
    }
  }
  return false;
}

void TextEditor::copy() {
  if (m_text.fSelected() && !m_look.fPassword) m_window->setClipboard(std::string(m_text.selected()));
}

void TextEditor::paste() {
  std::string text = m_window->clipboard();
  // Even where pasting is prevented, a single character may be pasted.
  if (!m_fPreventPaste || countCodeUnits(text) <= 1) enter(text);
}

void TextEditor::onTyped(const platform::TypedText& typed) {
  if (m_look.fReadonly) return;
  bool fPreviewed = !m_preview.empty();
  m_preview = typed.fPreview ? typed.text : std::string_view();
  m_icharPreviewCaret = typed.icharCaret;
  // Also needed when a preview ends, to take it out of the layout before the final text is
  // entered.
  if (fPreviewed || !m_preview.empty()) edited();
  if (!typed.fPreview) enter(typed.text);
}

void TextEditor::onWheel(const platform::WheelInput& wheel) {
  // The window reports the wheel wherever the pointer is, so the place is converted with the
  // matrix of the last `draw` and compared with the box.
  Point at = m_toWindow.inverse().apply(wheel.at);
  if (!Rect{0, 0, m_width, m_height}.contains(at)) return;
  scrollTo({m_scroll.x, m_scroll.y - wheel.delta * caretRect().height});
}

void TextEditor::enter(std::string_view text) {
  if (!m_look.fReadonly && m_text.enter(text)) edited();
}

void TextEditor::erase(std::size_t upTo) {
  if (!m_look.fReadonly && m_text.erase(upTo)) edited();
}

void TextEditor::edited() {
  m_xWanted = -1;
  // The layout has to be renewed before scrolling, which asks it for the caret's place.
  layOut(m_scale);
  scrollToCaret();
  textChanged.fire();
}

void TextEditor::moveByLines(double clines, bool fExtends) {
  Rect caret = caretRect();
  // The remembered column survives passing through shorter lines.
  double x = m_xWanted < 0 ? caret.x : m_xWanted;
  // Aims at the middle of the target line: with a caret 20 high and a leading of 2, one line down
  // is 22 further. Beyond the first or last line, the caret goes to the start or end of the text.
  double y = caret.center().y + clines * (caret.height + m_look.format.leading * m_scale);
  const platform::TextLine& last = layout().lines().back();
  bool fAbove = y<0, fBelow = y> last.y + last.height;
  std::size_t place = fAbove   ? 0
                      : fBelow ? text().size()
                               : placeAt({(x - m_scroll.x) / m_scale, (y + m_dyText - m_scroll.y) / m_scale});
  moveCaret(place, fExtends);
  // Set only now, because `moveCaret` has just forgotten it.
  m_xWanted = x;
}

std::string TextEditor::shown() const {
  std::string shown = text();
  // The preview stands at the caret without being part of the text: "abcd" with the caret at 2 and
  // the preview "xy" is shown as "abxycd".
  shown.insert(m_text.caret(), m_preview);
  return m_look.fPassword ? std::string(countCodeUnits(shown), '*') : shown;
}

// Converts a place in the text to one in the layout. Places behind the caret are moved by the
// preview's length: with "xy" previewed at 2, place 3 becomes 5, but 2 stays.
std::size_t TextEditor::shownPlace(std::size_t place) const {
  std::string_view before = std::string_view(text()).substr(0, place);
  std::size_t shown = m_look.fPassword ? countCodeUnits(before) : before.size();
  if (place <= m_text.caret()) return shown;
  return shown + (m_look.fPassword ? countCodeUnits(m_preview) : m_preview.size());
}

std::size_t TextEditor::placeAt(Point at) const {
  Point inText{at.x * m_scale + m_scroll.x, at.y * m_scale + m_scroll.y - m_dyText};
  std::size_t place = layout().caretAt(inText);
  // In a password the layout counts asterisks, which must be turned back into an offset in the
  // real text.
  return m_look.fPassword ? firstCodeUnits(text(), place).size() : place;
}

Rect TextEditor::caretRect() const {
  std::size_t place = shownPlace(m_text.caret());
  std::string_view preview = m_preview;
  // The input method gives its caret in characters, so they are stepped over one at a time,
  // stopping at the preview's end.
  for (int i = 0; i < m_icharPreviewCaret && !preview.empty(); ++i) {
    std::size_t length = 0;
    nextCharacter(preview, length);
    preview.remove_prefix(length);
    place += m_look.fPassword ? 1 : length;
  }
  Rect caret = layout().caretBounds(place);
  // One pixel for each 18 of the letter size, but never less than one: a size of 36 gives 2.
  caret.width = std::max(1., std::round(m_look.format.size * m_scale / 18));
  return caret;
}

void TextEditor::layOut(double scale) {
  using platform::TextValign;
  if (fDisposed()) return;
  // Written this way, the test also catches a scale that isn't a number.
  if (!(scale > 0)) scale = 1;
  // The scroll position is in pixels and must keep its place in the text: 30 at scale 1 becomes 60
  // at scale 2.
  if (m_scale > 0) m_scroll = m_scroll * (scale / m_scale);
  m_scale = scale;
  platform::TextFormat format = m_look.format;
  format.size *= scale;
  format.leading *= scale;
  format.letterSpacing *= scale;
  layout().setText(shown(), format, m_width * scale, m_look.fWrap ? TextLayout::Wrap::Words : TextLayout::Wrap::None);
  // A single line is placed as in a label, even if it is higher than the box.
  double inset = TextLayout::kInset, heightText = this->heightText(), height = m_height * scale;
  double y = m_look.valign == TextValign::Top      ? inset
             : m_look.valign == TextValign::Center ? (height - heightText) / 2
                                                   : height - heightText - inset;
  // The layout already begins its lines below the inset, so that is taken off again. With an inset
  // of 2, a text 20 high centred in 40 starts at 10 and is moved by 8.
  m_dyText = std::trunc(y) - inset;
  // Text that is too high starts at the top, or its first lines could not be reached by scrolling.
  if (fScrollsDown()) m_dyText = 0;
  // The limits may have changed with the layout, so the old position is checked against them
  // again.
  scrollTo(m_scroll);
}

double TextEditor::heightText() const {
  const platform::TextLine& last = layout().lines().back();
  return last.y + last.height - TextLayout::kInset;
}

bool TextEditor::fScrollsDown() const {
  return layout().lines().size() > 1 && heightText() + 2 * TextLayout::kInset > m_height * m_scale;
}

void TextEditor::scrollToCaret() {
  // Restarts the blinking, so that the caret is visible right after each move.
  m_secondsMoved = platform::clock().seconds();
  m_fCaretShown = true;
  Rect caret = caretRect();
  double inset = TextLayout::kInset, width = m_width * m_scale, height = m_height * m_scale;
  Point scroll = m_scroll;
  // Scrolls no further than needed. In a box 100 wide with an inset of 2, a caret from 150 to 151
  // moves the scroll position from 0 to 53; a caret already in view leaves it alone.
  scroll.x = std::max(std::min(scroll.x, caret.x - inset), caret.right() + inset - width);
  scroll.y = std::max(std::min(scroll.y, caret.y - inset), caret.bottom() + inset - height);
  scrollTo(scroll);
}

void TextEditor::scrollTo(Point scroll) {
  double inset = TextLayout::kInset, width = m_width * m_scale, height = m_height * m_scale;
  // There must be room for the caret after the end of the text.
  double xMax = layout().width() + 2 * inset + caretRect().width - width;
  double yMax = fScrollsDown() ? heightText() + 2 * inset - height : 0;
  // Short text makes the limit negative, and `std::clamp` needs its bounds in order. The vertical
  // limit is positive whenever `fScrollsDown` holds.
  m_scroll.x = std::round(std::clamp(scroll.x, 0., std::max(0., xMax)));
  m_scroll.y = std::round(std::clamp(scroll.y, 0., yMax));
  // Only the visible lines are drawn, and one more on either side.
  Rect box{m_scroll.x, m_scroll.y, width, height};
  // Grown sideways by at least the width of the text, so that lines aren't cut off there.
  laidOut(m_scale, int(m_dyText), box.grown(std::max(width, layout().width()), caretRect().height));
}

void TextEditor::onFrame() {
  double seconds = platform::clock().seconds() - m_secondsMoved;
  // Shown in the first half of each 1.06 seconds since the last move: hidden after 0.6, visible
  // again after 1.1. Only a switch asks for a new picture.
  bool fShown = std::fmod(seconds, 2 * textEditor_cpp::kSecondsBlink) < textEditor_cpp::kSecondsBlink;
  if (fShown == m_fCaretShown) return;
  m_fCaretShown = fShown;
  changed();
}

void TextEditor::draw(Painter& painter) {
  Painter::State state = painter.state();
  double scale = std::hypot(state.matrix.c, state.matrix.d);
  // The tolerance keeps rounding errors in the matrix from causing a new layout in each frame.
  if (std::fabs(scale / m_scale - 1) > 1e-4) layOut(scale);
  m_toWindow = state.matrix;
  Rect box = state.matrix.apply(Rect{0, 0, m_width, m_height});
  if (m_window && box != m_rcWindow) m_window->startTextInput(box);
  m_rcWindow = box;

  state.clip = state.clip.intersection(box);
  // The matrix works in the editor's units, so the scroll position is converted from pixels.
  state.matrix = Matrix::translation(-m_scroll.x / m_scale, -m_scroll.y / m_scale).then(state.matrix);
  painter.setState(state);
  enterPixels(painter);
  if (fFocused() && m_text.fSelected()) {
    drawRange(painter, shownPlace(m_text.begin()), shownPlace(m_text.end()), false);
  }
  // `enterPixels` has changed the painter's state, so it is set again for the letters. They are
  // drawn over the selection, and the underline and caret over them.
  painter.setState(state);
  GlyphText::draw(painter);
  painter.setState(state);
  enterPixels(painter);
  std::size_t caret = shownPlace(m_text.caret());
  std::size_t length = m_look.fPassword ? countCodeUnits(m_preview) : m_preview.size();
  if (length > 0) drawRange(painter, caret, caret + length, true);
  if (!fFocused() || !m_fCaretShown || m_look.fReadonly) return;
  Rect rcCaret = caretRect().moved(0, m_dyText);
  painter.quad({std::round(rcCaret.x), std::round(rcCaret.y), rcCaret.width, std::round(rcCaret.height)}, nullptr,
               m_look.format.color);
}

void TextEditor::drawRange(Painter& painter, std::size_t begin, std::size_t end, bool fUnderline) const {
  for (const platform::TextLine& line : layout().lines()) {
    std::size_t from = std::max(begin, line.begin), to = std::min(end, line.end);
    bool fInView = line.y + line.height > m_scroll.y - m_dyText && line.y < m_scroll.y + m_height * m_scale;
    if (!fInView || from > to || (from == to && end <= line.end)) continue;
    double left = layout().caretBounds(from).x, right = left;
    // Where writing directions are mixed, the first character needn't be the leftmost, so the
    // edges are sought among all of them.
    for (std::size_t place = from; place < to; ++place) {
      Rect character = layout().characterBounds(place);
      left = std::min(left, character.x), right = std::max(right, character.right());
    }
    left = std::floor(left), right = std::min(right, line.x + line.width);
    // A selected line break is shown as a narrow strip.
    if (end > line.end) right += m_look.format.size * m_scale / 4;
    Rect rect{left, std::round(line.y + m_dyText), std::ceil(right) - left, std::round(line.height)};
    if (fUnderline) {
      double thickness = std::max(1., std::round(m_look.format.size * m_scale / 18));
      painter.quad({rect.x, rect.bottom() - thickness, rect.width, thickness}, nullptr, m_look.format.color);
    } else {
      painter.quad(rect, nullptr, textEditor_cpp::kSelection, textEditor_cpp::kAlphaSelection);
    }
  }
}

}  // namespace glaze
