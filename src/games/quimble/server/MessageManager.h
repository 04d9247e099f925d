#pragma once

#include "games/quimble/framework/FObject.h"
#include "games/quimble/model/Messages.h"

namespace quimble {

struct ServerpushQuimble;

// How long the game waits for an expected message.
constexpr int32_t kDtickSilence = 15'000;

class MessageListener : public virtual Object {
 public:
  virtual void onMessageReceived(const MultiplayerMessage& message) = 0;
};

// Sends and receives the game's texts over the casino's connection.
class MBXMultiplayerRoom : public SubscriberBase {
 public:
  explicit MBXMultiplayerRoom(Autocleaner* owner);

  void send(std::string_view stMessage);
  void destroy() { dispose(); }

  Event<const std::string&> received;

 private:
  void onPush(const ServerpushQuimble& serverpush);
};

class MessageManager : public FObject {
 public:
  inline static Weak<MessageManager> current;

  using FObject::FObject;

  void setRoom(MBXMultiplayerRoom* room);
  void send(const MessageVO& message);
  void addListener(const std::string& type, MessageListener* listener);
  void removeListener(const std::string& type, MessageListener* listener);
  // The event for messages of one type.
  Event<const MultiplayerMessage&>& received(const std::string& type) { return m_events[type]; }
  static KeyValues convertMsgStringToMsgObject(std::string_view item) { return KeyValues(item); }
  void destroy() { dispose(); }

 private:
  void onText(const std::string& stMessage);

  Weak<MBXMultiplayerRoom> m_room;
  std::map<std::string, Event<const MultiplayerMessage&>> m_events;
};

}  // namespace quimble
