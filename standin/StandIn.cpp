#include "standin/StandIn.h"

#include <algorithm>

#include "platform/clock/Clock.h"
#include "standin/Busy.h"
#include "standin/GameClient.h"
#include "standin/web/WebClient.h"

namespace standin {

StandIn::StandIn(const Options& options)
    : world(options),
      faults(options.rgfault),
      m_listeningWeb(platform::listenOnThisMachine(options.portWeb)),
      m_listening(platform::listenOnThisMachine(options.portGame)) {
  world.urlWeb = text("http://localhost:", portWeb(), "/");
  world.functionSend = {this, &StandIn::send};
  m_listeningWeb->accepted.add({this, &StandIn::onAcceptedWeb});
  m_listening->accepted.add({this, &StandIn::onAccepted});
  platform::frameEvent().add({this, &StandIn::onFrame});
}

void StandIn::onAcceptedWeb(platform::TextSocket* socket) {
  m_rgclientWeb.push_back(make<WebClient>(this, socket));
}

void StandIn::onAccepted(platform::TextSocket* socket) {
  m_rgclient.push_back(make<GameClient>(this, socket));
}

void StandIn::send(int32_t userid, Ksocket ksocket, const std::string& frame) {
  for (const Ref<GameClient>& client : m_rgclient) {
    if (client->fServes(userid, ksocket)) client->sendFrame(frame);
  }
}

bool StandIn::fConnected(int32_t userid, Ksocket ksocket) const {
  return std::any_of(m_rgclient.begin(), m_rgclient.end(),
                     [&](const auto& client) { return client->fServes(userid, ksocket); });
}

void StandIn::closeOlderClients(const GameClient& newer) {
  for (const Ref<GameClient>& client : m_rgclient) client->giveWayTo(newer);
}

bool StandIn::fAllAlive() const {
  return std::all_of(m_rgclient.begin(), m_rgclient.end(), [](const auto& client) { return client->fAlive(); });
}

void StandIn::onFrame() {
  Busy busy;
  std::erase_if(m_rgclientWeb, [](const Ref<WebClient>& client) { return client->fDisposed(); });
  std::erase_if(m_rgclient, [](const Ref<GameClient>& client) { return client->fDisposed(); });
  for (const Ref<WebClient>& client : m_rgclientWeb) client->onFrame();
  for (const Ref<GameClient>& client : m_rgclient) client->onFrame();
  world.runTimers();
  // Stores what a test has changed outside any turn.
  world.commit();
}

void StandIn::onDispose() {
  platform::frameEvent().remove({this, &StandIn::onFrame});
  world.functionSend = nullptr;
  m_listeningWeb->dispose();
  m_listening->dispose();
  for (const Ref<WebClient>& client : m_rgclientWeb) client->dispose();
  for (const Ref<GameClient>& client : m_rgclient) client->dispose();
  world.run("The end", {&world, [](World* world) {
                          for (Player* player : world->persons()) player->setOnline(false);
                        }});
  world.commit();
  Object::onDispose();
}

}  // namespace standin
