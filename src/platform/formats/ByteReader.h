#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <string_view>

#include "base/Namespaces.h"

namespace platform {

// Reads binary data from front to back: the server's messages, string bundles, bitmap fonts. Numbers are big-endian
// unless the reader is made for the other order.
//
// It never reads past the end. When a value isn't wholly there, the reader has failed: it gives zeros and empty texts
// from then on, so that the caller reads a whole record and asks `fFailed()` once. The data is borrowed, and so are
// the texts and blocks taken from it.
class ByteReader {
 public:
  explicit ByteReader(std::string_view bytes, std::endian order = std::endian::big) : m_bytes(bytes), m_order(order) {}

  int8_t int8() { return int8_t(unsignedOf(1)); }
  int16_t int16() { return int16_t(unsignedOf(2)); }
  int32_t int32() { return int32_t(unsignedOf(4)); }
  int64_t int64() { return int64_t(unsignedOf(8)); }
  uint8_t uint8() { return uint8_t(unsignedOf(1)); }
  uint16_t uint16() { return uint16_t(unsignedOf(2)); }
  uint32_t uint32() { return uint32_t(unsignedOf(4)); }
  double real() { return std::bit_cast<double>(unsignedOf(8)); }

  // UTF-8 behind its length in bytes, an unsigned 16-bit number. Broken characters are left to whoever decodes them.
  std::string_view text() { return bytes(uint16()); }
  std::string_view bytes(std::size_t count);

  // A signed 32-bit count of elements that take at least `cbyteEach` bytes each. Fails when so many can't follow, so
  // that a forged count neither reserves memory nor keeps a loop busy. A negative count reads as 0.
  std::size_t count(std::size_t cbyteEach);

  std::size_t position() const { return m_position; }
  void setPosition(std::size_t position);
  std::size_t remaining() const { return m_bytes.size() - m_position; }
  bool fEnd() const { return remaining() == 0; }
  bool fFailed() const { return m_fFailed; }

 private:
  uint64_t unsignedOf(std::size_t cbyte);
  void fail();

  std::string_view m_bytes;
  std::size_t m_position = 0;
  std::endian m_order;
  bool m_fFailed = false;
};

}  // namespace platform
