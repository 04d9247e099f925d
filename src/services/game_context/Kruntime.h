#pragma once

#include "core/data_structures/Kenum.h"
#include "platform/device/OperatingSystem.h"

namespace testing {
class GameContext;
}

namespace services {

// Where the client runs. Fixed before anything else in the start-up, and only read afterwards.
class Kruntime : public TableRow<Kruntime> {
 public:
  // A developer's or a test run, a web page, the installed application on a phone or tablet, and the same on a desktop,
  // where it imitates the phone.
  static const Kruntime StandAlone, Web, Mobile, FakedDesktopMobile;

  std::string_view name() const { return valueBase(); }

  static const Kruntime* current() { return s_current; }
  // False in a faked mobile run.
  static bool fMobile() { return s_current == Mobile; }
  static bool fWeb() { return s_current == Web; }
  static bool fStandAlone() { return s_current == StandAlone; }
  static bool fFakeMobile() { return s_current == FakedDesktopMobile; }
  static bool fiOS() { return s_fiOS; }
  static bool fAndroid() { return s_fAndroid; }
  // The client application itself runs, not one of its tools.
  static bool fQylon() { return s_fQylon; }

  // For the start-up only. The player type is a start-up parameter: "installed" for players, "standalone" for
  // developers and tests, "browser" in a web page. Throws for any other.
  static void initialize(std::string_view stPlayerType, platform::OperatingSystem system = platform::operatingSystem());
  static void setFQylon(bool fRunning) { s_fQylon = fRunning; }

 private:
  friend class testing::GameContext;
  using TableRow::TableRow;

  inline static const Kruntime* s_current = nullptr;
  inline static bool s_fiOS = false, s_fAndroid = false, s_fQylon = false;
};

}  // namespace services
