#include "server/chat/Chatlog.h"

#include "core/debugging/Output.h"
#include "platform/clock/Clock.h"
#include "server/chat/Chatman.h"

namespace server {

Chatmsg::Chatmsg(Kchat kchat, Player* playerFrom, std::string stChat, const StyleChatmsg& style)
    : kchat(kchat), playerFrom(playerFrom), stChat(std::move(stChat)), style(style), tickCreated(platform::tick()) {}

Chatlog::Chatlog(Chatman* chatman, Kchat kchat, Player* playerWhisper)
    : kchat(kchat), playerWhisper(playerWhisper), m_chatman(chatman) {}

void Chatlog::add(Player* playerFrom, const std::string& stChat, const StyleChatmsg& style) {
  stUndelivered_({});
  m_rgchatmsg->push(make<Chatmsg>(kchat, playerFrom, stChat, style));
  if (fNewMessagesUnread) cchatmsgUnread_(cchatmsgUnread() + 1);
}

void Chatlog::clear() {
  m_rgchatmsg->removeAll();
  markAsRead();
}

void Chatlog::sendChat(std::string_view stChat) {
  if (!m_chatman) return;
  switch (kchat) {
    case Kchat::Room:
      return m_chatman->sendRoomChat(stChat);
    case Kchat::Whisper:
      stUndelivered_({});
      return m_chatman->sendWhisperChat(playerWhisper, stChat);
    case Kchat::Group:
      return m_chatman->sendGroupChat(stChat);
  }
}

void Chatlog::removeSelf() {
  Assert::check(kchat != Kchat::Room, "Cannot call removeSelf on the Room chatlog");
  if (m_chatman && playerWhisper) m_chatman->removeWhisperChatlog(playerWhisper);
}

}  // namespace server
