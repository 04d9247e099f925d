#include "core/helpers/HelperString.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <vector>

#include "base/Text.h"
#include "core/helpers/HelperNumber.h"

namespace core {

namespace helperString_cpp {

bool fBlank(char c) {
  return HelperString::isWhitespaceChar(c) || c == '\f';
}
bool fAlphanumeric(char c) {
  return fDigit(c) || fLetter(c);
}
bool fWord(char c) {
  return fAlphanumeric(c) || c == '_';
}
bool fWordOrHyphen(char c) {
  return fWord(c) || c == '-';
}

// Whether the text has `lowerCase` at that position, in any case.
bool fStandsAt(std::string_view s, std::size_t position, std::string_view lowerCase) {
  if (position > s.size() || s.size() - position < lowerCase.size()) return false;
  return std::equal(lowerCase.begin(), lowerCase.end(), s.begin() + std::ptrdiff_t(position),
                    [](char a, char b) { return a == (b >= 'A' && b <= 'Z' ? b - 'A' + 'a' : b); });
}

// The end of `cname` names, separated by full stops, that begin at `position`; or npos.
std::size_t endOfNames(std::string_view s, std::size_t position, int cname) {
  for (int i = 0; i < cname; ++i) {
    if (i > 0 && (position >= s.size() || s[position++] != '.')) return s.npos;
    std::size_t start = position;
    while (position < s.size() && fWordOrHyphen(s[position])) ++position;
    if (position == start) return s.npos;
  }
  return position;
}

bool fAddressWithScheme(std::string_view s, std::size_t position) {
  for (std::string_view scheme : {"http://", "https://", "ftp://"}) {
    if (fStandsAt(s, position, scheme)) return endOfNames(s, position + scheme.size(), 3) != s.npos;
  }
  return false;
}

bool fAddressWithWww(std::string_view s, std::size_t position) {
  return fStandsAt(s, position, "www.") && endOfNames(s, position + 4, 2) != s.npos;
}

bool fAddressWithKnownEnding(std::string_view s, std::size_t position) {
  if (position > 0 && fWordOrHyphen(s[position - 1])) return false;
  std::size_t ending = endOfNames(s, position, 2);
  if (ending == s.npos) return false;
  for (std::string_view known : {".com", ".net", ".edu", ".org", ".gov", ".mil"}) {
    std::size_t end = ending + known.size();
    if (fStandsAt(s, ending, known)) return end == s.size() || s[end] == '/' || fBlank(s[end]);
  }
  return false;
}

// The value is escaped, since what players type must not end the attribute.
std::string attribute(std::string_view name, std::string_view value) {
  std::string result = text(' ', name, "=\"");
  for (char c : value) {
    if (c == '"') {
      result += "&quot;";
    } else {
      result += c;
    }
  }
  return result += '"';
}

// The position of the port's colon in "host:port", or the end of the text.
std::size_t endOfHost(std::string_view stServer) {
  std::size_t bracket = stServer.find(']');
  return std::min(stServer.find(':', bracket == stServer.npos ? 0 : bracket), stServer.size());
}

}  // namespace helperString_cpp

std::string HelperString::trimLeft(std::string_view s) {
  return std::string(std::find_if_not(s.begin(), s.end(), helperString_cpp::fBlank), s.end());
}

std::string HelperString::trimRight(std::string_view s) {
  while (!s.empty() && helperString_cpp::fBlank(s.back())) s.remove_suffix(1);
  return std::string(s);
}

std::string HelperString::trim(std::string_view st) {
  while (!st.empty() && isWhitespaceChar(st.front())) st.remove_prefix(1);
  while (!st.empty() && isWhitespaceChar(st.back())) st.remove_suffix(1);
  return std::string(st);
}

std::string HelperString::makeAlphanumeric(std::string_view st) {
  std::string result;
  for (char c : st) {
    if (helperString_cpp::fAlphanumeric(c) || c == ' ') result += c;
  }
  return result;
}

std::string HelperString::removeLinefeeds(std::string_view st, int32_t cLinefeedsToAllow,
                                          std::string_view stCharacterToReplaceWith) {
  return removeCharacters(removeCharacters(st, "\r", cLinefeedsToAllow, stCharacterToReplaceWith), "\n",
                          cLinefeedsToAllow, stCharacterToReplaceWith);
}

std::string HelperString::removeCharacters(std::string_view st, std::string_view chToRemove, int32_t cCharactersToAllow,
                                           std::string_view stCharacterToReplaceWith) {
  std::string result;
  std::size_t start = 0;
  while (!chToRemove.empty()) {
    std::size_t found = st.find(chToRemove, start);
    if (found == st.npos) break;
    result += st.substr(start, found - start);
    result += cCharactersToAllow-- > 0 ? chToRemove : stCharacterToReplaceWith;
    start = found + chToRemove.size();
  }
  return result += st.substr(start);
}

bool HelperString::isDigits(std::string_view s) {
  return !s.empty() && std::all_of(s.begin(), s.end(), fDigit);
}

int32_t HelperString::nIndexOf(std::string_view stToSearch, std::string_view stToSearchFor, int32_t ichStart,
                               int32_t count, bool fForward) {
  int64_t ich = ichStart;
  int32_t ichFound = -1;
  for (int32_t i = 0; i < count; ++i) {
    if (ich < 0 && !fForward) return -1;
    std::size_t start = std::size_t(std::max<int64_t>(ich, 0));
    std::size_t found = fForward ? stToSearch.find(stToSearchFor, start) : stToSearch.rfind(stToSearchFor, start);
    if (found == stToSearch.npos) return -1;
    ichFound = int32_t(found);
    ich = int64_t(ichFound) + (fForward ? 1 : -1);
  }
  return ichFound;
}

std::vector<std::string_view> HelperString::split(std::string_view s, char separator) {
  std::vector<std::string_view> pieces;
  for (std::size_t start = 0;;) {
    std::size_t end = std::min(s.find(separator, start), s.size());
    pieces.push_back(s.substr(start, end - start));
    if (end == s.size()) return pieces;
    start = end + 1;
  }
}

std::string HelperString::addEllipses(std::string_view st, int32_t cchar) {
  std::string_view beginning = firstCodeUnits(st, std::size_t(std::max(cchar, 0)));
  return beginning.size() == st.size() ? std::string(st) : text(beginning, "...");
}

std::string HelperString::padLeft(TextPart o, int32_t desiredLength, std::string_view pad) {
  std::string result(o.view());
  if (pad.empty()) return result;
  while (int64_t(countCodeUnits(result)) < desiredLength) result.insert(0, pad);
  return result;
}

std::string HelperString::getRankString(int32_t rank) {
  bool fTeen = rank > 10 && rank / 10 % 10 == 1;
  int32_t last = fTeen ? 0 : rank % 10;
  return text(rank, last == 1 ? "st" : last == 2 ? "nd" : last == 3 ? "rd" : "th");
}

std::string HelperString::AddCommasToNumber(std::string_view number) {
  return HelperNumber::groupDigits(number, ",");
}

std::string HelperString::removeDotsFromPath(std::string_view path) {
  std::vector<std::string_view> kept;
  for (std::string_view segment : split(path, '/')) {
    if (segment == ".") continue;
    if (segment == ".." && !kept.empty() && !kept.back().empty() && kept.back() != "..") {
      kept.pop_back();
    } else {
      kept.push_back(segment);
    }
  }
  std::string result;
  for (std::size_t i = 0; i < kept.size(); ++i) {
    if (i > 0) result += '/';
    result += kept[i];
  }
  return result;
}

HelperString::TimeRemaining HelperString::convertMillisecondsToTimeRemaining(double milliseconds) {
  struct Unit {
    double cMost, cInNext;
    std::string_view one, many;
  };
  static constexpr Unit kUnits[] = {
      {60, 60, "time_remaining.second", "time_remaining.seconds"},
      {60, 60, "time_remaining.minute", "time_remaining.minutes"},
      {24, 24, "time_remaining.hour", "time_remaining.hours"},
      {30, 30, "time_remaining.time.day", "time_remaining.time.days"},
      {HUGE_VAL, 1, "time_remaining.time.month", "time_remaining.time.months"},
  };
  double amount = std::floor(std::max(milliseconds, 0.0) / 1000);
  const Unit* unit = kUnits;
  for (; amount > unit->cMost; ++unit) amount = std::floor(amount / unit->cInNext);
  return {amount, amount == 1 ? unit->one : unit->many};
}

bool HelperString::isValidUserName(std::string_view s) {
  return s.size() >= 2 && s.size() <= 16 && std::count(s.begin(), s.end(), ' ') <= 2 &&
         std::all_of(s.begin(), s.end(), [](char c) { return helperString_cpp::fAlphanumeric(c) || c == ' '; });
}

bool HelperString::isEmailValid(std::string_view stEmail) {
  using namespace helperString_cpp;
  std::size_t at = stEmail.find('@');
  if (at == stEmail.npos || at == 0) return false;
  std::string_view local = stEmail.substr(0, at);
  if (!std::all_of(local.begin(), local.end(), [](char c) { return fWordOrHyphen(c) || c == '+' || c == '.'; })) {
    return false;
  }
  std::vector<std::string_view> labels = split(stEmail.substr(at + 1), '.');
  std::string_view ending = labels.back();
  labels.pop_back();
  return !labels.empty() && ending.size() >= 2 && ending.size() <= 7 &&
         std::all_of(ending.begin(), ending.end(), fWord) &&
         std::all_of(labels.begin(), labels.end(), [](std::string_view label) {
           return !label.empty() && std::all_of(label.begin(), label.end(), fWordOrHyphen);
         });
}

bool HelperString::isEmailListValid(std::string_view stEmailList, bool fCommaSeparatedList) {
  if (!fCommaSeparatedList) return isEmailValid(stEmailList);
  std::vector<std::string_view> pieces = split(stEmailList, ',');
  return std::all_of(pieces.begin(), pieces.end(), [](std::string_view piece) { return isEmailValid(trim(piece)); });
}

int32_t HelperString::findURL(std::string_view s) {
  using namespace helperString_cpp;
  // An address with a scheme is found first, even if one of another kind stands earlier in the text.
  for (auto fAddress : {&fAddressWithScheme, &fAddressWithWww, &fAddressWithKnownEnding}) {
    for (std::size_t position = 0; position < s.size(); ++position) {
      if (fAddress(s, position)) return int32_t(position);
    }
  }
  return -1;
}

std::string HelperString::insertLink(std::string_view s, int32_t start, int32_t end, std::string_view url,
                                     std::string_view target, uint32_t color) {
  using namespace helperString_cpp;
  std::size_t from = std::min(std::size_t(std::max(start, 0)), s.size());
  std::size_t to = std::clamp(std::size_t(std::max(end, 0)), from, s.size());
  return text(s.substr(0, from), "<font", attribute("color", text("#", hexadecimal(color))), "><a",
              attribute("href", url), attribute("target", target), "><u>", s.substr(from, to - from), "</u></a></font>",
              s.substr(to));
}

std::string HelperString::makeURLLink(std::string_view s, uint32_t color) {
  int32_t start = findURL(s);
  if (start < 0) return std::string(s);
  std::string_view url = s.substr(std::size_t(start));
  url = url.substr(0, std::size_t(std::find_if(url.begin(), url.end(), helperString_cpp::fBlank) - url.begin()));
  return insertLink(s, start, start + int32_t(url.size()), text(contains(url, "://") ? "" : "http://", url), "_blank",
                    color);
}

std::string HelperString::chatFormatToHtml(std::string_view s) {
  using namespace helperString_cpp;
  if (s.empty()) return {};
  std::vector<std::string_view> fields = split(s, ',');
  fields.resize(std::max<std::size_t>(fields.size(), 4));
  // The closing tags end the style that the previous line may have left open.
  std::string_view emphasis = fields[3] == "italic" ? "<i></b>" : fields[3] == "bold" ? "</i><b>" : "</i></b>";
  return text("<font", attribute("face", fields[0]), attribute("size", fields[1]),
              attribute("color", text("#", fields[2])), ">", emphasis);
}

std::string HelperString::getURLServerNameWithPort(std::string_view url) {
  std::size_t start = url.find('/');
  if (start == url.npos || start + 2 > url.size()) return {};
  return std::string(url.substr(start + 2, url.find('/', start + 2) - (start + 2)));
}

std::string HelperString::getURLServerName(std::string_view url) {
  std::string stServer = getURLServerNameWithPort(url);
  stServer.resize(helperString_cpp::endOfHost(stServer));
  return stServer;
}

int32_t HelperString::getURLPort(std::string_view url) {
  std::string stServer = getURLServerNameWithPort(url);
  std::size_t colon = helperString_cpp::endOfHost(stServer);
  if (colon == stServer.size()) return 0;
  std::string stPort = trim(std::string_view(stServer).substr(colon + 1));
  double port = 0;
  auto [end, error] = std::from_chars(stPort.data(), stPort.data() + stPort.size(), port);
  return error == std::errc() && end == stPort.data() + stPort.size() ? HelperNumber::wrapToInt(port) : 0;
}

}  // namespace core
