#include "server/gameserver/server_push/ServerPushDispatch.h"

#include "core/debugging/Output.h"
#include "server/gameserver/messages/Message.h"
#include "server/gameserver/server_push/Serverpush.h"

namespace server {

namespace serverPushDispatch_cpp {

template <class T, class Condition>
void removeIf(VectorIterateModify<T>& rgvalue, Condition condition) {
  for (int32_t i = rgvalue.length() - 1; i >= 0; --i) {
    if (condition(rgvalue[i])) rgvalue.removeAt(i);
  }
}

}  // namespace serverPushDispatch_cpp

void ServerPushDispatch::processMessage(const Message& msg, Ksocket ksocket) {
  auto found = m_mp_msgtag_rgsubscription.find(msg.getTagValue());
  if (found == m_mp_msgtag_rgsubscription.end()) return;
  const IServerpush serverpush(msg, ksocket);
  VectorIterateModify<Subscription>::Iterator walk(found->second);
  while (walk.fHasNext()) {
    Subscription subscription = walk.nextValue();
    Guard::run("ServerPushDispatch", "Error calling listener: ", [&] {
      subscription.pushType.deliver(subscription.functionListener, &serverpush);
    });
  }
}

void ServerPushDispatch::subscribe(const PushType& pushType, const Object* objectOwner,
                                   const CallbackBase& functionListener) {
  VectorIterateModify<Subscription>& rgsubscription = m_mp_msgtag_rgsubscription[pushType.msgtag];
  for (int32_t i = 0; i < rgsubscription.length(); ++i) {
    if (rgsubscription[i].functionListener != functionListener) continue;
    if (rgsubscription[i].objectOwner != objectOwner) {
      Output::error("ServerPushDispatch", "Cannot have two listener functions with different owners");
    }
    return;
  }
  rgsubscription.push({objectOwner, pushType, functionListener});
}

void ServerPushDispatch::unsubscribeMsgtag(int32_t msgtag, const CallbackBase& functionListener) {
  serverPushDispatch_cpp::removeIf(m_mp_msgtag_rgsubscription[msgtag], [&](const Subscription& subscription) {
    return subscription.functionListener == functionListener;
  });
}

void ServerPushDispatch::unsubscribeOwner(const Object* objectOwner) {
  for (auto& [msgtag, rgsubscription] : m_mp_msgtag_rgsubscription) {
    serverPushDispatch_cpp::removeIf(
        rgsubscription, [&](const Subscription& subscription) { return subscription.objectOwner == objectOwner; });
  }
}

}  // namespace server
