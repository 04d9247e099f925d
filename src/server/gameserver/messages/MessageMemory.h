#pragma once

#include <bitset>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "base/Ref.h"
#include "platform/formats/ByteWriter.h"
#include "server/gameserver/messages/MessageBody.h"

namespace server {

// Holds the bodies of one message, whether it was received or is being written.
//
// A body's fields are stored one after the other in their wire format: those of a received message stay in its buffer,
// and writing a body copies them in one piece. The search for a field begins after the one that was found last, since
// most are read in the order in which they were written. So a message needs only a few allocations, whatever its size,
// and fields that nobody reads are never decoded.
class MessageMemory : public virtual Object {
 public:
  // A message beyond these limits is rejected. The largest real ones have some thousand items, a few levels deep.
  static constexpr int kMostNested = 64;
  static constexpr std::size_t kMostBodies = 0x10000;

  // A child's body is here, or in the memory of another message.
  struct Child {
    MessageMemory* memory = nullptr;
    uint32_t ibody = 0;
    friend bool operator==(const Child&, const Child&) = default;
  };
  struct Body {
    std::string_view fields() const { return added.size() ? added.result() : received; }

    std::string_view received;
    platform::ByteWriter added;  // once a field is added, the received ones are copied here
    uint32_t positionNext = 0;
    uint16_t cfield = 0;
    int16_t tagValue = 0;
    std::vector<Child> rgchild;
  };

  MessageMemory() = default;
  explicit MessageMemory(std::string received) : m_received(std::move(received)) {}
  std::string_view received() const { return m_received; }

  uint32_t newBody(int32_t tagValue);
  void addChild(uint32_t ibody, Child child);

  // Begins a field, after removing one with the same tag. The caller writes the value.
  platform::ByteWriter& newField(uint32_t ibody, Tag tag, KtypeLowLevel type) {
    int32_t number = getValue(tag) & 1023;
    if (m_ibodyWritten != ibody || m_tagsHeld[std::size_t(number)]) makeRoomFor(ibody, number);
    m_tagsHeld[std::size_t(number)] = true;
    Body& body = rgbody[ibody];
    ++body.cfield;
    body.added.int16(int(type) << 10 | number);
    return body.added;
  }
  MessageField findField(uint32_t ibody, Tag tag, KtypeLowLevel typeExpected) {
    Body& body = rgbody[ibody];
    std::string_view fields = body.fields();
    // Usually the field is the next one and has the expected type, so its size is known at once.
    MessageField next = MessageField::at(fields, body.positionNext, tag, typeExpected);
    if (!next) return walkToField(body, fields, getValue(tag));
    body.positionNext += uint32_t(next.bytes().size());
    return next;
  }
  // Removes the fields for which `fKeep(field)` is false.
  template <class Keep>
  static void filterFields(Body& body, Keep fKeep) {
    platform::ByteWriter kept;
    body.cfield = 0;
    forEachField(body, [&](MessageField field) {
      if (!fKeep(field)) return;
      kept.bytes(field.bytes());
      ++body.cfield;
    });
    body.received = {};
    body.added = std::move(kept);
    body.positionNext = 0;
  }
  template <class Use>
  static void forEachField(const Body& body, Use use) {
    for (std::string_view rest = body.fields(); MessageField field = MessageField::firstOf(rest);) {
      rest.remove_prefix(field.bytes().size());
      use(field);
    }
  }

  static MessageBody handle(const Child& child) { return MessageBody(child.memory, child.ibody); }

  std::vector<Body> rgbody;

 private:
  void makeRoomFor(uint32_t ibody, int32_t number);
  [[gnu::noinline]] static MessageField walkToField(Body& body, std::string_view fields, int32_t number);

  std::string m_received;
  std::vector<Ref<MessageMemory>> m_rgmemoryOfChildren;
  // The tags of the fields in the body that was last written to.
  std::bitset<1024> m_tagsHeld;
  static constexpr uint32_t kNoBody = ~0u;
  uint32_t m_ibodyWritten = kNoBody;
};

}  // namespace server
