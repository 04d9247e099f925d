#pragma once

#include <string>
#include <string_view>

#include "platform/web_page/WebPage.h"

namespace testing {
class GameContext;
}

namespace services {

class WretvalFinger;

// Identifies the device, so that a guest account can be tied to it. The id is kept between runs, and in browser builds
// also in a cookie that outlives the others. Without one, the web server is asked whether it knows the device by its
// fingerprints, and if it doesn't, the client makes an id.
//
// Who has a guest's user id and machine id is signed in as that guest: no id is written to the log whole.
class MachineId {
 public:
  // For the start-up only, once. The callback is called whenever an id was found or made.
  static void init(const Callback<void()>& fnCallback = nullptr);
  // Throws before the id is known: wait first.
  static const std::string& id();
  // Calls back on a later frame, once the id is known. After five seconds an id is made up for the time being; the
  // server's answer, or that of the next run, takes its place.
  static void waitUntilMachineIdIsReady(const Callback<void()>& callback);

  static std::string calcFontFingerprint();
  static std::string calcScreenFingerprint();

 private:
  friend class testing::GameContext;
  struct Wait;
  struct State {
    std::string stid;
    std::string stidMadeUp;  // by an earlier run, while the server was slow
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
