#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

#include "base/Namespaces.h"

namespace base {

// One piece of a text that is put together: a text or a number. Numbers are written as the servers and the string
// bundles expect them: whole ones without a point, others with as few digits as read back the same.
class TextPart {
 public:
  TextPart(std::string_view text) : m_view(text) {}
  TextPart(const std::string& text) : m_view(text) {}
  TextPart(const char* text) : m_view(text ? std::string_view(text) : std::string_view()) {}
  TextPart(char character) : m_digits{character}, m_cdigit(1) {}
  // Only flags: a pointer would quietly read as true.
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

// text("level ", 5, " of ", stName): the parts, one after the other.
template <class... Parts>
std::string text(const Parts&... parts) {
  return joinText({TextPart(parts)...});
}

// Of ASCII.
constexpr bool fDigit(char32_t character) {
  return character >= '0' && character <= '9';
}
constexpr bool fLetter(char32_t character) {
  return (character | 0x20) >= 'a' && (character | 0x20) <= 'z';
}

// Small letters for the capital ones of ASCII.
std::string lowerCase(std::string_view text);

// In lower case and without leading zeros; a negative number is a minus sign and its magnitude.
std::string hexadecimal(long long number);

// Texts are UTF-8 throughout. Limits that the player or the servers know count 16-bit code units, as these do.
std::size_t countCodeUnits(std::string_view text);
// The beginning of a text that has at most so many code units; never cuts a character in two.
std::string_view firstCodeUnits(std::string_view text, std::size_t count);

// Decodes the character at `position` and moves past it. Broken bytes read as U+FFFD, one at a time.
char32_t nextCharacter(std::string_view text, std::size_t& position);
void appendCharacter(std::string& text, char32_t character);

}  // namespace base
