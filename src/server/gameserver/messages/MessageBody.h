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

// One node of a message: fields under their tags, at most one a tag, and child bodies in order.
//
//   msg.addInteger(Tag::kTagUser, userid);                      a request is filled
//   level = body.getInteger(Tag::kDBLevel);                     an answer is read
//   for (const MessageBody& item : body.getChildren(Tag::kDBItems)) ...
//
// Reading a field that is missing gives zero, false or empty, and an error line while the future flag is on. One that
// may be missing is read with what then stands for it: getInteger(Tag::kDBCount, 1).
//
// A MessageBody names a body and keeps the message that it belongs to: it is cheap to copy, and may be kept for as long
// as anybody likes. Copies are the same body, which may also be a child of several others. A child that wasn't found is
// no body: it reads as one without fields or children.
class MessageBody {
 public:
  MessageBody() = default;
  static MessageBody makeBody(Tag tag) { return makeBody(getValue(tag)); }
  static MessageBody makeBody(int32_t tagValue);

  explicit operator bool() const { return bool(m_memory); }
  // The very same body, not an equal one.
  friend bool operator==(const MessageBody&, const MessageBody&) = default;

  // For a child its role in the parent, for a message's root the number of the message's type.
  int32_t getTagValue() const;
  Tag getTag() const { return makeTag(getTagValue()); }

  // A field of the same tag is replaced.
  void addByte(Tag tag, int32_t value);   // throws for a value outside 0 to 255; reads back as -128 to 127
  void addShort(Tag tag, int32_t value);  // the lower 16 bits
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
  // The type that the field is expected to have only makes it quicker to find.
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
  // Sent as a long, in milliseconds since 1970 began.
  core::Date getDate(Tag tag) const { return {getLong(tag).toNumber()}; }
  int32_t getInteger(Tag tag, int32_t absent) const { return fHasField(tag) ? getInteger(tag) : absent; }
  bool getBoolean(Tag tag, bool absent) const { return fHasField(tag) ? getBoolean(tag) : absent; }
  std::string getString(Tag tag, std::string_view absent) const {
    return fHasField(tag) ? getString(tag) : std::string(absent);
  }
  core::Fixp getFixedPoint(Tag tag, core::Fixp absent) const { return fHasField(tag) ? getFixedPoint(tag) : absent; }
  core::Long getLong(Tag tag, core::Long absent) const { return fHasField(tag) ? getLong(tag) : absent; }
  // The result code in kTagStatus. An answer without one succeeded.
  Kserror getKserror() const;

  // Appends an empty body, to be filled by the caller.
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

  // For logs; empty while the future flag is off.
  std::string toString() const;
  // The whole tree, a line a field.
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
