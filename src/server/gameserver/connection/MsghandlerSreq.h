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

// The requests of one of the two connections, and which answer belongs to which. It outlives the connection itself:
// when the client moves to another server, a new one takes its place.
//
// The server answers in the order in which it was asked, so the oldest waiting request gets the answer. Nothing in an
// answer names its request; only its type can show that the server left one out or sent one too many. The answer then
// belongs to the oldest request of its type, and those before it get none; if none of that type waits, it is nobody's.
// So both sides are in step again at once, instead of every later answer meeting the wrong request.
//
// No wait is endless. Since an answer is only missed when a later one comes, something harmless is asked after 15
// seconds. After 30 the connection counts as silent, and after 60 the request ends without an answer; it keeps its
// place, so that an answer that comes after all is not taken for another's.
class MsghandlerSreq : public virtual Object {
 public:
  explicit MsghandlerSreq(Ksocket ksocket) : m_ksocket(ksocket) {}

  void send(Sreq* sreq);
  // Takes every message of the connection, and leaves alone what answers no request. One that isn't whole ends its
  // request without an answer.
  void receivedMessage(const Message& msg, bool fWhole = true);
  // A request has left the queue, with an answer or without.
  Event<Sreq*> answered;

  Ksilence ksilence() const { return m_ksilence; }
  Event<> silenceChanged;

  bool fWaitsForAnswer() const { return !m_rgsreq.empty(); }
  bool fPendingIncomingServerReply() const { return fWaitsForAnswer() || !m_rgsreqHeld.empty(); }

  // Sends nothing more, and calls back once no answer is awaited, on the next frame at the earliest. Requests made from
  // now on wait on the Info connection. On the Town connection they are dropped, since the player leaves
  // the room that they are about; only the one that asks for another room goes out, and ends this. What is still
  // unanswered after ten seconds never will be.
  Ref<Cancellable> emptyQueue(Autocleaner* autocleaner, const Callback<void()>& functionComplete);
  // Sends again, first of all what was held.
  void resume();

  // The connection that requests go out on from now on. Without one none do.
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
  void updateSilence();

  const Ksocket m_ksocket;
  Ref<SocketClient> m_socket;
  bool m_fPaused = true;
  std::deque<Ref<Sreq>> m_rgsreq;  // waiting for their answers, the oldest first
  std::vector<Ref<Sreq>> m_rgsreqHeld;
  std::vector<Ref<CancellableCallback<>>> m_rgcallback;
  Ref<Delayer> m_delayerTimeout;
  Timer m_timerWatch{nullptr};
  Ksilence m_ksilence = Ksilence::None;
};

}  // namespace server
