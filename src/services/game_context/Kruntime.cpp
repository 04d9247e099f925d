/*
 * Works out at start-up which kind of program hosts the client, from the player type and the
 * operating system, and keeps the answer in static fields for the getters.
 */
#include "services/game_context/Kruntime.h"

#include "base/Error.h"
#include "core/debugging/Output.h"

namespace services {

const Kruntime Kruntime::StandAlone{"StandAlone"}, Kruntime::Web{"Web"}, Kruntime::Mobile{"Mobile"},
    Kruntime::FakedDesktopMobile{"FakedDesktopMobile"};

void Kruntime::initialize(std::string_view stPlayerType, platform::OperatingSystem system) {
  // Set before the player type is examined, because the trace for an unknown type reads both
  // flags.
  s_fiOS = system == platform::OperatingSystem::iOS;
  s_fAndroid = system == platform::OperatingSystem::Android;
  if (stPlayerType == "browser") {
    s_current = Web;
  } else if (stPlayerType == "standalone") {
    s_current = StandAlone;
  } else if (stPlayerType == "installed") {
    // "installed" alone doesn't decide: on a desktop system it means an imitated phone.
    s_current = system == platform::OperatingSystem::Desktop ? FakedDesktopMobile : Mobile;
  } else {
    Output::trace("Kruntime", "operating system: ", s_fiOS ? "iOS" : s_fAndroid ? "Android" : "desktop");
    Output::trace("Kruntime", "player type: ", stPlayerType);
    throw Error("Cannot determine runtime context");
  }
  Output::debug("Kruntime", "Kruntime is ", s_current->name());
}

}  // namespace services
