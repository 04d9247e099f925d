#pragma once

#include "core/display_strings/FString.h"
#include "platform/storage/Folder.h"
#include "services/localization/StringTable.h"

namespace testing {

// While it lives, keyed texts read as an English player reads them who plays against the stand-in.
class EnglishTexts {
 public:
  EnglishTexts() {
    s_texts = services::parseProperties(platform::Folder("standin/data").read("strings_en.txt").value_or(""));
    core::LString::functionLookup([](std::string_view stkey) -> const std::string* {
      auto found = s_texts.find(stkey);
      return found == s_texts.end() ? nullptr : &found->second;
    });
  }
  ~EnglishTexts() { core::LString::functionLookup(nullptr); }
  EnglishTexts(const EnglishTexts&) = delete;
  EnglishTexts& operator=(const EnglishTexts&) = delete;

 private:
  inline static services::StringTable s_texts;
};

}  // namespace testing
