#pragma once

#include <string>
#include <string_view>

#include "server/gameserver/messages/Message.h"

namespace server {

// Messages are sent in text frames: "<m>", the message's bytes in Base64, "</m>" and a zero byte.

// The whole frame for a message. Throws when the message can't be written.
std::string writeFrame(const Message& msg);
// A frame for any bytes; the stand-in sends invalid messages with it.
std::string frameOf(std::string_view bytes);

// Reads the message in a frame, which is passed without its zero byte. The result is empty if the frame is cut short or
// isn't Base64. Of an invalid message it has the parts before the error, and `*fWhole` becomes false. Each fault is
// logged.
Message readFrame(std::string_view frame, bool* fWhole = nullptr);
// For a frame without a valid message: an empty message with its sender and type, if these can be read.
Message readStartOfFrame(std::string_view frame);
// Splits the bytes that a connection receives into frames, however they were divided by the network:
//
//   frames.add(bytes);
//   while (frames.next(frame)) ...
class FrameSplitter {
 public:
  // Longer frames are skipped.
  static constexpr std::size_t kLargestFrame = 8 << 20;

  void add(std::string_view bytes);
  // Returns the next complete frame without its zero byte, valid until `add` is called. False when there is none yet.
  bool next(std::string_view& frame);

 private:
  std::string m_received;
  std::size_t m_positionNext = 0;
  std::size_t m_positionSearched = 0;
  bool m_fSkipping = false;
};

}  // namespace server
