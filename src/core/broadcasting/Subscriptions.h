#pragma once

#include "core/broadcasting/Broadcast.h"
#include "core/broadcasting/Mvector.h"
#include "core/broadcasting/Triggers.h"

namespace core {

// A kind of pushed server message: its number, and the function that reads a message's body and calls a listener. So
// this floor needs to know neither the protocol's numbers nor its messages.
struct PushType {
  int32_t msgtag;
  void (*deliver)(const CallbackBase& functionListener, const void* messageBody);
};

// Hands pushed messages to subscribers. The push dispatcher of the game server is installed here at start-up.
class ServerSubscriber {
 public:
  virtual void subscribe(const PushType& pushType, const Object* objectOwner, const CallbackBase& functionListener) = 0;
  virtual void unsubscribeMsgtag(int32_t msgtag, const CallbackBase& functionListener) = 0;
  virtual void unsubscribeOwner(const Object* objectOwner) = 0;

 protected:
  ~ServerSubscriber() = default;
};

// All subscriptions of one object. They are registered with other objects under its name, and can be ended all at once.
// Neither side keeps the other alive, and either may end first.
//
// Objects that listen inherit this class (`SubscriberBase`, views), so that they can call `subscribe(…)`.
class Subscriptions {
 public:
  explicit Subscriptions(const Object* objectOwner) : m_objectOwner(objectOwner) {}
  ~Subscriptions() { unsubscribeAll(); }
  Subscriptions(const Subscriptions&) = delete;
  Subscriptions& operator=(const Subscriptions&) = delete;

  static void serversubscriber_(ServerSubscriber* serversubscriber);

  void subscribe(Broadcast* broadcast, Prop prop, const Listeners::Plain& functionListener, bool fFireListener = false);
  void subscribeDetailed(Broadcast* broadcast, Prop prop, const Listeners::Detailed& functionListener);
  void unsubscribe(Broadcast* broadcast, Prop prop, const CallbackBase& functionListener);
  void subscribeGlobal(Broadcast* broadcast, const Listeners::Plain& functionListener, bool fFireListener = false);
  void subscribeGlobalDetailed(Broadcast* broadcast, const Listeners::DetailedGlobal& functionListener);
  void unsubscribeGlobal(Broadcast* broadcast, const CallbackBase& functionListener);
  void unsubscribeBroadcast(Broadcast* broadcast);

  void subscribeVector(Mvector* mvector, const Mvector::Plain& functionListener, bool fFireListener = false);
  template <class T>
  void subscribeVectorDetailed(MvectorOf_RO<T>* mvector, const typename MvectorOf_RO<T>::Detailed& functionListener,
                               bool fFireListener = false) {
    track(mvector);
    mvector->subscribeDetailed(m_objectOwner, functionListener, fFireListener);
  }
  void unsubscribeVector(Mvector* mvector, const CallbackBase& functionListener);

  void subscribeTrig(Triggering* triggering, Trig trig, const Triggers::Listener& functionListener,
                     bool fFireListener = false);
  void unsubscribeTrig(Triggering* triggering, Trig trig, const CallbackBase& functionListener);

  // A push class names its message type in a static `msgtag` and is made from a `Push::Body`:
  //   subscribeServerpush<ServerpushLevelUp>({this, &MavLevel::onLevelUp});
  template <class Push>
  void subscribeServerpush(const Callback<void(const Push&)>& functionListener) {
    subscribeServerpush({int32_t(Push::msgtag), &deliverPush<Push>}, functionListener);
  }
  void unsubscribeServerpush(int32_t msgtag, const CallbackBase& functionListener);

  // Ends every subscription. The owner calls this when it is disposed.
  void unsubscribeAll();
  // Called by a publisher when it ends.
  void untrack(Publisher* publisher);

 private:
  template <class Push>
  static void deliverPush(const CallbackBase& functionListener, const void* messageBody) {
    const Push push{*static_cast<const typename Push::Body*>(messageBody)};
    static_cast<const Callback<void(const Push&)>&>(functionListener)(push);
  }
  void subscribeServerpush(const PushType& pushType, const CallbackBase& functionListener);
  void track(Publisher* publisher);
  void forgetIfUnused(Publisher* publisher);

  const Object* m_objectOwner;
  PointerSet m_setpublisher;
  bool m_fServerpushSubscription = false;
};

}  // namespace core
