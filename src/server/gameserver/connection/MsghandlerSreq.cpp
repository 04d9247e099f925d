/*
 * Keeps the requests of one connection in the order they were sent, and gives each incoming answer
 * to the one it belongs to. A request enters the queue in send() and leaves it through finish(),
 * either with the answer or with an empty body if it is given up. Callbacks may send further
 * requests or start a move, so the queue is brought up to date before any of them runs. One flag
 * stands both for a missing socket and for a queue that is being emptied.
 */
#include "server/gameserver/connection/MsghandlerSreq.h"

#include <algorithm>

#include "core/debugging/Output.h"
#include "server/gameserver/messages/MsgSource.h"
#include "server/gameserver/server_requests/SreqSystem.h"
#include "server/server_objects/currency/Ledger.h"

namespace server {

namespace msghandlerSreq_cpp {

// The first two are milliseconds. The seconds below are counted in ticks of the watch, so they
// hold only while `dtickWatch` is 1000.
constexpr int32_t dtickLongestWait = 10'000, dtickWatch = 1000;
constexpr int32_t secondsProbe = 15, secondsSilent = 30, secondsGiveUp = 60, secondsGiveUpWhenSilent = 10;

struct SreqProbeTown : SreqTown<MsgTag::kTagMessageGetSlots, Sretval> {};

// Whether somebody waits for the answer. A change of room doesn't count: it has a timeout and a message of its own.
bool fWatched(const Sreq& sreq) {
  return sreq.fAwaited() && sreq.msgtag() != MsgTag::kTagMessageChangeRoom;
}

}  // namespace msghandlerSreq_cpp

int32_t MsghandlerSreq::sender() const {
  return m_ksocket == Ksocket::Info ? MsgSource::kSourceSreqInfo : MsgSource::kSourceSreqTown;
}

void MsghandlerSreq::send(Sreq* sreq) {
  // Must come before the check of the pause, or the request that ends the pause would be dropped
  // by it.
  if (sreq->msgtag() == MsgTag::kTagMessageChangeRoom) resume();
  if (m_fPaused) {
    if (m_ksocket == Ksocket::Info) return m_rgsreqHeld.push_back(sreq);
    // The sender is told late, since most senders end with the room.
    auto tell = [](MsghandlerSreq* self, Sreq* dropped) {
      // If the handler has ended by then, the request is disposed without telling its sender.
      self->fDisposed() ? dropped->dispose() : dropped->receive({});
    };
    if (sreq->fAwaited()) Delayer::call(msghandlerSreq_cpp::dtickLongestWait, {this, tell, sreq});
    return;
  }
  // receivedMessage() recognizes answers by this same number.
  sreq->m_msg.setSender(sender());
  m_socket->sendMessage(sreq->m_msg);
  // Such a request must not enter the queue, where it would wait for an answer that never comes.
  // On Town it starts the 15-second timer instead, unless one is running already.
  if (!sreq->fExpectsResponseFromServer()) {
    if (m_ksocket == Ksocket::Town && !m_timerUnheard.fPending())
      m_timerUnheard.start(1000 * msghandlerSreq_cpp::secondsProbe, {this, &MsghandlerSreq::askWhetherHeard});
    return;
  }
  m_rgsreq.push_back(sreq);
  sreq->follow();
  if (!m_timerWatch.fPending()) m_timerWatch.start(msghandlerSreq_cpp::dtickWatch, {this, &MsghandlerSreq::watch});
}

void MsghandlerSreq::askWhetherHeard() {
  // The empty callback makes this request count as awaited, unlike the plain send() in watch(), so
  // lasting silence is reported as KeepsWaiting.
  if (!m_fPaused) msghandlerSreq_cpp::SreqProbeTown().send(nullptr, nullptr, [] {});
}

// Seconds are counted, not read from the clock: while the machine sleeps, no time passes.
void MsghandlerSreq::watch() {
  using namespace msghandlerSreq_cpp;
  // The timer isn't started again for an empty queue; the next send() does that.
  if (m_rgsreq.empty()) return;
  m_timerWatch.start(dtickWatch, {this, &MsghandlerSreq::watch});
  bool fProbe = false, fGivenUp = false;
  // Works on a copy, since a callback may send a request and so change the queue during the loop.
  for (const Ref<Sreq>& sreq : std::vector(m_rgsreq.begin(), m_rgsreq.end())) {
    int32_t seconds = ++sreq->m_secondsWaited;
    fProbe |= seconds == secondsProbe && fWatched(*sreq);
    // Once an older request has reached 60, later ones end after 10. With waits of 60, 12 and 9,
    // the first two end now and the third a second later.
    if (seconds >= (fGivenUp ? secondsGiveUpWhenSilent : secondsGiveUp)) runReporting([&] { sreq->receive({}); });
    fGivenUp |= seconds >= secondsGiveUp;
  }
  if (fProbe && !m_fPaused) m_ksocket == Ksocket::Info ? SreqGetSystemInfo().send() : SreqProbeTown().send();
  updateSilence();
}

// Once the player was told that he is kept waiting, that stays so until an answer comes, even if his request has been
// given up.
void MsghandlerSreq::updateSilence() {
  auto fOverdue = [](const Ref<Sreq>& sreq) { return sreq->m_secondsWaited >= msghandlerSreq_cpp::secondsSilent; };
  auto fKeptWaiting = [&](const Ref<Sreq>& sreq) { return fOverdue(sreq) && msghandlerSreq_cpp::fWatched(*sreq); };
  bool fTold = m_ksilence == Ksilence::KeepsWaiting;
  // The oldest request has waited longest, so if it isn't overdue, none is.
  Ksilence ksilence = m_rgsreq.empty() || !fOverdue(m_rgsreq.front())        ? Ksilence::None
                      : fTold || std::ranges::any_of(m_rgsreq, fKeptWaiting) ? Ksilence::KeepsWaiting
                                                                             : Ksilence::Unheeded;
  if (std::exchange(m_ksilence, ksilence) != ksilence) silenceChanged.fire();
}

void MsghandlerSreq::receivedMessage(const Message& msg, bool fWhole) {
  // Any message proves that the connection lives, so this comes before answers are sorted out.
  m_timerUnheard.cancel();
  // The server also sends notifications about items with the sender of the Info requests.
  if (msg.getSender() != sender() || msg.getTag() == MsgTag::kTagMessageItemNotification) return;
  if (m_rgsreq.empty()) {
    // An earlier answer has come twice, and somebody may have taken it for his own.
    if (Ledger* ledger = Ledger::current()) ledger->askAtRest();
    Output::error(this, "Received a message we weren't expecting as our queue is empty: ", msg.getTagValue());
    return;
  }
  auto fAsked = [&](const Ref<Sreq>& sreq) { return getValue(sreq->msgtag()) == msg.getTagValue(); };
  // For an answer 29 and a queue of 3, 29, 3 this finds the second request, and the first is given
  // up. If the type isn't found at all, the queue stays as it is.
  auto found = std::find_if(m_rgsreq.begin(), m_rgsreq.end(), fAsked);
  std::string stMismatch;
  if (found != m_rgsreq.begin()) {
    stMismatch = text("Tag mismatch between message received (", msg.getTagValue(), ") and message in our queue (",
                      getValue(m_rgsreq.front()->msgtag()), ")");
    if (found != m_rgsreq.end()) giveUp(std::size_t(found - m_rgsreq.begin()));
  }
  // Checked anew, because the callbacks of requests given up above may have changed the queue.
  if (!m_rgsreq.empty() && fAsked(m_rgsreq.front())) {
    Ref<Sreq> sreq = std::move(m_rgsreq.front());
    m_rgsreq.pop_front();
    finish(sreq, fWhole ? msg.getBody() : MessageBody());
  }
  // This comes last, since it may throw in developer debug mode.
  if (!stMismatch.empty()) Output::error(this, stMismatch);
}

// The request must have left the queue already, as the silence and the test for emptiness depend
// on what remains.
void MsghandlerSreq::finish(Sreq* sreq, const MessageBody& msgbody) {
  updateSilence();
  runReporting([&] { sreq->receive(msgbody); });
  answered.fire(sreq);
  if (m_rgsreq.empty() && !m_rgcallback.empty()) Delayer::nextFrame({this, &MsghandlerSreq::runCallbacks});
}

void MsghandlerSreq::giveUp(std::size_t csreq) {
  std::vector<Ref<Sreq>> rgsreqLost;
  // All are taken out before the first is told, so that requests sent by their callbacks aren't
  // counted among the lost. `csreq` must not exceed the size of the queue.
  for (; csreq > 0; --csreq) {
    rgsreqLost.push_back(std::move(m_rgsreq.front()));
    m_rgsreq.pop_front();
  }
  for (const Ref<Sreq>& sreq : rgsreqLost) finish(sreq, {});
}

Ref<Cancellable> MsghandlerSreq::emptyQueue(Autocleaner* autocleaner, const Callback<void()>& functionComplete) {
  // Later calls share the time limit of the first.
  if (!m_delayerTimeout) {
    m_delayerTimeout = Delayer::call(msghandlerSreq_cpp::dtickLongestWait, {this, &MsghandlerSreq::onTimeout});
  }
  m_fPaused = true;
  m_rgcallback.push_back(make<CancellableCallback<>>(autocleaner, functionComplete));
  if (m_rgsreq.empty()) Delayer::nextFrame({this, &MsghandlerSreq::runCallbacks});
  return m_rgcallback.back();
}

void MsghandlerSreq::onTimeout() {
  // Written first, because giving up the requests empties the queue.
  std::string stStuck = text("Could not empty ", toString(m_ksocket),
                             " message queue.  We have outgoing messages stuck with no response:\n");
  for (const Ref<Sreq>& sreq : m_rgsreq) stStuck += text("MsgTag = ", toDebugString(sreq->msgtag()), "\n");
  giveUp(m_rgsreq.size());
  runCallbacks();
  Output::error(this, stStuck);
}

void MsghandlerSreq::runCallbacks() {
  // A request may have been sent since this was scheduled; finish() then schedules it again.
  if (!m_rgsreq.empty()) return;
  cancelAndClear(m_delayerTimeout);
  while (!m_rgcallback.empty()) {
    Ref<CancellableCallback<>> callback = std::move(m_rgcallback.back());
    m_rgcallback.pop_back();
    callback->doCallback();
  }
}

void MsghandlerSreq::resume() {
  m_fPaused = !m_socket;
  if (m_fPaused) return;
  // The list is emptied first, since send() would add to it again if the pause returned.
  for (const Ref<Sreq>& sreq : std::exchange(m_rgsreqHeld, {})) send(sreq);
}

void MsghandlerSreq::setSocket(Ref<SocketClient> socket) {
  m_socket = std::move(socket);
  // Paused while the old requests are given up, so that what their callbacks send on Info is held
  // until resume() and goes out after what was held before.
  m_fPaused = true;
  giveUp(m_rgsreq.size());
  resume();
}

// Drops requests and callbacks without calling them.
void MsghandlerSreq::onDispose() {
  cancelAndClear(m_delayerTimeout);
  m_timerWatch.cancel();
  m_timerUnheard.cancel();
  m_rgcallback.clear();
  m_rgsreqHeld.clear();
  m_rgsreq.clear();
  m_socket = nullptr;
  Object::onDispose();
}

}  // namespace server
