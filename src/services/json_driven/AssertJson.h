#pragma once

#include <cmath>
#include <string>
#include <string_view>
#include <vector>

#include "platform/formats/Json.h"

namespace services {

// Reads one field of a JSON object of a content file or an answer. Whatever is wrong with it is a warning in the log
// and gives the default; nothing fails. A field that holds null is absent, and so is an object or a list where a text,
// flag or number is asked for. An absent text is the empty one.
class AssertJson {
 public:
  using Json = platform::Json;
  using Values = std::vector<std::string_view>;

  // Numbers and flags are read as they are written. Empty lists allow everything.
  static std::string assertString(const Json& json, std::string_view stField, bool fRequired = false,
                                  std::string_view defaultValue = {}, bool fForceToLowerCase = false,
                                  const Values& legalValues = {}, const Values& illegalValues = {});
  // Also from the texts "true" and "false", in any case.
  static bool assertBoolean(const Json& json, std::string_view stField, bool fRequired = false,
                            bool defaultValue = false);
  // "true", "false", or nothing.
  static std::string assetBooleanAsString(const Json& json, std::string_view stField, bool fRequired = false);
  // Also from a text, decimal or "0x…"; NaN from any other. What lies beyond a bound becomes that bound.
  static double assertNumber(const Json& json, std::string_view stField, bool fRequired = false,
                             double defaultValue = NAN, double minimum = NAN, double maximum = NAN);
  // The default also in place of NaN.
  static double numberOr(const Json& json, std::string_view stField, double defaultValue, double minimum,
                         double maximum);
  // Any value but false, 0 and the empty text.
  static Json assertObject(const Json& json, std::string_view stField, bool fRequired = false,
                           const Json& defaultValue = {});
  // What is no list is absent.
  static Json assertArray(const Json& json, std::string_view stField, bool fRequired = false,
                          const Json& defaultValue = {});
};

}  // namespace services
