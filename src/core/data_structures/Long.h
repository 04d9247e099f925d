#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/data_structures/Date.h"

namespace platform {
class ByteReader;
}

namespace core {

// The servers' 64-bit integer: ids, coin amounts, bit fields and dates. An immutable value of eight bytes. The protocol
// and the bit fields treat it as two halves, the upper one with the sign.
//
// Numbers are converted by functions with names, so that none is taken for a half by accident.
class Long {
 public:
  constexpr Long() = default;
  constexpr Long(int32_t upper, uint32_t lower) : m_value(int64_t(uint64_t(uint32_t(upper)) << 32 | lower)) {}

  static constexpr Long fromInt64(int64_t value) { return Long(int32_t(value >> 32), uint32_t(value)); }
  static constexpr Long fromInt(int32_t i) { return fromInt64(i); }
  static constexpr Long fromUint(uint32_t u) { return fromInt64(u); }
  // Rounds toward zero. A number out of range, or NaN, gives 0.
  static constexpr Long fromNumber(double n) {
    return n > -9223372036854775808.0 && n < 9223372036854775808.0 ? fromInt64(int64_t(n)) : Long();
  }
  // Reads the upper half, then the lower one.
  static Long readFromBytes(platform::ByteReader& rgbyte);

  constexpr int64_t toInt64() const { return m_value; }
  constexpr int32_t getUpper() const { return int32_t(m_value >> 32); }
  constexpr uint32_t getLower() const { return uint32_t(m_value); }
  // Exact below 2^53.
  constexpr double toNumber() const { return double(m_value); }
  constexpr uint32_t toUint() const { return getLower(); }
  // Both halves in hexadecimal, for the log.
  std::string toString() const;
  // The value as milliseconds since 1970. The servers send 0 for no date.
  static constexpr std::optional<Date> toDate(std::optional<Long> value, bool fAssumeNullIfZero = true) {
    if (!value || (fAssumeNullIfZero && value->m_value == 0)) return std::nullopt;
    return Date{value->toNumber()};
  }

  static constexpr Long addInt(Long value, int32_t i) {
    return fromInt64(int64_t(uint64_t(value.m_value) + uint64_t(int64_t(i))));
  }
  friend constexpr Long operator&(Long a, Long b) { return fromInt64(a.m_value & b.m_value); }
  friend constexpr Long operator|(Long a, Long b) { return fromInt64(a.m_value | b.m_value); }

  static constexpr Long setBit(Long value, int32_t bitIndex, bool state) {
    uint64_t bit = uint64_t(1) << (bitIndex & 63);
    return fromInt64(int64_t((uint64_t(value.m_value) & ~bit) | (state ? bit : 0)));
  }
  // These access a field of up to 32 bits that lies within one half; others throw.
  static Long setBits(Long value, int32_t shift, int32_t numbits, uint32_t bits);
  uint32_t extractBits(int32_t shift, int32_t numbits) const;

  friend constexpr auto operator<=>(Long, Long) = default;
  static constexpr int32_t sortCompare(Long valueA, Long valueB) { return valueA < valueB ? -1 : valueA > valueB; }
  static int32_t indexOf(const std::vector<Long>& rglong, Long value);

 private:
  int64_t m_value = 0;
};

}  // namespace core

template <>
struct std::hash<core::Long> {
  std::size_t operator()(core::Long value) const noexcept { return std::hash<int64_t>()(value.toInt64()); }
};
