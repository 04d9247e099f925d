#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>
#include <utility>

#include "base/Namespaces.h"

namespace platform {

// Writes big-endian binary data in the form that ByteReader reads. Only the low bits of a number are written.
class ByteWriter {
 public:
  ByteWriter() = default;
  // Appends to these bytes.
  explicit ByteWriter(std::string bytes) : m_buffer(std::move(bytes)), m_size(m_buffer.size()) {}

  void int8(int64_t value) { put(uint64_t(value), 1); }
  void int16(int64_t value) { put(uint64_t(value), 2); }
  void int32(int64_t value) { put(uint64_t(value), 4); }
  void int64(int64_t value) { put(uint64_t(value), 8); }
  void real(double value) { put(std::bit_cast<uint64_t>(value), 8); }

  // UTF-8 after its length. If it is longer than 65,535 bytes, throws an Error and writes nothing.
  void text(std::string_view text);
  void bytes(std::string_view bytes);

  // Overwrites four bytes that were written before, for a length that is known only now.
  void setInt32(std::size_t position, int32_t value);

  std::size_t size() const { return m_size; }
  // Valid until more is written.
  std::string_view result() const { return {m_buffer.data(), m_size}; }
  std::string take();
  // Empties the writer, but keeps its memory.
  void clear() { m_size = 0; }

 private:
  // Writes eight bytes at once, of which only the first `cbyte` count.
  void put(uint64_t value, std::size_t cbyte) {
    if (m_buffer.size() - m_size < 8) grow(8);
    value <<= 64 - 8 * cbyte;
    if constexpr (std::endian::native == std::endian::little) value = __builtin_bswap64(value);
    std::memcpy(m_buffer.data() + m_size, &value, 8);
    m_size += cbyte;
  }
  void grow(std::size_t cbyte);

  // Longer than the result, so that writing a number rarely needs to allocate.
  std::string m_buffer;
  std::size_t m_size = 0;
};

}  // namespace platform
