#pragma once

#include "core/display_strings/FString.h"
#include "services/localization/StringTable.h"
#include "standin/DataFiles.h"

namespace testing {

// A guard: while it lives, texts that are looked up by key are those that an English player reads with the stand-in.
class EnglishTexts {
 public:
  EnglishTexts() {
    s_texts = services::parseProperties(standin::dataText("strings_en.txt"));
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
