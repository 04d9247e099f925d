/*
 * Reads the packaged file anew for each value; if it can't be read, an empty JSON object takes its
 * place.
 */
#include "app/startup/PackagedSettings.h"

#include "platform/storage/Folder.h"
#include "services/game_context/URLs.h"
#include "services/session/HelperJSON.h"

namespace app {

std::string PackagedSettings::value(std::string_view stName) {
  return HelperJSON::parse(platform::packagedFolder().read("settings.json").value_or("{}"))[stName].text();
}

std::string PackagedSettings::url(std::string_view stName) {
  std::string url = value(stName);
  // A missing setting gives the main URL itself, since an empty text has no scheme.
  return platform::urlScheme(url).empty() ? URLs::urlMain() + url : url;
}

}  // namespace app
