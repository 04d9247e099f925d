/*
 * Turns numbers into text, joins parts, and decodes and encodes UTF-8. A number's digits are
 * stored in its TextPart, and a digit count above 0 makes `view()` use them instead of `m_view`.
 * `nextCharacter()` is the one decoder, on which counting and cutting in code units rest. It moves
 * on by at least one byte per call, so their loops end even with invalid text.
 */
#include "base/Text.h"

#include <charconv>
#include <cmath>
#include <cstring>

namespace base {

TextPart::TextPart(long long number) {
  m_cdigit = (unsigned char)(std::to_chars(m_digits, m_digits + sizeof m_digits, number).ptr - m_digits);
}

TextPart::TextPart(unsigned long long number) {
  m_cdigit = (unsigned char)(std::to_chars(m_digits, m_digits + sizeof m_digits, number).ptr - m_digits);
}

TextPart::TextPart(double number) {
  if (std::isnan(number)) {
    m_view = "NaN";
  } else if (std::isinf(number)) {
    m_view = number > 0 ? "Infinity" : "-Infinity";
  } else if (number == 0) {
    // This also catches negative zero, which would otherwise be written as "-0".
    m_view = "0";
  } else {
    // Numbers of a usual size are written in plain digits, others with an exponent.
    double magnitude = std::fabs(number);
    // The limits also keep plain digits within `m_digits`: at most 21 before the point, or five
    // zeros after it and then up to 17 digits.
    auto format = magnitude >= 1e21 || magnitude < 1e-6 ? std::chars_format::scientific : std::chars_format::fixed;
    m_cdigit = (unsigned char)(std::to_chars(m_digits, m_digits + sizeof m_digits, number, format).ptr - m_digits);
  }
}

std::string joinText(std::initializer_list<TextPart> parts) {
  std::size_t length = 0;
  for (const TextPart& part : parts) length += part.view().size();
  std::string result;
  result.reserve(length);
  for (const TextPart& part : parts) result += part.view();
  return result;
}

std::string lowerCase(std::string_view text) {
  std::string lower(text);
  for (char& character : lower) {
    if (character >= 'A' && character <= 'Z') character = char(character - 'A' + 'a');
  }
  return lower;
}

std::string hexadecimal(long long number) {
  char digits[20];
  return std::string(digits, std::to_chars(digits, digits + sizeof digits, number, 16).ptr);
}

char32_t nextCharacter(std::string_view text, std::size_t& position) {
  // Past the end this gives 0, which is no continuation byte, so a truncated character is found
  // invalid without a check of the length.
  auto byteAt = [&](std::size_t at) { return at < text.size() ? (unsigned char)text[at] : 0u; };
  unsigned first = byteAt(position++);
  if (first < 0x80) return first;
  int cfollowing = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
  if (first < 0xC2 || first > 0xF4) return 0xFFFD;
  // Keeps the payload bits of the first byte. For € (E2 82 AC) that is 2, which grows to 0x82 and
  // then to 0x20AC.
  char32_t character = first & (0x3F >> cfollowing);
  for (int i = 0; i < cfollowing; ++i) {
    unsigned next = byteAt(position + i);
    // `position` is only one byte further here, so the next call examines the following byte on
    // its own.
    if ((next & 0xC0) != 0x80) return 0xFFFD;
    character = character << 6 | (next & 0x3F);
  }
  // Rejects characters encoded with more bytes than they need, such as E0 80 80, which gives 0
  // though three bytes begin at 0x800.
  constexpr char32_t kLowest[] = {0, 0x80, 0x800, 0x10000};
  if (character < kLowest[cfollowing] || character > 0x10FFFF || (character >= 0xD800 && character < 0xE000)) {
    return 0xFFFD;
  }
  position += cfollowing;
  return character;
}

void appendCharacter(std::string& text, char32_t character) {
  if (character > 0x10FFFF || (character >= 0xD800 && character < 0xE000)) character = 0xFFFD;
  if (character < 0x80) {
    text += char(character);
  } else if (character < 0x800) {
    text += {char(0xC0 | character >> 6), char(0x80 | (character & 0x3F))};
  } else if (character < 0x10000) {
    text += {char(0xE0 | character >> 12), char(0x80 | (character >> 6 & 0x3F)), char(0x80 | (character & 0x3F))};
  } else {
    text += {char(0xF0 | character >> 18), char(0x80 | (character >> 12 & 0x3F)), char(0x80 | (character >> 6 & 0x3F)),
             char(0x80 | (character & 0x3F))};
  }
}

std::size_t countCodeUnits(std::string_view text) {
  std::size_t count = 0;
  for (std::size_t position = 0; position < text.size();) count += nextCharacter(text, position) > 0xFFFF ? 2 : 1;
  return count;
}

std::string_view firstCodeUnits(std::string_view text, std::size_t count) {
  std::size_t position = 0;
  while (position < text.size()) {
    std::size_t next = position;
    std::size_t cunit = nextCharacter(text, next) > 0xFFFF ? 2 : 1;
    // `position` still lies before the character that doesn't fit. Shorter ones after it aren't
    // tried, so the result is a true beginning of the text.
    if (cunit > count) break;
    count -= cunit;
    position = next;
  }
  return text.substr(0, position);
}

}  // namespace base
