#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Namespaces.h"

namespace platform {

// Opens an http, https or mailto address in the user's browser or mail program. Any other address is refused and
// logged. Returns false if nothing could be opened.
bool openUrl(std::string_view url);

// While it exists, addresses are recorded instead of opened.
class ScriptedBrowser {
 public:
  ScriptedBrowser();
  ~ScriptedBrowser();
  ScriptedBrowser(const ScriptedBrowser&) = delete;
  ScriptedBrowser& operator=(const ScriptedBrowser&) = delete;

  std::vector<std::string> rgurl;

 private:
  ScriptedBrowser* m_browserBefore;
};

}  // namespace platform
