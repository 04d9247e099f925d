#include "testing/EnglishTexts.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "platform/storage/Folder.h"
#include "services/country_data/Country.h"
#include "services/localization/Klocale.h"

namespace services {

namespace englishtextstest_cpp {

// Text literals that are keys: whole ones that begin like a key, and whatever makes a keyed text.
std::set<std::string> keysIn(std::string_view source) {
  std::set<std::string> rgstkey;
  for (std::string_view begin : {"\"qy.", "LS(\"", "L::S(\""}) {
    for (std::size_t at = 0; (at = source.find(begin, at)) != source.npos; at += begin.size()) {
      std::size_t line = source.rfind('\n', at) + 1, literal = source.find('"', at) + 1;
      bool fComment = source.substr(line, at - line).find("//") != source.npos;
      std::string stkey(source.substr(literal, source.find('"', literal) - literal));
      bool fQuoted = at > 0 && source[at - 1] == '\\';
      if (!fComment && !fQuoted && !stkey.ends_with('.')) rgstkey.insert(stkey);
    }
  }
  return rgstkey;
}

}  // namespace englishtextstest_cpp

TEST(EnglishTexts, holdEveryKeyOfTheSource) {
  testing::EnglishTexts texts;
  std::set<std::string> lacking;
  auto check = [&](const FString& st) {
    constexpr std::string_view kLacking = "INVALID: ";
    if (st.toString().starts_with(kLacking)) lacking.insert(st.toString().substr(kLacking.size()));
  };
  for (const auto& file : std::filesystem::recursive_directory_iterator("src")) {
    std::string path = file.path().string();
    if (!path.ends_with(".cpp") && !path.ends_with(".h")) continue;
    if (path.ends_with("Test.cpp") || path.starts_with("src/testing/")) continue;
    std::string source = platform::Folder(".").read(path).value_or("");
    for (const std::string& stkey : englishtextstest_cpp::keysIn(source)) check(LS(stkey));
  }
  for (const Country& country : Country::rgcountry()) check(country.nameUI());
  for (const Klocale& klocale : Klocale::rows()) check(klocale.nameUI());
  std::string message;
  for (const std::string& stkey : lacking) message += "\n" + stkey + " = ";
  EXPECT_TRUE(lacking.empty()) << "Add to strings_en.txt in your feature's folder of standin/:" << message;
}

}  // namespace services
