/*
 * Drives a window with scripted input and checks what it tells its listeners, then tests drawing,
 * the error screen and the frame pacer. Input goes from ScriptedInput into the window, whose
 * events the fixture turns into words and collects in m_log. heard() polls the window and empties
 * that log, so an expectation covers just the events since the previous one. The pacer test needs
 * no window and no clock, because it counts its own time.
 */
#include "platform/window/Window.h"

#include <GLES3/gl3.h>
#include <gtest/gtest.h>

#include <cmath>
#include <utility>

#include "base/Text.h"
#include "platform/picture/Picture.h"
#include "platform/window/ErrorScreen.h"
#include "platform/window/ScriptedInput.h"
#include "testing/Calls.h"
#include "testing/Log.h"

namespace platform {

namespace window_test {

// Records the window's events.
struct Fixture : testing::Test {
  Ref<Window> window = make<Window>(WindowSettings{"Test", 320, 200, true});
  ScriptedInput input{window};

  Fixture() {
    window->pointerChanged.add({this, &Fixture::onPointer});
    window->wheelTurned.add({this, &Fixture::onWheel});
    window->keyChanged.add({this, &Fixture::onKey});
    window->textTyped.add({this, &Fixture::onText});
    window->resized.add({this, &Fixture::onResized});
    window->hidden.add({this, &Fixture::write, std::string("hidden")});
    window->shown.add({this, &Fixture::write, std::string("shown")});
    window->focusGained.add({this, &Fixture::write, std::string("focus gained")});
    window->focusLost.add({this, &Fixture::write, std::string("focus lost")});
    window->closeAsked.add({this, &Fixture::write, std::string("close")});
  }

  std::string heard() {
    window->poll();
    return std::exchange(m_log, {});
  }

 private:
  void write(const std::string& line) { m_log += text(m_log.empty() ? "" : ", ", line); }
  std::string modifiers(const Modifiers& held) {
    return text(held.fShift ? " shift" : "", held.fControl ? " ctrl" : "", held.fAlt ? " alt" : "");
  }
  void onPointer(const PointerInput& input) {
    // The phase is used as the index, so this order must match the values of its enum.
    static constexpr const char* kPhases[] = {"hover", "began", "moved", "ended", "cancelled", "left"};
    write(text(kPhases[int(input.phase)], " ", input.at.x, " ", input.at.y, input.fMouse() ? "" : text(" #", input.id),
               modifiers(input.modifiers)));
  }
  void onWheel(const WheelInput& input) { write(text("wheel ", input.at.x, " ", input.at.y, " ", input.delta)); }
  void onKey(const KeyInput& input) {
    // The number after U+ is decimal here: V pressed with Control gives 118, a small v.
    write(
        text(input.fDown ? "down " : "up ", input.code, " U+", unsigned(input.character), modifiers(input.modifiers)));
  }
  void onText(const TypedText& typed) {
    // The caret counts letters, not UTF-8 bytes: after "ψυχ" it is 3, though the text takes six
    // bytes.
    write(typed.fPreview ? text("preview ", typed.text, "|", typed.icharCaret) : text("text ", typed.text));
  }
  void onResized() { write(text("resized ", window->width(), " ", window->height())); }

  std::string m_log;
};

// Needs a current context. GL counts y from the bottom, and alpha is dropped: red 255, green 51
// and blue 0 give 0xFF3300.
uint32_t pixelAt(int x, int y) {
  uint8_t rgba[4];
  glReadPixels(x, y, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, rgba);
  return uint32_t(rgba[0] << 16 | rgba[1] << 8 | rgba[2]);
}

}  // namespace window_test

class WindowTest : public window_test::Fixture {};

TEST_F(WindowTest, drawsAndComesBackAfterALostContextAndAResize) {
  ASSERT_TRUE(window->makeContext());
  // They start at -1 so that a query that writes nothing can't pass for a 0.
  GLint cbitDepth = -1, cbitStencil = -1, cbitAlpha = -1, csample = -1;
  glGetIntegerv(GL_DEPTH_BITS, &cbitDepth);
  glGetIntegerv(GL_STENCIL_BITS, &cbitStencil);
  glGetIntegerv(GL_ALPHA_BITS, &cbitAlpha);
  glGetIntegerv(GL_SAMPLES, &csample);
  EXPECT_EQ(cbitDepth + cbitStencil + csample, 0) << "these make the software renderer slow";
  EXPECT_EQ(cbitAlpha, 0);

  window->loseContext();
  EXPECT_FALSE(window->fContextValid());
  // Presenting without a context must do no harm; the next makeContext() then has to bring a new
  // one.
  window->present();
  ASSERT_TRUE(window->makeContext());

  GLuint texture = 0;
  glGenTextures(1, &texture);
  // glGenTextures only reserves a name. The first bind makes the texture, and without it
  // glIsTexture would be false in any case.
  glBindTexture(GL_TEXTURE_2D, texture);
  window->resize(640, 400);
  EXPECT_TRUE(glIsTexture(texture)) << "a resize keeps what was uploaded";
  EXPECT_EQ(window->width(), 640);
  EXPECT_EQ(window->screen().width, 640);
  glViewport(0, 0, 640, 400);
  glClearColor(1, 0.2f, 0, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  // This corner lies outside the first 320 x 200, so it also shows that the drawing surface has
  // grown. A green of 0.2 is 51, or 0x33.
  EXPECT_EQ(window_test::pixelAt(639, 399), 0xFF3300u);
  window->present();

  window->presentPicture(Picture(640, 400, 0xFF0000FF));
  EXPECT_FALSE(window->fContextValid()) << "a picture is shown without GL";
  EXPECT_TRUE(window->makeContext(RenderMode::Software)) << "which may be tried again";
}

// Input arrives in order, exactly once, and in window pixels.
TEST_F(WindowTest, tellsWhatThePlayerDoes) {
  // Moves between two polls melt into the last one: the hover at 10 gives way to the one the press
  // brings at 30, and the drag to 40 to the one to 50. Leaving with the button held is told only
  // after the release.
  input.hover(10, 20);
  input.press(30, 20);
  input.drag(40, 20);
  input.drag(50, 20);
  input.leave();
  input.drag(-9, 20);
  input.release();
  EXPECT_EQ(heard(), "hover 30 20, began 30 20, moved 50 20, moved -9 20, ended -9 20, left -9 20");

  // Fingers get the lowest free number, not the system's: 3 and 7 become #1 and #2, and 9 takes
  // over #1 once 3 is lifted.
  input.fingerDown(3, 100, 50);
  input.fingerDown(7, 200, 50);
  input.fingerMove(7, 201, 51);
  input.fingerUp(3);
  input.fingerDown(9, 0, 0);
  EXPECT_EQ(heard(), "began 100 50 #1, began 200 50 #2, moved 201 51 #2, ended 100 50 #1, began 0 0 #1");
  input.press(5, 5);
  // Losing the focus cancels the mouse press and both fingers still down, so the release that
  // follows has nothing left to end.
  input.focus(false);
  input.release();
  EXPECT_EQ(heard(), "hover 5 5, began 5 5, cancelled 5 5, cancelled 0 0 #1, cancelled 201 51 #2, focus lost");

  // One step of the wheel counts as three, so -2 arrives as -6.
  input.wheel(7, 8, -2);
  EXPECT_EQ(heard(), "wheel 7 8 -6");

  input.minimise();
  input.minimise();
  EXPECT_EQ(heard(), "hidden");
  EXPECT_FALSE(window->fShown());
  input.restore();
  input.focus(true);
  input.close();
  EXPECT_EQ(heard(), "shown, focus gained, close");
  window->resize(100, 80);
  EXPECT_EQ(heard(), "resized 100 80");
}

TEST_F(WindowTest, tellsKeysAndTypedText) {
  // Control already counts as held in its own down event and no longer in its up event.
  input.key(key::Enter);
  input.keyDown(key::Control);
  input.key('V');
  input.click(1, 1);
  input.keyUp(key::Control);
  EXPECT_EQ(heard(),
            "down 13 U+13, up 13 U+13, down 17 U+0 ctrl, down 86 U+118 ctrl, up 86 U+118 ctrl, hover 1 1 ctrl, "
            "began 1 1 ctrl, ended 1 1 ctrl, up 17 U+0");
  input.type("a");
  EXPECT_EQ(heard(), "down 65 U+97, up 65 U+97") << "without a text field nothing is entered";

  window->startTextInput({10, 10, 100, 20});
  // A composition shows a preview without any key event. A typed letter puts its text between down
  // and up; ψ has no key code and so gives 0, while A brings its own shift.
  input.compose("ψυχ");
  input.type("ψA");
  EXPECT_EQ(heard(),
            "preview ψυχ|3, down 0 U+968, text ψ, up 0 U+968, down 16 U+0 shift, down 65 U+65 shift, text A, "
            "up 65 U+65 shift, up 16 U+0");

  window->setClipboard("Straße");
  EXPECT_EQ(window->clipboard(), "Straße");
}

TEST_F(WindowTest, mayBeDisposedByWhatItCalls) {
  // The window is disposed while it is still calling its listeners. The fixture's listener was
  // added first and still writes "close", but the click afterwards must tell nothing.
  testing::Calls end([&] { window->dispose(); });
  window->closeAsked.add(end);
  input.close();
  input.click(3, 3);
  EXPECT_EQ(heard(), "close");
  window->present();
  window->resize(10, 10);
  window->setPointerShape(PointerShape::Hand);
  EXPECT_FALSE(window->makeContext());
}

TEST_F(WindowTest, anErrorIsReadableWithoutGLAndGoesWhenConfirmed) {
  ErrorScreen screen(window, "Corvella", "This computer offers no OpenGL ES 3.0.");
  auto countWhite = [](const Picture& picture) {
    int cwhite = 0;
    for (int i = 0; i < picture.width() * picture.height(); ++i) cwhite += picture.pixels()[i] == 0xFFFFFFFF;
    return cwhite;
  };
  // Only opaque white pixels count, and more than 300 of them mean that there is writing on the
  // screen.
  EXPECT_GT(countWhite(screen.draw()), 300);
  // No input is scripted, so this must return by itself or the test would hang.
  screen.waitForPlayer();

  testing::Log lines;
  showErrorBox("Corvella", "Nobody is there to press a button.");
  EXPECT_TRUE(lines.took("Nobody is there"));
}

TEST(FramePacerTest, keepsTheRateOnAnyScreen) {
  struct {
    const char* screen;
    double secondsWork;     // time until a frame is shown, without waiting for the screen
    double screenRate;      // frames per second; 0: no waiting for the screen
    double framesExpected;  // in 10 seconds
  } rgcase[] = {
      {"no waiting for the screen", 0.002, 0, 600},
      {"60 Hz", 0.002, 60, 600},
      {"a hair faster", 0.002, 60.3, 603},
      {"75 Hz", 0.002, 75, 600},
      {"144 Hz", 0.002, 144, 600},
      {"slow frames", 0.040, 0, 250},
  };
  for (const auto& row : rgcase) {
    FramePacer pacer;
    pacer.setMostFramesPerSecond(60);
    double now = 1000;
    int cframe = 0;
    for (; now < 1010; ++cframe) {
      now += pacer.secondsToWait(now) + row.secondsWork;
      // A frame appears at the next refresh: at 75 Hz, one that is done at 1000.002 is seen at
      // 75001 / 75, about 1000.013.
      if (row.screenRate > 0) now = std::ceil(now * row.screenRate) / row.screenRate;
    }
    EXPECT_NEAR(cframe, row.framesExpected, 2) << row.screen;
  }
}

}  // namespace platform
