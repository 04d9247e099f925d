#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "base/Ref.h"
#include "server/gameserver/messages/MessageField.h"

namespace core {
class IValueLong;
}

namespace server {

class MessageMemory;

// One node of a message: fields with different tags, and child bodies in order.
//
//   msg.addInteger(Tag::kTagUser, userid);                      a request is filled
//   level = body.getInteger(Tag::kDBLevel);                     an answer is read
//   for (const MessageBody& item : body.getChildren(Tag::kDBItems)) ...
//
// Reading a missing field gives zero, false or an empty value, and logs an error while the future flag is on. If a
// field is optional, pass a default: getInteger(Tag::kDBCount, 1).
//
// A MessageBody is a reference to a body, which keeps the whole message alive. It is cheap to copy and may be stored.
// All copies refer to the same body, which may also be a child of several others. A child that wasn't found converts to
// false, and has neither fields nor children.
class MessageBody {
 public:
  MessageBody() = default;
  static MessageBody makeBody(Tag tag) { return makeBody(getValue(tag)); }
  static MessageBody makeBody(int32_t tagValue);

  explicit operator bool() const { return bool(m_memory); }
  // Compares identity, not contents.
  friend bool operator==(const MessageBody&, const MessageBody&) = default;

  // The role in the parent for a child, and the message type for a message's root.
  int32_t getTagValue() const;
  Tag getTag() const { return makeTag(getTagValue()); }

  // These functions replace a field with the same tag.
  void addByte(Tag tag, int32_t value);   // throws for a value outside 0 to 255; reads back as -128 to 127
  void addShort(Tag tag, int32_t value);  // only the lower 16 bits are sent
  void addInteger(Tag tag, int32_t value);
  void addBoolean(Tag tag, bool value);
  void addString(Tag tag, std::string_view text);  // throws for more than 65,535 bytes
  void addByteArray(Tag tag, std::string_view bytes);
  void addFixedPoint(Tag tag, core::Fixp value);
  void addLong(Tag tag, core::Long value);
  void addLongValue(Tag tag, const core::IValueLong& value);
  void addDate(Tag tag, core::Date date);

  bool fHasField(Tag tag) const;
  bool containsTag(Tag tag) const { return fHasField(tag); }
  // `typeExpected` only makes the field quicker to find.
  MessageField getField(Tag tag, KtypeLowLevel typeExpected = KtypeLowLevel::INVALID) const;
  std::vector<MessageField> getFields() const;
  int32_t getInteger(Tag tag) const;
  int32_t getShort(Tag tag) const { return getInteger(tag); }
  int32_t getByte(Tag tag) const { return getInteger(tag); }
  bool getBoolean(Tag tag) const;
  std::string getString(Tag tag) const;
  std::string getByteArray(Tag tag) const { return std::string(getField(tag, KtypeLowLevel::ARRAY_BYTE).byteArray()); }
  core::Fixp getFixedPoint(Tag tag) const { return getField(tag, KtypeLowLevel::FIXP).fixedPoint(); }
  core::Long getLong(Tag tag) const;
  // Dates are sent as a long, in milliseconds since 1970.
  core::Date getDate(Tag tag) const { return {getLong(tag).toNumber()}; }
  int32_t getInteger(Tag tag, int32_t absent) const { return fHasField(tag) ? getInteger(tag) : absent; }
  bool getBoolean(Tag tag, bool absent) const { return fHasField(tag) ? getBoolean(tag) : absent; }
  std::string getString(Tag tag, std::string_view absent) const {
    return fHasField(tag) ? getString(tag) : std::string(absent);
  }
  core::Fixp getFixedPoint(Tag tag, core::Fixp absent) const { return fHasField(tag) ? getFixedPoint(tag) : absent; }
  core::Long getLong(Tag tag, core::Long absent) const { return fHasField(tag) ? getLong(tag) : absent; }
  // The result code in kTagStatus. An answer without that field is a success.
  Kserror getKserror() const;

  // Appends an empty body, and returns it.
  MessageBody createChild(Tag tag);
  MessageBody addChild(const MessageBody& child);
  void removeChild(const MessageBody& child);
  bool hasChildren() const { return getNumberChildren() > 0; }
  int32_t getNumberChildren() const;
  // Throws for an index past the end, unless there are no children at all.
  MessageBody getChild(int32_t index) const;
  MessageBody getChildByTag(Tag tag) const;
  bool fHasChild(Tag tag) const { return bool(getChildByTag(tag)); }
  std::vector<MessageBody> getChildren(Tag tag) const;
  std::vector<MessageBody> getChildren() const;

  // For the log; empty while the future flag is off.
  std::string toString() const;
  // The whole tree, one line for each field.
  std::string toDebugString() const;

 protected:
  MessageBody(Ref<MessageMemory> memory, uint32_t ibody) : m_memory(std::move(memory)), m_ibody(ibody) {}

  Ref<MessageMemory> m_memory;
  uint32_t m_ibody = 0;

 private:
  friend class MessageMemory;

  MessageMemory& memoryToWrite() const;
};

}  // namespace server
