#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace app {

// What whoever ships the client chooses, in "packaged/settings.json": keys of outside services, and pages that it links
// to. One that isn't there is empty.
struct PackagedSettings {
  static std::string value(std::string_view stName);
  // An address without a scheme lies below the main URL.
  static std::string url(std::string_view stName);
};

}  // namespace app
