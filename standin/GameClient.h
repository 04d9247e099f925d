#pragma once

#include <deque>
#include <string>

#include "platform/network/TextSocket.h"
#include "server/gameserver/connection/Ksocket.h"
#include "server/gameserver/messages/MessageFrame.h"
#include "standin/Faults.h"
#include "standin/Hook.h"

namespace standin {

class Player;
class StandIn;

// Fired when a Town connection is opened. Its handshake names a room, with the fields of ChangeRoom. Whoever clears the
// flag has the connection closed.
inline Hook<Player&, const MessageBody&, bool&> onTownHandshake;

// A connection of a client to the game port. Each client has one for Info and one for Town.
class GameClient : public virtual Object {
 public:
  GameClient(StandIn* standin, platform::TextSocket* socket);

  bool fServes(int32_t userid, Ksocket ksocket) const {
    return !fDisposed() && m_userid == userid && m_ksocket == ksocket;
  }
  // Called when the player has signed in with another client: tells this one, and closes it.
  void giveWayTo(const GameClient& newer);
  // False while the client hasn't answered the question whether it is still there.
  bool fAlive() const { return m_cquestion == 0; }
  void send(const Message& msg) { sendFrame(writeFrame(msg)); }
  void sendFrame(std::string frame);
  // Sends held back frames that are due, and asks now and then whether the client is still there. One that doesn't
  // answer is closed, so that its player leaves his seat to others.
  void onFrame();

 protected:
  void onDispose() override;

 private:
  void onReceived(std::string_view bytes);
  void handle(const Message& msg);
  void accept(const Message& msg);
  void answer(const Message& request);
  void sendFaulty(const Message& answer, const Fault& fault);
  void onGone();

  struct Held {
    double seconds;
    std::string frame;
  };

  StandIn* const m_standin;
  const Ref<platform::TextSocket> m_socket;
  FrameSplitter m_frames;
  std::deque<Held> m_rgheld;
  int32_t m_userid = 0;  // 0 until the connection is accepted
  Ksocket m_ksocket = Ksocket::Info;
  int64_t m_idLinking = 0;   // the same for both connections of a client
  double m_secondsHold = 0;  // how long everything is held back from now on
  double m_secondsAsked = 0;
  int m_cquestion = 0;  // unanswered questions whether the client is still there
  bool m_fSilent = false;
};

}  // namespace standin
