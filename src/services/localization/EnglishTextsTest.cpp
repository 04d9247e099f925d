/*
 * Searches the sources below "src" as plain text for keys of texts, looks each one up and fails
 * with a list of those that yield an "INVALID: " text. The first pass takes literal keys file by
 * file, and gathers the sources of each feature's folder in one string. The second pass looks in
 * these strings for functions that put a prefix before a key, then for calls of them, since
 * function and call may stand in different files. Names of countries and languages are checked
 * from their tables. The paths are relative, so the test must run in the folder that holds "src".
 */
#include "testing/EnglishTexts.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <map>
#include <set>

#include "platform/storage/Folder.h"
#include "services/country_data/Country.h"
#include "services/localization/Klocale.h"

namespace services {

namespace englishTextsTest_cpp {

// The text literals that are keys: those that begin like a key, and the arguments of functions that make keyed texts.
std::set<std::string> keysIn(std::string_view source) {
  std::set<std::string> rgstkey;
  for (std::string_view begin : {"\"qy.", "LS(\"", "L::S(\""}) {
    for (std::size_t at = 0; (at = source.find(begin, at)) != source.npos; at += begin.size()) {
      // Without a line break before `at`, rfind gives npos, and adding 1 wraps to 0, the start of
      // the first line. The key begins after the next quotation mark: in LS("a.b") that is four
      // characters after `at`.
      std::size_t line = source.rfind('\n', at) + 1, literal = source.find('"', at) + 1;
      bool fComment = source.substr(line, at - line).find("//") != source.npos;
      std::string stkey(source.substr(literal, source.find('"', literal) - literal));
      // A backslash before the match means that it stands inside another literal, as in \"qy.a\".
      bool fQuoted = at > 0 && source[at - 1] == '\\';
      // A literal that ends with a dot, such as "qy.dice.", is a prefix to which code adds the
      // rest, so it can't be looked up.
      if (!fComment && !fQuoted && !stkey.ends_with('.')) rgstkey.insert(stkey);
    }
  }
  return rgstkey;
}

// Whether the character can be part of an identifier. The cast is needed because isalnum is
// undefined for negative values, which bytes above 127 have where char is signed.
bool fLetter(char character) {
  return std::isalnum(uint8_t(character)) || character == '_';
}

// Adds the functions that put a prefix before the key that they are given:
//
//   static FString st(std::string_view stKey) { return LS(text("qy.dice.", stKey)); }
void addPrefixers(std::string_view source, std::multimap<std::string, std::string>& mp_name_prefix) {
  constexpr std::string_view kCall = "return LS(text(\"", kType = "FString ";
  for (std::size_t at = 0; (at = source.find(kCall, at)) != source.npos;) {
    // In the example above, `at` moves on to the q of the prefix and `end` is the quotation mark
    // behind it. As `at` has advanced, the loop also gets on after a `continue`.
    std::size_t head = source.rfind(kType, at), end = source.find('"', at += kCall.size());
    if (head == source.npos) continue;
    std::size_t bracket = source.find('(', head), name = bracket;
    while (fLetter(source[name - 1])) --name;
    // Skips the quotation mark, the comma and the space to reach the second argument, here stKey.
    std::string_view key = source.substr(end + 3, source.find_first_of(",)", end + 3) - end - 3);
    // The argument must be the last one of text() and the first parameter of the function.
    // Otherwise the first literal in a call would not be what follows the prefix.
    bool fFirstAndOnly =
        source[end + 3 + key.size()] == ')' &&
        source.substr(bracket, source.find_first_of(",)", bracket) - bracket).ends_with(text(" ", key));
    if (fFirstAndOnly) mp_name_prefix.emplace(source.substr(name, bracket - name), source.substr(at, end - at));
  }
}

// The literals with which such a function is called.
std::set<std::string> keysGivenTo(const std::string& name, std::string_view source) {
  std::set<std::string> rgstkey;
  // The search begins at 1, so that there is a character before the name to look at.
  for (std::size_t at = 0; (at = source.find(name + "(\"", at + 1)) != source.npos;) {
    std::size_t literal = at + name.size() + 2, end = source.find('"', literal);
    // A letter before the name means a longer name, such as "test" for "st". Something other than
    // a bracket or comma behind the literal means that it is only a part of the argument.
    if (!fLetter(source[at - 1]) && (source[end + 1] == ')' || source[end + 1] == ',')) {
      rgstkey.emplace(source.substr(literal, end - literal));
    }
  }
  return rgstkey;
}

}  // namespace englishTextsTest_cpp

TEST(EnglishTexts, holdEveryKeyOfTheSource) {
  testing::EnglishTexts texts;
  std::set<std::string> lacking;
  auto check = [&](const FString& st) {
    constexpr std::string_view kLacking = "INVALID: ";
    if (st.toString().starts_with(kLacking)) lacking.insert(st.toString().substr(kLacking.size()));
  };
  std::map<std::string, std::string> mp_topic_source;  // "src/games/dice"
  for (const auto& file : std::filesystem::recursive_directory_iterator("src")) {
    std::string path = file.path().string();
    if (!path.ends_with(".cpp") && !path.ends_with(".h")) continue;
    // Tests use made-up keys, some of them lacking on purpose.
    if (path.ends_with("Test.cpp") || path.starts_with("src/testing/")) continue;
    std::string source = platform::Folder(".").read(path).value_or("");
    for (const std::string& stkey : englishTextsTest_cpp::keysIn(source)) check(LS(stkey));
    // The search starts behind "src/". So "src/games/dice/Dice.cpp" gives "src/games/dice", and a
    // file directly in "src/games" gives its own path.
    mp_topic_source[path.substr(0, path.find('/', path.find('/', 4) + 1))] += source;
  }
  for (const auto& [topic, source] : mp_topic_source) {
    std::multimap<std::string, std::string> mp_name_prefix;
    englishTextsTest_cpp::addPrefixers(source, mp_name_prefix);
    for (const auto& [name, prefix] : mp_name_prefix) {
      if (mp_name_prefix.count(name) > 1) continue;  // these functions share a name, so that a call's prefix is unknown
      for (const std::string& stkey : englishTextsTest_cpp::keysGivenTo(name, source)) check(LS(prefix + stkey));
    }
  }
  // A language's key is put together from its code at run time, so the search for literals can't
  // find it.
  for (const Country& country : Country::rgcountry()) check(country.nameUI());
  for (const Klocale& klocale : Klocale::rows()) check(klocale.nameUI());
  std::string message;
  for (const std::string& stkey : lacking) message += "\n" + stkey + " = ";
  EXPECT_TRUE(lacking.empty()) << "Add to strings_en.txt in your feature's folder of standin/:" << message;
}

}  // namespace services
