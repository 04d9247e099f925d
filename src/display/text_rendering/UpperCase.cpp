/*
 * Turns a UTF-8 text into capitals one character at a time, by a table that gives the distance
 * from small letters to their capitals, with two letters that don't fit the table handled in the
 * loop.
 */
#include "display/text_rendering/UpperCase.h"

#include "base/Text.h"

namespace display {

namespace upperCase_cpp {

// From `first` to `last`, every `step`th character is a small letter whose capital is `distance` less.
struct Range {
  char32_t first, last;
  int step, distance;
};

constexpr Range kRanges[] = {
    {'a', 'z', 1, 32},     {0xE0, 0xF6, 1, 32},   {0xF8, 0xFE, 1, 32},   {0xFF, 0xFF, 1, -121},  {0x101, 0x12F, 2, 1},
    {0x133, 0x137, 2, 1},  {0x13A, 0x148, 2, 1},  {0x14B, 0x177, 2, 1},  {0x17A, 0x17E, 2, 1},   {0x1CE, 0x1DC, 2, 1},
    {0x1F9, 0x21F, 2, 1},  {0x3AC, 0x3AC, 1, 38}, {0x3AD, 0x3AF, 1, 37}, {0x3B1, 0x3C1, 1, 32},  {0x3C2, 0x3C2, 1, 31},
    {0x3C3, 0x3CB, 1, 32}, {0x3CC, 0x3CC, 1, 64}, {0x3CD, 0x3CE, 1, 63}, {0x430, 0x44F, 1, 32},  {0x450, 0x45F, 1, 80},
    {0x461, 0x481, 2, 1},  {0x48B, 0x4BF, 2, 1},  {0x4D1, 0x52F, 2, 1},  {0x1E01, 0x1E95, 2, 1}, {0x1EA1, 0x1EFF, 2, 1},
};

char32_t capital(char32_t character) {
  for (const Range& range : kRanges) {
    if (character >= range.first && character <= range.last) {
      // With a step of 2, capitals and small letters alternate, so an odd offset is a capital
      // already: 0x102 stays, while 0x101 becomes 0x100. A negative distance goes up: 0xFF + 121
      // is 0x178.
      return int(character - range.first) % range.step ? character : char32_t(int(character) - range.distance);
    }
  }
  return character;
}

}  // namespace upperCase_cpp

std::string upperCase(std::string_view st) {
  // Sharp s becomes two letters, which the one-to-one table can't express.
  constexpr char32_t kSharpS = 0xDF, kDotlessI = 0x131;
  std::string result;
  for (std::size_t position = 0; position < st.size();) {
    char32_t character = nextCharacter(st, position);
    if (character == kSharpS) {
      result += "SS";
    } else {
      appendCharacter(result, character == kDotlessI ? U'I' : upperCase_cpp::capital(character));
    }
  }
  return result;
}

}  // namespace display
