#pragma once

#include <string>
#include <string_view>

#include "server/gameserver/messages/Message.h"

namespace server {

// Messages travel as texts: "<m>", the message's bytes in Base64, "</m>" and a zero byte.

// The whole frame, ready to be sent. Throws when the message can't be written.
std::string writeFrame(const Message& msg);
// The same around bytes that needn't be a message: the stand-in sends broken ones.
std::string frameOf(std::string_view bytes);

// The message in a frame that came without its zero byte. There is none in a frame that is cut short or no Base64; of a
// message that is partly refused there is what stands before that. Each fault has its line in the log.
Message readFrame(std::string_view frame);
// Of a frame that has no message: an empty one of its sender and type, if so much can be read.
Message readStartOfFrame(std::string_view frame);
// Cuts what a connection brings into frames, however the network has divided it:
//
//   frames.add(bytes);
//   while (frames.next(frame)) ...
class FrameSplitter {
 public:
  // A longer frame is skipped.
  static constexpr std::size_t kLargestFrame = 8 << 20;

  void add(std::string_view bytes);
  // Gives the next whole frame without its zero byte, good until more is added. False when there is none yet.
  bool next(std::string_view& frame);

 private:
  std::string m_received;
  std::size_t m_positionNext = 0;
  std::size_t m_positionSearched = 0;
  bool m_fSkipping = false;
};

}  // namespace server
