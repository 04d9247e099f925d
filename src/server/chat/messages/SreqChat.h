#pragma once

#include "server/chat/StyleChatmsg.h"
#include "server/gameserver/messages/Tag.h"
#include "server/gameserver/server_push/Serverpush.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace server {

// Sends a line of chat. The answer also comes as the push for the player's own line.
struct SreqChat : SreqTown<MsgTag::kTagMessageChat, Sretval> {
  SreqChat(std::string_view stChat, bool fAddToChatLog, const StyleChatmsg& style) {
    msg.addString(Tag::kTagText, stChat);
    msg.addBoolean(Tag::kTagSpecial, !fAddToChatLog);
    style.addToMessage(msg);
  }
};

struct SretvalWhisperChat : Sretval {
  Kserror kserror = msgbody.getKserror();
};
struct SreqWhisperChat : SreqInfo<MsgTag::kTagMessageWhisperChat, SretvalWhisperChat> {
  SreqWhisperChat(int32_t useridTo, std::string_view stChat, bool fHelp, bool fSendTracking, bool fWhisperTabVisible) {
    msg.addInteger(Tag::kTagUser, useridTo);
    msg.addString(Tag::kTagText, stChat);
    msg.addBoolean(Tag::kTagHelp, fHelp);
    if (fSendTracking) msg.addInteger(Tag::kDBState, fWhisperTabVisible);
  }
};

struct SreqSendGroupChat : SreqInfo<MsgTag::kTagMessageSendGroupChat, Sretval> {
  explicit SreqSendGroupChat(std::string_view stChat) { msg.addString(Tag::kTagText, stChat); }
};

// The base of the pushes that bring a line of chat. An answer to a line that the server refused has no sender.
template <MsgTag msgtag>
struct ServerpushChat : Serverpush<msgtag> {
  using Serverpush<msgtag>::msgbody;
  int32_t useridFrom = msgbody.getInteger(Tag::kTagUser, 0);
  std::string stChat = msgbody.getString(Tag::kTagText, "");
  StyleChatmsg style = StyleChatmsg::fromMsgbody(msgbody);
  // False for announcements of a game.
  bool fAddToChatLog = !msgbody.getBoolean(Tag::kTagSpecial, false);
};
using ServerpushRoomChat = ServerpushChat<MsgTag::kTagMessageChat>;
using ServerpushWhisperChat = ServerpushChat<MsgTag::kTagMessageWhisperChat>;
using ServerpushReceivedGroupChat = ServerpushChat<MsgTag::kTagMessageReceivedGroupChat>;

}  // namespace server
