#pragma once

#include "core/broadcasting/Subscriptions.h"
#include "core/object_cleanup/Autoclean.h"

namespace core {

// The base of objects that have an owner and subscribe to others. When such an object is disposed, it first disposes
// what it owns, and then ends all its subscriptions.
class SubscriberBase : public virtual Object, public Autocleaner, protected Subscriptions {
 public:
  Autoclean& autoclean() final { return m_autoclean; }

 protected:
  explicit SubscriberBase(Autocleaner* autocleanerParent);
  ~SubscriberBase() override;
  void onDispose() override;

 private:
  Autoclean m_autoclean;
};

// The same for objects that have properties of their own. Their listeners are told of changes until the very end.
class SubscriberAndBroadcastBase : public SubscriberBase, public BroadcastBase {
 protected:
  explicit SubscriberAndBroadcastBase(Autocleaner* autocleanerParent);
  ~SubscriberAndBroadcastBase() override;
  void onDispose() override;
};

}  // namespace core
