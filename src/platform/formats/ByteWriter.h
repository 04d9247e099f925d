#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>

#include "base/Namespaces.h"

namespace platform {

// Writes big-endian binary data as ByteReader reads it. Numbers take the low bits of what they are given.
class ByteWriter {
 public:
  void int8(int64_t value) { put(uint64_t(value), 1); }
  void int16(int64_t value) { put(uint64_t(value), 2); }
  void int32(int64_t value) { put(uint64_t(value), 4); }
  void int64(int64_t value) { put(uint64_t(value), 8); }
  void real(double value) { put(std::bit_cast<uint64_t>(value), 8); }

  // UTF-8 behind its length. Throws an Error, and writes nothing, when it is longer than 65,535 bytes.
  void text(std::string_view text);
  void bytes(std::string_view bytes) { m_bytes += bytes; }

  // Overwrites four bytes that were written before: a length that is known only now.
  void setInt32(std::size_t position, int32_t value);

  std::size_t size() const { return m_bytes.size(); }
  const std::string& result() const { return m_bytes; }
  std::string take() { return std::move(m_bytes); }
  // Starts again and keeps the memory.
  void clear() { m_bytes.clear(); }

 private:
  void put(uint64_t value, int cbyte) {
    while (cbyte--) m_bytes += char(value >> 8 * cbyte);
  }

  std::string m_bytes;
};

}  // namespace platform
