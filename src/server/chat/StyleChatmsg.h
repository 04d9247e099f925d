#pragma once

#include <cstdint>

#include "base/Namespaces.h"

namespace server {

class MessageBody;

// How a line of chat is drawn. It is sent with the line, and views make a text style from it.
struct StyleChatmsg {
  // The limits of the font size, whatever a player's message says.
  static constexpr int32_t kSizeLeast = 20, kSizeMost = 84;

  int32_t size = 42;
  bool fBold = false;
  uint32_t colorText = 0, colorBubble = 0xFFFFFF;

  friend bool operator==(const StyleChatmsg&, const StyleChatmsg&) = default;

  // The signed-in player's style, which is kept between runs.
  static StyleChatmsg styleChatmsgMe();
  static void styleChatmsgMe(const StyleChatmsg& style);

  // The message's style, or the default one if it has none.
  static StyleChatmsg fromMsgbody(const MessageBody& msgbody);
  void addToMessage(MessageBody& msg) const;
};

}  // namespace server
