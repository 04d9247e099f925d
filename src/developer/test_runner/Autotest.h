#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Error.h"
#include "core/broadcasting/SubscriberBase.h"
#include "core/display_strings/HasNameUI.h"
#include "developer/test_runner/Steps.h"
#include "platform/clock/Clock.h"

namespace core {
class Delayer;
}

namespace shell {
class MavShellZV;
}

namespace developer {

// One of the client's self-checks. It controls the running client through the shell's Mav, as the signed-in player,
// whose coins it spends. It pauses between steps, so that a developer can watch. A check passes when its steps end, and
// fails when they throw.
class Autotest : public SubscriberAndBroadcastBase, public HasNameUI {
 public:
  static constexpr int32_t dtickTimeoutDefault = 20000;
  inline static int32_t dtickFieldDelayDefault = 6000;

  struct Row {
    const char* name;
    const char* stDescription;
    Steps (*runTest)(Autotest& test);
  };
  Autotest(Autocleaner* autocleanerParent, MavShellZV* mavShell, const Row& row);

  MavShellZV* const mavShell;
  PROPERTY(bool, fRunning)
  PROPERTY(bool, fDone)
  // The error of the last run. Null after a success, and while the check runs.
  PROPERTY(std::optional<std::string>, stError)
  ACCESSOR(std::string, name)
  ACCESSOR(std::string, stDescription)
  FString nameUI() const override { return FS(name()); }
  int32_t dtickFieldDelay = dtickFieldDelayDefault;

  void start();

  // Steps await this to let time pass. With a time of 0 they go on in the next frame.
  struct Delay : std::suspend_always {
    void await_suspend(std::coroutine_handle<> steps) const { test->resumeAfter(dtick, steps); }
    Autotest* test;
    int32_t dtick;
  };
  Delay delay(int32_t dtick) { return {{}, this, dtick}; }
  Delay pause() { return delay(dtickFieldDelay); }
  // Waits until a condition holds, which is tested in every frame. Fails when the time is up.
  template <class F>
  Steps until(std::string stWhat, F fHolds, int32_t dtickTimeout = dtickTimeoutDefault) {
    for (int32_t tickStart = platform::tick(); !fHolds();) {
      require(platform::tick() - tickStart <= dtickTimeout, "Timeout waiting on ", stWhat);
      co_await delay(0);
    }
  }
  // Waits until the property of that name holds a value, and then pauses.
  Steps waitField(Ref<Broadcast> objectParent, const char* fieldname, bool fNullResultOkay = false,
                  int32_t dtickTimeout = dtickTimeoutDefault);
  // Calls the functions from the last to the first, with a pause after each.
  Steps executeFunctionVector(std::vector<Callback<void()>> rgselect);

  template <class... Parts>
  static void require(bool fHolds, const Parts&... partsOfError) {
    if (!fHolds) throw Error(partsOfError...);
  }

 private:
  void onDispose() override;
  Steps run();
  void finish(std::optional<std::string> stErrorEnd);
  void resumeAfter(int32_t dtick, std::coroutine_handle<> steps);
  void drop();

  const Row m_row;
  Steps m_steps;
  Ref<Delayer> m_delayer;
};

}  // namespace developer
