#pragma once

#include "core/broadcasting/SubscriberBase.h"
#include "server/chat/Chatlog.h"
#include "server/gameserver/messages/ProtocolTypes.h"

namespace server {

template <MsgTag>
struct ServerpushChat;
struct SretvalWhisperChat;

// All chat: it sends the player's lines, and files every line in the log of the room, of a whisper partner or of the
// group. The player's own lines are filed when the server has them.
class Chatman : public SubscriberAndBroadcastBase {
 public:
  // By the shell; a second call does nothing.
  static void initInstance(Autocleaner* autocleanerParent);
  // None while there is no shell.
  static Chatman* instance() { return s_instance; }

  explicit Chatman(Autocleaner* autocleanerParent);

  Chatlog* chatlogRoom() const { return m_chatlogRoom; }
  // None while he is in no group.
  PROPERTY(Ref<Chatlog>, chatlogGroup)
  MvectorChatlog_RO* rgchatlogWhisper() const { return m_rgchatlogWhisper; }
  PROPERTY(int32_t, cchatmsgWhisperUnread)
  // Asks the screens to show this log; the one that does sets it back to none.
  PROPERTY_RW(Ref<Chatlog>, chatlogNeedToBeMadeVisible)

  // From now on the group's log comes and goes with the group.
  void initGroupChat();

  void sendRoomChat(std::string_view stChat);
  // An announcement, which the server needn't keep.
  void sendGameChat(std::string_view stChat);
  void sendWhisperChat(Player* playerTo, std::string_view stChat, bool fSendTracking = false,
                       bool fWhisperTabVisible = false);
  void sendGroupChat(std::string_view stChat);

  // Also of the lines whose senders are still being looked up.
  void clearRoomChat();
  Chatlog* ensureWhisperChatlog(Player* playerTo);
  void removeWhisperChatlog(Player* playerFrom);

 protected:
  void onDispose() override;

 private:
  template <Kchat kchat, MsgTag msgtag>
  void onLine(const ServerpushChat<msgtag>& serverpush);
  void file(Kchat kchat, int32_t iroom, const std::string& stChat, const StyleChatmsg& style, Player* playerFrom);
  void onWhispered(Player* playerTo, const std::string& stChat, const SretvalWhisperChat& sretval);
  void onUndelivered(Player* playerTo);
  void onGroupChanged();
  Chatlog* findWhisperChatlog(Player* player) const;
  void countUnread();

  inline static Chatman* s_instance = nullptr;
  const Ref<Chatlog> m_chatlogRoom;
  const Ref<MvectorChatlog> m_rgchatlogWhisper = make<MvectorChatlog>(true);
  int32_t m_iroom = 0;  // counts the rooms whose chat was cleared
};

}  // namespace server
