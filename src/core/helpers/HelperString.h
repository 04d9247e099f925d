#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "base/Text.h"

namespace core {

// Operations on texts. Positions count bytes; the lengths that players see count UTF-16 code units. Only ASCII
// characters count as letters, digits and white space. Members that nobody calls yet belong to it.
class HelperString {
 public:
  // Trimming and characters.
  static std::string trimLeft(std::string_view s);
  static std::string trimRight(std::string_view s);
  // Removes spaces, tabs, line feeds, vertical tabs and carriage returns from both ends, as the sign-up screens do.
  static std::string trim(std::string_view st);
  static constexpr bool isWhitespaceChar(char c) { return c == ' ' || (c >= '\t' && c <= '\v') || c == '\r'; }
  static std::string makeAlphanumeric(std::string_view st);
  // These keep the first occurrences up to the allowed number, and replace the others. Carriage returns and line feeds
  // are counted separately.
  static std::string removeLinefeeds(std::string_view st, int32_t cLinefeedsToAllow = 0,
                                     std::string_view stCharacterToReplaceWith = {});
  static std::string removeCharacters(std::string_view st, std::string_view chToRemove, int32_t cCharactersToAllow = 0,
                                      std::string_view stCharacterToReplaceWith = {});
  static bool isDigits(std::string_view s);

  // Searching. Finds the count-th occurrence after `ichStart` or, backward, before it; -1 if there are fewer.
  static int32_t nIndexOf(std::string_view stToSearch, std::string_view stToSearchFor, int32_t ichStart, int32_t count,
                          bool fForward);
  static bool contains(std::string_view st, std::string_view stFragment) { return st.find(stFragment) != st.npos; }

  // The parts between the separators, also empty ones, as views of the text. There is always at least one.
  static std::vector<std::string_view> split(std::string_view st, char separator);

  // Formatting.
  static std::string addEllipses(std::string_view st, int32_t cchar);
  static std::string padLeft(TextPart o, int32_t desiredLength, std::string_view pad = "0");
  // 1st, 2nd, 11th.
  static std::string getRankString(int32_t rank);
  static std::string AddCommasToNumber(std::string_view number);
  // Resolves dots: a/./b/../c becomes a/c.
  static std::string removeDotsFromPath(std::string_view path);

  struct TimeRemaining {
    double dDuration;
    // The key of the unit's name in the string bundles, without its prefix.
    std::string_view stDurationUnits;
  };
  static TimeRemaining convertMillisecondsToTimeRemaining(double milliseconds);

  // Checks of what a player enters.
  static bool isValidUserName(std::string_view s);
  static bool isEmailValid(std::string_view stEmail);
  static bool isEmailListValid(std::string_view stEmailList, bool fCommaSeparatedList);

  // Chat: web addresses become links, and a style becomes HTML tags.
  static int32_t findURL(std::string_view s);
  static std::string insertLink(std::string_view s, int32_t start, int32_t end, std::string_view url,
                                std::string_view target = "_blank", uint32_t color = 255);
  static std::string makeURLLink(std::string_view s, uint32_t color = 255);
  // The argument is a typeface, size, colour and emphasis, separated by commas.
  static std::string chatFormatToHtml(std::string_view s);

  // These return parts of a full server address: http://host:port/path. An IPv6 host keeps its brackets.
  static std::string getURLServerNameWithPort(std::string_view url);
  static std::string getURLServerName(std::string_view url);
  static int32_t getURLPort(std::string_view url);
};

}  // namespace core
