#pragma once

#include <string>
#include <string_view>

#include "platform/web_page/WebPage.h"

namespace testing {
class GameContext;
}

namespace services {

class WretvalFinger;

// An id of this device, to which a guest account is tied. It is kept between runs, in browser builds also in a cookie
// that survives the deletion of others. If there is none, the web server is asked whether it recognises the device by
// its fingerprints; if it doesn't, the client creates an id.
//
// A guest's user id and machine id together are enough to sign in as that guest, so no id is logged in full.
class MachineId {
 public:
  // Only the start-up calls this, once. The callback is called whenever an id was found or created.
  static void init(const Callback<void()>& fnCallback = nullptr);
  // Throws before the id is known: call `waitUntilMachineIdIsReady` first.
  static const std::string& id();
  // Calls back in a later frame, once the id is known. After five seconds a temporary id is created, which the server's
  // answer, or that of the next run, replaces.
  static void waitUntilMachineIdIsReady(const Callback<void()>& callback);

  static std::string calcFontFingerprint();
  static std::string calcScreenFingerprint();

 private:
  friend class testing::GameContext;
  struct Wait;
  struct State {
    std::string stid;
    std::string stidMadeUp;  // a temporary id from an earlier run in which the server was slow
    KeptCallback<void()> fnCreationCallback;
  };
  static State s_state;

  static void loadOrCreateMachineId();
  static void onEvercookie(const platform::WebPage::Arguments& arguments);
  static void askServer();
  static void onServerAnswered(const WretvalFinger& wretval);
  static void generateRandomMachineId(std::string_view stPrefix);
  static void take(std::string_view stid);
  static void save(std::string_view stid);
};

}  // namespace services
