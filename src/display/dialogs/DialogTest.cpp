/*
 * Drives dialogs, message boxes and two kinds of error dialog through a simulated player and
 * checks their positions, callbacks and closing. Callbacks made by say() append words to one
 * shared string, which heard() returns and empties, so an expected "no close " checks both what
 * ran and in which order. Words that nobody has collected stay for the next heard(), even if an
 * earlier step caused them.
 */
#include "display/dialogs/Dialog.h"

#include <gtest/gtest.h>

#include "display/buttons/Button.h"
#include "display/message_boxes/Messagebox.h"
#include "display/system_dialogs/SystemDialogs.h"
#include "display/text_entry/Textinput.h"
#include "testing/Log.h"
#include "testing/PlayerWithArt.h"

namespace display {

class DialogTest : public ::testing::Test {
 public:
  void note(const char* st) { said += text(st, " "); }
  template <class Function = Messagebox::Told>
  Function say(const char* st) {
    // The callback type is a template parameter because the same recording serves button
    // callbacks, trigger listeners and the error dialogs; `st` is bound as the argument of note().
    return {this, &DialogTest::note, st};
  }
  std::string heard() { return std::exchange(said, ""); }

  template <class Box, class... Args>
  Ref<Messagebox> showBox(const Args&... args) {
    Ref<Messagebox> box = make<Box>(player.owner, KstyleDialog::Standard, FS("Title"), FS("Text"), args...);
    // Recording the close trigger as well lets a test see that a button's callback ran before the
    // box closed.
    box->triggers().add(box->trig_close, box, say<Triggers::Listener>("close"));
    box->showModal(Kmodal::Shell);
    player.play();
    return box;
  }
  void key(int code) {
    player.key(code);
    player.play();
  }

  // Declared before the player, so it is constructed first and destroyed after it.
  testing::Log log;
  testing::PlayerWithArt player;
  std::string said;
};

TEST_F(DialogTest, isLaidOutAroundItsContent) {
  const Ref<StyleDialog>& style = KstyleDialog::Standard;
  auto dialog = make<Dialog>(player.owner, style, nullptr, 1500, 400, FS("Title"), true);
  Button *cancel = dialog->addCancelButton(), *confirm = dialog->addConfirmButton(), *close = dialog->buttonEscape;
  dialog->showModal(Kmodal::Shell);
  // The frame adds 14 and the margin 80 on either side: 1500 + 2 * 94 = 1688. Header and button
  // row each take 300 + 14: 400 + 2 * 314 = 1028. The content therefore starts at (94, 314).
  EXPECT_EQ(Point(dialog->width(), dialog->height()), Point(1688, 1028));
  EXPECT_EQ(Point(dialog->x(), dialog->y()), Point((4320 - 1688) / 2, (2160 - 1028) / 2 + 20));
  EXPECT_EQ(Point(dialog->dobContent()->x(), dialog->dobContent()->y()), Point(94, 314));
  EXPECT_EQ(Point(close->x() + close->width(), close->y()), Point(1713, -40));
  EXPECT_EQ(cancel->x() + cancel->width(), 1608);
  EXPECT_NEAR(cancel->y() + cancel->height() / 2, 878, 1);
  EXPECT_EQ(confirm->x() + confirm->width() + 40, cancel->x());
  // Fullscreen contents get 80 less than frame and margins would leave: 2880 - 188 - 80 = 2612 and
  // 2160 - 628 - 80 = 1452. Without header and buttons the height is 2160 - 188 - 80 = 1892.
  EXPECT_EQ(Dialog::computeFullscreenContentWidth(style), 2612);
  EXPECT_EQ(Dialog::computeFullscreenContentHeight(style, true, true), 1452);
  EXPECT_EQ(Dialog::computeFullscreenContentHeight(style, false, false), 1892);

  dialog->addBackButton(say<Dialog::Clicked>("back"));
  EXPECT_EQ(player.find(dialog, "Title")->x(), 80 + 140 + 40);
  dialog->removeBackButton();
  EXPECT_EQ(player.find(dialog, "Title")->x(), 80);

  dialog->removeBottomButton(cancel);
  EXPECT_EQ(confirm->x() + confirm->width(), 1608);
  // The cancel button was first added as one that closes. Put back with false, it must no longer
  // do so, which the click proves.
  dialog->replaceBottomButton(confirm, cancel, false);
  player.click(cancel);
  EXPECT_FALSE(dialog->fDisposed());
  dialog->removeBottomButton(confirm);
  EXPECT_TRUE(log.took("Cannot find button to remove"));
}

TEST_F(DialogTest, messageBoxesCallBackAndThenClose) {
  auto yes = say("yes"), no = say("no");
  auto click = [&](const Ref<Messagebox>& box, const char* st) {
    // Null stands for the button that Escape presses. The cast gives both branches one pointer
    // type.
    DisplayObject* dob = st ? player.find(box, st) : static_cast<DisplayObject*>(box->buttonEscape.get());
    player.click(dob);
    EXPECT_TRUE(box->fDisposed() && !Kmodal::Shell->fHasContent());
    return heard();
  };
  EXPECT_EQ(click(showBox<MessageboxNotice>(no), "OK"), "no close ");
  EXPECT_EQ(click(showBox<MessageboxNotice>(no), nullptr), "no close ");
  EXPECT_EQ(click(showBox<MessageboxConfirm>(yes, no), "OK"), "yes close ");
  EXPECT_EQ(click(showBox<MessageboxConfirm>(yes, no), "Cancel"), "no close ");
  EXPECT_EQ(click(showBox<MessageboxYesNo>(yes, no), "Yes"), "yes close ");
  EXPECT_EQ(click(showBox<MessageboxYesNo>(), "No"), "close ");
  EXPECT_EQ(click(showBox<MessageboxUseGems>(25, yes, no), "25"), "yes close ");

  showBox<MessageboxConfirm>(yes, no);
  // Disposing the owner takes the box away without running its callbacks or firing its close
  // trigger.
  player.owner->dispose();
  EXPECT_EQ(heard(), "");
  EXPECT_EQ(player.layer->cchild(), 0);
}

TEST_F(DialogTest, onlyTheTopmostTakesClicksAndKeys) {
  using platform::key::Enter, platform::key::Escape;
  Ref<Messagebox> lower = showBox<MessageboxConfirm>(say("lower"), nullptr, 2500);
  Ref<Messagebox> wait = showBox<MessageboxWaitIndicator>(400);
  // Two boxes and the single cover that they share make three children.
  EXPECT_EQ(player.layer->cchild(), 3) << "one cover";
  player.click(player.find(lower, "OK"), 10, 10);
  key(Enter), key(Escape);
  EXPECT_EQ(heard(), "");
  wait->close();

  showBox<MessageboxUseGems>(25, say("bought"), say("no"));
  key(Enter);
  // This "close " comes from wait->close() above, not from Enter, which must leave the purchase
  // alone.
  EXPECT_EQ(heard(), "close ");
  key(Escape);
  EXPECT_EQ(heard(), "no close ") << "and the lower one stays";
  // Enter still runs the callback and fires the close trigger, but the box stays on the layer
  // until its owner removes it.
  lower->fAutoRemoveAndDisposeOnClose = false;
  key(Enter);
  EXPECT_EQ(heard(), "lower close ");
  EXPECT_TRUE(Kmodal::Shell->fHasContent());
}

TEST_F(DialogTest, enterIsLeftToAFieldThatUsesIt) {
  auto dialog = make<Dialog>(player.owner, KstyleDialog::Standard, nullptr, 1500, 400, FS("Title"), true);
  Ref<Textinput> input = dialog->mkTextinput(dialog->style()->styleTextinput());
  dialog->spriteContent()->addChild(input);
  // It doesn't close when clicked, so that the same dialog is still there for the second Enter.
  dialog->addConfirmButton({}, false, say<Dialog::Clicked>("ok"));
  dialog->showModal(Kmodal::Shell);
  player.click(input);
  key(platform::key::Enter);
  EXPECT_EQ(heard(), "ok ");
  // With a listener on its trigger the field has a use for Enter, so the confirm button no longer
  // gets it.
  input->triggers().add(input->trig_enter, dialog, say<Dialog::Clicked>("search"));
  key(platform::key::Enter);
  EXPECT_EQ(heard(), "search ");
}

TEST_F(DialogTest, theErrorOfTheGameLiesAboveAllAndTakesItsCoverAlong) {
  auto factory = make<FactorySysGlazeDialog>();
  glaze::Stage& stage = player.engine->stage();
  Ref<IDialogSystem> dialog = factory->createAndShowError("Lost", "Oops", nullptr, 300);
  EXPECT_TRUE(player.find(stage.childAt(stage.cchild() - 1), "Lost\nError :300"));
  dialog->close();
  // Closing a second time must do no harm.
  dialog->close();
  EXPECT_EQ(player.layer->cchild(), 0);

  factory->createAndShowError("Lost", "Oops", say<Callback<void()>>("ok"), 0);
  player.click(player.find(&stage, "OK"));
  EXPECT_EQ(heard(), "ok ");
  EXPECT_EQ(player.layer->cchild(), 0);
}

TEST_F(DialogTest, theEarlyErrorFitsItsTextAndTheWindow) {
  std::string stLong;
  for (int i = 0; i < 300; ++i) stLong += "words ";
  glaze::Stage& overlay = player.engine->overlay();
  make<FactoryNoGlazeDialog>(player.window)->createAndShowError(stLong, "Oops", say<Callback<void()>>("ok"), 300);
  LabelBase *body = player.find(&overlay, stLong + "\nError 300"), *ok = player.find(&overlay, "OK");
  ASSERT_TRUE(body && ok);
  for (Point size : {Point{1024, 768}, Point{400, 200}}) {
    overlay.setStageSize(size.x, size.y);
    EXPECT_NEAR(body->getBounds(&overlay).center().x, size.x / 2, 1);
    EXPECT_LT(body->getBounds(&overlay).bottom(), ok->getBounds(&overlay).y);
    EXPECT_LT(ok->getBounds(&overlay).bottom(), size.y);
  }
  // Taken after the loop, so the click lands where the button stands in the smallest window, 400
  // by 200.
  Point at = ok->getBounds(&overlay).center();
  player.input.click(at.x, at.y);
  player.play();
  EXPECT_EQ(heard(), "ok ");
  EXPECT_EQ(overlay.cchild(), 0);
}

}  // namespace display
