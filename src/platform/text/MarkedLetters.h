#pragma once

#include "base/Namespaces.h"

namespace platform {

class FontFace;

// A letter that faces without it show as a plain one with a mark of theirs above or below.
struct MarkedLetter {
  char32_t letter, plain, mark;
  bool fBelow;
};

// What makes up a letter that the face lacks, if it has the parts; else nothing.
const MarkedLetter* markedLetter(const FontFace& face, char32_t character);

}  // namespace platform
