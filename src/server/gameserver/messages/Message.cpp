/*
 * Converts messages between bytes and a tree of bodies, in a wire format and a wider external one.
 * Writing puts the header first, then walks the tree depth first through `Writer`. Reading moves
 * the bytes into a `MessageMemory`, takes the header from them and lets `Reader` build the bodies
 * over that buffer. Both directions limit the nesting and return false for what they refuse, while
 * data that ends too early throws.
 */
#include "server/gameserver/messages/Message.h"

#include <algorithm>
#include <array>
#include <bitset>
#include <cmath>
#include <cstdio>
#include <cstdlib>

#include "base/Error.h"
#include "base/Text.h"
#include "core/debugging/Output.h"
#include "platform/formats/ByteReader.h"
#include "server/gameserver/messages/MessageMemory.h"

namespace server {

namespace message_cpp {

using core::Output;

// The formats differ in the width of counts and tags. In the wire format, the sign of a count tells whether there are
// children.
enum class Form { Wire, External };

constexpr const char* kEndsTooEarly = "The data ends before the message does";

void trace(const char* what, const MessageMemory::Body& body) {
  Output::trace("Message", what, "body ", body.tagValue);
  MessageMemory::forEachField(body, [&](MessageField field) { Output::trace("Message", what, field.toString()); });
}

class Writer {
 public:
  Writer(platform::ByteWriter& to, Form form) : m_to(to), m_form(form) {}

  // Writes the tag, the field count, the fields, the child count if needed, and then the children
  // in the same way. `clevelLeft` includes this body, so a limit of 3 admits a root, a child and a
  // grandchild. After false, the bytes written so far are still in `m_to`.
  bool write(const MessageMemory& memory, uint32_t ibody, int clevelLeft) {
    const MessageMemory::Body& body = memory.rgbody[ibody];
    int32_t cfield = body.cfield, cchild = int32_t(body.rgchild.size());
    if (clevelLeft == 0) return refuse("its bodies are nested too deep");
    if (m_form == Form::Wire && cchild > 0x7FFF) return refuse("a body has too many children");
    if (Message::kTraceMessages) trace("Writing ", body);
    number(body.tagValue);
    // In the wire format, three fields and two children give -3 here and 2 after the fields;
    // without children it is 3, and no child count follows.
    number(m_form == Form::Wire && cchild ? -cfield : cfield);
    m_to.bytes(body.fields());
    // Zero has no sign, so a body without fields needs the child count even if that is 0.
    if (m_form == Form::External || cfield == 0 || cchild) number(cchild);
    for (const MessageMemory::Child& child : body.rgchild) {
      if (!write(*child.memory, child.ibody, clevelLeft - 1)) return false;
    }
    return true;
  }

 private:
  void number(int32_t value) { m_form == Form::Wire ? m_to.int16(value) : m_to.int32(value); }

  bool refuse(const char* why) {
    Output::error("Message", "The message can't be written: ", why);
    return false;
  }

  platform::ByteWriter& m_to;
  Form m_form;
};

class Reader {
 public:
  Reader(MessageMemory& memory, platform::ByteReader& from, Form form) : m_memory(memory), m_from(from), m_form(form) {}

  // Returns false at the first invalid part, since the bytes after it can't be interpreted.
  bool read(uint32_t ibody, int clevelLeft) {
    int32_t cfield = number();
    bool fChildren = m_form == Form::External || cfield <= 0;
    // Negating as unsigned also works for the lowest 32-bit number, -2147483648, which has no
    // positive counterpart in `int32_t`.
    if (!readFields(m_memory.rgbody[ibody], cfield < 0 ? 0u - uint32_t(cfield) : uint32_t(cfield))) return false;
    int32_t cchild = fChildren ? number() : 0;
    // The count may be wrong, but each child takes at least six bytes.
    if (cchild > 0) m_memory.rgbody[ibody].rgchild.reserve(std::min(std::size_t(cchild), m_from.remaining() / 6));
    for (; cchild > 0; --cchild) {
      // Here `clevelLeft` counts the levels below this body, hence the start at `kMostNested - 1`:
      // it admits as many levels as `Writer` does.
      if (clevelLeft == 0 || m_memory.rgbody.size() == MessageMemory::kMostBodies) {
        Output::error("Message", "Refused a message whose bodies are too many or nested too deep");
        return false;
      }
      uint32_t ichild = m_memory.newBody(number());
      // The child is attached before it is read, so whatever was read of it stays in the tree if
      // the next line returns false.
      m_memory.addChild(ibody, {&m_memory, ichild});
      if (!read(ichild, clevelLeft - 1)) return false;
    }
    return true;
  }

  int32_t number() {
    int32_t value = m_form == Form::Wire ? m_from.int16() : m_from.int32();
    checkEnd();
    return value;
  }

 private:
  // The fields stay in the received buffer. They are copied only if one replaces another, or has an unknown tag.
  bool readFields(MessageMemory::Body& body, uint32_t cfield) {
    std::string_view rest = m_memory.received().substr(m_from.position());
    std::size_t cbyte = 0;
    uint32_t cread = 0;
    // A copy, in which numbers already seen are marked too. Fields 5, 7, 5 make the second 5 hit a
    // set bit, so the body needs `clean`.
    std::bitset<1024> barred = unknownTags();
    bool fClean = true;
    for (; cread < cfield; ++cread) {
      MessageField field = MessageField::firstOf(rest.substr(cbyte));
      if (!field) break;
      cbyte += field.bytes().size();
      std::size_t number = std::size_t(field.number());
      fClean = fClean && !barred[number];
      barred[number] = true;
    }
    body.cfield = uint16_t(cread);
    body.received = m_from.bytes(cbyte);
    if (!fClean) clean(body);
    if (Message::kTraceMessages) trace("Read ", body);
    return cread == cfield || refuse(rest.substr(cbyte));
  }

  static const std::bitset<1024>& unknownTags() {
    static const std::bitset<1024> kUnknown = [] {
      std::bitset<1024> unknown{1};
      for (int32_t number = 1; number < 1024; ++number) unknown[std::size_t(number)] = makeTag(number) == Tag{};
      return unknown;
    }();
    return kUnknown;
  }

  // Drops unknown fields and all but the last of each number, in two passes. The first notes where
  // each number last occurs, the second keeps a known field only if it starts there: 5=a, 7=b, 5=c
  // becomes 7=b, 5=c.
  void clean(MessageMemory::Body& body) {
    std::array<const char*, 1024> last{};
    MessageMemory::forEachField(body, [&](MessageField field) {
      const char*& position = last[std::size_t(field.number())];
      // `position` is still null at the first field of a number, so each unknown number is logged
      // at most once per body.
      if (!position && unknownTags()[std::size_t(field.number())] && m_cunknown++ < kMostToldOf) {
        Output::trace("Message", "Invalid tag from tagAndType: ", field.tagAndType(), " and tag: ", field.number());
      }
      position = field.bytes().data();
    });
    MessageMemory::filterFields(body, [&](MessageField field) {
      std::size_t number = std::size_t(field.number());
      return !unknownTags()[number] && last[number] == field.bytes().data();
    });
  }

  // Logs why a field could not be read.
  static bool refuse(std::string_view rest) {
    platform::ByteReader from(rest);
    int32_t tagAndType = from.int16();
    KtypeLowLevel type = lowLevelFromValue(tagAndType >> 10);
    if (type == KtypeLowLevel::FLOAT) {
      Output::trace("Message", "ERROR: FLOAT not supported yet");
    } else if (type == KtypeLowLevel::INVALID && !from.fFailed()) {
      char digits[16];
      std::snprintf(digits, sizeof digits, "%s%x", tagAndType < 0 ? "-" : "", unsigned(std::abs(tagAndType)));
      Output::trace("Message", "ERROR: TYPE NOT SUPPORTED ", toString(type));
      Output::error("Message", "Invalid type from tagAndType of 0x", digits, " and type ", tagAndType >> 10);
    } else {
      throw Error(kEndsTooEarly);
    }
    return false;
  }

  void checkEnd() const {
    if (m_from.fFailed()) throw Error(kEndsTooEarly);
  }

  MessageMemory& m_memory;
  platform::ByteReader& m_from;
  Form m_form;
  // The limit for log lines, since a message may have thousands of unknown tags.
  static constexpr int kMostToldOf = 20;
  int m_cunknown = 0;
};

int32_t messageIdLast = 0;

}  // namespace message_cpp

Msgheader Msgheader::makeHeader(int32_t sender) {
  Msgheader header;
  // Comes before the counter, so a sender that is refused uses up no number.
  header.setSender(sender);
  // Unsigned addition wraps without undefined behaviour: 2147483647 is followed by -2147483648.
  message_cpp::messageIdLast = int32_t(uint32_t(message_cpp::messageIdLast) + 1);
  header.messageId = message_cpp::messageIdLast;
  return header;
}

void Msgheader::setSender(int32_t value) {
  if (value < 0 || value > 0xFFFF) throw Error("sender value won't fit in a short");
  sender = value;
}

std::string Msgheader::toString() const {
  return text("[MsgHeader Format: ", int(format), " MsgID: ", messageId, " Sender: ", sender, "]");
}

Message Message::makeMessage(MsgTag msgtag, int32_t connectionNumber) {
  return Message(Msgheader::makeHeader(connectionNumber), makeBody(getValue(msgtag)));
}

Message Message::makeMessageFromBody(const MessageBody& body) {
  return Message(Msgheader::makeHeader(), body);
}

bool Message::readMessage(std::string bytes) {
  return read(std::move(bytes), false);
}

bool Message::readExternal(std::string bytes) {
  return read(std::move(bytes), true);
}

bool Message::read(std::string bytes, bool fExternal) {
  Ref<MessageMemory> memory = make<MessageMemory>(std::move(bytes));
  platform::ByteReader from(memory->received());
  message_cpp::Reader reader(*memory, from, fExternal ? message_cpp::Form::External : message_cpp::Form::Wire);
  Msgheader header;
  if (fExternal) {
    // Braces evaluate their parts from left to right, which these reads depend on; the arguments
    // of an ordinary call have no such promised order.
    header = {int8_t(from.int32()), from.int32(), from.int32()};
  } else {
    from.int32();  // skips the length, which the end of the data tells as well
    header = {from.int8(), from.int32(), from.int16()};
  }
  uint32_t ibody = memory->newBody(reader.number());
  // If this returns false, the message still gets the parts read so far. If it throws, `*this`
  // keeps its former contents.
  bool fWhole = reader.read(ibody, MessageMemory::kMostNested - 1);
  *this = Message(header, MessageMemory::handle({memory, ibody}));
  return fWhole;
}

bool Message::writeMessage(platform::ByteWriter& to) const {
  if (!*this) return false;
  std::size_t begin = to.size();
  to.int32(0);
  to.int8(m_header.format);
  to.int32(m_header.messageId);
  to.int16(m_header.sender);
  bool fWhole = message_cpp::Writer(to, message_cpp::Form::Wire).write(*m_memory, m_ibody, MessageMemory::kMostNested);
  // The length leaves out its own four bytes. A message whose body has neither fields nor children
  // takes 17 bytes in all, so 13 is stored.
  to.setInt32(begin, int32_t(to.size() - begin - 4));
  return fWhole;
}

bool Message::writeExternal(platform::ByteWriter& to) const {
  if (!*this) return false;
  to.int32(m_header.format);
  to.int32(m_header.messageId);
  to.int32(m_header.sender);
  return message_cpp::Writer(to, message_cpp::Form::External).write(*m_memory, m_ibody, MessageMemory::kMostNested);
}

std::string Message::toString() const {
  return text("[Message Header: ", m_header.toString(), " Message Body: ", MessageBody::toString(), "]");
}

}  // namespace server
