/*
 * Sets the order in which a subscribing object is taken apart when it is disposed.
 */
#include "core/broadcasting/SubscriberBase.h"

namespace core {

SubscriberBase::SubscriberBase(Autocleaner* autocleanerParent)
    : Subscriptions(this), m_autoclean(autocleanerParent, this) {}
SubscriberBase::~SubscriberBase() = default;

void SubscriberBase::onDispose() {
  m_autoclean.dispose(this);
  unsubscribeAll();
}

SubscriberAndBroadcastBase::SubscriberAndBroadcastBase(Autocleaner* autocleanerParent)
    : SubscriberBase(autocleanerParent) {}
SubscriberAndBroadcastBase::~SubscriberAndBroadcastBase() = default;

void SubscriberAndBroadcastBase::onDispose() {
  // Goes first, since disposing owned objects may still change properties, and the listeners
  // should hear of that before the broadcast part ends.
  SubscriberBase::onDispose();
  BroadcastBase::onDispose();
}

}  // namespace core
