#pragma once

#include "base/Namespaces.h"

namespace platform {

class FontFace;

// A letter that is composed of a plain one and a mark above or below it, for fonts that lack it.
struct MarkedLetter {
  char32_t letter, plain, mark;
  bool fBelow;
};

// The parts of a letter that the font lacks, if it has these; otherwise null.
const MarkedLetter* markedLetter(const FontFace& face, char32_t character);

}  // namespace platform
