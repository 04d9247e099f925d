#include "server/gameserver/connection/GameServer.h"

#include "core/debugging/Debugging.h"
#include "core/display_strings/TextOr.h"
#include "platform/clock/Clock.h"
#include "server/gameserver/messages/Tag.h"
#include "services/error_dialogs/HelperErrorMessage.h"
#include "services/error_dialogs/HelperSystemDialog.h"
#include "services/game_context/Kenv.h"
#include "services/game_context/Plat.h"
#include "services/game_context/URLs.h"

namespace server {

namespace gameServer_cpp {

constexpr int32_t secondsForSwitch = 30;

GameServer* instance = nullptr;

Message makeInitialize(Ksocket ksocket, Long idConnectionLinking, std::string_view stGameName) {
  std::string_view sessionid = URLs::sessionid().empty() ? URLs::sessionidDefault : std::string_view(URLs::sessionid());
  if (Debugging::fFakeConnectionFailure) sessionid = "wiicf";
  Message msg = Message::makeMessage(MsgTag::kTagMessageInitializeConnection);
  msg.addLong(Tag::kDBSourceID, idConnectionLinking);
  msg.addString(Tag::kTagType, toString(ksocket));
  msg.addString(Tag::kTagGameName, stGameName);
  msg.addInteger(Tag::kTagRole, getRole(ksocket));
  msg.addString(Tag::kTagSessionID, sessionid);
  msg.addString(Tag::kTagEnvironment, Kenv::current()->stUrl());
  msg.addInteger(Tag::kDBPlatform, Plat::idPlat());
  return msg;
}

}  // namespace gameServer_cpp

GameServer::GameServer(const Callback<void()>& functionUnexpectedDisconnect,
                       const Callback<void()>& functionFailureToConnect)
    : m_functionUnexpectedDisconnect(functionUnexpectedDisconnect),
      m_functionFailureToConnect(functionFailureToConnect),
      m_idConnectionLinking(Long::fromNumber(platform::clock().date())) {
  gameServer_cpp::instance = this;
  for (MsghandlerSreq* sreqs : {m_sreqInfo.get(), m_sreqTown.get()}) {
    sreqs->answered.add({this, &GameServer::onAnswered});
    sreqs->silenceChanged.add({this, [](GameServer* server) { server->silenceChanged.fire(); }});
  }
}

GameServer& GameServer::instance() {
  if (!gameServer_cpp::instance) throw Error("There is no game server yet to ask");
  return *gameServer_cpp::instance;
}

bool GameServer::fExists() {
  return gameServer_cpp::instance;
}

void GameServer::onDispose() {
  disconnect();
  m_sreqInfo->dispose();
  m_sreqTown->dispose();
  m_rgsreqNext.clear();
  if (gameServer_cpp::instance == this) gameServer_cpp::instance = nullptr;
  Object::onDispose();
}

// Connections

Ref<SocketClient> GameServer::connect(Ksocket ksocket, const Message& msgInitialize,
                                      const Callback<void()>& functionAccepted) {
  Ref<SocketClient> socket = make<SocketClient>(ksocket, URLs::stGameServer(), URLs::portGameServer(), msgInitialize);
  socket->accepted.add({this, &GameServer::onAccepted, ksocket, KeptCallback<void()>(functionAccepted)});
  socket->received.add({this, &GameServer::onReceived, ksocket});
  socket->dropped.add({this, &GameServer::onDropped, ksocket});
  socket->closed.add({this, &GameServer::onClosed, ksocket});
  return socket;
}

void GameServer::connectInfo(const Callback<void()>& functionAccepted) {
  Message msg = gameServer_cpp::makeInitialize(Ksocket::Info, m_idConnectionLinking, toString(Ksocket::Info));
  if (m_socketInfo) m_socketInfo->quit();  // the attempt before this one
  m_socketInfo = connect(Ksocket::Info, msg, functionAccepted);
}

void GameServer::connectTown(const Roomrequest& roomrequest, const Callback<void()>& functionAccepted) {
  Message msg = gameServer_cpp::makeInitialize(Ksocket::Town, m_idConnectionLinking, roomrequest.urlPlace);
  roomrequest.addToMessage(msg);
  m_urlPlaceInitial = roomrequest.urlPlace;
  if (m_socketTown) m_socketTown->quit();
  m_socketTown = connect(Ksocket::Town, msg, functionAccepted);
}

void GameServer::onAccepted(const Ksocket& ksocket, const KeptCallback<void()>& functionAccepted) {
  if (ksocket == Ksocket::Town) {
    m_sreqTown->setSocket(m_socketTown);
    HelperErrorMessage::stateGameServer = HelperErrorMessage::kConnectedToGameServer;
  }
  // Requests that were made during a switch wait until the player has arrived.
  if (ksocket == (fSwitching() ? Ksocket::Town : Ksocket::Info)) m_sreqInfo->setSocket(m_socketInfo);
  functionAccepted.callback()();
}

void GameServer::onReceived(const Ksocket& ksocket, const Message& msg) {
  runReporting([&] { sreqs(ksocket).receivedMessage(msg); });
  m_serverPushDispatch.processMessage(msg, ksocket);
}

void GameServer::onDropped(const Ksocket& ksocket, const Message& msgStart) {
  sreqs(ksocket).receivedMessage(msgStart, false);
}

void GameServer::onClosed(const Ksocket& ksocket) {
  // During a switch, the old server may close the connection first. Its missing answers never come.
  if (m_fLeaving) return sreqs(ksocket).setSocket(nullptr);
  const SocketClient& socket = ksocket == Ksocket::Info ? *m_socketInfo : *m_socketTown;
  if (!socket.fConnected()) {
    m_timeoutSwitch ? m_timeoutSwitch->forceError() : m_functionFailureToConnect();
    return;
  }
  m_functionUnexpectedDisconnect();
  endTimeout();
  if (std::exchange(m_fToldOfEnd, true)) return;
  using E = HelperErrorMessage;
  std::string stTitle = core::textOr("qy.error.disconnected.title", E::stUnexpectedDisconnect);
  if (socket.fGaveWay()) {
    HelperSystemDialog::createAndShowError(
        core::textOr(
            "qy.error.elsewhere",
            "You have signed in to this account somewhere else, so the game has ended here. Your Coins are safe."),
        stTitle);
  } else if (!socket.fAccepted() && !fSwitching()) {
    HelperSystemDialog::createAndShowError(
        text(core::textOr("qy.error.refused", "Your connection was refused by the server."), " ",
             E::genReloadMessage()),
        core::textOr("qy.error.refused.title", E::stRefusedConnection), nullptr, E::kErrorRefusedGameServerConnection);
  } else {
    HelperSystemDialog::createAndShowError(
        text(core::textOr("qy.error.disconnected", "Your game has been disconnected."), " ", E::genReloadMessage()),
        stTitle, nullptr, E::kDisconnectedFromGameServer);
  }
}

void GameServer::quitSockets() {
  m_sreqInfo->setSocket(nullptr);
  m_sreqTown->setSocket(nullptr);
  m_urlPlaceInitial.clear();
  for (Ref<SocketClient>* socket : {&m_socketInfo, &m_socketTown}) {
    if (*socket) std::exchange(*socket, nullptr)->quit();
  }
}

void GameServer::disconnect() {
  endTimeout();
  m_rgserverswitch.clear();
  m_fLeaving = false;
  m_fToldOfEnd = true;
  quitSockets();
}

// Requests

MsghandlerSreq& GameServer::sreqs(Ksocket ksocket) {
  return ksocket == Ksocket::Info ? *m_sreqInfo : *m_sreqTown;
}

bool GameServer::fPendingIncomingServerReply() const {
  return m_sreqInfo->fPendingIncomingServerReply() || m_sreqTown->fPendingIncomingServerReply() ||
         !m_rgsreqNext.empty() || fSwitching();
}

void GameServer::send(Sreq* sreq) {
  m_rgsreqNext.push_back(sreq);
  sendNext();
}

void GameServer::sendNext() {
  while (!m_rgsreqNext.empty()) {
    if (m_sreqtrack && (m_sreqInfo->fWaitsForAnswer() || m_sreqTown->fWaitsForAnswer())) return;
    Ref<Sreq> sreq = std::move(m_rgsreqNext.front());
    m_rgsreqNext.pop_front();
    if (m_sreqtrack) m_sreqtrack->addSreq(sreq);
    sreqs(sreq->ksocket()).send(sreq);
  }
}

void GameServer::onAnswered(Sreq* sreq) {
  if (m_sreqtrack) m_sreqtrack->notifyReceived(sreq);
  sendNext();
}

void GameServer::setSreqtrack(Ref<Sreqtrack> sreqtrack) {
  m_sreqtrack = std::move(sreqtrack);
  sendNext();
}

// Switching to another server

void GameServer::switchServer(const Serverdesc& serverdesc, const Roomrequest& roomrequest,
                              const Callback<void()>& functionComplete) {
  roomrequest.check();
  m_rgserverswitch.push_back({serverdesc, roomrequest, functionComplete});
  if (m_rgserverswitch.size() == 1) startSwitch();
}

void GameServer::startSwitch() {
  m_fLeaving = true;
  m_timeoutSwitch = HelperTimeoutError::showErrorUponTimeout(gameServer_cpp::secondsForSwitch, {}, nullptr,
                                                             {this, &GameServer::composeSwitchError});
  m_sreqInfo->emptyQueue(nullptr, {this, &GameServer::leaveServer});
}

void GameServer::leaveServer() {
  m_fLeaving = false;
  if (!fSwitching() || m_fToldOfEnd) return;
  quitSockets();
  const Serverdesc& serverdesc = m_rgserverswitch.front().serverdesc;
  URLs::updateGameServer(serverdesc.urlHost, serverdesc.port);
  connectInfo({this, &GameServer::onSwitchInfoAccepted});
}

void GameServer::onSwitchInfoAccepted() {
  connectTown(m_rgserverswitch.front().roomrequest, {this, &GameServer::onSwitchTownAccepted});
}

void GameServer::onSwitchTownAccepted() {
  endTimeout();
  serverSwitched.fire(m_rgserverswitch.front().serverdesc.serverid);
  if (fSwitching()) runReporting([&] { m_rgserverswitch.front().functionComplete.callOnce(); });
  if (fSwitching()) m_rgserverswitch.pop_front();  // empty if the player has signed out meanwhile
  if (fSwitching()) startSwitch();
}

std::string GameServer::composeSwitchError() const {
  std::string stError;
  if (!m_socketInfo || !m_socketInfo->fAccepted()) stError += "- Could not connect to info socket\n";
  if (!m_socketTown || !m_socketTown->fAccepted()) stError += "- Could not connect to town socket\n";
  return stError;
}

void GameServer::endTimeout() {
  cancelAndClear(m_timeoutSwitch);
}

}  // namespace server
