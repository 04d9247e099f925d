/*
 * Runs timeouts on simulated time and looks at the dialogs that they open. Times are passed in two
 * steps, just short of a limit and then just beyond it, so both a timer that is early and one that
 * is late are noticed. Dialogs are numbered in the order in which they were opened, and stay in
 * the list after they close.
 */
#include "services/error_dialogs/HelperTimeoutError.h"

#include <gtest/gtest.h>

#include "services/error_dialogs/HelperErrorMessage.h"
#include "testing/Calls.h"
#include "testing/ErrorDialogs.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"
#include "testing/Log.h"

namespace services {

class HelperTimeoutErrorTest : public testing::Test {
 protected:
  testing::Log log;
  testing::GameContext context;
  testing::Frames frames;
  testing::ErrorDialogs dialogs;
};

TEST_F(HelperTimeoutErrorTest, showsTheServersAndWhatIsMissing) {
  HelperErrorMessage::stWebServer = "http://web";
  // The port is not part of what the dialog shows: the details below name just "game".
  URLs::updateGameServer("game", 9310);
  testing::Calls details([] { return std::string("- Could not load strings\n"); });
  HelperTimeoutError::showErrorUponTimeout(20, "Too slow. ", nullptr, details);
  // 19.9 seconds pass without a dialog; 200 ms more make 20.1, beyond the limit of 20.
  frames.pass(19'900);
  EXPECT_EQ(dialogs.count(), 0);
  frames.pass(200);
  ASSERT_EQ(dialogs.count(), 1);
  EXPECT_EQ(dialogs[0].stHeading, "Oops, there was a Problem");
  EXPECT_EQ(dialogs[0].stMessage, "Too slow. " + HelperErrorMessage::genReloadMessage() +
                                      "\nDetails:\n- Web server: http://web\n- Game server: game\n"
                                      "- Could not load strings\n");
  EXPECT_TRUE(dialogs[0].fOpen);
}

TEST_F(HelperTimeoutErrorTest, isCancelledByTheStepThatItGuards) {
  Ref<CancelableTimeout> early = HelperTimeoutError::showErrorUponTimeout(5);
  Ref<CancelableTimeout> late = HelperTimeoutError::showErrorUponTimeout(5);
  frames.pass(1000);
  early->cancel();
  // Six seconds in all would have set off both timeouts, so the single dialog belongs to `late`.
  frames.pass(5000);
  ASSERT_EQ(dialogs.count(), 1);
  // There is no "Details" part, so the servers set in the test above must not linger.
  EXPECT_EQ(dialogs[0].stMessage, HelperErrorMessage::genReloadMessage());
  late->cancel();
  EXPECT_FALSE(dialogs[0].fOpen);
}

TEST_F(HelperTimeoutErrorTest, showsTheErrorAtOnceWhenTheStepHasFailed) {
  Ref<CancelableTimeout> guard = HelperTimeoutError::showErrorUponTimeout(5, "Failed. ");
  guard->forceError();
  // Goes past the five seconds, to show that the forced error has stopped the timer.
  frames.pass(6000);
  ASSERT_EQ(dialogs.count(), 1);
  guard->forceError();
  ASSERT_EQ(dialogs.count(), 2);
  // The message is composed anew from its parts each time, so a second error doesn't append to the
  // first.
  EXPECT_EQ(dialogs[1].stMessage, dialogs[0].stMessage);
  guard->cancel();
  EXPECT_FALSE(dialogs[1].fOpen);
}

TEST_F(HelperTimeoutErrorTest, triesToRecoverTwiceASecond) {
  int ccall = 0;
  testing::Calls recover([&] { return ++ccall == 3; });
  // The result is dropped on purpose: the timeout must go on with nobody holding it.
  HelperTimeoutError::showErrorUponTimeout(1, "", recover);
  frames.pass(1000);
  EXPECT_EQ(dialogs.count(), 1);
  // The dialog is there, but the first retry waits for the next frame.
  EXPECT_EQ(ccall, 0);
  frames.next();
  EXPECT_EQ(ccall, 1);
  // The second retry comes 500 ms after the first, the third at 1000. So 990 ms see two calls, and
  // 20 more bring the third, which returns true.
  frames.pass(990);
  EXPECT_EQ(ccall, 2);
  EXPECT_TRUE(dialogs[0].fOpen);
  frames.pass(20);
  EXPECT_EQ(ccall, 3);
  EXPECT_FALSE(dialogs[0].fOpen);
  frames.pass(2000);
  EXPECT_EQ(ccall, 3);
}

TEST_F(HelperTimeoutErrorTest, letsThePlayerTryAgain) {
  int cagain = 0;
  testing::Calls again([&] { ++cagain; });
  Ref<CancelableTimeout> guard = HelperTimeoutError::showErrorUponTimeout(5, "", nullptr, nullptr, again);
  guard->forceError();
  dialogs[0].onOK();
  EXPECT_EQ(cagain, 1);
  // The five seconds count from the press of OK: 4.9 pass quietly, and 5.1 bring the next dialog.
  frames.pass(4900);
  EXPECT_EQ(dialogs.count(), 1);
  frames.pass(200);
  EXPECT_EQ(dialogs.count(), 2);
  guard->forceError();
  // A dialog with a retry button is closed when the next one replaces it.
  EXPECT_FALSE(dialogs[1].fOpen);
  guard->cancel();
  EXPECT_FALSE(dialogs[2].fOpen);
}

TEST_F(HelperTimeoutErrorTest, namesTheSupportOfTheEnvironment) {
  std::string stHome = HelperErrorMessage::genReloadMessage();
  // A context without an environment gives the same text as the fixture's, as both count as home.
  testing::GameContext unset(nullptr);
  EXPECT_EQ(HelperErrorMessage::genReloadMessage(), stHome);
  testing::GameContext elsewhere(Kenv::Brannock);
  EXPECT_NE(HelperErrorMessage::genReloadMessage(), stHome);
}

}  // namespace services
