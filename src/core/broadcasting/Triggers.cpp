/*
 * Keeps the listeners for all events of one object in a single list and picks them by id when an
 * event fires. Ids are checked to be negative on adding, removing and firing, even if nobody
 * listens.
 */
#include "core/broadcasting/Triggers.h"

#include "core/broadcasting/EachEntry.h"

namespace core {

namespace triggers_cpp {
void check(Trig trig) {
  if (int32_t(trig) >= 0)
    throw Error("Trigger is out of range.  Most likely a non-trigger has been passed in by mistake.");
}
}  // namespace triggers_cpp

Triggering::Triggering() : m_triggers(this) {}
Triggering::~Triggering() = default;

void Triggers::fire(Trig trig) {
  triggers_cpp::check(trig);
  if (m_rgsubentry.fEmpty()) return;
  // A listener may drop the last reference to the object, which holds this registry.
  Ref<Object> alive = m_triggering;
  // No further listener is called once one has disposed the registry.
  eachEntry(m_rgsubentry, m_triggering, "Error firing trigger: ", [&](const Subentry& entry) {
    // The cast holds because `add` accepts only a `Listener`.
    if (entry.id == int32_t(trig)) static_cast<const Listener&>(entry.functionListener)(m_triggering);
  });
}

void Triggers::add(Trig trig, const Object* objectOwner, const Listener& functionListener, bool fFireListener) {
  triggers_cpp::check(trig);
  Subentry entry{objectOwner, functionListener, int32_t(trig), false};
  if (indexOfEntry(entry, "") >= 0) return;
  m_rgsubentry.push(std::move(entry));
  // Called after the entry is stored, so that the listener can already remove itself.
  if (fFireListener) functionListener(m_triggering);
}

bool Triggers::remove(Trig trig, const CallbackBase& functionListener) {
  triggers_cpp::check(trig);
  return removeListener(int32_t(trig), functionListener);
}

bool Triggers::fHasTrigListener(Trig trig) const {
  for (int32_t i = 0; i < m_rgsubentry.length(); ++i) {
    if (m_rgsubentry[i].id == int32_t(trig)) return true;
  }
  return false;
}

void Triggers::dispose() {
  forgetSubscriptions();
  dropListeners();
}

}  // namespace core
