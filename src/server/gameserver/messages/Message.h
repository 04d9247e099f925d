#pragma once

#include "server/gameserver/messages/MessageBody.h"

namespace platform {
class ByteReader;
class ByteWriter;
}  // namespace platform

namespace server {

// What stands before a message's root body. An answer carries the sender of its request.
struct Msgheader {
  int8_t format = 1;
  int32_t messageId = 0;
  int32_t sender = 0;

  // The next number of this run, and a sender from 0 to 65535; throws for others.
  static Msgheader makeHeader(int32_t sender = 0);
  void setSender(int32_t value);
  std::string toString() const;
};

// A message: a header and the root body, whose fields and children are the message's own. Its type is one of MsgTag.
class Message : public MessageBody {
 public:
  // Logs every step of reading and writing.
  inline static bool kTraceMessages = false;

  // No message yet; to be read.
  Message() = default;
  static Message makeMessage(MsgTag msgtag, int32_t connectionNumber = 0);
  static Message makeMessageFromBody(const MessageBody& body);

  MsgTag getTag() const { return makeMsgTag(getTagValue()); }
  const MessageBody& getBody() const { return *this; }
  const Msgheader& getHeader() const { return m_header; }
  // 32768 and above arrive as negative numbers.
  int32_t getSender() const { return m_header.sender; }
  void setSender(int32_t value) { m_header.setSender(value); }

  // Takes the bytes of a whole message. False when something in it was refused, with a line in the log: what stands
  // before it was read. Throws when the bytes end before the message does.
  bool readMessage(std::string bytes);
  // Appends the message. False, with a line in the log, when it can't be sent.
  bool writeMessage(platform::ByteWriter& to) const;

  // Another form, with wider numbers and without a length, for storing messages.
  bool readExternal(std::string bytes);
  bool writeExternal(platform::ByteWriter& to) const;

  std::string toString() const;

 private:
  Message(const Msgheader& header, const MessageBody& body) : MessageBody(body), m_header(header) {}
  bool read(std::string bytes, bool fExternal);

  Msgheader m_header;
};

}  // namespace server
