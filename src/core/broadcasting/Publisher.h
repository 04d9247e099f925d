#pragma once

#include "base/Callback.h"
#include "base/PointerSet.h"
#include "base/VectorIterateModify.h"

namespace core {

class Subscriptions;

// One listener: who owns it and what it calls. Registries know a listener by its callback and drop all of an owner's at
// once; they never keep the owner alive.
struct Subentry {
  const Object* objectOwner = nullptr;
  CallbackBase functionListener;
  int32_t id = 0;                  // of the property or trigger that it listens to
  bool fDetailedCallback = false;  // it is told what has changed
};

// What a subscription book may register with: an object's property listeners, its triggers, an observable vector.
// Either side may end first and tells the other.
class Publisher {
 public:
  Publisher(const Publisher&) = delete;
  Publisher& operator=(const Publisher&) = delete;

  void trackSubscriptions(Subscriptions* subscriptions) { m_setsubscriptions.add(subscriptions); }
  void untrackSubscriptions(Subscriptions* subscriptions) { m_setsubscriptions.remove(subscriptions); }

  // Removes every listener of that owner and says how many there were.
  int32_t removeOwner(const Object* objectOwner);
  bool fHasOwner(const Object* objectOwner) const;

 protected:
  Publisher() = default;
  ~Publisher();

  // Finds this listener for this id, or refuses it: it belongs to one owner and is of one kind. -1 when it is new.
  // Listeners whose objects are gone leave on this occasion.
  int32_t indexOfEntry(const Subentry& entry, const char* stWrongKind);
  // Removes the first entry with that id and listener.
  bool removeListener(int32_t id, const CallbackBase& functionListener);
  void dropListeners();
  void forgetSubscriptions();

  using Entries = VectorIterateModify<Subentry>;
  Entries m_rgsubentry;

  // Called after entries have left.
  virtual void entriesRemoved() {}

 private:
  PointerSet m_setsubscriptions;
};

}  // namespace core
