#pragma once

#include <string>

namespace platform {

// A font file of the device, and which of its faces is meant.
struct SystemFont {
  std::string path;  // empty: the device has none
  int index = 0;
};

// The font that the system would show the character with. The first call reads the system's list of fonts.
SystemFont systemFontFor(char32_t character, bool fBold);

}  // namespace platform
