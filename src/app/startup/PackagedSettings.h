#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace app {

// Settings that whoever ships the client chooses, from "packaged/settings.json": keys of outside services, and pages
// that it links to. A missing value is empty.
struct PackagedSettings {
  static std::string value(std::string_view stName);
  // The address of a page. One without a scheme lies below the main URL.
  static std::string url(std::string_view stName);
};

}  // namespace app
