#pragma once

#include <string>
#include <vector>

#include "platform/network/TextSocket.h"
#include "server/gameserver/connection/Ksocket.h"
#include "standin/Faults.h"
#include "standin/World.h"

namespace standin {

class GameClient;

// The local stand-in for all servers that the client talks to: the least server that lets the client show all it can
// do.
//
// It lives on the loop of whoever runs it: `platform::handOverFinished()` brings it what arrived, and the frame event
// what time brings. So a test holds one beside the client, and moves both by the same clock.
class StandIn : public virtual Object {
 public:
  // Throws for options that can't be followed.
  explicit StandIn(const Options& options = {});

  int portWeb() const { return m_listeningWeb->port(); }
  int portGame() const { return m_listening->port(); }
  // As which server the client knows it.
  static constexpr int32_t kServerId = 1;

  // Every client has answered, if it was asked whether it lives.
  bool fAllAlive() const;
  bool fConnected(int32_t userid, Ksocket ksocket) const;
  // Whoever is signed in plays with one client, the latest.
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
