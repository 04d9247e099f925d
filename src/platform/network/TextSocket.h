#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Event.h"

namespace platform {

// A TCP connection. It takes and brings bytes; what a message is, its user decides. Everything is announced from
// handOverFinished(), never from inside a call. The connection ends when nobody holds it any more.
class TextSocket : public virtual Object {
 public:
  Event<> connected;
  Event<std::string_view> received;
  // The connection has ended, or couldn't be made. The text says what went wrong; it is empty when the other side
  // closed it. A peer that has vanished is noticed within about a minute.
  Event<std::string_view> closed;

  // Never waits: what the network doesn't take yet is kept, also before the connection stands.
  virtual void send(std::string_view bytes) = 0;
  // Ends the connection at once. Nothing is announced afterwards.
  void close() { dispose(); }
  // The same, but what was sent still goes out, also when nobody holds the connection any more.
  virtual void closeAfterSending() = 0;
};

// Accepts connections from this machine, for the stand-in server and for tests.
class ListeningSocket : public virtual Object {
 public:
  // Whoever wants to keep the connection takes a reference; it counts as connected.
  Event<TextSocket*> accepted;

  virtual int port() const = 0;
};

// Throws an Error when the port is taken. Port 0 takes a free one.
Ref<ListeningSocket> listenOnThisMachine(int port = 0);

class Sockets {
 public:
  virtual ~Sockets() = default;
  virtual Ref<TextSocket> connect(std::string_view host, int port) = 0;
};

// The machine's, or a test's while a ScriptedSockets lives.
Sockets& sockets();

// A connection whose other side is played by a test.
class ScriptedSocket : public TextSocket {
 public:
  ScriptedSocket(std::string_view host, int port) : host(host), port(port) {}
  void send(std::string_view bytes) override;
  void closeAfterSending() override { dispose(); }

  // Like the machine's connection, a closed one announces nothing.
  void connect();
  void receive(std::string_view bytes);
  void end(std::string_view stError = {});

  const std::string host;
  const int port;
  std::string stSent;  // the test may empty it
};

// Takes the machine's place while it lives.
class ScriptedSockets : public Sockets {
 public:
  ScriptedSockets();
  ~ScriptedSockets() override;
  Ref<TextSocket> connect(std::string_view host, int port) override;

  std::vector<Ref<ScriptedSocket>> rgsocket;  // in the order in which they were asked for

 private:
  Sockets* m_socketsBefore;
};

}  // namespace platform
