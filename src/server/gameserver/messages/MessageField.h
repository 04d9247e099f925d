#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "core/data_structures/Fixp.h"
#include "core/data_structures/Long.h"
#include "server/gameserver/messages/ProtocolTypes.h"

namespace server {

// How a field's value lies on the wire. The numbers are shared with the game server.
enum class KtypeLowLevel : int8_t {
  INVALID = -1,
  BYTE = 1,
  SHORT = 2,
  INTEGER = 3,
  BOOLEAN = 4,
  FLOAT = 5,  // refused in both directions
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

// One field of a body as it lies there: its tag and type, and its value. It is good until its body is written to.
//
// The value is read as whatever the caller expects; how far one type passes for another is told at each. No field at
// all reads as zero, false or empty.
class MessageField {
 public:
  MessageField() = default;
  // The field that these bytes begin with: none when it doesn't end in them or is of a type that can't be read.
  static MessageField firstOf(std::string_view bytes) {
    if (bytes.size() < 2) return {};
    std::size_t cbyte = fixedSize(uint8_t(bytes[0]));
    if (cbyte == 0) cbyte = varyingSize(bytes);
    return cbyte <= bytes.size() ? MessageField({bytes.data(), cbyte}) : MessageField();
  }
  // The field at a position if it has that tag and that type.
  static MessageField at(std::string_view bytes, std::size_t position, Tag tag, KtypeLowLevel type) {
    if (position + 2 > bytes.size()) return {};
    MessageField head({bytes.data() + position, 2});
    if (head.tagAndType() != (int(type) << 10 | (getValue(tag) & 1023))) return {};
    std::size_t cbyte = fixedSize(unsigned(type) << 2);
    return MessageField({bytes.data() + position, cbyte ? cbyte : varyingSize(bytes.substr(position))});
  }

  explicit operator bool() const { return !m_bytes.empty(); }
  std::string_view bytes() const { return m_bytes; }
  // Type and tag share 16 bits: 6 and 10.
  int16_t tagAndType() const { return *this ? int16_t(uint8_t(m_bytes[0]) << 8 | uint8_t(m_bytes[1])) : int16_t(0); }
  int32_t number() const { return tagAndType() & 1023; }
  Tag tag() const { return makeTag(number()); }
  KtypeLowLevel type() const { return lowLevelFromValue(tagAndType() >> 10); }

  // Any whole number of up to 32 bits, otherwise 0.
  int32_t integer() const;
  // Any number but 0, any text but the empty one, and whatever else holds a value.
  bool boolean() const;
  // Other types are reported as an error and give their text form.
  std::string string() const;
  // A 32-bit integer is widened. These three throw for what they can't read.
  core::Long longValue() const;
  core::Fixp fixedPoint() const;
  std::string_view byteArray() const;

  // The value as the log shows it. Secrets stay hidden.
  std::string valueForLog() const;
  std::string toString() const;
  bool equals(const MessageField& other) const;

 private:
  // How many bytes a field of that type takes, tag and type included, or 0 where that varies. The sizes stand in one
  // number, four bits each, since each field of a message is only found once the one before it has been measured.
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
