#pragma once

#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace standin {

// The words that are painted into pictures follow the player's language: signs.txt has them.

// The languages of signs.txt besides English.
constexpr std::string_view kSignLocales[] = {"fr", "pt", "ro"};

// Returns whether a texture bears words that the other languages have of their own.
bool fBearsSigns(std::string_view txname);

// Lets a texture's words be painted in a language, for as long as the object lives.
class SignPainter {
 public:
  SignPainter(std::string_view stLocale, std::string_view txname);
  ~SignPainter();
  SignPainter(const SignPainter&) = delete;

  // Returns a word in that language. A word that isn't on this texture in signs.txt stays English.
  static std::string read(std::string_view stEnglish);
};

}  // namespace standin
