/*
 * Connects in the constructor and from then on works by the socket's events. Received bytes
 * collect in `m_frames`, and finished frames are read into messages, which `handle` acts on and
 * passes to the listeners. A message that was read only in part also goes to `doubt`, and one of
 * which only the start is known goes to `dropped`. The flags record how far the connection has
 * come, and a closed or disposed one sends nothing more.
 */
#include "server/gameserver/connection/SocketClient.h"

#include "core/debugging/Output.h"
#include "server/gameserver/messages/MayBook.h"
#include "server/gameserver/messages/MsgTag.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/currency/Ledger.h"

namespace server {

SocketClient::SocketClient(Ksocket ksocket, std::string_view host, int32_t port, const Message& msgInitialize)
    : m_ksocket(ksocket), m_host(host), m_port(port), m_socket(platform::sockets().connect(host, port)) {
  Output::trace(this, toString(), " connect");
  m_socket->connected.add({this, &SocketClient::onConnected});
  m_socket->received.add({this, &SocketClient::onReceived});
  m_socket->closed.add({this, &SocketClient::onClosed});
  // `sendMessage` tests for a closed connection, not for a made one, so this message can be handed
  // to the socket before `onConnected` runs.
  sendMessage(msgInitialize);
}

std::string SocketClient::toString() const {
  return text("[ClientSocket ", server::toString(m_ksocket), " ", m_host, ":", m_port, "]");
}

void SocketClient::sendMessage(const Message& msg) {
  if (m_fClosed || fDisposed()) {
    Output::warn(this, "Error: called Send but not connected");
    return;
  }
  std::string frame = writeFrame(msg);
  cbyteSent += int64_t(frame.size());
  m_socket->send(frame);
}

void SocketClient::onConnected() {
  Output::trace(this, toString(), " onConnect");
  m_fConnected = true;
}

void SocketClient::onReceived(std::string_view bytes) {
  cbyteReceived += int64_t(bytes.size());
  m_frames.add(bytes);
  // A listener may dispose this object while a message is handled, so each round tests for that
  // before it takes the next frame.
  for (std::string_view frame; !fDisposed() && m_frames.next(frame);) {
    Message msg;
    bool fWhole = true;
    runReporting([&] { msg = readFrame(frame, &fWhole); });  // in developer debug mode it may throw
    if (msg) {
      runReporting([&] { handle(msg); });
      if (!fWhole) doubt(msg);
    } else if (Message msgStart = readStartOfFrame(frame)) {
      dropped.fire(msgStart);
    }
  }
}

// A part of an answer may tell that something was bought, and neither what nor at what price. So it counts as lost. A
// part of anything else may lack coins, which the player's record tells. If that itself comes in part, it would do so
// again.
void SocketClient::doubt(const Message& msg) {
  Ledger* ledger = Ledger::current();
  if (!ledger) return;
  if (fMayBook(msg.getTag())) {
    ledger->beginWait();
    ledger->endWait(true);
  } else if (msg.getTag() != MsgTag::kTagMessageMyDetails) {
    ledger->askAtRest();
  }
}

void SocketClient::handle(const Message& msg) {
  if (fTraceSocketData) Output::debug(this, msg.toDebugString());
  switch (msg.getTag()) {
    case MsgTag::kTagMessageAcceptedConnection:
      m_fAccepted = true;
      accepted.fire();
      // Removing the listeners is what makes the event fire just once for them, even if the server
      // accepts twice.
      accepted.clear();
      break;
    case MsgTag::kTagMessageCheckAlive:
      sendMessage(Message::makeMessage(MsgTag::kTagMessageAlive));
      break;
    case MsgTag::kTagMessageClose:
      m_fGaveWay = true;
      // Returns instead of leaving the switch, so `received` doesn't fire for this type.
      return;
    case MsgTag::kTagMessageError:
      Output::warn(this, "The game server reports: ", msg.getString(Tag::kTagText));
      break;
    default:
      break;
  }
  received.fire(msg);
}

void SocketClient::onClosed(std::string_view stError) {
  // Set before `closed` fires, so a listener that tries to send gets the warning.
  m_fClosed = true;
  if (m_fConnected) {
    Output::info(this, "the server at ", m_host, " has terminated the connection. ", stError);
  } else {
    Output::info(this, toString(), " can't connect: ", stError);
  }
  closed.fire();
}

void SocketClient::onDispose() {
  m_socket->dispose();
  Object::onDispose();
}

}  // namespace server
