#include "platform/formats/Base64.h"

#include <array>
#include <cstdint>

#include "base/Error.h"

namespace platform {
namespace base64_cpp {

constexpr std::string_view kAlphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

// The two characters for each value of twelve bits.
constexpr auto kPairs = [] {
  std::array<std::array<char, 2>, 4096> pairs{};
  for (std::size_t i = 0; i < 4096; ++i) pairs[i] = {kAlphabet[i >> 6], kAlphabet[i & 63]};
  return pairs;
}();

// For each position in a group of four characters: the bits that a character adds to the group's 24. Characters outside
// the alphabet have `kForeign`.
constexpr uint32_t kForeign = 1u << 24;
constexpr auto kBits = [] {
  std::array<std::array<uint32_t, 256>, 4> bits{};
  for (std::size_t place = 0; place < 4; ++place) {
    bits[place].fill(kForeign);
    for (uint32_t i = 0; i < 64; ++i) bits[place][(unsigned char)kAlphabet[i]] = i << (18 - 6 * place);
  }
  return bits;
}();

uint32_t group(const char* text) {
  auto at = [&](int place) { return kBits[place][(unsigned char)text[place]]; };
  return at(0) | at(1) | at(2) | at(3);
}

}  // namespace base64_cpp

std::string encodeBase64(std::string_view bytes) {
  std::string text;
  appendBase64(text, bytes);
  return text;
}

void appendBase64(std::string& text, std::string_view bytes) {
  using namespace base64_cpp;
  std::size_t begin = text.size();
  text.resize(begin + (bytes.size() + 2) / 3 * 4, '=');
  const auto* from = (const unsigned char*)bytes.data();
  char* to = text.data() + begin;
  std::size_t cbyte = bytes.size();
  for (; cbyte >= 3; cbyte -= 3, from += 3, to += 4) {
    auto first = kPairs[from[0] << 4 | from[1] >> 4], second = kPairs[(from[1] & 15) << 8 | from[2]];
    to[0] = first[0];
    to[1] = first[1];
    to[2] = second[0];
    to[3] = second[1];
  }
  if (cbyte) {
    auto first = kPairs[from[0] << 4 | (cbyte == 2 ? from[1] >> 4 : 0)];
    to[0] = first[0];
    to[1] = first[1];
    if (cbyte == 2) to[2] = kAlphabet[(from[1] & 15) << 2];
  }
}

std::string decodeBase64(std::string_view text) {
  using namespace base64_cpp;
  if (text.size() % 4) throw Error("not Base64: ", text.size(), " characters aren't whole groups of four");
  if (text.empty()) return {};
  std::size_t cpadding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
  std::string bytes(text.size() / 4 * 3, '\0');
  char* to = bytes.data();
  auto put = [&](uint32_t bits) {
    to[0] = char(bits >> 16);
    to[1] = char(bits >> 8);
    to[2] = char(bits);
    to += 3;
  };
  uint32_t foreign = 0;
  const char* last = text.data() + text.size() - 4;
  for (const char* from = text.data(); from < last; from += 4) {
    uint32_t bits = group(from);
    foreign |= bits;
    put(bits);
  }
  // The last group is decoded with 'A', whose value is 0, in place of the padding.
  char ending[4] = {last[0], last[1], cpadding == 2 ? 'A' : last[2], cpadding ? 'A' : last[3]};
  uint32_t bits = group(ending);
  put(bits);
  if ((foreign | bits) & kForeign) {
    std::size_t at = text.find_first_not_of(kAlphabet);
    throw Error("not Base64: a foreign character at ", at);
  }
  bytes.resize(bytes.size() - cpadding);
  return bytes;
}

}  // namespace platform
