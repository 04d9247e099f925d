/*
 * Drives editors through an offscreen window: scripted keys, typed text and pointer events are
 * polled, and then the editor's text, selection or layout, the window's clipboard, or the pixels
 * of a captured frame are compared. The fixture starts an engine whose stage has twice the
 * window's size and puts each editor at the same spot, so that a letter's place in the layout can
 * be turned into window pixels. Tests advance the manual clock themselves where double clicks or
 * the blinking caret depend on time.
 */
#include "platform/glaze/TextEditor.h"

#include <gtest/gtest.h>

#include "platform/clock/Clock.h"
#include "platform/glaze/Engine.h"
#include "platform/glaze/Shapes.h"
#include "platform/window/ScriptedInput.h"
#include "testing/Calls.h"

namespace glaze {

namespace key = platform::key;

// A pixel is two units of the stage. The font size is 20 pixels.
class TextEditorTest : public testing::Test {
 protected:
  TextEditorTest() { engine->start(); }
  ~TextEditorTest() override { engine->dispose(); }

  Ref<TextEditor> editor(const TextEditor::Look& look, double width = 300, double height = 60) {
    Ref<TextEditor> editor = make<TextEditor>(look, width, height);
    editor->setPosition(20, 20);
    engine->stage().addChild(editor);
    // Draws once, since the editor's scale in pixels is 0 before the first drawing. Tests can then
    // read positions from the layout.
    engine->capture();
    return editor;
  }
  static TextEditor::Look look() { return {.format = {.size = 40}, .valign = platform::TextValign::Center}; }

  void play() { window->poll(); }
  // The modifiers go down before the key and up after it, and one poll follows for the whole
  // sequence.
  void press(int code, bool fShift = false, bool fControl = false) {
    if (fShift) input.keyDown(key::Shift);
    if (fControl) input.keyDown(key::Control);
    input.key(code);
    if (fControl) input.keyUp(key::Control);
    if (fShift) input.keyUp(key::Shift);
    play();
  }
  void type(std::string_view text) {
    input.type(text);
    play();
  }
  // The beginning of a letter, in window pixels. The editors are at (10, 10).
  Point at(const TextEditor& editor, std::size_t place) {
    // The layout counts pixels from the editor's corner, which is at 20 / 2 = 10. One pixel more
    // lies just inside the letter, so that a click there puts the caret before it.
    Rect bounds = editor.layout().characterBounds(place);
    return {10 + bounds.x + 1, 10 + bounds.y + bounds.height / 2};
  }

  // Declared first, so it exists before the window and the engine are made, and outlives both.
  platform::ManualClock clock;
  Ref<platform::Window> window =
      make<platform::Window>(platform::WindowSettings{.title = "", .width = 400, .height = 200, .fOffscreen = true});
  Ref<Engine> engine = make<Engine>(window, 800, 400);
  platform::ScriptedInput input{window};
};

TEST_F(TextEditorTest, takesWhatIsTypedWhileItHasTheFocus) {
  // `this->` is needed because the new variable already hides the method of the same name in its
  // own initializer.
  Ref<TextEditor> editor = this->editor(look());
  int cchange = 0;
  testing::Calls changed([&] { ++cchange; });
  editor->textChanged.add(changed);
  type("lost");
  EXPECT_EQ(editor->text(), "");
  editor->focus();
  EXPECT_TRUE(window->fTextInput());
  type("Guten Tag");
  // Control+Left goes to the start of "Tag", Backspace joins the words to "GutenTag", and "en "
  // makes "Gutenen Tag" with the caret before "Tag".
  press(key::Left, false, true);
  press(key::Backspace);
  type("en ");
  press(key::End, true);
  EXPECT_EQ(editor->selected(), "Tag");
  type("Abend");
  press(key::Home);
  press(key::Delete, false, true);
  EXPECT_EQ(editor->text(), "Abend");
  press('Z', false, true);
  EXPECT_EQ(editor->text(), "Gutenen Abend");
  press(key::Enter);
  EXPECT_EQ(editor->text(), "\nGutenen Abend");
  press('Z', false, true);
  editor->setOneLine(true);
  press(key::Enter);
  EXPECT_EQ(editor->text(), "Gutenen Abend");
  // Eight steps above change the text, so a count over 10 needs more than one event from some of
  // them.
  EXPECT_GT(cchange, 10);

  Ref<TextEditor> other = this->editor(look());
  other->focus();
  EXPECT_FALSE(editor->fFocused());
  other->removeFromParent();
  EXPECT_FALSE(other->fFocused());
  EXPECT_FALSE(window->fTextInput());
  other->focus();  // does nothing, since it isn't on a stage
  EXPECT_FALSE(other->fFocused());
}

TEST_F(TextEditorTest, selectsWithTheMouseAndUsesTheClipboard) {
  Ref<TextEditor> editor = this->editor(look(), 500);
  editor->setText("one two three");
  // Places 4 and 7 are the "t" of "two" and the space after it.
  Point from = at(*editor, 4), to = at(*editor, 7);
  input.press(from.x, from.y), input.drag(to.x, to.y), input.release();
  play();
  EXPECT_TRUE(editor->fFocused());
  EXPECT_EQ(window->pointerShape(), platform::PointerShape::Text);
  EXPECT_EQ(editor->selected(), "two");
  press('X', false, true);
  EXPECT_EQ(editor->text(), "one  three");
  EXPECT_EQ(window->clipboard(), "two");
  press(key::End);
  press('V', false, true);
  press(key::Insert, true);
  EXPECT_EQ(editor->text(), "one  threetwotwo");

  // Keeps the next click from counting as the second one of a double click with the press above.
  clock.advance(1000);
  Point word = at(*editor, 6);
  input.click(word.x, word.y), input.click(word.x, word.y);
  play();
  EXPECT_EQ(editor->selected(), "threetwotwo");
  // The double click has selected places 5 to 16. With Shift, the anchor stays at 5 and the caret
  // goes to 1, which leaves "ne  ".
  input.keyDown(key::Shift);
  input.click(at(*editor, 1).x, from.y);
  input.keyUp(key::Shift);
  play();
  EXPECT_EQ(editor->selected(), "ne  ");

  editor->setPreventPaste(true);
  // The clipboard still has the three letters "two", so nothing is entered, whereas the single "!"
  // below replaces the selection.
  press('V', false, true);
  EXPECT_EQ(editor->text(), "one  threetwotwo");
  window->setClipboard("!");
  press('V', false, true);
  EXPECT_EQ(editor->text(), "o!threetwotwo");
}

TEST_F(TextEditorTest, keepsPasswordsAndReadonlyTexts) {
  TextEditor::Look look = this->look();
  look.fPassword = true;
  Ref<TextEditor> editor = this->editor(look);
  editor->focus();
  type("geheim");
  EXPECT_EQ(editor->text(), "geheim");
  EXPECT_EQ(editor->layout().text(), "******");
  window->setClipboard("before");
  press('A', false, true);
  press('C', false, true);
  press('X', false, true);
  EXPECT_EQ(window->clipboard(), "before");
  EXPECT_EQ(editor->text(), "geheim");
  editor->setText("two words");
  press(key::End);
  press(key::Backspace, false, true);  // deletes everything, since a password has no words
  EXPECT_EQ(editor->text(), "");

  look = this->look();
  look.fReadonly = true;
  editor = this->editor(look);
  editor->setText("Terms");
  editor->focus();
  type("x");
  press(key::Delete);
  press('A', false, true);
  // Cutting from a readonly text only copies: the clipboard changes from "before", and the text
  // stays.
  press('X', false, true);
  EXPECT_EQ(editor->text(), "Terms");
  EXPECT_EQ(window->clipboard(), "Terms");
}

TEST_F(TextEditorTest, showsWhatAnInputMethodComposes) {
  Ref<TextEditor> editor = this->editor(look());
  editor->setText("ab");
  editor->focus();
  // Anchor and caret are equal, so nothing is selected and the composed text appears between the
  // two letters.
  editor->select(1, 1);
  input.compose("ψυχ");
  play();
  EXPECT_EQ(editor->text(), "ab");
  EXPECT_EQ(editor->layout().text(), "aψυχb");
  // Ends the composition first, so that the preview isn't shown beside the typed text.
  input.compose("");
  type("ψυχή");
  EXPECT_EQ(editor->text(), "aψυχήb");
  EXPECT_EQ(editor->layout().text(), "aψυχήb");
}

TEST_F(TextEditorTest, keepsTheCaretInView) {
  TextEditor::Look look = this->look();
  look.fWrap = true;
  look.valign = platform::TextValign::Top;
  // The editor covers the window rows 10 to 69, fewer than five lines of a 20 pixel font need, so
  // it has to scroll.
  Ref<TextEditor> editor = this->editor(look, 300, 120);
  engine->stage().setBackgroundColor(0xFFFFFF);
  auto dark = [&] {  // counts the rows of window pixels that contain the text's colour
    platform::Picture picture = engine->capture();
    int first = -1, last = -1;
    for (int y = 0; y < 200; ++y) {
      for (int x = 0; x < 400; ++x) {
        // Looks at the lowest byte only, which is enough to tell dark text from the white
        // background. Without a dark pixel, both rows stay -1.
        if ((picture.pixel(x, y) & 0xFF) > 0x60) continue;
        if (first < 0) first = y;
        last = y;
      }
    }
    return std::pair(first, last);
  };
  editor->focus();
  type("one\ntwo\nthree\nfour\nfive");
  EXPECT_GE(dark().first, 10);
  EXPECT_LT(dark().second, 70);
  // The end of "five" lies nearest to the place after "fou" in the line above. From there,
  // Shift+Up extends the selection to the place after "thre".
  press(key::Up);
  press(key::Up, true);
  EXPECT_EQ(editor->selected(), "e\nfou");
  press(key::Home, false, true);
  EXPECT_EQ(editor->selected(), "");
  // From the start of the first line, a page leads to the start of the second one.
  press(key::PageDown);
  press(key::End, true);
  EXPECT_EQ(editor->selected(), "two");

  // The caret blinks, and nothing else changes.
  press(key::End, false, true);
  // Without text, the caret is the only dark thing left. It is visible now, hidden after 600, and
  // visible again after 1100 in all.
  editor->setText("");
  EXPECT_GE(dark().first, 10);
  clock.advance(600);
  engine->advance();
  EXPECT_EQ(dark().first, -1);
  clock.advance(500);
  engine->advance();
  EXPECT_GE(dark().first, 10);
  // A very long line and a byte that isn't valid UTF-8 must both be laid out. Backspace removes
  // that byte as one character, which leaves 100000 letters and the line break.
  editor->setText(std::string(100000, 'm') + "\n\xFF");
  engine->capture();
  press(key::End, false, true);
  press(key::Backspace);
  EXPECT_EQ(editor->text().size(), 100001u);
}

}  // namespace glaze
