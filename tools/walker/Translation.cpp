/*
 * Finds what an English text of a walk may read in the client's language, by comparing it with the
 * patterns of the English string table and collecting their translations. The tables, the mark for
 * thousands and the results are kept after their first use, so stLanguage must be set before the
 * first call and not change later.
 */
#include "tools/walker/Translation.h"

#include <algorithm>
#include <map>
#include <set>

#include "base/Text.h"
#include "services/localization/StringTable.h"
#include "standin/DataFiles.h"
#include "tools/walker/Screen.h"

namespace walker {

namespace translation_cpp {

// A text's parameters may be anything, as a star.
std::string patternOf(std::string st) {
  // The search goes on from the star, so "Win {0} of {1}" becomes "Win * of *". A brace that isn't
  // closed stays as it is.
  for (std::size_t begin = 0; (begin = st.find('{', begin)) != st.npos;) {
    std::size_t end = st.find('}', begin);
    if (end == st.npos) break;
    st.replace(begin, end + 1 - begin, "*");
  }
  return plainText(st);
}

// The English patterns with their translations.
std::vector<std::pair<std::string, std::string>> readPairs() {
  auto tableOf = [](std::string_view st) {
    return services::parseProperties(standin::dataText(text("strings_", st, ".txt")));
  };
  services::StringTable english = tableOf("en"), other = tableOf(stLanguage);
  std::vector<std::pair<std::string, std::string>> pairs;
  for (const auto& [stkey, st] : english) {
    if (auto found = other.find(stkey); found != other.end())
      pairs.emplace_back(patternOf(st), patternOf(found->second));
  }
  return pairs;
}

// A number as the language writes it: 25,000 is 25.000 in Portuguese.
std::string withMarks(std::string st) {
  static const std::string stMark =
      services::parseProperties(standin::dataText(text("strings_", stLanguage, ".txt")))["qy.number.group"];
  for (std::size_t i = 1; i + 1 < st.size(); ++i) {
    if (st[i] == ',' && fDigit(st[i - 1]) && fDigit(st[i + 1])) st.replace(i, 1, stMark);
  }
  return st;
}

// Whether a pattern has enough letters to recognise its text among others.
bool fTelling(std::string_view stPattern) {
  constexpr std::ptrdiff_t kLetters = 4;
  return std::ranges::count_if(stPattern, [](char character) { return fLetter(character); }) >= kLetters;
}

std::vector<std::string> translate(const std::string& stEnglish) {
  static const auto& pairs = *new auto(readPairs());
  using standin::fMatches;
  std::set<std::string> found{stEnglish, withMarks(stEnglish)};
  for (const auto& [stFrom, stTo] : pairs) {
    std::string st = lowerCase(stFrom), stSought = lowerCase(stEnglish);
    // Stars may be on either side: in the walk's text or in the table's pattern. A pattern such as
    // "* x" has too few letters and would match too much.
    if (fMatches(stSought, st) || (fTelling(st) && fMatches(st, stSought))) found.insert(stTo);
  }
  return {found.begin(), found.end()};
}

}  // namespace translation_cpp

const std::vector<std::string>& translationsOf(const std::string& stEnglish) {
  static std::map<std::string, std::vector<std::string>> mp_st_translations;
  std::vector<std::string>& translations = mp_st_translations[stEnglish];
  // translate() returns at least the English text, so an empty list means that it wasn't looked up
  // yet.
  if (translations.empty())
    translations = stLanguage == "en" ? std::vector{stEnglish} : translation_cpp::translate(stEnglish);
  return translations;
}

}  // namespace walker
