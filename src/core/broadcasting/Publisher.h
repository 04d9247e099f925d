#pragma once

#include "base/Callback.h"
#include "base/PointerSet.h"
#include "base/VectorIterateModify.h"

namespace core {

class Subscriptions;

// One listener: who owns it and what it calls. Registries identify a listener by its callback, and can drop all
// listeners of an owner at once. They never keep the owner alive.
struct Subentry {
  const Object* objectOwner = nullptr;
  CallbackBase functionListener;
  int32_t id = 0;                  // the property or trigger that it listens to
  bool fDetailedCallback = false;  // whether it gets the old and the new value
};

// The base of what can be subscribed to: an object's property listeners, its triggers, an observable vector. Publisher
// and subscriber may end in either order, and tell each other.
class Publisher {
 public:
  Publisher(const Publisher&) = delete;
  Publisher& operator=(const Publisher&) = delete;

  void trackSubscriptions(Subscriptions* subscriptions) { m_setsubscriptions.add(subscriptions); }
  void untrackSubscriptions(Subscriptions* subscriptions) { m_setsubscriptions.remove(subscriptions); }

  // Removes all listeners of that owner, and returns how many there were.
  int32_t removeOwner(const Object* objectOwner);
  bool fHasOwner(const Object* objectOwner) const;

 protected:
  Publisher() = default;
  ~Publisher();

  // The index of this listener with this id, or -1 when it is new. Throws if it belongs to another owner, or is
  // detailed in one case and not in the other. Listeners whose objects are gone are dropped here.
  int32_t indexOfEntry(const Subentry& entry, const char* stWrongKind);
  // Removes the first entry with that id and listener.
  bool removeListener(int32_t id, const CallbackBase& functionListener);
  void dropListeners();
  void forgetSubscriptions();

  using Entries = VectorIterateModify<Subentry>;
  Entries m_rgsubentry;

  // Called after listeners were removed.
  virtual void entriesRemoved() {}

 private:
  PointerSet m_setsubscriptions;
};

}  // namespace core
