#include "server/gameserver/server_requests/Sreq.h"

#include "base/Error.h"
#include "server/gameserver/connection/GameServer.h"

namespace server {

Sreq::Sreq(MsgTag msgtag, Ksocket ksocket, bool fExpectsResponse)
    : msg(Message::makeMessage(msgtag)), m_ksocket(ksocket), m_fExpectsResponse(fExpectsResponse) {}

std::string Sreq::toString() const {
  return text("[Message: ", msg.toString(), "MsgTag: ", server::toString(msgtag()), "]");
}

Ref<Sreq> Sreq::sendOnce(Autocleaner* autocleaner) {
  if (m_fSent) throw Error("Cannot send the same Sreq more than once");
  m_fSent = true;
  joinOwner(autocleaner);
  GameServer::instance().send(this);
  return this;
}

void Sreq::receive(const MessageBody& msgbody) {
  if (m_fReceived) throw Error("Sreq received same message more than once");
  m_fReceived = bool(msgbody);
  leaveOwner();
  if (fCancelled()) return;
  Guard::run(this, text("Exception performing callback for MsgTag: ", toDebugString(msgtag()), " error: "),
             [&] { msgbody ? answer(msgbody) : noAnswer(); });
  dispose();
}

}  // namespace server
