/*
 * Registers listeners with publishers under one owner and remembers those publishers, so that
 * everything can be ended at once. Subscribing first tracks the publisher and then adds the entry;
 * unsubscribing removes the entry and forgets the publisher once it has no listener of this owner
 * left. Pushed server messages go through one installed `ServerSubscriber` instead, and a flag
 * remembers that it was used.
 */
#include "core/broadcasting/Subscriptions.h"

namespace core {

namespace subscriptions_cpp {

// Not owned here, and null until one is installed.
ServerSubscriber* serversubscriber = nullptr;

ServerSubscriber& requireServersubscriber() {
  if (!serversubscriber) throw Error("No push subscriber has been installed yet");
  return *serversubscriber;
}

}  // namespace subscriptions_cpp

void Subscriptions::serversubscriber_(ServerSubscriber* serversubscriber) {
  subscriptions_cpp::serversubscriber = serversubscriber;
}

void Subscriptions::track(Publisher* publisher) {
  // The set holds a publisher once, however many listeners it has, and the publisher is told only
  // when it is new.
  if (m_setpublisher.add(publisher)) publisher->trackSubscriptions(this);
}

void Subscriptions::untrack(Publisher* publisher) {
  if (m_setpublisher.remove(publisher)) publisher->untrackSubscriptions(this);
}

void Subscriptions::forgetIfUnused(Publisher* publisher) {
  if (!publisher->fHasOwner(m_objectOwner)) untrack(publisher);
}

void Subscriptions::subscribe(Broadcast* broadcast, Prop prop, const Listeners::Plain& functionListener,
                              bool fFireListener) {
  track(&broadcast->listeners());
  broadcast->listeners().add(prop, m_objectOwner, functionListener, fFireListener);
}

void Subscriptions::subscribeDetailed(Broadcast* broadcast, Prop prop, const Listeners::Detailed& functionListener) {
  track(&broadcast->listeners());
  broadcast->listeners().addDetailed(prop, m_objectOwner, functionListener);
}

void Subscriptions::unsubscribe(Broadcast* broadcast, Prop prop, const CallbackBase& functionListener) {
  Ref<Object> alive = broadcast;  // the listener may hold the last reference to it
  broadcast->listeners().remove(prop, functionListener);
  // Still needs `alive`, because the listeners are reached through the broadcast.
  forgetIfUnused(&broadcast->listeners());
}

void Subscriptions::subscribeGlobal(Broadcast* broadcast, const Listeners::Plain& functionListener,
                                    bool fFireListener) {
  subscribe(broadcast, propGlobal, functionListener, fFireListener);
}

void Subscriptions::subscribeGlobalDetailed(Broadcast* broadcast, const Listeners::DetailedGlobal& functionListener) {
  track(&broadcast->listeners());
  broadcast->listeners().addGlobalDetailed(m_objectOwner, functionListener);
}

void Subscriptions::unsubscribeGlobal(Broadcast* broadcast, const CallbackBase& functionListener) {
  unsubscribe(broadcast, propGlobal, functionListener);
}

void Subscriptions::unsubscribeBroadcast(Broadcast* broadcast) {
  Ref<Object> alive = broadcast;
  broadcast->listeners().removeOwner(m_objectOwner);
  untrack(&broadcast->listeners());
}

void Subscriptions::subscribeVector(Mvector* mvector, const Mvector::Plain& functionListener, bool fFireListener) {
  track(mvector);
  mvector->subscribe(m_objectOwner, functionListener, fFireListener);
}

void Subscriptions::unsubscribeVector(Mvector* mvector, const CallbackBase& functionListener) {
  Ref<Object> alive = mvector;
  mvector->unsubscribe(functionListener);
  forgetIfUnused(mvector);
}

void Subscriptions::subscribeTrig(Triggering* triggering, Trig trig, const Triggers::Listener& functionListener,
                                  bool fFireListener) {
  // Tracked before adding, since `add` may call the listener at once, and a listener that
  // unsubscribes there must find the publisher in the set to forget it.
  track(&triggering->triggers());
  triggering->triggers().add(trig, m_objectOwner, functionListener, fFireListener);
}

void Subscriptions::unsubscribeTrig(Triggering* triggering, Trig trig, const CallbackBase& functionListener) {
  Ref<Object> alive = triggering;
  triggering->triggers().remove(trig, functionListener);
  forgetIfUnused(&triggering->triggers());
}

void Subscriptions::subscribeServerpush(const PushType& pushType, const CallbackBase& functionListener) {
  subscriptions_cpp::requireServersubscriber().subscribe(pushType, m_objectOwner, functionListener);
  m_fServerpushSubscription = true;
}

void Subscriptions::unsubscribeServerpush(int32_t msgtag, const CallbackBase& functionListener) {
  // The flag stays set, since listeners for other messages may remain.
  subscriptions_cpp::requireServersubscriber().unsubscribeMsgtag(msgtag, functionListener);
}

void Subscriptions::unsubscribeAll() {
  // Takes any publisher anew each time, as the set changes during the loop.
  while (!m_setpublisher.fEmpty()) {
    Publisher* publisher = static_cast<Publisher*>(m_setpublisher.any());
    publisher->removeOwner(m_objectOwner);
    // Freeing the entries may have ended the publisher, whose destructor then untracked itself.
    // The pointer is no longer in the set in that case, and `untrack` does not follow it.
    untrack(publisher);
  }
  // Tests the pointer rather than requiring it, because the destructor comes through here and must
  // not throw.
  if (m_fServerpushSubscription && subscriptions_cpp::serversubscriber) {
    subscriptions_cpp::serversubscriber->unsubscribeOwner(m_objectOwner);
  }
  m_fServerpushSubscription = false;
}

}  // namespace core
