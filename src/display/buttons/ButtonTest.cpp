/*
 * Drives real buttons with simulated mouse, finger and time, and checks their state, colour,
 * content, size, sound and click count. A test shows a button through the player, acts in that
 * button's own coordinates, and reads the outcome from its frame or from a counter that the click
 * callback raises. Failed assertions land in the log, where a test must collect the expected ones,
 * while a missing Up colour throws. The later tests leave the input aside and cover zooming,
 * sizing, and buttons with texts and icons.
 */
#include "display/buttons/Button.h"

#include <gtest/gtest.h>

#include "display/buttons/ButtonIcon.h"
#include "display/buttons/ButtonText.h"
#include "display/buttons/Buttonstate.h"
#include "display/text_rendering/Label.h"
#include "platform/glaze/Shapes.h"
#include "services/audio/Ksound.h"
#include "testing/Calls.h"
#include "testing/Log.h"
#include "testing/Player.h"

namespace display {

// The fixture gives each test a fresh player and log, and a counter that starts at 0, so counts
// within a test add up from its first click.
class ButtonTest : public testing::Test {
 protected:
  // A button of 100 by 40, with a colour for each state.
  Ref<Button> button(const Button::Clicked& functionClick = nullptr, const BuilderStyleButtonColors& style = colors()) {
    // The button lies at 200, 100 in the view, so its own point 10, 10 is 210, 110 there.
    return player.show(player.view->mkButton(style.finish(), nullptr, 100, 40, functionClick), 200, 100);
  }
  static BuilderStyleButtonColors colors() {
    // The four colours differ so that a colour alone tells the state. The sound is taken out
    // because a style has the standard one by default.
    return StyleButtonColors::build().colorUp(1).colorOver(2).colorDown(3).colorDisabled(4).ksoundClick(nullptr);
  }
  static int colorOf(const Button& button) {
    // The casts are unchecked: they hold just for a frame made by a colour style, whose first
    // child is its rectangle. A texture frame must not be passed here.
    return int(static_cast<glaze::Quad*>(static_cast<Buttonstate*>(button.dobFrame())->childAt(0))->color());
  }
  testing::Log log;
  testing::Player player;
  int cclick = 0;
  const Button::Clicked clicked{this, [](ButtonTest* test) { ++test->cclick; }};
};

// A mouse press belongs to the button where it began. Dragging out shows Up and dragging back
// shows Down again, and the click needs both the press and the release on the button.
TEST_F(ButtonTest, followsTheMouse) {
  Ref<Button> button = this->button(clicked);
  EXPECT_EQ(colorOf(*button), 1);
  player.hover(button);
  EXPECT_EQ(button->kbuttonstate(), Kbuttonstate::Over);
  EXPECT_EQ(colorOf(*button), 2);
  EXPECT_EQ(player.window->pointerShape(), platform::PointerShape::Hand);
  player.press(button);
  EXPECT_EQ(colorOf(*button), 3);
  player.hover(button, 100, 42);  // dragged out
  EXPECT_EQ(colorOf(*button), 1);
  player.hover(button, 100, 40);  // back in: the edge belongs to it
  EXPECT_EQ(colorOf(*button), 3);
  player.release();
  EXPECT_EQ(cclick, 1);
  // Right after the click the button shows Up, although the pointer is still on its edge.
  EXPECT_EQ(colorOf(*button), 1);

  player.press(button);
  player.hover(button, 100, 42);
  player.release();
  EXPECT_EQ(cclick, 1);  // let go outside
  player.press(button, 50, 60);
  player.hover(button);
  player.release();
  EXPECT_EQ(cclick, 1);  // pressed elsewhere
  player.hover(button);
  // 20 below the lower edge is outside for a mouse, so both the state and the pointer's shape go
  // back.
  player.hover(button, 50, 60);
  EXPECT_EQ(button->kbuttonstate(), Kbuttonstate::Up);
  EXPECT_EQ(player.window->pointerShape(), platform::PointerShape::Arrow);
}

// A finger that went down on the button may leave it by a margin and still click. The lower edge
// is at 40, so 60 is 20 beyond it and still holds, while 62 is 22 beyond and loses the click.
TEST_F(ButtonTest, letsAFingerSlideOffALittle) {
  Ref<Button> button = this->button(clicked);
  player.fingerDown(button, 50, 20);
  player.fingerMove(button, 50, 60);
  EXPECT_EQ(button->kbuttonstate(), Kbuttonstate::Down);
  player.fingerUp();
  EXPECT_EQ(cclick, 1);
  EXPECT_EQ(button->kbuttonstate(), Kbuttonstate::Up);
  player.fingerDown(button, 50, 20);
  player.fingerMove(button, 50, 62);
  player.fingerUp();
  EXPECT_EQ(cclick, 1);
}

TEST_F(ButtonTest, takesAFingerBesideASmallPicture) {
  Ref<Button> small = player.show(player.view->mkButton(colors().finish(), nullptr, 10, 10, clicked), 200, 100);
  // The finger lands 8 to the left of a button only 10 wide, and the button still takes it.
  player.fingerDown(small, -8, 5);
  player.fingerUp();
  EXPECT_EQ(cclick, 1);
  player.click(small, -8, 5);
  EXPECT_EQ(cclick, 1);  // a mouse has no tolerance beside the button
  // A finger's tolerance beside the button doesn't take the touch from another object there.
  player.show(player.view->mkButton(colors().finish(), nullptr, 100, 100), 90, 50);
  // This is 189, 105 in the view, inside the large button that spans 90 to 190, so that one gets
  // the touch though the small one is 11 away.
  player.fingerDown(small, -11, 5);
  player.fingerUp();
  EXPECT_EQ(cclick, 1);
  // A row has small keys of its own.
  player.show(player.view->mkButton(colors().finish(), nullptr, 1500, 100), 50, 200);
  small = player.show(player.view->mkButton(colors().finish(), nullptr, 10, 10, clicked), 300, 250);
  // The same offset of 11 now lies on the wide row, at 289, 255. The row doesn't keep the touch
  // from the small button in front of it.
  player.fingerDown(small, -11, 5);
  player.fingerUp();
  EXPECT_EQ(cclick, 2);
}

// Between two small buttons the nearer one gets the finger, and an object that is hit directly
// comes before a neighbour, even if it is disabled.
TEST_F(ButtonTest, leavesAFingerToWhatIsNearerOrInFront) {
  Ref<Button> small = player.show(player.view->mkButton(colors().finish(), nullptr, 10, 10, clicked), 200, 100);
  player.show(player.view->mkButton(colors().finish(), nullptr, 10, 10), 240, 100);
  // The finger is at 228 in the view, 18 from the first button, which ends at 210, but 12 from the
  // other, which starts at 240.
  player.fingerDown(small, 28, 5);
  player.fingerUp();
  EXPECT_EQ(cclick, 0);
  player.play(500);  // so that the next tap isn't the second of a double tap
  // At 222 the distances are reversed, 12 to the first and 18 to the other, so the first is
  // clicked.
  player.fingerDown(small, 22, 5);
  player.fingerUp();
  EXPECT_EQ(cclick, 1);
  Ref<Button> disabled = player.show(player.view->mkButton(colors().finish(), nullptr, 10, 10), 212, 100);
  disabled->setEnabled(false);
  // The finger is on the disabled button itself, at 217, just 7 from the enabled one, which must
  // not click in its place.
  player.fingerDown(disabled, 5, 5);
  player.fingerUp();
  EXPECT_EQ(cclick, 1);
  // A panel hides the left half of a button, and has a small one beside it. A finger near its edge means the panel.
  player.show(player.view->mkButton(colors().finish(), nullptr, 600, 200, clicked), 50, 300);
  player.show(player.view->mkButton(colors().finish(), nullptr, 10, 10, clicked), 352, 290);
  Ref<glaze::Quad> panel = player.show(player.view->mkQuad(300, 200, 0x303030), 50, 300);
  // Both points are at 345 in the view, 5 inside the panel's right edge at 350. The upper one is
  // also close to the small button that starts at 352. Neither button may take the touch from the
  // panel.
  for (double y : {2, 100}) {
    player.fingerDown(panel, 295, y);
    player.fingerUp();
  }
  EXPECT_EQ(cclick, 1);
}

// The first tap removes the button under the finger. The second, at the same place and without a
// pause, must not pass to the neighbour, whose left edge is 13 away.
TEST_F(ButtonTest, leavesTheSecondTapToNobodyWhenItHasGone) {
  Ref<Button> button;
  // The callback refers to the variable, which is filled in only afterwards, since the button
  // needs its callback when it is made.
  testing::Calls remove([&] { button->removeFromParent(); });
  button = player.show(player.view->mkButton(colors().finish(), nullptr, 10, 10, remove), 200, 100);
  player.show(player.view->mkButton(colors().finish(), nullptr, 10, 10, clicked), 218, 100);
  for (int i = 0; i < 2; ++i) {
    // The taps are given in the view's coordinates, because the button has left the view by the
    // second one.
    player.fingerDown(player.view, 205, 105);
    player.fingerUp();
  }
  EXPECT_FALSE(button->parent());
  EXPECT_EQ(cclick, 0);
}

// Whatever interrupts a press also cancels it: an untouchable parent, disabling, removal from the
// view or a window that loses focus. The counter is checked once at the end, so a click from any
// of these cases fails the test.
TEST_F(ButtonTest, doesNotClickOnceSomethingCameBetween) {
  Ref<Button> button = this->button(clicked);
  player.press(button);
  player.view->setTouchable(false);  // as a list does that is being dragged
  player.release();
  player.view->setTouchable(true);
  EXPECT_EQ(button->kbuttonstate(), Kbuttonstate::Up);

  player.press(button);
  button->setEnabled(false);
  player.release();
  EXPECT_EQ(colorOf(*button), 4);
  player.hover(button);
  EXPECT_EQ(player.window->pointerShape(), platform::PointerShape::Arrow);
  button->setEnabled(true);
  // The pointer moves to another point after the button is enabled again, which brings up Over and
  // not Down.
  player.hover(button, 40, 20);
  EXPECT_EQ(button->kbuttonstate(), Kbuttonstate::Over);  // the press was forgotten

  player.press(button);
  // A removed button goes back to Up by itself, so it doesn't come back looking pressed when it is
  // shown again.
  button->removeFromParent();
  player.release();
  EXPECT_EQ(button->kbuttonstate(), Kbuttonstate::Up);
  player.show(button, 200, 100);
  player.fingerDown(button, 50, 20);
  button->removeFromParent();
  player.fingerUp();
  player.show(button, 200, 100);
  player.press(button);
  // The window loses focus while the button is held, and the release that follows must not count.
  player.input.focus(false);
  player.play();
  player.release();
  EXPECT_EQ(cclick, 0);
}

// A click callback may dispose the button and drop the reference to it while the button is still
// handling the release.
TEST_F(ButtonTest, mayBeEndedByItsOwnClick) {
  Ref<Button> button;
  // It starts as Down, so that Up afterwards proves both that the callback ran and that the state
  // was reset before it.
  Kbuttonstate kbuttonstate = Kbuttonstate::Down;
  testing::Calls end([&] {
    kbuttonstate = button->kbuttonstate();
    button->dispose();
    button = nullptr;
  });
  button = this->button(end);
  // The address is kept for comparison only. The button may be gone by then, so it must not be
  // dereferenced.
  const Button* address = button;
  player.press(button);
  player.release();
  EXPECT_EQ(kbuttonstate, Kbuttonstate::Up);
  EXPECT_FALSE(button);
  for (int i = 0; i < player.view->cchild(); ++i) EXPECT_NE(player.view->childAt(i), address);

  // The button is disposed with its owner, whoever else still holds it.
  button = this->button(clicked);
  player.owner->dispose();
  EXPECT_TRUE(button->fDisposed());
  // The press goes to the place where the button was, through the view.
  player.press(player.view, 210, 110);
  player.release();
  EXPECT_EQ(cclick, 0);
}

TEST_F(ButtonTest, isHeard) {
  // Only requests for the standard click sound count, so that other traffic doesn't disturb the
  // result.
  auto crequest = [&] {
    int count = 0;
    for (int i = 0; i < player.http.crequest(); ++i)
      count += player.http.request(i).url.find("i/audio/buttons/standard.mp3") != std::string::npos;
    return count;
  };
  // -1 tells a callback that never ran from one that ran before the sound was requested, which
  // would give 0.
  int cbefore = -1;
  testing::Calls hear([&] { cbefore = crequest(); });
  Ref<Button> button = this->button(hear, StyleButtonColors::build());
  player.click(button);
  EXPECT_EQ(cbefore, 1);  // the sound comes first
  button->setEnabled(false);
  player.click(button);
  EXPECT_EQ(crequest(), 1);
  // Both kinds of style start with the very same sound object, not just with an equal one.
  EXPECT_EQ(StyleButtonColors::build().finish()->ksoundClick(), StyleButtonTx::build().finish()->ksoundClick());
}

// A state without a content borrows one by the rule of PerState, and the selected status has a set
// of its own. The steps go through Over, Down and Disabled with contents for Up and Over only.
TEST_F(ButtonTest, showsAContentForEachState) {
  Ref<StyleButton> selected = StyleButtonColors::build().colorUp(11).colorOver(12).finish();
  Ref<glaze::Quad> up = make<glaze::Quad>(10, 10), over = make<glaze::Quad>(10, 10), chosen = make<glaze::Quad>(10, 10);
  Ref<Button> button = this->button(nullptr, colors().styleSelected(selected).centerXY());
  button->setContentForState(Kbuttonstate::Up, false, up);
  player.hover(button);
  EXPECT_EQ(button->dobContent(), up);
  button->setContentForState(Kbuttonstate::Over, false, over);
  EXPECT_EQ(button->dobContent(), over);
  // A content given for the state on show appears at once and is centred: (100 - 10) / 2 = 45.
  EXPECT_EQ(over->x(), 45);
  EXPECT_EQ(up->parent(), nullptr);
  button->setKbuttonstate(Kbuttonstate::Down);
  EXPECT_EQ(button->dobContent(), over);
  button->setEnabled(false);
  EXPECT_EQ(button->dobContent(), up);

  // A content for the selected status changes nothing while the button isn't selected.
  button->setContentForState(Kbuttonstate::Up, true, chosen);
  EXPECT_EQ(button->dobContent(), up);
  button->setEnabled(true);
  player.hover(button);
  button->setSelected(true);
  // Only Up has a content for the selected status, so Over borrows it.
  EXPECT_EQ(button->dobContent(), chosen);
  EXPECT_EQ(colorOf(*button), 12);  // the new frame takes over the state
  EXPECT_EQ(button->dobFrame()->width(), 100);
  button->setSelected(false);
  EXPECT_EQ(button->dobContent(), over);
  EXPECT_EQ(colorOf(*button), 2);

  Ref<Button> bare = this->button();
  // Up is the last resort of the other states, so giving Over a content before Up is reported in
  // the log.
  bare->setContentForState(Kbuttonstate::Over, false, make<glaze::Quad>(1, 1).get());
  EXPECT_TRUE(log.took("We must have an Up state assigned for our selected status"));
}

// The zoom enlarges the frame and content around the button's centre. At 10 percent the frame goes
// from 100 by 40 to 110 by 44, so it runs from -5 across and ends at 42 below.
TEST_F(ButtonTest, growsUnderTheMouse) {
  Ref<glaze::Quad> content = make<glaze::Quad>(20, 20);
  Ref<Button> button = this->button(nullptr, colors().pctMouseZoom(0.1).centerXY());
  button->setDobContent(content);
  auto frame = [&] { return button->dobFrame()->getBounds(); };
  player.hover(button);
  for (int i = 0; i < 5; ++i) player.play();
  EXPECT_GT(frame().width, 105);  // the easing is quick at first
  EXPECT_LT(frame().width, 110);
  for (int i = 0; i < 6; ++i) player.play();
  EXPECT_NEAR(frame().x, -5, 1e-9);
  EXPECT_NEAR(frame().bottom(), 42, 1e-9);
  // The content grows with it from 20 to 22 and moves from 40 to 39, while the button's own width
  // stays 100.
  EXPECT_NEAR(content->x(), 39, 1e-9);
  EXPECT_NEAR(content->width(), 22, 1e-9);
  EXPECT_EQ(button->width(), 100);

  // A content that is replaced during the zoom is placed like any other.
  Ref<glaze::Quad> other = make<glaze::Quad>(40, 20);
  button->setDobContent(other);
  // The old content gets its unzoomed bounds back, so it can be used elsewhere. The new one is
  // enlarged at once, from 40 to 44.
  EXPECT_EQ(content->getBounds(), (Rect{40, 10, 20, 20}));
  EXPECT_NEAR(other->width(), 44, 1e-9);
  // The size changes in the middle of a zoom, so the way back must lead to 200 and not to the
  // earlier 100.
  button->setWidth(200);
  player.hover(button, 100, 60);
  for (int i = 0; i < 3; ++i) player.play();
  EXPECT_LT(frame().width, 220);
  player.hover(button);  // and back again, halfway
  player.hover(button, 100, 60);
  for (int i = 0; i < 20; ++i) player.play();
  // After all reversals the bounds must be exactly the unzoomed ones, with no rounding left over.
  // The content is centred in the new width: (200 - 40) / 2 = 80.
  EXPECT_EQ(frame(), (Rect{0, 0, 200, 40}));
  EXPECT_EQ(other->getBounds(), (Rect{80, 10, 40, 20}));
}

TEST_F(ButtonTest, takesItsSizeFromContentStyleOrTexture) {
  player.add("ui/up", 200, 100);
  player.add("ui/over", 60, 60);
  // The style reads texture sizes from the manifest, so it has to be loaded before any size is
  // asked for.
  player.loadManifest();
  auto sizeOf = [&](const Ref<StyleButton>& style, DisplayObject* content = nullptr, double width = -1) {
    Ref<Button> button = player.view->mkButton(style, content, width);
    Rect frame = button->dobFrame()->getBounds();
    // Whatever the source of the size, the frame must fill the button from 0, 0, mirrored frames
    // included.
    EXPECT_EQ(frame, (Rect{0, 0, button->width(), button->height()}));
    return Point{button->width(), button->height()};
  };
  Ref<glaze::Quad> content = make<glaze::Quad>(300, 80);
  BuilderStyleButtonColors margins = StyleButtonColors::build().margins(50, 43, 50, 43);
  // The margins are added to the content: 300 + 50 + 50 = 400 and 80 + 43 + 43 = 166.
  EXPECT_EQ(sizeOf(margins.finish(), content), (Point{400, 166}));
  EXPECT_EQ(sizeOf(margins.widthMin(500).finish(), content), (Point{500, 166}));
  // The builder still holds the minimum of 500 from the line before, yet an explicit width of 200
  // is taken as it is.
  EXPECT_EQ(sizeOf(margins.finish(), content, 200), (Point{200, 166}));

  BuilderStyleButtonTx tx = StyleButtonTx::build().txnameUp("ui/up").txnameOver("ui/over");
  EXPECT_EQ(sizeOf(tx.finish()), (Point{200, 100}));
  EXPECT_EQ(sizeOf(tx.slice(Slice9(20, 20, 20, 20)).fFlipHorizontal(true).finish(), nullptr, 300), (Point{300, 100}));
  EXPECT_EQ(sizeOf(tx.slice(nullptr).finish(), nullptr, 300), (Point{300, 100}));
  EXPECT_EQ(sizeOf(tx.widthMax(150).finish()), (Point{150, 100}));
  // The clone carries over the size already worked out, 150 by 100, so the new texture of 60 by 60
  // doesn't change it.
  EXPECT_EQ(sizeOf(StyleButtonTx::clone(tx.finish()).txnameUp("ui/over").finish()), (Point{150, 100}));
  Ref<StyleButtonTx> without = StyleButtonTx::build().widthMin(400).finish();
  // Without a texture the unset width is raised to its minimum, while the height has no limit to
  // raise it and stays unset.
  EXPECT_EQ(without->widthDefault(), 400);
  EXPECT_EQ(without->heightDefault(), -1);

  // A texture is stretched to the button's size.
  Ref<Button> button = player.show(player.view->mkButtonTx("ui/up", "ui/over"));
  button->setKbuttonstate(Kbuttonstate::Down);
  EXPECT_EQ(button->getBounds(), (Rect{0, 0, 200, 100}));

  StyleButtonColors::build().widthMin(5).widthMax(4).finish();
  EXPECT_TRUE(log.took("Minimum width cannot exceed maximum width"));
  // With neither content nor defaults both lengths are reported, and the button is still made.
  sizeOf(StyleButtonColors::build().finish());
  EXPECT_TRUE(log.took("Specified width and widthDefault cannot both be < 0 and dobContent == null"));
  EXPECT_TRUE(log.took("Specified height and heightDefault cannot both be < 0 and dobContent == null"));
  EXPECT_THROW(sizeOf(StyleButtonColors::build().colorUp(-1).finish(), content), Error);
}

TEST_F(ButtonTest, makesTextsAndIcons) {
  player.add("icons/coin", 40, 40);
  player.loadManifest();
  Ref<StyleText> black = StyleText::build().size(40).color(0).centerXY().finish();
  Ref<StyleText> red = black->clone().color(0xFF0000).finish();
  BuilderStyleButtonColors style = StyleButtonColors::build().styleText(black).margins(20, 10, 20, 10).centerXY();
  style.styleSelected(StyleButtonColors::clone(style.finish()).styleText(red).finish()).widthMin(120);

  Ref<ButtonText> play = player.show(player.view->mkButtonText(style.finish(), FS("Play now")));
  // The content is looked up anew each time, because selecting the button puts another label in
  // its place.
  auto label = [&] { return dynamic_cast<Label*>(play->dobContent()); };
  EXPECT_EQ(play->width(), label()->width() + 40);
  EXPECT_EQ(play->height(), label()->height() + 20);
  play->setSelected(true);
  EXPECT_EQ(label()->styleText(), red);
  play->setSt(FS("Go"));
  EXPECT_EQ(label()->st().toString(), "Go");
  play->setSelected(false);
  EXPECT_EQ(label()->styleText(), black);
  // The text was set while the selected label was on show, and the ordinary label must have
  // received it too.
  EXPECT_EQ(label()->st().toString(), "Go");
  EXPECT_EQ(player.view->mkButtonText(style.finish(), FS("I"))->width(), 120);
  EXPECT_EQ(player.view->mkButtonText(style.finish(), FS(""))->width(), 120);
  Ref<ButtonText> wide = player.view->mkButtonText(style.finish(), FS("Play"), 600, 100);
  // With an explicit size the label spans the whole button, margins included, and its alignment
  // places the text.
  EXPECT_EQ(wide->dobContent()->width(), 600);
  EXPECT_EQ(wide->dobContent()->x(), 0);

  // Lifting the minimum of 120 shows the natural width: 40 for the icon and 20 for each margin.
  EXPECT_EQ(player.view->mkButtonIcon(style.widthMin(-1).finish(), "icons/coin")->width(), 80);
  Ref<ButtonIconText> buy = player.view->mkButtonIconText(style.duIconSpacing(10).finish(), "icons/coin", FS("Buy"));
  EXPECT_GT(buy->width(), 40 + 10 + 40 + 40);
  buy->setColorIcon(0x123456);
  EXPECT_EQ(buy->colorIcon(), 0x123456u);
  Ref<ButtonIconNumber> price =
      player.view->mkButtonIconNumber(style.fScaleContentToFit(true).finish(), "icons/coin", 1500000, 120, 60);
  // The margins leave 120 - 40 = 80 for the content. The small surplus allows for rounding.
  EXPECT_LE(price->dobContent()->width(), 80.001);
  size_t ctxman = Txman::rgtxmanInUse().size();
  buy->dispose();
  // Disposing gives the icon's texture handle back at once, although the test still holds the
  // button.
  EXPECT_EQ(Txman::rgtxmanInUse().size(), ctxman - 1);
}

}  // namespace display
