#pragma once

#include "core/data_structures/Kenum.h"
#include "platform/device/OperatingSystem.h"

namespace testing {
class GameContext;
}

namespace services {

// The kind of program that hosts the client. It is set first in the start-up, and never changes.
class Kruntime : public TableRow<Kruntime> {
 public:
  // `StandAlone` is a developer's or a test run, `Web` a web page, `Mobile` the installed application on a phone or
  // tablet, `FakedDesktopMobile` the same application on a desktop, where it imitates a phone.
  static const Kruntime StandAlone, Web, Mobile, FakedDesktopMobile;

  std::string_view name() const { return valueBase(); }

  static const Kruntime* current() { return s_current; }
  // False in a `FakedDesktopMobile` run.
  static bool fMobile() { return s_current == Mobile; }
  static bool fWeb() { return s_current == Web; }
  static bool fStandAlone() { return s_current == StandAlone; }
  static bool fFakeMobile() { return s_current == FakedDesktopMobile; }
  static bool fiOS() { return s_fiOS; }
  static bool fAndroid() { return s_fAndroid; }
  // Whether this is the client application, and not one of its tools.
  static bool fQylon() { return s_fQylon; }

  // Only the start-up calls this. The player type is a start-up parameter: "installed" for players, "standalone" for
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
