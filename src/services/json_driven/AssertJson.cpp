/*
 * Turns loosely typed JSON fields into the type the caller wants. Each reader first checks that it
 * was given an object, then converts the field, warns if a required one is absent, and falls back
 * to the caller's default. The helpers decide what counts as absent, and they differ: 0 is a value
 * for numbers and texts, but absent for assertObject().
 */
#include "services/json_driven/AssertJson.h"

#include <algorithm>
#include <cstdlib>

#include "core/debugging/Output.h"
#include "core/reflection/Dump.h"

namespace services {

namespace assertJson_cpp {

using platform::Json;
using Kind = Json::Kind;

std::string dump(const Json& value) {
  return Dump().toString(value);
}

// Null, false, 0 and the empty text count as absent. An empty list or object is present.
bool fPresent(const Json& value) {
  return !value.fNone() && value != Json(false) && value != Json(0) && value != Json("");
}

// Absent values are refused silently, so a missing parent object gives defaults without a warning.
// Only a present value of the wrong kind is logged.
bool fObject(const Json& json, const char* stOperation) {
  if (json.kind() == Kind::Object) return true;
  // Indexed by the number of the kind, so the order must follow Json::Kind. Object needs no name,
  // as it has returned above.
  constexpr const char* kTypes[] = {"null", "Boolean", "Number", "String", "Array"};
  if (fPresent(json)) {
    Output::warn("AssertJson", "jsonDriven.AssertJson.", stOperation,
                 "() received invalid JSON Object of type:", kTypes[int(json.kind())], ".\r\r value:\r", dump(json));
  }
  return false;
}

void warn(const Json& json, const char* stBefore, std::string_view stField, const std::string& stAfter = {}) {
  Output::warn("AssertJson", stBefore, dump(stField), stAfter, ".\r\rjson:", dump(json));
}

// Flags and numbers become their JSON spelling, so 0 gives "0" and isn't taken for absent.
std::string textOf(const Json& value) {
  return value.kind() == Kind::Flag || value.kind() == Kind::Number ? value.write() : value.text();
}

// Has three results: "true", "false" and empty for neither. Another text, such as "yes", gives
// empty without a warning, even if the field is required; only an absent field is logged.
std::string flagOf(const Json& json, std::string_view stField, bool fRequired) {
  std::string st = lowerCase(textOf(json[stField]));
  if (st.empty() && fRequired) warn(json, "Could not find required Boolean field ", stField);
  return st == "true" || st == "false" ? st : "";
}

double numberOf(const Json& value) {
  if (value.kind() != Kind::Text) return value.number(value.flag());
  char* end = nullptr;
  // strtod also reads hexadecimal, so "0x10" gives 16. An empty text would give 0, but
  // assertNumber() has sorted it out as absent before.
  double number = std::strtod(value.text().c_str(), &end);
  // Characters left over after the number, as in "12px", make the whole text invalid. Spellings
  // such as "inf" are refused too.
  return *end || !std::isfinite(number) ? NAN : number;
}

}  // namespace assertJson_cpp

std::string AssertJson::assertString(const Json& json, std::string_view stField, bool fRequired,
                                     std::string_view defaultValue, bool fForceToLowerCase, const Values& legalValues,
                                     const Values& illegalValues) {
  using namespace assertJson_cpp;
  std::string stDefault(defaultValue);
  if (!fObject(json, "assertString")) return stDefault;
  std::string st = textOf(json[stField]);
  if (st.empty() && fRequired) warn(json, "Can't get required String field ", stField);
  // The default is converted as well, but the lists aren't. With this flag, their values must be
  // in lower case to match.
  if (fForceToLowerCase) st = lowerCase(st), stDefault = lowerCase(stDefault);

  // The default is checked like a value from the file. If there is a list of legal values, an
  // absent field with an empty default therefore logs a warning, unless the list contains the
  // empty text.
  const std::string& value = st.empty() ? stDefault : st;
  std::string stFault;
  if (std::ranges::count(illegalValues, value)) {
    stFault = " which is flagged as an illegal value";
  } else if (!legalValues.empty() && !std::ranges::count(legalValues, value)) {
    Json legal = Json::list();
    for (std::string_view stLegal : legalValues) legal.add(stLegal);
    stFault = " when it should be set to one of the following:" + dump(legal);
  } else {
    return value;
  }
  warn(json, "String field ", stField, text(st.empty() ? " uses default value of " : " = ", dump(value), stFault));
  // Returned even if the default itself was the value at fault, so callers can still receive an
  // illegal one.
  return stDefault;
}

bool AssertJson::assertBoolean(const Json& json, std::string_view stField, bool fRequired, bool defaultValue) {
  using namespace assertJson_cpp;
  std::string st = fObject(json, "assertBoolean") ? flagOf(json, stField, fRequired) : "";
  return st.empty() ? defaultValue : st == "true";
}

std::string AssertJson::assetBooleanAsString(const Json& json, std::string_view stField, bool fRequired) {
  using namespace assertJson_cpp;
  return fObject(json, "assetBooleanAsString") ? flagOf(json, stField, fRequired) : "";
}

double AssertJson::assertNumber(const Json& json, std::string_view stField, bool fRequired, double defaultValue,
                                double minimum, double maximum) {
  using namespace assertJson_cpp;
  if (!fObject(json, "assertNumber")) return defaultValue;
  // A list or an object has no text and so counts as absent, while the number 0 doesn't.
  bool fAbsent = textOf(json[stField]).empty();
  if (fAbsent && fRequired) warn(json, "Could not find required Number field ", stField);
  // The default goes through the bounds below, too.
  double value = fAbsent ? defaultValue : numberOf(json[stField]);
  auto bound = [&](const char* stSign, double limit) {
    warn(json, "Number field ", stField, text(" = ", value, " when it shouldn't be ", stSign, " ", limit));
    value = limit;
  };
  // Comparisons with NaN are false. A bound of NaN therefore sets no limit, and a value of NaN
  // passes both tests unchanged.
  if (value < minimum) bound("<", minimum);
  if (value > maximum) bound(">", maximum);
  return value;
}

double AssertJson::numberOr(const Json& json, std::string_view stField, double defaultValue, double minimum,
                            double maximum) {
  double value = assertNumber(json, stField, false, defaultValue, minimum, maximum);
  // Catches a text that isn't a number as well as a default of NaN. The default returned here
  // isn't held to the bounds.
  return std::isnan(value) ? defaultValue : value;
}

platform::Json AssertJson::assertObject(const Json& json, std::string_view stField, bool fRequired,
                                        const Json& defaultValue) {
  using namespace assertJson_cpp;
  if (!fObject(json, "assertObject")) return defaultValue;
  // Only presence is tested, not the kind, so a list or a text is returned as well.
  if (fPresent(json[stField])) return json[stField];
  if (fRequired) warn(json, "Could not find required field ", stField);
  return defaultValue;
}

platform::Json AssertJson::assertArray(const Json& json, std::string_view stField, bool fRequired,
                                       const Json& defaultValue) {
  using namespace assertJson_cpp;
  if (!fObject(json, "assertArray")) return defaultValue;
  // An empty list is a valid value and is returned without a warning.
  if (json[stField].kind() == Kind::List) return json[stField];
  if (fRequired) warn(json, "Could not find required field ", stField);
  return defaultValue;
}

}  // namespace services
