#pragma once

#include <deque>

#include "server/gameserver/connection/MsghandlerSreq.h"
#include "server/gameserver/connection/Roomrequest.h"
#include "server/gameserver/server_push/ServerPushDispatch.h"
#include "services/error_dialogs/HelperTimeoutError.h"

namespace server {

// Developers' tools that follow requests. While there is one, requests go out one at a time: each waits until the one
// before it has been answered.
class Sreqtrack : public virtual Object {
 public:
  virtual void addSreq(Sreq* sreq) = 0;
  virtual void notifyReceived(Sreq* sreq) = 0;
};

// The client's game server: its two connections, and the move to another one. The start-up makes it, before anybody
// asks the server anything, and opens the connections; it lives as long as the run. Requests find it by themselves
// (`Sreq`), pushes go to their subscribers (`Serverpush`).
//
// A connection is never opened again. When one ends the player is told so by a dialog, once.
class GameServer : public virtual Object {
 public:
  // Both are for the start-up, which has a dialog of its own: the first is called before the player is told.
  GameServer(const Callback<void()>& functionUnexpectedDisconnect = nullptr,
             const Callback<void()>& functionFailureToConnect = nullptr);

  // Throws before there is one.
  static GameServer& instance();
  static bool fExists();
  // For the start-up. To the server that `URLs` names, with the session of the sign-in; the callbacks tell that it has
  // let the client in. The Info connection comes first.
  void connectInfo(const Callback<void()>& functionAccepted);
  void connectTown(const Roomrequest& roomrequest, const Callback<void()>& functionAccepted);
  // Ends both without a dialog, for good.
  void disconnect();

  // Takes the player to a place on another server, one move after the other. Requests of the Info connection that are
  // made meanwhile go to the new server, and all subscriptions stay. Throws for a request that can't be made.
  void switchServer(const Serverdesc& serverdesc, const Roomrequest& roomrequest,
                    const Callback<void()>& functionComplete);
  // The player is on another server now; this is its id.
  Event<int32_t> serverSwitched;

  // Before the player leaves a room: see `MsghandlerSreq::emptyQueue`. Ends with the request for another room, or when
  // the player stays after all.
  Ref<Cancellable> emptyQueueForRoomSwitch(Autocleaner* autocleaner, const Callback<void()>& functionComplete) {
    return m_sreqTown->emptyQueue(autocleaner, functionComplete);
  }
  void stopEatingMessages() { m_sreqTown->resume(); }
  // The place that the Town connection was opened with: the player is there without asking for it. Empty without one.
  const std::string& urlPlaceInitial() const { return m_urlPlaceInitial; }
  // A request of either connection waits for its answer or to be sent, or the player is on his way to another server.
  bool fPendingIncomingServerReply() const;
  // A connection has ended, and the player has been told: nothing that fails from now on is news to him.
  bool fToldOfEnd() const { return m_fToldOfEnd; }
  // An answer of either connection is overdue; and somebody waits for it.
  bool fSilent() const { return std::max(m_sreqInfo->ksilence(), m_sreqTown->ksilence()) != Ksilence::None; }
  bool fKeptWaiting() const {
    return std::max(m_sreqInfo->ksilence(), m_sreqTown->ksilence()) == Ksilence::KeepsWaiting;
  }
  Event<> silenceChanged;

  void setSreqtrack(Ref<Sreqtrack> sreqtrack);
  void send(Sreq* sreq);

 protected:
  void onDispose() override;

 private:
  struct Serverswitch {
    Serverdesc serverdesc;
    Roomrequest roomrequest;
    KeptCallback<void()> functionComplete;
  };

  Ref<SocketClient> connect(Ksocket ksocket, const Message& msgInitialize, const Callback<void()>& functionAccepted);
  void onAccepted(const Ksocket& ksocket, const KeptCallback<void()>& functionAccepted);
  void onReceived(const Ksocket& ksocket, const Message& msg);
  void onDropped(const Ksocket& ksocket, const Message& msgStart);
  void onClosed(const Ksocket& ksocket);
  void quitSockets();

  MsghandlerSreq& sreqs(Ksocket ksocket);
  void onAnswered(Sreq* sreq);
  void sendNext();

  bool fSwitching() const { return !m_rgserverswitch.empty(); }
  void startSwitch();
  void leaveServer();
  void onSwitchInfoAccepted();
  void onSwitchTownAccepted();
  std::string composeSwitchError() const;
  void endTimeout();

  const Callback<void()> m_functionUnexpectedDisconnect, m_functionFailureToConnect;
  // The server knows by it that both connections are one client's.
  const Long m_idConnectionLinking;
  const Ref<MsghandlerSreq> m_sreqInfo = make<MsghandlerSreq>(Ksocket::Info);
  const Ref<MsghandlerSreq> m_sreqTown = make<MsghandlerSreq>(Ksocket::Town);
  ServerPushDispatch m_serverPushDispatch;
  Ref<SocketClient> m_socketInfo, m_socketTown;
  std::string m_urlPlaceInitial;
  std::deque<Serverswitch> m_rgserverswitch;  // the first one is under way
  Ref<CancelableTimeout> m_timeoutSwitch;
  std::deque<Ref<Sreq>> m_rgsreqNext;
  Ref<Sreqtrack> m_sreqtrack;
  bool m_fLeaving = false;  // a switch has begun, and the connections are still the old server's
  bool m_fToldOfEnd = false;
};

}  // namespace server
