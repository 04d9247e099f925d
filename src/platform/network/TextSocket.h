#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Event.h"

namespace platform {

// A TCP connection, which transfers bytes without interpreting them. All events are fired from handOverFinished(),
// never from inside a call. The connection is closed when nobody holds it any more.
class TextSocket : public virtual Object {
 public:
  Event<> connected;
  Event<std::string_view> received;
  // Fired when the connection has ended, or couldn't be made. The text is the error; it is empty if the other side has
  // closed the connection. If the other side disappears without closing, that is noticed within about a minute.
  Event<std::string_view> closed;

  // Never blocks: data that the network doesn't accept yet is stored, also before the connection is made.
  virtual void send(std::string_view bytes) = 0;
  // Closes the connection at once. No events follow.
  void close() { dispose(); }
  // Closes the connection when all data has been sent, even if nobody holds it any more. No events follow.
  virtual void closeAfterSending() = 0;
};

// Accepts connections from this machine, for the stand-in server and for tests.
class ListeningSocket : public virtual Object {
 public:
  // Listeners must hold the socket if they want to keep the connection, which is already made.
  Event<TextSocket*> accepted;

  virtual int port() const = 0;
};

// Throws an Error if the port is in use. Port 0 chooses a free one.
Ref<ListeningSocket> listenOnThisMachine(int port = 0);

class Sockets {
 public:
  virtual ~Sockets() = default;
  virtual Ref<TextSocket> connect(std::string_view host, int port) = 0;
};

// The real sockets or, while there is a ScriptedSockets, those of the test.
Sockets& sockets();

// A connection for which the test plays the other side.
class ScriptedSocket : public TextSocket {
 public:
  ScriptedSocket(std::string_view host, int port) : host(host), port(port) {}
  void send(std::string_view bytes) override;
  void closeAfterSending() override { dispose(); }

  // These fire no events after the connection was closed, like a real socket.
  void connect();
  void receive(std::string_view bytes);
  void end(std::string_view stError = {});

  const std::string host;
  const int port;
  std::string stSent;  // a test may clear it
};

// Replaces the real sockets while it exists.
class ScriptedSockets : public Sockets {
 public:
  ScriptedSockets();
  ~ScriptedSockets() override;
  Ref<TextSocket> connect(std::string_view host, int port) override;

  std::vector<Ref<ScriptedSocket>> rgsocket;  // in the order in which they were requested

 private:
  Sockets* m_socketsBefore;
};

}  // namespace platform
