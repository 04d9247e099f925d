#pragma once

#include <string>

#include "platform/network/TextSocket.h"
#include "server/gameserver/connection/Ksocket.h"
#include "server/gameserver/messages/MessageFrame.h"

namespace server {

// One connection to the game server, from its first byte to its end. It connects, identifies the client, answers the
// server's keep-alive messages, and transfers messages. It is never reopened.
class SocketClient : public virtual Object {
 public:
  // Whether every received message is logged.
  inline static bool fTraceSocketData = false;
  // Traffic of all connections of this run, in bytes.
  inline static int64_t cbyteSent = 0, cbyteReceived = 0;

  // `msgInitialize` is the first message.
  SocketClient(Ksocket ksocket, std::string_view host, int32_t port, const Message& msgInitialize);

  // Fires once, when the server has accepted the client.
  Event<> accepted;
  Event<const Message&> received;
  // Fires for a message that was cut short, of which only the sender and the type are known.
  Event<const Message&> dropped;
  // Fires when the connection has ended, or couldn't be made (see `fConnected`). It doesn't fire after `quit`.
  Event<> closed;

  void sendMessage(const Message& msg);
  void quit() { dispose(); }

  Ksocket ksocket() const { return m_ksocket; }
  bool fConnected() const { return m_fConnected; }
  bool fAccepted() const { return m_fAccepted; }
  // Whether the server has ended the connections because the player has signed in with another client.
  bool fGaveWay() const { return m_fGaveWay; }
  std::string toString() const;

 protected:
  void onDispose() override;

 private:
  void onConnected();
  void onReceived(std::string_view bytes);
  void onClosed(std::string_view stError);
  void handle(const Message& msg);
  void doubt(const Message& msg);

  const Ksocket m_ksocket;
  const std::string m_host;
  const int32_t m_port;
  const Ref<platform::TextSocket> m_socket;
  FrameSplitter m_frames;
  bool m_fConnected = false, m_fAccepted = false, m_fClosed = false, m_fGaveWay = false;
};

}  // namespace server
