/*
 * Reads and changes the nodes of a message tree. A handle holds a `MessageMemory` and the index of
 * a body in it, and these functions work on that memory, so copies of a handle see the same
 * changes. Reading through an empty handle gives empty results, whereas adding through one throws
 * in `memoryToWrite`. The adding functions store a value behind its tag and low-level type, and
 * the typed getters go through `getField`, which reports missing fields.
 */
#include "server/gameserver/messages/MessageBody.h"

#include <algorithm>

#include "base/Error.h"
#include "base/Text.h"
#include "core/data_structures/IValueLong.h"
#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/MessageMemory.h"
#include "server/gameserver/messages/MissingFields.h"
#include "server/gameserver/messages/Tag.h"

namespace server {

namespace messageBody_cpp {

// Stays out of line because the flattened getters below would otherwise each take in a copy of
// this rarely needed code.
[[gnu::noinline]] void reportMissing(Tag tag) {
  if (core::Future::fEnabled() || fAlwaysReportMissingFields)
    core::Output::error("MessageBody", "Missing field: ", toDebugString(tag));
}

}  // namespace messageBody_cpp

MessageBody MessageBody::makeBody(int32_t tagValue) {
  Ref<MessageMemory> memory = make<MessageMemory>();
  uint32_t ibody = memory->newBody(tagValue);
  return MessageBody(std::move(memory), ibody);
}

inline MessageMemory& MessageBody::memoryToWrite() const {
  if (!m_memory) throw Error("There is no message body to add this to");
  return *m_memory;
}

int32_t MessageBody::getTagValue() const {
  return m_memory ? m_memory->rgbody[m_ibody].tagValue : 0;
}

void MessageBody::addByte(Tag tag, int32_t value) {
  if (value < 0 || value > 255) throw Error("Out of range value passed to addByte ", value);
  // Values from 128 on keep their bits but read back negative: 200 becomes 200 - 256 = -56.
  memoryToWrite().newField(m_ibody, tag, KtypeLowLevel::BYTE).int8(value);
}

void MessageBody::addShort(Tag tag, int32_t value) {
  memoryToWrite().newField(m_ibody, tag, KtypeLowLevel::SHORT).int16(value);
}

void MessageBody::addInteger(Tag tag, int32_t value) {
  memoryToWrite().newField(m_ibody, tag, KtypeLowLevel::INTEGER).int32(value);
}

void MessageBody::addBoolean(Tag tag, bool value) {
  memoryToWrite().newField(m_ibody, tag, KtypeLowLevel::BOOLEAN).int8(value);
}

void MessageBody::addString(Tag tag, std::string_view text) {
  // The length is tested before `newField`, so a refused text leaves an earlier field with this
  // tag as it was.
  if (text.size() > 0xFFFF)
    throw Error(server::toDebugString(tag), ": a text of ", text.size(), " bytes is too long to send");
  memoryToWrite().newField(m_ibody, tag, KtypeLowLevel::STRING).text(text);
}

void MessageBody::addByteArray(Tag tag, std::string_view bytes) {
  platform::ByteWriter& value = memoryToWrite().newField(m_ibody, tag, KtypeLowLevel::ARRAY_BYTE);
  value.int32(int64_t(bytes.size()));
  value.bytes(bytes);
}

void MessageBody::addFixedPoint(Tag tag, core::Fixp value) {
  // The scale factor goes into the upper half and the number into the lower. The cast to
  // `uint32_t` keeps the sign of a negative number out of the upper half: scale 2 with -1 gives
  // 0x00000002FFFFFFFF.
  memoryToWrite()
      .newField(m_ibody, tag, KtypeLowLevel::FIXP)
      .int64(int64_t(value.scaleFactor()) << 32 | uint32_t(value.fixed()));
}

// Swaps the halves by passing them to the constructor in the other order: upper 1 and lower 2 are
// stored as 0x0000000200000001.
void MessageBody::addLong(Tag tag, core::Long value) {
  // The lower half comes first.
  memoryToWrite()
      .newField(m_ibody, tag, KtypeLowLevel::LONG)
      .int64(core::Long(int32_t(value.getLower()), uint32_t(value.getUpper())).toInt64());
}

void MessageBody::addLongValue(Tag tag, const core::IValueLong& value) {
  addLong(tag, value.v());
}

void MessageBody::addDate(Tag tag, core::Date date) {
  addLong(tag, core::Long::fromNumber(date.milliseconds));
}

bool MessageBody::fHasField(Tag tag) const {
  // `INVALID` stands for no expected type, so a field of any type counts.
  return m_memory && m_memory->findField(m_ibody, tag, KtypeLowLevel::INVALID);
}

MessageField MessageBody::getField(Tag tag, KtypeLowLevel typeExpected) const {
  MessageField field = m_memory ? m_memory->findField(m_ibody, tag, typeExpected) : MessageField();
  if (!field) messageBody_cpp::reportMissing(tag);
  return field;
}

// Answers are read field by field, so everything that these four functions call is inlined.
[[gnu::flatten]] int32_t MessageBody::getInteger(Tag tag) const {
  return getField(tag, KtypeLowLevel::INTEGER).integer();
}
[[gnu::flatten]] bool MessageBody::getBoolean(Tag tag) const {
  return getField(tag, KtypeLowLevel::BOOLEAN).boolean();
}
[[gnu::flatten]] std::string MessageBody::getString(Tag tag) const {
  return getField(tag, KtypeLowLevel::STRING).string();
}
[[gnu::flatten]] core::Long MessageBody::getLong(Tag tag) const {
  return getField(tag, KtypeLowLevel::LONG).longValue();
}

Kserror MessageBody::getKserror() const {
  // A missing status is read as 0 and also goes through the report in `getField`.
  return kserrorFromCode(getInteger(Tag::kTagStatus));
}

std::vector<MessageField> MessageBody::getFields() const {
  std::vector<MessageField> rgfield;
  if (!m_memory) return rgfield;
  MessageMemory::forEachField(m_memory->rgbody[m_ibody], [&](MessageField field) { rgfield.push_back(field); });
  return rgfield;
}

MessageBody MessageBody::createChild(Tag tag) {
  MessageMemory& memory = memoryToWrite();
  MessageMemory::Child child{&memory, memory.newBody(getValue(tag))};
  memory.addChild(m_ibody, child);
  return MessageMemory::handle(child);
}

MessageBody MessageBody::addChild(const MessageBody& child) {
  if (!child) throw Error("There is no message body to add");
  // Links the body instead of copying it, so later changes to `child` show in this message too,
  // even if it lives in another memory.
  memoryToWrite().addChild(m_ibody, {child.m_memory, child.m_ibody});
  return child;
}

void MessageBody::removeChild(const MessageBody& child) {
  if (!m_memory) return;
  auto& rgchild = m_memory->rgbody[m_ibody].rgchild;
  // Looks for the same memory and index, not equal contents, and takes out only the first such
  // link. The body itself stays in its memory.
  auto found = std::find(rgchild.begin(), rgchild.end(), MessageMemory::Child{child.m_memory.get(), child.m_ibody});
  if (found != rgchild.end()) rgchild.erase(found);
}

int32_t MessageBody::getNumberChildren() const {
  return m_memory ? int32_t(m_memory->rgbody[m_ibody].rgchild.size()) : 0;
}

MessageBody MessageBody::getChild(int32_t index) const {
  int32_t count = getNumberChildren();
  if (count == 0) return {};
  // With three children, 0 to 2 are valid and -1 or 3 throws; without children the line above has
  // already answered any index.
  if (index < 0 || index >= count) throw Error("There is no child ", index, " among ", count);
  return MessageMemory::handle(m_memory->rgbody[m_ibody].rgchild[std::size_t(index)]);
}

MessageBody MessageBody::getChildByTag(Tag tag) const {
  for (int32_t i = 0, count = getNumberChildren(); i < count; ++i) {
    MessageBody child = getChild(i);
    if (child.getTag() == tag) return child;
  }
  return {};
}

std::vector<MessageBody> MessageBody::getChildren(Tag tag) const {
  std::vector<MessageBody> rgchild;
  for (int32_t i = 0, count = getNumberChildren(); i < count; ++i) {
    MessageBody child = getChild(i);
    if (child.getTag() != tag) continue;
    // Reserves at the first match, for the most that can still follow: of 10 children with the
    // first match at index 7, at most 3. Without a match nothing is reserved.
    if (rgchild.empty()) rgchild.reserve(std::size_t(count - i));
    rgchild.push_back(std::move(child));
  }
  return rgchild;
}

std::vector<MessageBody> MessageBody::getChildren() const {
  std::vector<MessageBody> rgchild;
  int32_t count = getNumberChildren();
  rgchild.reserve(std::size_t(count));
  for (int32_t i = 0; i < count; ++i) rgchild.push_back(getChild(i));
  return rgchild;
}

std::string MessageBody::toString() const {
  if (!core::Future::fEnabled()) return {};
  std::string result = text("[MessageBody Tag: ", "[Tag ", getTagValue(), "] Children: ", getNumberChildren());
  const char* separator = " Fields: ";
  for (const MessageField& field : getFields()) {
    result += text(separator, "[", getValue(field.tag()), "] = ", field.valueForLog(), "(",
                   server::toString(field.type()), ")");
    separator = ", ";
  }
  return result + "]";
}

namespace messageBody_cpp {

// Prints a body before its children, each level with one more "> " in front. `cleft` bounds the
// recursion: at 0 a body is printed but its children aren't, so a start at 2 shows three levels.
void appendTree(std::string& result, const MessageBody& body, const std::string& prefix, int cleft) {
  result += text(prefix, "Child: [Tag ", body.getTagValue(), "]\n");
  for (const MessageField& field : body.getFields()) result += text(prefix, "* Field: ", field.toString(), "\n");
  if (!body.hasChildren()) result += prefix + "> No children.\n";
  if (cleft == 0) return;
  for (const MessageBody& child : body.getChildren()) appendTree(result, child, prefix + "> ", cleft - 1);
}

}  // namespace messageBody_cpp

std::string MessageBody::toDebugString() const {
  std::string result = text("MessageBody Debug String for Root Tag [Tag ", getTagValue(), "]:\n");
  messageBody_cpp::appendTree(result, *this, "> ", MessageMemory::kMostNested);
  return result;
}

}  // namespace server
