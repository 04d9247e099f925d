#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "core/data_structures/Fixp.h"
#include "core/data_structures/Long.h"
#include "server/gameserver/messages/ProtocolTypes.h"

namespace server {

// The type in which a field's value is sent. The numbers are shared with the game server.
enum class KtypeLowLevel : int8_t {
  INVALID = -1,
  BYTE = 1,
  SHORT = 2,
  INTEGER = 3,
  BOOLEAN = 4,
  FLOAT = 5,  // not supported: neither read nor written
  STRING = 6,
  ARRAY_BYTE = 7,
  ARRAY_SHORT = 8,
  ARRAY_INTEGER = 9,
  ARRAY_BOOLEAN = 10,
  FIXP = 11,
  ARRAY_STRING = 12,
  LONG = 13,
  NIL = 14,
};
KtypeLowLevel lowLevelFromValue(int32_t value);
std::string_view toString(KtypeLowLevel type);

// A view of one field in the bytes of a body: its tag, type and value. It is invalid once the body is written to.
//
// Each getter says which types it converts. A missing field reads as zero, false or an empty value.
class MessageField {
 public:
  MessageField() = default;
  // The field at the beginning of these bytes; empty if it is incomplete, or its type is unknown.
  static MessageField firstOf(std::string_view bytes) {
    if (bytes.size() < 2) return {};
    std::size_t cbyte = fixedSize(uint8_t(bytes[0]));
    if (cbyte == 0) cbyte = varyingSize(bytes);
    return cbyte <= bytes.size() ? MessageField({bytes.data(), cbyte}) : MessageField();
  }
  // The field at a position, if it has that tag and that type.
  static MessageField at(std::string_view bytes, std::size_t position, Tag tag, KtypeLowLevel type) {
    if (position + 2 > bytes.size()) return {};
    MessageField head({bytes.data() + position, 2});
    if (head.tagAndType() != (int(type) << 10 | (getValue(tag) & 1023))) return {};
    std::size_t cbyte = fixedSize(unsigned(type) << 2);
    return MessageField({bytes.data() + position, cbyte ? cbyte : varyingSize(bytes.substr(position))});
  }

  explicit operator bool() const { return !m_bytes.empty(); }
  std::string_view bytes() const { return m_bytes; }
  // The first 16 bits are the type (6 bits) and the tag (10 bits).
  int16_t tagAndType() const { return *this ? int16_t(uint8_t(m_bytes[0]) << 8 | uint8_t(m_bytes[1])) : int16_t(0); }
  int32_t number() const { return tagAndType() & 1023; }
  Tag tag() const { return makeTag(number()); }
  KtypeLowLevel type() const { return lowLevelFromValue(tagAndType() >> 10); }

  // The value of any integer type of up to 32 bits, otherwise 0.
  int32_t integer() const;
  // True for numbers other than 0, texts that aren't empty, and any value of another type.
  bool boolean() const;
  // For other types, logs an error and returns their value as a text.
  std::string string() const;
  // `longValue` also accepts a 32-bit integer. These three throw for any other type.
  core::Long longValue() const;
  core::Fixp fixedPoint() const;
  std::string_view byteArray() const;

  // The value for the log. Secrets are masked.
  std::string valueForLog() const;
  std::string toString() const;
  bool equals(const MessageField& other) const;

 private:
  // The size of a field of that type in bytes, with type and tag, or 0 if it varies. The sizes are packed into one
  // number, four bits each, since this is called for each field that is passed while looking for another.
  static constexpr std::size_t fixedSize(unsigned firstByte) {
    constexpr uint64_t kSizes = 0x02A0A00000036430;
    return firstByte < 64 ? kSizes >> (firstByte & 60) & 15 : 0;
  }
  static std::size_t varyingSize(std::string_view bytes);

  explicit MessageField(std::string_view bytes) : m_bytes(bytes) {}
  std::string_view value() const { return *this ? std::string_view(m_bytes.data() + 2, m_bytes.size() - 2) : m_bytes; }
  std::string valueText() const;
  [[noreturn]] void refuse(std::string_view wanted) const;

  std::string_view m_bytes;
};

}  // namespace server
