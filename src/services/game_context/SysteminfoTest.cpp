/*
 * Runs Systeminfo against scripted window input, a manual sound output and hand-driven frames. One
 * test shows that focus and the mute setting together decide whether sound is muted; the other
 * shows that the clock runs on from the last time the server gave.
 */
#include "services/game_context/Systeminfo.h"

#include <gtest/gtest.h>

#include "core/debugging/Debugging.h"
#include "platform/sound/Sound.h"
#include "platform/storage/Folder.h"
#include "platform/window/ScriptedInput.h"
#include "services/storage/HelperSharedObject.h"
#include "testing/Calls.h"
#include "testing/Frames.h"
#include "testing/GameContext.h"
#include "testing/Log.h"

namespace services {

class SysteminfoTest : public testing::Test {
 protected:
  testing::Log log;
  testing::GameContext context;
  testing::Frames frames;
  platform::TemporaryFolders folders;
  platform::ManualSound sound;
};

TEST_F(SysteminfoTest, isSilentWithoutTheFocusOrWhenMuted) {
  auto window = make<platform::Window>(platform::WindowSettings{.title = "", .width = 40, .height = 40});
  platform::ScriptedInput input(window);
  Systeminfo::init(window);
  Systeminfo* systeminfo = Systeminfo::instance();
  std::string changes;
  testing::Calls changed([&] { changes += systeminfo->fActiveApplication() ? '+' : '-'; });
  systeminfo->listeners().add(systeminfo->prop_fActiveApplication, systeminfo, changed);
  auto focus = [&](bool fFocused) {
    input.focus(fFocused);
    window->poll();
  };
  // The application counts as active already, so this call adds nothing to `changes`.
  focus(true);
  EXPECT_FALSE(sound.fMuted());
  focus(false);
  EXPECT_TRUE(sound.fMuted());
  // Muted while the focus is away, so that the return of the focus below has to leave the sound
  // off.
  systeminfo->fMuteSound(true);
  focus(true);
  EXPECT_TRUE(sound.fMuted());
  EXPECT_TRUE(HelperSharedObject::readBoolean(KstorageKey::MuteSound));
  systeminfo->fMuteSound(false);
  EXPECT_FALSE(sound.fMuted());
  // The loss and the return of the focus add one sign each; the two mute calls add none.
  EXPECT_EQ(changes, "-+");
}

TEST_F(SysteminfoTest, countsOnFromTheServersTime) {
  Systeminfo::init();
  Systeminfo* systeminfo = Systeminfo::instance();
  systeminfo->timeCurrent();
  EXPECT_TRUE(log.took("This is not available until initServerTime has finished."));
  systeminfo->setDateFromServer({5000});
  // The clock advances with the frames: 5000 from the server plus 250 gives 5250.
  frames.next(250);
  EXPECT_EQ(systeminfo->timeCurrent(), 5250);

  int casked = 0, ccomplete = 0;
  testing::Calls complete([&] { ++ccomplete; });
  // Stands in for the request to the server: it sets the new time first and then reports
  // completion, so the completion callback can already rely on 9000.
  testing::Calls ask([&](const Callback<void()>& functionComplete) {
    ++casked;
    systeminfo->setDateFromServer({9000});
    functionComplete();
  });
  systeminfo->functionUpdateTimeFromServer(ask);
  systeminfo->updateTimeFromServer(nullptr, complete);
  EXPECT_EQ(ccomplete, 1);
  EXPECT_EQ(systeminfo->dateCurrent(), Date{9000});

  // With Future disabled, the update doesn't ask the server, so `casked` stays 1, and it completes
  // a frame later instead of at once.
  Future::setEnabledDoNotCall(false);
  systeminfo->updateTimeFromServer(nullptr, complete);
  EXPECT_EQ(ccomplete, 1);
  frames.next();
  EXPECT_EQ(ccomplete, 2);
  EXPECT_EQ(casked, 1);
  // Set through a static call, not a member of the fixture, so it's put back by hand. A failed
  // EXPECT doesn't leave the test early, so this line is still reached.
  Future::setEnabledDoNotCall(true);
}

}  // namespace services
