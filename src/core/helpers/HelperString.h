#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "base/Text.h"

namespace core {

// What is done with texts in many places. Positions count bytes; what the player knows as a number of characters counts
// 16-bit code units. Letters, digits and white space are those of ASCII. Members that nobody calls yet belong to it.
class HelperString {
 public:
  // Trimming and characters.
  static std::string trimLeft(std::string_view s);
  static std::string trimRight(std::string_view s);
  // Blank, tab, line feed, vertical tab and carriage return: what the sign-up screens forgive around an entry.
  static std::string trim(std::string_view st);
  static constexpr bool isWhitespaceChar(char c) { return c == ' ' || (c >= '\t' && c <= '\v') || c == '\r'; }
  static std::string makeAlphanumeric(std::string_view st);
  // The first so many stay, each further one is replaced. Carriage returns and line feeds are counted apart.
  static std::string removeLinefeeds(std::string_view st, int32_t cLinefeedsToAllow = 0,
                                     std::string_view stCharacterToReplaceWith = {});
  static std::string removeCharacters(std::string_view st, std::string_view chToRemove, int32_t cCharactersToAllow = 0,
                                      std::string_view stCharacterToReplaceWith = {});
  static bool isDigits(std::string_view s);

  // Searching. The count-th occurrence from ichStart on, or, backward, from there down; -1 if there are fewer.
  static int32_t nIndexOf(std::string_view stToSearch, std::string_view stToSearchFor, int32_t ichStart, int32_t count,
                          bool fForward);
  static bool contains(std::string_view st, std::string_view stFragment) { return st.find(stFragment) != st.npos; }

  // What stands between the separators, the empty pieces too: always at least one. They are views of the text.
  static std::vector<std::string_view> split(std::string_view st, char separator);

  // Shaping.
  static std::string addEllipses(std::string_view st, int32_t cchar);
  static std::string padLeft(TextPart o, int32_t desiredLength, std::string_view pad = "0");
  // 1st, 2nd, 11th.
  static std::string getRankString(int32_t rank);
  static std::string AddCommasToNumber(std::string_view number);
  // a/./b/../c becomes a/c.
  static std::string removeDotsFromPath(std::string_view path);

  struct TimeRemaining {
    double dDuration;
    // A key of the string bundles without the prefix that their users add.
    std::string_view stDurationUnits;
  };
  static TimeRemaining convertMillisecondsToTimeRemaining(double milliseconds);

  // Checks of what a player types.
  static bool isValidUserName(std::string_view s);
  static bool isEmailValid(std::string_view stEmail);
  static bool isEmailListValid(std::string_view stEmailList, bool fCommaSeparatedList);

  // Chat: web addresses become links, a style becomes tags.
  static int32_t findURL(std::string_view s);
  static std::string insertLink(std::string_view s, int32_t start, int32_t end, std::string_view url,
                                std::string_view target = "_blank", uint32_t color = 255);
  static std::string makeURLLink(std::string_view s, uint32_t color = 255);
  // The style: typeface, size, colour and emphasis, separated by commas.
  static std::string chatFormatToHtml(std::string_view s);

  // Parts of full server addresses: http://host:port/path. An IPv6 host keeps its brackets.
  static std::string getURLServerNameWithPort(std::string_view url);
  static std::string getURLServerName(std::string_view url);
  static int32_t getURLPort(std::string_view url);
};

}  // namespace core
