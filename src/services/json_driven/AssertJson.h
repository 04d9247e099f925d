#pragma once

#include <cmath>
#include <string>
#include <string_view>
#include <vector>

#include "platform/formats/Json.h"

namespace services {

// Reads a field of a JSON object from a content file or an answer. Any mistake in it is logged as a warning and gives
// the default. A field that is null counts as absent, and so does an object or a list where a text, flag or number is
// expected. An absent text is empty.
class AssertJson {
 public:
  using Json = platform::Json;
  using Values = std::vector<std::string_view>;

  // Numbers and flags are converted to text. Empty lists of values allow everything.
  static std::string assertString(const Json& json, std::string_view stField, bool fRequired = false,
                                  std::string_view defaultValue = {}, bool fForceToLowerCase = false,
                                  const Values& legalValues = {}, const Values& illegalValues = {});
  // Also accepts the texts "true" and "false", in any case.
  static bool assertBoolean(const Json& json, std::string_view stField, bool fRequired = false,
                            bool defaultValue = false);
  // Returns "true", "false" or an empty text.
  static std::string assetBooleanAsString(const Json& json, std::string_view stField, bool fRequired = false);
  // Also accepts a text, decimal or "0x…"; any other gives NaN. A number beyond a bound becomes that bound.
  static double assertNumber(const Json& json, std::string_view stField, bool fRequired = false,
                             double defaultValue = NAN, double minimum = NAN, double maximum = NAN);
  // The same, but NaN gives the default, too.
  static double numberOr(const Json& json, std::string_view stField, double defaultValue, double minimum,
                         double maximum);
  // Accepts any value except false, 0 and the empty text.
  static Json assertObject(const Json& json, std::string_view stField, bool fRequired = false,
                           const Json& defaultValue = {});
  // Any other value than a list counts as absent.
  static Json assertArray(const Json& json, std::string_view stField, bool fRequired = false,
                          const Json& defaultValue = {});
};

}  // namespace services
