/*
 * Shortens full names by cutting them at spaces, and large amounts by rounding them down.
 */
#include "games/fivecarddraft/model/Common.h"

#include <cmath>

#include "core/helpers/HelperNumber.h"

namespace fivecarddraft {

std::string Common::getFirstName(std::string_view stFullName) {
  return std::string(stFullName.substr(0, stFullName.find(' ')));
}

std::string Common::getLastName(std::string_view stFullName) {
  return std::string(stFullName.substr(stFullName.rfind(' ') + 1));
}

std::string Common::getNameSuffix(std::string_view stFullName, bool fIncludeSpacePrefix) {
  // Both searches agree if there is one space or none, that is, with fewer than three words.
  if (stFullName.find(' ') == stFullName.rfind(' ')) return {};
  std::string word = getLastName(stFullName.substr(0, stFullName.rfind(' ')));
  if (word.size() >= 2 && word[0] >= 'A' && word[0] <= 'Z' && word[1] == '.') return {};
  return fIncludeSpacePrefix ? ' ' + word : word;
}

std::string Common::shortName(std::string_view stFullName) {
  std::string stFirst = getFirstName(stFullName);
  // The first byte must be a plain capital. "Émile Dray" begins with a multi-byte letter, which a
  // cut after one byte would split, so it stays whole.
  bool fHasInitial = stFirst != stFullName && !stFirst.empty() && stFirst[0] >= 'A' && stFirst[0] <= 'Z';
  if (!fHasInitial) return std::string(stFullName);
  return text(stFirst.substr(0, 1), ".", getNameSuffix(stFullName), " ", getLastName(stFullName));
}

std::string Common::abbreviateCurrency(double coin, double coinMaxUnabbreviated) {
  if (coin < coinMaxUnabbreviated) return HelperNumber::format(coin);
  bool fBillions = coin >= coinBillion;
  // Counting whole tenths keeps the amount from being rounded up: 1,990,000,000 / 100,000,000 is
  // 19.9, cut to 19 and shown as "1.9B".
  auto tenths = int64_t(std::floor(coin / ((fBillions ? coinBillion : coinMillion) / 10)));
  return text(HelperNumber::format(double(tenths) / 10, 1), fBillions ? "B" : "M");
}

}  // namespace fivecarddraft
