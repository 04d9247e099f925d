#include "core/helpers/HelperNumber.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "core/display_strings/TextOr.h"

namespace core {

namespace helperNumber_cpp {

// Works on the decimal digits, since 4.35 times 100 is 434.99999999999994.
double cutDigits(double value, int32_t decimalPlaces) {
  std::string digits = text(value);
  if (digits.find('e') != digits.npos) return std::fabs(value) < 1 ? 0 : value;
  std::size_t ipoint = digits.find('.');
  if (ipoint == digits.npos) return value;
  return HelperNumber::parse(std::string_view(digits).substr(0, ipoint + 1 + std::size_t(std::max(decimalPlaces, 0))));
}

}  // namespace helperNumber_cpp

int32_t HelperNumber::wrapToInt(double number) {
  if (std::fabs(number) < 2147483648.0) return int32_t(number);
  if (!std::isfinite(number)) return 0;
  double remainder = std::fmod(std::trunc(number), 4294967296.0);
  return int32_t(uint32_t(int64_t(remainder)));
}

int32_t HelperNumber::toInteger(double number) {
  int32_t cut = wrapToInt(number);
  return number - cut > 0.999 ? int32_t(uint32_t(cut) + 1) : cut;
}

double HelperNumber::parse(std::string_view st) {
  std::size_t ichar = std::min(st.find_first_not_of(" \t\n\v\f\r"), st.size());
  st.remove_prefix(ichar);
  if (st.starts_with("+") && !st.starts_with("+-")) st.remove_prefix(1);
  double number = 0;
  auto [end, error] = std::from_chars(st.data(), st.data() + st.size(), number);
  return error == std::errc() ? number : std::nan("");
}

std::optional<int32_t> HelperNumber::parseWhole(std::string_view st) {
  int32_t value = 0;
  auto [end, error] = std::from_chars(st.data(), st.data() + st.size(), value);
  return error == std::errc() && end == st.data() + st.size() ? std::optional(value) : std::nullopt;
}

double HelperNumber::round(double number) {
  double below = std::floor(number);
  return number - below >= 0.5 ? below + 1 : below;
}

double HelperNumber::minmax(double value, double valueMin, double valueMax) {
  if (std::isnan(value)) throw Error("minmax does not support Nan for value");
  if (std::isnan(valueMin)) throw Error("minmax does not support Nan for valueMin");
  if (std::isnan(valueMax)) throw Error("minmax does not support Nan for valueMax");
  return std::max(valueMin, std::min(value, valueMax));
}

double HelperNumber::toDecimalPrecision(double value, int32_t decimalPlaces, bool fRound) {
  Assert::check(decimalPlaces >= 0, "Does not make sense to have < 0 for decimalPlaces");
  if (!fRound) return helperNumber_cpp::cutDigits(value, decimalPlaces);
  double scale = std::pow(10.0, decimalPlaces);
  return std::copysign(round(std::fabs(value) * scale) / scale, value);
}

std::string HelperNumber::groupDigits(std::string_view digits, std::string_view stSeparator) {
  std::string result;
  result.reserve(digits.size() + digits.size() / 3 * stSeparator.size());
  for (std::size_t i = 0; i < digits.size(); ++i) {
    if (i > 0 && (digits.size() - i) % 3 == 0) result += stSeparator;
    result += digits[i];
  }
  return result;
}

// Each language has marks of its own: 1,234.5 reads 1.234,5 in Portuguese.
std::string HelperNumber::format(double value, int32_t decimalPlaces, std::string_view stSeparator) {
  if (!std::isfinite(value)) return text(value);
  value = toDecimalPrecision(value, decimalPlaces);
  std::string digits = text(std::fabs(value));
  if (digits.find('e') != std::string::npos) return text(value);
  std::size_t cwhole = std::min(digits.find('.'), digits.size());
  bool fUsual = stSeparator.empty() || stSeparator == ",";
  std::string result = groupDigits(std::string_view(digits).substr(0, cwhole),
                                   fUsual ? textOr("qy.number.group", ",") : std::string(stSeparator));
  if (cwhole < digits.size()) result += textOr("qy.number.point", ".") + digits.substr(cwhole + 1);
  return value < 0 ? "-" + result : result;
}

std::string HelperNumber::abbreviate(double value, int32_t decimalPlaces, bool fDontAbbrieviateThousands) {
  Assert::check(decimalPlaces >= 0, "Does not make sense to have < 0 for decimalPlaces");
  double magnitude = std::fabs(value);
  double divisor = 1;
  std::string_view suffix;
  if (magnitude >= 1e9) {
    divisor = 1e9;
    suffix = "B";
  } else if (magnitude >= 1e6) {
    divisor = 1e6;
    suffix = "M";
  } else if (magnitude >= (fDontAbbrieviateThousands ? 1e4 : 1e3)) {
    divisor = 1e3;
    suffix = "K";
  }
  return text(format(toDecimalPrecision(value / divisor, decimalPlaces), decimalPlaces), suffix);
}

std::vector<int32_t> HelperInt::expandArray(const std::vector<int32_t>& rgint, const std::vector<int32_t>& rgcint) {
  std::vector<int32_t> result;
  for (std::size_t i = 0; i < std::min(rgint.size(), rgcint.size()); ++i) {
    result.insert(result.end(), std::size_t(max(rgcint[i], 0)), rgint[i]);
  }
  return result;
}

}  // namespace core
