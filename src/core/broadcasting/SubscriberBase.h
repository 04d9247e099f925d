#pragma once

#include "core/broadcasting/Subscriptions.h"
#include "core/object_cleanup/Autoclean.h"

namespace core {

// The base of objects that belong to somebody and listen to others. When it is disposed, what it owns goes first, then
// all its subscriptions.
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

// The same for objects that publish properties of their own. Their listeners hear of them until the very end.
class SubscriberAndBroadcastBase : public SubscriberBase, public BroadcastBase {
 protected:
  explicit SubscriberAndBroadcastBase(Autocleaner* autocleanerParent);
  ~SubscriberAndBroadcastBase() override;
  void onDispose() override;
};

}  // namespace core
