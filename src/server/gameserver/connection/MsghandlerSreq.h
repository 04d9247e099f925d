#pragma once

#include <deque>
#include <vector>

#include "core/helpers/Delayer.h"
#include "server/gameserver/connection/SocketClient.h"
#include "server/gameserver/server_requests/Sreq.h"

namespace server {

enum class Ksilence {
  None,
  // An answer is overdue, but nobody waits for it.
  Unheeded,
  KeepsWaiting,
};

// Matches answers to the requests of one of the two connections. It outlives the connection itself, which is replaced
// when the client moves to another server.
//
// The server answers in the order of the requests, so an answer belongs to the oldest one. Answers don't name their
// requests, but their type can show that the server has skipped one or sent one too many. Then the answer goes to the
// oldest request of its type, and those before it get none; if there is none, the answer is dropped. So a single fault
// doesn't assign all later answers to the wrong requests.
//
// Every request has a timeout. A missing answer is noticed only when a later one comes, so after 15 seconds a harmless
// request is sent. After 30 seconds the connection counts as silent, and after 60 the request ends without an answer.
// It stays in the queue, so that a late answer isn't taken for another's.
//
// A move at a table is answered by messages to all players, if at all. If the connection says nothing for 15 seconds
// after one, the harmless request is sent, too, and waited for.
class MsghandlerSreq : public virtual Object {
 public:
  explicit MsghandlerSreq(Ksocket ksocket) : m_ksocket(ksocket) {}

  void send(Sreq* sreq);
  // To be called with every message of the connection; those that aren't answers are ignored. If `fWhole` is false, the
  // message was damaged, and the request ends without an answer.
  void receivedMessage(const Message& msg, bool fWhole = true);
  // Fires when a request has left the queue, with or without an answer.
  Event<Sreq*> answered;

  Ksilence ksilence() const { return m_ksilence; }
  Event<> silenceChanged;

  bool fWaitsForAnswer() const { return !m_rgsreq.empty(); }
  bool fPendingIncomingServerReply() const { return fWaitsForAnswer() || !m_rgsreqHeld.empty(); }

  // Stops sending, and calls back once all requests are answered, in the next frame at the earliest. Unanswered ones
  // are given up after ten seconds. New requests are held on the Info connection. On the Town connection they are
  // dropped, since they are about the room that the player leaves; only the request for another room is sent, and ends
  // this.
  Ref<Cancellable> emptyQueue(Autocleaner* autocleaner, const Callback<void()>& functionComplete);
  // Sends again, beginning with the requests that were held.
  void resume();

  // Sets the connection for all further requests; without one, none are sent.
  void setSocket(Ref<SocketClient> socket);

 protected:
  void onDispose() override;

 private:
  int32_t sender() const;
  void finish(Sreq* sreq, const MessageBody& msgbody);
  void giveUp(std::size_t csreq);
  void onTimeout();
  void runCallbacks();
  void watch();
  void askWhetherHeard();
  void updateSilence();

  const Ksocket m_ksocket;
  Ref<SocketClient> m_socket;
  bool m_fPaused = true;
  std::deque<Ref<Sreq>> m_rgsreq;  // waiting for an answer, oldest first
  std::vector<Ref<Sreq>> m_rgsreqHeld;
  std::vector<Ref<CancellableCallback<>>> m_rgcallback;
  Ref<Delayer> m_delayerTimeout;
  Timer m_timerWatch{nullptr}, m_timerUnheard{nullptr};
  Ksilence m_ksilence = Ksilence::None;
};

}  // namespace server
