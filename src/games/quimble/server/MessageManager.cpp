/*
 * Carries texts between the casino's connection and the game's listeners. MBXMultiplayerRoom
 * passes on each push as plain text; MessageManager parses it and fires the event of its type.
 * Without setRoom, nothing is sent or received.
 */
#include "games/quimble/server/MessageManager.h"

#include "games/quimble/server/SreqQuimble.h"

namespace quimble {

MBXMultiplayerRoom::MBXMultiplayerRoom(Autocleaner* owner) : SubscriberBase(owner) {
  subscribeServerpush<ServerpushQuimble>({this, &MBXMultiplayerRoom::onPush});
}

void MBXMultiplayerRoom::send(std::string_view stMessage) {
  if (!fDisposed()) SreqQuimble(stMessage).send();
}

void MBXMultiplayerRoom::onPush(const ServerpushQuimble& serverpush) {
  received.fire(serverpush.stMessage);
}

void MessageManager::setRoom(MBXMultiplayerRoom* room) {
  m_room = room;
  room->received.add({this, &MessageManager::onText});
}

void MessageManager::send(const MessageVO& message) {
  // A message is dropped silently if the room is gone.
  if (m_room && !fDisposed()) m_room->send(message.toString());
}

void MessageManager::addListener(const std::string& type, MessageListener* listener) {
  received(type).add({listener, &MessageListener::onMessageReceived});
}

void MessageManager::removeListener(const std::string& type, MessageListener* listener) {
  received(type).remove({listener, &MessageListener::onMessageReceived});
}

void MessageManager::onText(const std::string& stMessage) {
  MultiplayerMessage message(stMessage);
  // Uses find, since received() would add an entry for each unknown type.
  auto found = m_events.find(message.type);
  if (found != m_events.end() && !fDisposed()) found->second.fire(message);
}

}  // namespace quimble
