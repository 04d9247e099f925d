#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <string_view>

#include "base/Namespaces.h"

namespace platform {

// Reads binary data from front to back: the server's messages, string bundles, bitmap fonts. Numbers are big-endian
// unless the constructor says otherwise.
//
// It never reads past the end. If a value is incomplete, the reader has failed: from then on it returns zeros and empty
// texts, so that the caller can read a whole record and check `fFailed()` once. Neither the data nor the texts and
// blocks taken from it are copied.
class ByteReader {
 public:
  explicit ByteReader(std::string_view bytes, std::endian order = std::endian::big) : m_bytes(bytes), m_order(order) {}

  int8_t int8() { return number<int8_t>(); }
  int16_t int16() { return number<int16_t>(); }
  int32_t int32() { return number<int32_t>(); }
  int64_t int64() { return number<int64_t>(); }
  uint8_t uint8() { return number<uint8_t>(); }
  uint16_t uint16() { return number<uint16_t>(); }
  uint32_t uint32() { return number<uint32_t>(); }
  double real() { return std::bit_cast<double>(number<uint64_t>()); }

  // UTF-8 after its length in bytes, an unsigned 16-bit number. Invalid characters aren't checked here.
  std::string_view text() { return bytes(uint16()); }
  std::string_view bytes(std::size_t count) {
    if (count > remaining()) {
      fail();
      return {};
    }
    m_position += count;
    return {m_bytes.data() + m_position - count, count};
  }

  // Reads a signed 32-bit count of elements that take at least `cbyteEach` bytes each. Fails if there aren't enough
  // bytes, so that a false count neither reserves memory nor causes a long loop. A negative count gives 0.
  std::size_t count(std::size_t cbyteEach);

  std::size_t position() const { return m_position; }
  void setPosition(std::size_t position);
  std::size_t remaining() const { return m_bytes.size() - m_position; }
  bool fEnd() const { return remaining() == 0; }
  bool fFailed() const { return m_fFailed; }

 private:
  template <class T>
  T number() {
    T value{};
    std::string_view taken = bytes(sizeof value);
    if (taken.empty()) return value;
    std::memcpy(&value, taken.data(), sizeof value);
    return m_order == std::endian::native ? value : swapped(value);
  }
  template <class T>
  static T swapped(T value) {
    if constexpr (sizeof value == 8) return T(__builtin_bswap64(uint64_t(value)));
    if constexpr (sizeof value == 4) return T(__builtin_bswap32(uint32_t(value)));
    if constexpr (sizeof value == 2) return T(__builtin_bswap16(uint16_t(value)));
    return value;
  }
  void fail() {
    m_fFailed = true;
    m_position = m_bytes.size();
  }

  std::string_view m_bytes;
  std::size_t m_position = 0;
  std::endian m_order;
  bool m_fFailed = false;
};

}  // namespace platform
