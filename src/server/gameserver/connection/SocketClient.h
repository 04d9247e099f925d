#pragma once

#include <string>

#include "platform/network/TextSocket.h"
#include "server/gameserver/connection/Ksocket.h"
#include "server/gameserver/messages/MessageFrame.h"

namespace server {

// One connection to the game server, from its first byte to its end: it opens itself, tells the server who comes,
// answers when the server asks whether the client lives, and carries messages. It is never opened again.
class SocketClient : public virtual Object {
 public:
  // Logs every message that comes.
  inline static bool fTraceSocketData = false;
  // Characters of all connections of this run.
  inline static int64_t cbyteSent = 0, cbyteReceived = 0;

  // `msgInitialize` is the first message.
  SocketClient(Ksocket ksocket, std::string_view host, int32_t port, const Message& msgInitialize);

  // Once, when the server has let the client in.
  Event<> accepted;
  Event<const Message&> received;
  // A message was cut short: its sender and type are all that can be trusted.
  Event<const Message&> dropped;
  // The connection has ended, or couldn't be made (`fConnected` tells which). Not called after `quit`.
  Event<> closed;

  void sendMessage(const Message& msg);
  void quit() { dispose(); }

  Ksocket ksocket() const { return m_ksocket; }
  bool fConnected() const { return m_fConnected; }
  bool fAccepted() const { return m_fAccepted; }
  // The player has signed in with another client, so the server ends this one's connections.
  bool fGaveWay() const { return m_fGaveWay; }
  std::string toString() const;

 protected:
  void onDispose() override;

 private:
  void onConnected();
  void onReceived(std::string_view bytes);
  void onClosed(std::string_view stError);
  void handle(const Message& msg);

  const Ksocket m_ksocket;
  const std::string m_host;
  const int32_t m_port;
  const Ref<platform::TextSocket> m_socket;
  FrameSplitter m_frames;
  bool m_fConnected = false, m_fAccepted = false, m_fClosed = false, m_fGaveWay = false;
};

}  // namespace server
