#include "platform/text/SystemFont.h"

#include <fontconfig/fontconfig.h>

#include <memory>

namespace platform {

namespace systemFont_cpp {

using Pattern = std::unique_ptr<FcPattern, decltype(&FcPatternDestroy)>;
using Characters = std::unique_ptr<FcCharSet, decltype(&FcCharSetDestroy)>;

Pattern wanted(char32_t character, bool fBold) {
  Pattern pattern{FcPatternCreate(), &FcPatternDestroy};
  Characters characters{FcCharSetCreate(), &FcCharSetDestroy};
  FcCharSetAddChar(characters.get(), character);
  FcPatternAddCharSet(pattern.get(), FC_CHARSET, characters.get());
  FcPatternAddString(pattern.get(), FC_FAMILY, reinterpret_cast<const FcChar8*>("sans-serif"));
  FcPatternAddInteger(pattern.get(), FC_WEIGHT, fBold ? FC_WEIGHT_BOLD : FC_WEIGHT_REGULAR);
  FcPatternAddBool(pattern.get(), FC_SCALABLE, FcTrue);
  FcConfigSubstitute(nullptr, pattern.get(), FcMatchPattern);
  FcDefaultSubstitute(pattern.get());
  return pattern;
}

// Gives the system's list back when the process ends, or it would count as lost memory.
struct FontList {
  ~FontList() { FcFini(); }
};

}  // namespace systemFont_cpp

SystemFont systemFontFor(char32_t character, bool fBold) {
  static systemFont_cpp::FontList list;
  FcResult result;
  systemFont_cpp::Pattern font{FcFontMatch(nullptr, systemFont_cpp::wanted(character, fBold).get(), &result),
                               &FcPatternDestroy};
  // The system names its nearest font also where none has the character.
  FcCharSet* characters = nullptr;
  FcChar8* path = nullptr;
  int index = 0;
  if (!font || FcPatternGetCharSet(font.get(), FC_CHARSET, 0, &characters) != FcResultMatch ||
      !FcCharSetHasChar(characters, character) || FcPatternGetString(font.get(), FC_FILE, 0, &path) != FcResultMatch) {
    return {};
  }
  FcPatternGetInteger(font.get(), FC_INDEX, 0, &index);
  return {reinterpret_cast<const char*>(path), index & 0xFFFF};  // above stands which variant of a variable font
}

}  // namespace platform
