/*
 * Computes SHA-1 and MD5 with one shared driver. digest() cuts the input into blocks of 64 bytes,
 * packs each into sixteen words and hands them in order to eat(), which mixes them into the state;
 * the final state is printed as hex. shiftOf() holds the byte order of an algorithm, and serves
 * for the input words, the length and the output alike.
 */
#include "platform/formats/Digest.h"

#include <array>
#include <bit>
#include <cmath>
#include <cstdint>

namespace platform {
namespace digest_cpp {

using Block = std::array<uint32_t, 16>;

struct Sha1 {
  static constexpr int shiftOf(int byte) { return 24 - 8 * byte; }  // words are big-endian
  std::array<uint32_t, 5> state{0x67452301, 0xEFCDAB89, 0x98BADCFE, 0x10325476, 0xC3D2E1F0};

  void eat(Block w) {
    auto [a, b, c, d, e] = state;
    for (int i = 0; i < 80; ++i) {
      // The schedule of 80 words lives in a ring of 16: before it is overwritten, w[i & 15] is the
      // word from 16 steps ago, and (i + 13) & 15 is the one from 3 steps ago. As this changes the
      // block, it is taken by value.
      uint32_t& word = w[i & 15];
      if (i >= 16) word = std::rotl(w[(i + 13) & 15] ^ w[(i + 8) & 15] ^ w[(i + 2) & 15] ^ word, 1);
      uint32_t mixed = i < 20   ? ((b & c) | (~b & d)) + 0x5A827999
                       : i < 40 ? (b ^ c ^ d) + 0x6ED9EBA1
                       : i < 60 ? ((b & c) | (b & d) | (c & d)) + 0x8F1BBCDC
                                : (b ^ c ^ d) + 0xCA62C1D6;
      mixed += std::rotl(a, 5) + e + word;
      e = d;
      d = c;
      c = std::rotl(b, 30);
      b = a;
      a = mixed;
    }
    state = {state[0] + a, state[1] + b, state[2] + c, state[3] + d, state[4] + e};
  }
};

struct Md5 {
  static constexpr int shiftOf(int byte) { return 8 * byte; }  // words are little-endian
  std::array<uint32_t, 4> state{0x67452301, 0xEFCDAB89, 0x98BADCFE, 0x10325476};

  void eat(const Block& w) {
    static const auto kSines = [] {
      std::array<uint32_t, 64> sines;
      // Filled once, on first use: the sine of i + 1 radians without its sign, scaled by 2^32 and
      // truncated.
      for (int i = 0; i < 64; ++i) sines[i] = uint32_t(std::fabs(std::sin(i + 1.0)) * 4294967296.0);
      return sines;
    }();
    constexpr int kTurns[4][4] = {{7, 12, 17, 22}, {5, 9, 14, 20}, {4, 11, 16, 23}, {6, 10, 15, 21}};
    auto [a, b, c, d] = state;
    for (int i = 0; i < 64; ++i) {
      uint32_t mixed = i < 16   ? ((b & c) | (~b & d)) + w[i]
                       : i < 32 ? ((d & b) | (~d & c)) + w[(5 * i + 1) & 15]
                       : i < 48 ? (b ^ c ^ d) + w[(3 * i + 5) & 15]
                                : (c ^ (b | ~d)) + w[7 * i & 15];
      mixed += a + kSines[i];
      a = d;
      d = c;
      c = b;
      // `b` still has its old value here, and the step adds the rotated sum to it.
      b += std::rotl(mixed, kTurns[i / 16][i & 3]);
    }
    state = {state[0] + a, state[1] + b, state[2] + c, state[3] + d};
  }
};

template <class Algorithm>
std::string digest(std::string_view bytes) {
  Algorithm algorithm;
  auto eatAll = [&](std::string_view blocks) {
    for (std::size_t position = 0; position + 64 <= blocks.size(); position += 64) {
      Block words{};
      for (int i = 0; i < 64; ++i) {
        words[i / 4] |= uint32_t((unsigned char)blocks[position + i]) << Algorithm::shiftOf(i & 3);
      }
      algorithm.eat(words);
    }
  };
  eatAll(bytes);

  // The last block is padded with a set bit, zeros and the length in bits.
  std::string ending(bytes.substr(bytes.size() / 64 * 64));
  ending += '\x80';
  // Leaves 8 bytes of the last block for the length. 3 bytes of input and the set bit give 75 / 64
  // * 64 - 8 = 56; 56 bytes of input give 120, so they take a second block.
  ending.resize((ending.size() + 8 + 63) / 64 * 64 - 8);
  uint64_t cbit = uint64_t(bytes.size()) * 8;
  uint32_t length[2] = {uint32_t(cbit >> 32), uint32_t(cbit)};
  bool fHighFirst = Algorithm::shiftOf(0) > 0;
  // length[0] is the high half. If `fHighFirst` is true, the first four bytes give the index true
  // != true, which is 0; otherwise the low half comes first.
  for (int i = 0; i < 8; ++i) ending += char(length[(i < 4) != fHighFirst] >> Algorithm::shiftOf(i & 3));
  eatAll(ending);

  std::string hex;
  for (uint32_t word : algorithm.state) {
    for (int i = 0; i < 4; ++i) {
      uint32_t byte = word >> Algorithm::shiftOf(i);
      hex += {"0123456789abcdef"[byte >> 4 & 15], "0123456789abcdef"[byte & 15]};
    }
  }
  return hex;
}

}  // namespace digest_cpp

std::string sha1(std::string_view bytes) {
  return digest_cpp::digest<digest_cpp::Sha1>(bytes);
}

std::string md5(std::string_view bytes) {
  return digest_cpp::digest<digest_cpp::Md5>(bytes);
}

}  // namespace platform
