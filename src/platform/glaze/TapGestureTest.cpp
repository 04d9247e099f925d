/*
 * Plays short strings of finger movements on a stage, with a clock that is moved by hand, and
 * compares what the listeners heard with the expected text. It covers single and double taps, and
 * the different rule by which a button is triggered.
 */
#include "platform/glaze/TapGesture.h"

#include <gtest/gtest.h>

#include "platform/clock/Clock.h"
#include "platform/glaze/Shapes.h"
#include "platform/glaze/Stage.h"
#include "platform/glaze/TextureButton.h"
#include "testing/Calls.h"

namespace glaze {

// Plays a sequence of gestures: "v" finger down, "^" up, ">" a long way to the right, "<" back, "." 300 milliseconds.
class FingerTest : public testing::Test {
 protected:
  ~FingerTest() override { stage->dispose(); }
  void play(std::string_view stMoves) {
    Point at{10, 10};
    for (char move : stMoves) {
      // The pause is followed by a move event at the same place, as for a finger at rest.
      if (move == '.') clock.advance(300);
      at.x += move == '>' ? 200 : move == '<' ? -200 : 0;
      stage->touches().pointer(1,
                               move == 'v'   ? TouchPhase::Began
                               : move == '^' ? TouchPhase::Ended
                                             : TouchPhase::Moved,
                               at);
    }
    // Long enough that the last tap of one sequence can't form a double tap with the first of the
    // next.
    clock.advance(5000);
  }

  // Declared before the stage, so it's created earlier and destroyed later.
  platform::ManualClock clock;
  Ref<Stage> stage = make<Stage>(1000, 1000);
};

TEST_F(FingerTest, tapsAreShortAndStayInPlace) {
  Ref<Quad> card = make<Quad>(500, 500);
  stage->addChild(card);
  Ref<TapGesture> once = make<TapGesture>(card), twice = make<TapGesture>(card, 2);
  std::string heard;
  testing::Calls recognized([&](TapGesture* tap) { heard += tap == once.get() ? "1" : "2"; });
  once->recognized.add(recognized);
  twice->recognized.add(recognized);
  // In "v^.v^" the pause of 0.3 seconds is short enough for a double tap, so the second release is
  // heard by both gestures; 0.6 seconds is too long. A move of 200 exceeds both the 20 allowed
  // within a tap and the 50 between two. Six pauses hold the finger down for 1.8 seconds, over the
  // limit of 1.5.
  const std::pair<const char*, const char*> kCases[] = {{"v^", "1"},      {"v^.v^", "112"},   {"v^..v^", "11"},
                                                        {"v^>v^", "11"},  {"v^v^v^", "1121"}, {"v><^", ""},
                                                        {"v......^", ""}, {"v><^v^", "1"}};
  for (auto [stMoves, stHeard] : kCases) {
    play(stMoves);
    EXPECT_EQ(std::exchange(heard, ""), stHeard) << stMoves;
  }
  once->setEnabled(false);
  // Nobody holds the gesture after this, so its listener must stay silent though the card is still
  // there.
  twice = nullptr;
  play("v^v^");
  EXPECT_EQ(heard, "");
}

TEST_F(FingerTest, aTextureButtonIsTriggeredByAReleaseOnIt) {
  struct Blank : Texture {
    // The frame gives the button a size of 50, so that the finger starts on it at 10 and is beside
    // it at 210.
    Blank() { m_frame = {0, 0, m_width = 50, m_height = 50}; }
    Texture* root() override { return this; }
    double pixelsPerUnit() const override { return 1; }
    TexturePage* page() const override { return nullptr; }
  };
  Ref<Texture> up = make<Blank>();
  Ref<TextureButton> button = make<TextureButton>(up);
  button->setName("hit");
  stage->addChild(button);
  std::string heard;
  testing::Calls action([&](const std::string& name) { heard += name; });
  testing::Calls triggered([&] { heard += "!"; });
  button->clickAction = action;
  stage->onEvent(TextureButton::kTriggered, triggered);
  // Unlike a tap, a press that leaves the button and returns before the release still counts. The
  // click action is heard before the event.
  for (auto [stMoves, stHeard] : {std::pair{"v^", "hit!"}, {"v>^", ""}, {"v><^", "hit!"}}) {
    play(stMoves);
    EXPECT_EQ(std::exchange(heard, ""), stHeard) << stMoves;
  }
  button->setEnabled(false);
  play("v^");
  EXPECT_EQ(heard, "");
}

}  // namespace glaze
