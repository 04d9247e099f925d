/*
 * Drives text inputs through a simulated player who clicks, types and presses keys, and checks the
 * focus, text, events and pictures that result. The tests put their inputs on the stage through
 * `input`, styled by `look` or a variant of it, and then read the input's own state or the labels
 * among its children. Errors that a test provokes are taken from the log by their text. Steps
 * can't be reordered freely within a test, since focus, text and caret carry over from one to the
 * next.
 */
#include "display/text_entry/Textinput.h"

#include <gtest/gtest.h>

#include "display/buttons/Button.h"
#include "display/glazembx/HelperGlazeInit.h"
#include "display/text_rendering/Label.h"
#include "platform/glaze/TextEditor.h"
#include "testing/Calls.h"
#include "testing/Log.h"
#include "testing/Player.h"

namespace display {

namespace key = platform::key;

class TextinputTest : public testing::Test {
 protected:
  // Gives the builder rather than a finished style, so that a test can replace single parts before
  // `finish`. The side margins of 20 leave the text the room from 20 to 280 in a frame of 300, and
  // clicks and measurements below count on that.
  static BuilderStyleTextinput look() {
    Ref<StyleButton> frame = StyleButtonColors::build()
                                 .colorUp(0xFFFFFF)
                                 .widthDefault(300)
                                 .heightDefault(80)
                                 .margins(20, 10, 20, 10)
                                 .ksoundClick(nullptr)
                                 .finish();
    Ref<StyleText> styleText = StyleText::build().size(40).color(0).ktextfit(Ktextfit::None).centerY().finish();
    return StyleTextinput::build().styleButton(frame).styleText(styleText);
  }
  Ref<Textinput> input(double y, const BuilderStyleTextinput& look = TextinputTest::look()) {
    return player.show(player.view->mkTextinput(look.finish()), 20, y);
  }
  // The labels are found by their place among the children. If another kind of child stood there,
  // the cast to a reference would throw and the test would fail at once.
  static LabelBase& prompt(const Textinput& input) { return dynamic_cast<LabelBase&>(*input.childAt(1)); }
  static LabelBase& text(const Textinput& input) { return dynamic_cast<LabelBase&>(*input.childAt(2)); }

  // Declared before the player, so the log exists before the player is made and outlives it.
  testing::Log log;
  testing::Player player;
};

TEST_F(TextinputTest, isFilledInByHand) {
  Ref<Textinput> name = input(0), password;
  Ref<StyleText> masked = look().finish()->styleText()->clone().fShowAsPassword(true).finish();
  password = input(100, look().styleText(masked));
  name->setStPrompt(FS("Name"));
  password->setStPrompt(FS("Password"));
  EXPECT_EQ(password->width(), 300);
  EXPECT_TRUE(prompt(*password).fVisible());
  // The prompt must not take over the masking of the text's style, or "Password" would show as
  // eight stars.
  EXPECT_FALSE(prompt(*password).styleText()->fShowAsPassword());
  Ref<Focusgroup> group = make<Focusgroup>();
  group->addRange({name.get(), password.get()});

  // All callbacks write into one string, so the order between different listeners is checked too.
  std::string heard;
  testing::Calls focused([&](Broadcast* input, bool, bool fNow) {
    heard += base::text(input == name ? "name" : "password", fNow ? "+ " : "- ");
  });
  testing::Calls changed(
      [&](Broadcast*, std::string_view before, std::string_view now) { heard += base::text(before, ">", now, " "); });
  testing::Calls event(
      [&](glaze::NamedEvent& event) { heard += event.name == Textinput::TEXT_CHANGED ? "! " : "enter "; });
  testing::Calls submit([&] { heard += "submit "; });
  name->listeners().addDetailed(name->prop_fFocused, player.owner, focused);
  password->listeners().addDetailed(password->prop_fFocused, player.owner, focused);
  name->listeners().addDetailed(name->prop_stInput, player.owner, changed);
  name->onEvent(Textinput::TEXT_CHANGED, event);
  password->onEvent(Textinput::ENTER_PRESSED, event);
  password->triggers().add(password->trig_enter, player.owner, submit);

  player.click(name);
  EXPECT_TRUE(Textinput::fTextfieldActive());
  EXPECT_TRUE(prompt(*name).fVisible());
  player.type("Jo");
  // The prompt stays through the focus and goes with the first character. The text's own label is
  // hidden as long as the input has the focus.
  EXPECT_FALSE(prompt(*name).fVisible());
  EXPECT_FALSE(text(*name).fVisible());
  player.key(key::Tab);
  player.type("abc");
  player.key(key::Enter);
  // Each letter of "Jo" gives first the change of the property, then the event: `>J ! ` and `J>Jo
  // ! `. Tab takes the focus from the name before the password gets it, and Enter sends the event
  // before the trigger. "abc" leaves no trace, as nobody listens to the password's text.
  EXPECT_EQ(heard, "name+ >J ! J>Jo ! name- password+ enter submit ");
  EXPECT_EQ(password->stInput(), "abc");
  EXPECT_TRUE(text(*name).fVisible());
  // From the last input of the group, Tab leads round to the first.
  player.key(key::Tab);
  EXPECT_TRUE(name->fFocused());

  // A tap in the text places the caret there, one behind the text at its end; a tap elsewhere takes the focus.
  player.press(player.view, 700, 300);
  player.release();
  EXPECT_FALSE(name->fFocused());
  EXPECT_FALSE(Textinput::fTextfieldActive());
  // The text begins at 20, so 24 hits the start of the "J" and the caret goes before it; 260 lies
  // behind the three stars, so "d" is appended.
  player.click(name, 24, 40);
  player.type("_");
  player.click(password, 260, 40);
  player.type("d");
  EXPECT_EQ(name->stInput(), "_Jo");
  EXPECT_EQ(password->stInput(), "abcd");
  group->clearFocus();
  EXPECT_FALSE(password->fFocused());
}

TEST_F(TextinputTest, tellsWhatWasTypedAlsoIfAListenerMendsIt) {
  Ref<Textinput> input = this->input(0);
  std::string heard;
  // This listener comes first and changes the text while the first change is still being told. The
  // second listener must nevertheless hear both changes in the order they happened, `>9` before
  // `9>10`.
  testing::Calls mend([&] { input->setStInput("10"); });
  testing::Calls changed(
      [&](Broadcast*, std::string_view before, std::string_view now) { heard += base::text(before, ">", now, " "); });
  input->listeners().add(input->prop_stInput, player.owner, mend);
  input->listeners().addDetailed(input->prop_stInput, player.owner, changed);
  input->setFocused(true);
  player.type("9");
  EXPECT_EQ(heard, ">9 9>10 ");
}

TEST_F(TextinputTest, endsTheFocusWithItsPlaceOnTheStage) {
  Ref<Textinput> input = this->input(0);
  input->setFocused(true);
  input->removeFromParent();
  EXPECT_FALSE(input->fFocused());
  EXPECT_FALSE(Textinput::fTextfieldActive());
  // Off the stage, the request is refused with an error and changes nothing; back on it, the same
  // input can have the focus again.
  input->setFocused(true);
  EXPECT_TRUE(log.took("We do not support input focus when we are not currently on the stage."));
  EXPECT_FALSE(input->fFocused());
  player.show(input);
  input->setFocused(true);

  // The callback for Enter may close the very screen.
  Ref<Focusgroup> group = make<Focusgroup>();
  group->add(input.get());
  testing::Calls close([&] { player.owner->dispose(); });
  input->triggers().add(input->trig_enter, player.owner, close);
  player.type("x");
  player.key(key::Enter);
  EXPECT_TRUE(input->fDisposed());
  EXPECT_FALSE(Textinput::fTextfieldActive());
  // Neither the group nor the keyboard may reach the disposed input any more. The test's reference
  // keeps the object readable, so its text can still be compared.
  group->focusNext();
  player.type("y");
  EXPECT_EQ(input->stInput(), "x");
}

TEST_F(TextinputTest, holdsThePlayerToItsLimits) {
  // Wrapping needs an input of several lines, and that needs alignment at the top, while `look`
  // centers vertically. The end of this test checks both rules.
  Ref<StyleText> wrapped = look().finish()->styleText()->clone().ktextfit(Ktextfit::Wrap).kalignY(Kalign::Top).finish();
  Ref<Textinput> input = this->input(0, look().styleText(wrapped).fMultiline(true));
  input->setFocused(true);
  player.type("a\nb");
  EXPECT_EQ(input->stInput(), "a\nb");
  input->setFPreventLineFeedEntry(true);
  player.key(key::Enter);
  player.window->setClipboard("c\nd");
  player.key('V', key::Control);
  // The Enter key is ignored, but a pasted line feed turns into a space: "c\nd" arrives as "c d".
  EXPECT_EQ(input->stInput(), "a\nbc d");
  input->setFPreventPaste(true);
  player.key('V', key::Control);
  EXPECT_EQ(input->stInput(), "a\nbc d");
  input->setStInput("");
  input->restrictInteger();
  input->setCcharMax(3);
  // "-" and "1" pass, "x" is refused, "2" passes, "." is refused, and "3" would be the fourth
  // character where three are allowed.
  player.type("-1x2.3");
  EXPECT_EQ(input->stInput(), "-12");
  // The limits bind the player alone: the program may set 15 characters that aren't a number.
  input->setStInput("the program may");
  EXPECT_EQ(input->stInput(), "the program may");

  look().styleText(wrapped).finish();
  EXPECT_TRUE(log.took("We do not support word wrapping unless the Textinput has multi-line enabled."));
  look().fMultiline(true).finish();
  EXPECT_TRUE(log.took("If we are multiline then we must use Kalign.Top."));
}

TEST_F(TextinputTest, staysAboveAKeyboardOnTheScreen) {
  Ref<Textinput> low = input(250), high = input(20);
  auto yStage = [&] {
    player.play();
    player.play();
    return player.engine->viewport().y;
  };
  high->setFocused(true);
  EXPECT_EQ(yStage(), 0);
  low->setFocused(true);
  EXPECT_EQ(yStage(), 0);
  // The keyboard begins at 100. The text's room ends at (250 + 80 - 10) / 2 = 160, with two units
  // to a pixel, so the stage has to rise by 60. Focus alone, without a keyboard, moved nothing.
  player.input.showSoftKeyboard({0, 100, 400, 100});
  EXPECT_EQ(yStage(), -60);  // the text's room ended at 160
  low->setFocused(false);
  EXPECT_EQ(yStage(), 0);
}

TEST_F(TextinputTest, doesNotMoveTheTextWhenItGetsTheFocus) {
  player.engine->stage().setBackgroundColor(0xFFFFFF);
  // The conversions are written out because a braced list takes its type from its elements, not
  // from the loop variable.
  for (const Kalign* kalignX : {Kalign::Left.operator const Kalign*(), Kalign::Center.operator const Kalign*()}) {
    Ref<StyleText> styleText = look().finish()->styleText()->clone().kalignX(kalignX).finish();
    // At two units to a pixel, 101 falls on half a pixel, where a difference in rounding between
    // the two ways of showing the text would be seen.
    Ref<Textinput> input = this->input(101, look().styleText(styleText));
    input->setStInput("Ag");
    player.play();
    player.engine->capture();
    platform::Picture before = player.engine->capture();
    input->setFocused(true);
    player.play(600);  // the caret rests
    platform::Picture with = player.engine->capture();
    int cdifferent = 0;
    for (int y = 0; y < before.height(); ++y) {
      for (int x = 0; x < before.width(); ++x) cdifferent += before.pixel(x, y) != with.pixel(x, y);
    }
    EXPECT_EQ(cdifferent, 0);
    input->dispose();
  }
}

// Some frames have a margin at the left alone.
TEST_F(TextinputTest, showsTextOnlyInsideItsFrame) {
  player.engine->stage().setBackgroundColor(0xFFFFFF);
  Ref<StyleButton> frame = look().finish()->styleButton();
  // The word is far too long for the frame, and the style leaves no margin at the right to stop
  // it.
  Ref<Textinput> input = this->input(100, look().styleButton(StyleButtonColors::clone(frame).marginRight(0).finish()));
  input->setStInput("Donaudampfschifffahrtsgesellschaft");
  for (bool fFocused : {false, true}) {
    input->setFocused(fFocused);
    player.play();
    platform::Picture picture = player.engine->capture();
    int xDark = 0;  // in pixels, of which one is two units
    for (int y = 0; y < picture.height(); ++y) {
      for (int x = 0; x < picture.width(); ++x) {
        // Black text on a white stage makes one color channel enough to tell them apart.
        if ((picture.pixel(x, y) & 0xFF) < 0x80) xDark = std::max(xDark, x);
      }
    }
    // The lower bound proves that text was drawn at all. The upper one is 150: the text keeps 20
    // units from the right edge although the margin there is 0.
    EXPECT_GT(xDark, 120);
    EXPECT_LE(xDark, (20 + 300 - 20) / 2);
  }
}

}  // namespace display
