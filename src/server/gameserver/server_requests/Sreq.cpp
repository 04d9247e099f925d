#include "server/gameserver/server_requests/Sreq.h"

#include "base/Error.h"
#include "core/debugging/Output.h"
#include "server/gameserver/connection/GameServer.h"
#include "server/gameserver/messages/Kserror.h"
#include "server/gameserver/messages/MayBook.h"
#include "server/gameserver/messages/Tag.h"
#include "server/server_objects/currency/Ledger.h"

namespace server {

Ref<Sreq> Sreq::send(Message& msg, Ksocket ksocket, Autocleaner* autocleaner, Read read,
                     const CallbackBase& functionCallback, const Callback<void()>& functionNoAnswer) {
  if (!msg) throw Error("Cannot send the same Sreq more than once");
  Ref<Sreq> sreq = make<Sreq>(std::exchange(msg, {}), ksocket);
  if (read) {
    sreq->m_read = read;
    sreq->m_functionCallback = functionCallback;
    sreq->m_receiver = functionCallback.receiver();
    sreq->m_functionNoAnswer = functionNoAnswer;
    sreq->joinOwner(autocleaner);
  }
  GameServer::instance().send(sreq);
  return sreq;
}

std::string Sreq::toString() const {
  return text("[Message: ", m_msg.toString(), "MsgTag: ", server::toString(msgtag()), "]");
}

void Sreq::receive(const MessageBody& msgbody) {
  m_fReceived = bool(msgbody);
  leaveOwner();
  if (msgbody && !fCancelled()) {
    Guard::run(this, "Exception building Sretval: ", [&] { m_read(*this, {msgbody, m_msg}); });
  }
  endFollowing(msgbody);
  if (fCancelled()) return;
  if (!m_fRead) Guard::run(this, stCallbackError(), [&] { m_functionNoAnswer.callOnce(); });
  dispose();
}

void Sreq::follow() {
  Ledger* ledger = fMayBook(msgtag()) ? Ledger::current() : nullptr;
  if ((m_fFollowed = ledger)) ledger->beginWait();
}

// An answer that nobody has read counts as lost, since its screen has closed.
void Sreq::endFollowing(const MessageBody& msgbody) {
  Ledger* ledger = std::exchange(m_fFollowed, false) ? Ledger::current() : nullptr;
  if (!ledger) return;
  bool fShort = msgbody && msgbody.getInteger(Tag::kTagStatus, 0) == getCode(Kserror::InsufficientMoney);
  if (fShort) ledger->askAtRest();
  ledger->endWait(!m_fRead);
}

void Sreq::callBack(Call call, const void* sretval) {
  m_fRead = true;
  if (m_functionCallback) Guard::run(this, stCallbackError(), [&] { call(m_functionCallback, sretval); });
}

std::string Sreq::stCallbackError() const {
  return text("Exception performing callback for MsgTag: ", toDebugString(msgtag()), " error: ");
}

void Sreq::onDispose() {
  m_functionCallback = {};
  m_receiver = nullptr;
  m_functionNoAnswer = nullptr;
  CancellableForAutoclean::onDispose();
}

}  // namespace server
