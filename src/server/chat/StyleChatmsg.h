#pragma once

#include <cstdint>

#include "base/Namespaces.h"

namespace server {

class MessageBody;

// How a line of chat is drawn; it travels with the line. Views make their text styles of it.
struct StyleChatmsg {
  // Whatever a peer asks for, a size that was read lies between these.
  static constexpr int32_t kSizeLeast = 20, kSizeMost = 84;

  int32_t size = 42;
  bool fBold = false;
  uint32_t colorText = 0, colorBubble = 0xFFFFFF;

  friend bool operator==(const StyleChatmsg&, const StyleChatmsg&) = default;

  // The signed-in player's, which is kept between runs.
  static StyleChatmsg styleChatmsgMe();
  static void styleChatmsgMe(const StyleChatmsg& style);

  // The default, if the message has none.
  static StyleChatmsg fromMsgbody(const MessageBody& msgbody);
  void addToMessage(MessageBody& msg) const;
};

}  // namespace server
