#pragma once

#include <string>
#include <vector>

#include "platform/network/TextSocket.h"
#include "server/gameserver/connection/Ksocket.h"
#include "standin/Faults.h"
#include "standin/World.h"

namespace server {
class Message;
}

namespace standin {

struct Options {
  int portWeb = 0, portGame = 0;  // 0: any free one
  int32_t seed = 1;
  std::optional<core::Date> dateStart;
  std::vector<std::string> rgfault;
};

// The local stand-in for all servers that the client talks to, as far as the client needs them: it keeps no files,
// checks no passwords, and knows no more of the games than a screen needs.
//
// It lives on the loop of whoever runs it: `platform::handOverFinished()` brings it what arrived, and the frame event
// what time brings. So a test holds one beside the client, and moves both by the same clock.
class StandIn : public virtual Object {
 public:
  explicit StandIn(const Options& options = {});

  int portWeb() const { return m_listeningWeb->port(); }
  int portGame() const { return m_listening->port(); }
  // As which server the client knows it.
  static constexpr int32_t kServerId = 1;

  // Tells a player something that they didn't ask for.
  void push(int32_t userid, const Message& msg, Ksocket ksocket = Ksocket::Info);

  // Every client has answered, if it was asked whether it lives.
  bool fAllAlive() const;

  World world;
  Faults faults;

  // What was asked for and isn't written yet, or is against the rules: the list of what to do next.
  std::vector<std::string> rgreport;
  void report(std::string st) { rgreport.push_back(std::move(st)); }

 protected:
  void onDispose() override;

 private:
  void onAcceptedWeb(platform::TextSocket* socket);
  void onAccepted(platform::TextSocket* socket);
  void onFrame();

  Ref<platform::ListeningSocket> m_listeningWeb, m_listening;
  std::vector<Ref<class WebClient>> m_rgclientWeb;
  std::vector<Ref<class GameClient>> m_rgclient;
};

}  // namespace standin
