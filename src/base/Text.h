#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace base {

// A part of a text that is joined from several: a text or a number. Numbers have the form that the servers and the
// string bundles expect: whole ones without a decimal point, and others with as few digits as identify them.
class TextPart {
 public:
  TextPart(std::string_view text) : m_view(text) {}
  TextPart(const std::string& text) : m_view(text) {}
  TextPart(const char* text) : m_view(text ? std::string_view(text) : std::string_view()) {}
  TextPart(char character) : m_digits{character}, m_cdigit(1) {}
  // Accepts only bool: a pointer would otherwise silently convert to true.
  template <std::same_as<bool> Flag>
  TextPart(Flag flag) : m_view(flag ? "true" : "false") {}
  TextPart(int number) : TextPart((long long)number) {}
  TextPart(unsigned number) : TextPart((unsigned long long)number) {}
  TextPart(long number) : TextPart((long long)number) {}
  TextPart(unsigned long number) : TextPart((unsigned long long)number) {}
  TextPart(long long number);
  TextPart(unsigned long long number);
  TextPart(double number);

  std::string_view view() const { return m_cdigit ? std::string_view(m_digits, m_cdigit) : m_view; }

 private:
  std::string_view m_view;
  char m_digits[31] = {};
  unsigned char m_cdigit = 0;
};

std::string joinText(std::initializer_list<TextPart> parts);

// Joins texts and numbers: text("level ", 5, " of ", stName).
template <class... Parts>
std::string text(const Parts&... parts) {
  return joinText({TextPart(parts)...});
}

// Only ASCII digits count.
constexpr bool fDigit(char32_t character) {
  return character >= '0' && character <= '9';
}
constexpr bool fLetter(char32_t character) {
  return (character | 0x20) >= 'a' && (character | 0x20) <= 'z';
}

// Converts only ASCII letters.
std::string lowerCase(std::string_view text);

// Lower-case digits without leading zeros; a negative number has a minus sign.
std::string hexadecimal(long long number);

// The length in UTF-16 code units, in which limits that the player or the servers know are counted. All texts are
// UTF-8.
std::size_t countCodeUnits(std::string_view text);
// The beginning of a text with at most that many code units. No character is cut in two.
std::string_view firstCodeUnits(std::string_view text, std::size_t count);

// Decodes the character at `position` and moves past it. Each invalid byte gives U+FFFD.
char32_t nextCharacter(std::string_view text, std::size_t& position);
void appendCharacter(std::string& text, char32_t character);

}  // namespace base
