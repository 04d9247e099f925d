#pragma once

#include "server/gameserver/messages/MessageBody.h"

namespace platform {
class ByteReader;
class ByteWriter;
}  // namespace platform

namespace server {

// The header of a message. An answer has the same sender as its request.
struct Msgheader {
  int8_t format = 1;
  int32_t messageId = 0;
  int32_t sender = 0;

  // Makes a header with the next number of this run. Throws unless the sender is from 0 to 65535.
  static Msgheader makeHeader(int32_t sender = 0);
  void setSender(int32_t value);
  std::string toString() const;
};

// A message: a header and a root body, whose fields and children belong to the message. Its type is a row of `MsgTag`.
class Message : public MessageBody {
 public:
  // Whether each step of reading and writing is logged.
  inline static bool kTraceMessages = false;

  // An empty message, to be filled by `readMessage`.
  Message() = default;
  static Message makeMessage(MsgTag msgtag, int32_t connectionNumber = 0);
  static Message makeMessageFromBody(const MessageBody& body);

  MsgTag getTag() const { return makeMsgTag(getTagValue()); }
  const MessageBody& getBody() const { return *this; }
  const Msgheader& getHeader() const { return m_header; }
  // Senders from 32768 on are read as negative numbers.
  int32_t getSender() const { return m_header.sender; }
  void setSender(int32_t value) { m_header.setSender(value); }

  // Reads the bytes of a whole message. If a part is invalid, logs why, returns false, and keeps the parts before it.
  // Throws when the bytes end too early.
  bool readMessage(std::string bytes);
  // Appends the message. If it can't be sent, logs why and returns false.
  bool writeMessage(platform::ByteWriter& to) const;

  // These use another format for storing messages, with wider numbers and without a length.
  bool readExternal(std::string bytes);
  bool writeExternal(platform::ByteWriter& to) const;

  std::string toString() const;

 private:
  Message(const Msgheader& header, const MessageBody& body) : MessageBody(body), m_header(header) {}
  bool read(std::string bytes, bool fExternal);

  Msgheader m_header;
};

}  // namespace server
