#pragma once

#include <string>
#include <vector>

#include "platform/network/TextSocket.h"
#include "server/gameserver/connection/Ksocket.h"
#include "standin/Faults.h"
#include "standin/World.h"

namespace standin {

class GameClient;

// The local stand-in for all servers that the client talks to: a minimal server, with which the client can show
// everything that it can do.
//
// It has no loop of its own: `platform::handOverFinished()` brings it what has arrived, and the frame event lets it do
// what is due. So a test can run it beside the client, and move both by the same clock.
class StandIn : public virtual Object {
 public:
  // Throws for options that aren't allowed.
  explicit StandIn(const Options& options = {});

  int portWeb() const { return m_listeningWeb->port(); }
  int portGame() const { return m_listening->port(); }
  // The id by which the client knows this server.
  static constexpr int32_t kServerId = 1;

  // True unless a client hasn't answered the question whether it is still there.
  bool fAllAlive() const;
  bool fConnected(int32_t userid, Ksocket ksocket) const;
  // Closes a player's other clients: everybody plays with the one that has signed in last.
  void closeOlderClients(const GameClient& newer);
  bool fHasClients() const { return !m_rgclient.empty(); }

  World world;
  Faults faults;

 protected:
  void onDispose() override;

 private:
  void onAcceptedWeb(platform::TextSocket* socket);
  void onAccepted(platform::TextSocket* socket);
  void onFrame();
  void send(int32_t userid, Ksocket ksocket, const std::string& frame);

  Ref<platform::ListeningSocket> m_listeningWeb, m_listening;
  std::vector<Ref<class WebClient>> m_rgclientWeb;
  std::vector<Ref<GameClient>> m_rgclient;
};

}  // namespace standin
