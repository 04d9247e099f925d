#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "platform/formats/Json.h"

namespace services {

// Reads the answers of servlets, which may be anything: what is no JSON becomes an object with the one member
// "parseError", which says why.
class HelperJSON {
 public:
  static platform::Json parse(std::string_view stJSONData);
  // Something was read: neither none nor such an object.
  static bool fUsable(const platform::Json& json) { return !json.fNone() && !json.has("parseError"); }
  // What is said of an answer in which nothing usable was.
  static std::string stUnusable(std::string_view stAnswer);

  // Servers write numbers as texts at times, and texts as numbers.
  static int32_t toInt(const platform::Json& value);
  static std::string toText(const platform::Json& value);
};

}  // namespace services
