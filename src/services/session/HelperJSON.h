#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/formats/Json.h"

namespace services {

// Reads the answers of servlets, which may be anything. A text that isn't JSON gives an object with the single member
// "parseError", which says why.
class HelperJSON {
 public:
  static platform::Json parse(std::string_view stJSONData);
  // Whether the value was read successfully, and isn't null.
  static bool fUsable(const platform::Json& json) { return !json.fNone() && !json.has("parseError"); }
  // An error message for an answer that can't be used.
  static std::string stUnusable(std::string_view stAnswer);

  // Servers sometimes write numbers as texts, and texts as numbers, so these convert both.
  static int32_t toInt(const platform::Json& value);
  static std::string toText(const platform::Json& value);
};

}  // namespace services
