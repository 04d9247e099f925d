/*
 * Delivers changes to the registered listeners one change at a time. A change that arrives during
 * a pause is merged into the stored ones, one that arrives while another is being told is queued,
 * and any other is told directly. After a direct change, the queue is worked off until it is
 * empty, including what listeners add meanwhile. Both waiting lists live in m_pending, which
 * exists only when needed, so code that may run after a listener has to test it again.
 */
#include "core/broadcasting/Listeners.h"

#include "core/broadcasting/Broadcast.h"
#include "core/broadcasting/EachEntry.h"

namespace core {

namespace listeners_cpp {

constexpr const char* kWhenCalling = "Error calling listeners: ";

}  // namespace listeners_cpp

Listeners::Listeners(Broadcast* broadcast) : m_broadcast(broadcast) {}

Listeners::~Listeners() {
  dispose();
}

// Marks the registry as busy with a change, and as free again even after an exception.
class Listeners::Dispatching {
 public:
  // A flag is enough, without a count: announce and fireGlobalRefresh don't start a dispatch while
  // it is set.
  explicit Dispatching(Listeners& listeners) : m_listeners(listeners) { m_listeners.m_fDispatching = true; }
  ~Dispatching() { m_listeners.m_fDispatching = false; }

 private:
  Listeners& m_listeners;
};

void Listeners::refuseProp() {
  throw Error("Prop is out of range.  Most likely a non-prop has been passed in by mistake.");
}

// The member is declared first, so the count already includes it and the first property gets -1.
Prop Listeners::propNext(const ModelMember& member) {
  declare(member);
  return Prop(-m_model->cprop());
}

// The caller must keep the observed object alive.
void Listeners::tell(Prop prop, const Value& valueOld, const Value& valueNew) {
  Dispatching dispatching(*this);
  eachEntry(m_rgsubentry, m_broadcast, listeners_cpp::kWhenCalling, [&](const Subentry& entry) {
    bool fGlobal = entry.id == int32_t(propGlobal);
    if (!fGlobal && entry.id != int32_t(prop)) return;
    if (!entry.fDetailedCallback) {
      static_cast<const Plain&>(entry.functionListener)();
    } else if (fGlobal) {
      static_cast<const DetailedGlobal&>(entry.functionListener)(m_broadcast, prop, valueOld, valueNew);
    } else {
      static_cast<const Detailed&>(entry.functionListener)(m_broadcast, valueOld, valueNew);
    }
  });
}

void Listeners::announce(Prop prop, const Value& valueOld, const Value& valueNew) {
  if (m_fDispatching || fPaused()) return announceLater(prop, valueOld, valueNew);
  if (m_rgsubentry.fEmpty()) return;
  // A listener may drop the last reference to the observed object, which owns this registry.
  Ref<Object> alive = m_broadcast;
  tell(prop, valueOld, valueNew);
  if (m_pending) tellQueued();
}

// A pause takes precedence over a running dispatch. Changes are stored during it even without
// listeners, since some may be added before it ends; the queue is filled only if somebody is there
// to hear it.
void Listeners::announceLater(Prop prop, const Value& valueOld, const Value& valueNew) {
  if (fPaused()) {
    store({prop, valueOld, valueNew});
  } else if (!m_rgsubentry.fEmpty()) {
    pending().rgpropchangeQueued.push_back({prop, valueOld, valueNew});
  }
}

void Listeners::tellQueued() {
  while (m_pending && !m_pending->rgpropchangeQueued.empty()) {
    // Taken out of the queue before telling, because a listener may append to the vector or
    // dispose the registry meanwhile.
    Propchange next = std::move(m_pending->rgpropchangeQueued.front());
    m_pending->rgpropchangeQueued.erase(m_pending->rgpropchangeQueued.begin());
    if (next.valueOld.value() == next.valueNew.value()) continue;
    if (fPaused()) {
      store(std::move(next));
    } else {
      tell(next.prop, next.valueOld.value(), next.valueNew.value());
    }
  }
}

// Calls the plain global listeners only, as there is no property or value to pass to the detailed
// ones. During a pause a marked entry is stored instead, and several refreshes merge into one.
void Listeners::fireGlobalRefresh() {
  if (fPaused()) return store({propGlobal, Value(), Value(), true});
  if (m_rgsubentry.fEmpty()) return;
  if (m_fDispatching) throw Error("A refresh is not supported while a change is being dispatched");
  Ref<Object> alive = m_broadcast;
  Dispatching dispatching(*this);
  eachEntry(m_rgsubentry, m_broadcast, listeners_cpp::kWhenCalling, [](const Subentry& entry) {
    if (entry.id == int32_t(propGlobal) && !entry.fDetailedCallback)
      static_cast<const Plain&>(entry.functionListener)();
  });
}

void Listeners::addEntry(Subentry entry) {
  check(Prop(entry.id));
  // A listener that is already registered isn't added a second time.
  if (indexOfEntry(entry, "fDetailedCallback mismatch for function") < 0) m_rgsubentry.push(std::move(entry));
}

void Listeners::add(Prop prop, const Object* objectOwner, const Plain& functionListener, bool fFireListener) {
  addEntry({objectOwner, functionListener, int32_t(prop), false});
  // This call happens even if the listener was registered before.
  if (fFireListener) functionListener();
}

void Listeners::addDetailed(Prop prop, const Object* objectOwner, const Detailed& functionListener) {
  addEntry({objectOwner, functionListener, int32_t(prop), true});
}

void Listeners::addGlobal(const Object* objectOwner, const Plain& functionListener, bool fFireListener) {
  add(propGlobal, objectOwner, functionListener, fFireListener);
}

void Listeners::addGlobalDetailed(const Object* objectOwner, const DetailedGlobal& functionListener) {
  addEntry({objectOwner, functionListener, int32_t(propGlobal), true});
}

bool Listeners::remove(Prop prop, const CallbackBase& functionListener) {
  check(prop);
  return removeListener(int32_t(prop), functionListener);
}

bool Listeners::removeGlobal(const CallbackBase& functionListener) {
  return remove(propGlobal, functionListener);
}

Listeners::Pending& Listeners::pending() {
  if (!m_pending) m_pending = std::make_unique<Pending>();
  return *m_pending;
}

// Keeps the old value of the first change and takes the new value of the latest: 4->1 followed by
// 1->2 becomes 4->2. Entries stay in the order in which the properties first changed. It must be
// called only while m_pending exists.
void Listeners::store(Propchange propchange) {
  for (Propchange& stored : m_pending->rgpropchangePaused) {
    if (stored.prop != propchange.prop || stored.fGlobalRefresh != propchange.fGlobalRefresh) continue;
    stored.valueNew = std::move(propchange.valueNew);
    return;
  }
  m_pending->rgpropchangePaused.push_back(std::move(propchange));
}

void Listeners::pauseDispatch() {
  // Only the outermost pause is refused during a dispatch; a nested one merely raises the count.
  if (!fPaused() && m_fDispatching) throw Error("Pausing is not supported while a change is being dispatched");
  ++pending().cpause;
}

void Listeners::resumeDispatch() {
  if (!fPaused()) throw Error("pauseDispatch/resumeDispatch mismatch");
  if (m_pending->cpause == 1 && m_fDispatching) {
    throw Error("Resuming is not supported while a change is being dispatched");
  }
  // Inner resumes only lower the count.
  if (--m_pending->cpause > 0) return;
  Ref<Object> alive = m_broadcast;
  // The stored changes are moved out first, because the listeners called below may pause again and
  // store new ones, or dispose the registry.
  std::vector<Propchange> rgpropchange = std::move(m_pending->rgpropchangePaused);
  m_pending->rgpropchangePaused.clear();
  if (m_pending->rgpropchangeQueued.empty()) m_pending.reset();
  for (const Propchange& stored : rgpropchange) {
    if (stored.fGlobalRefresh) {
      fireGlobalRefresh();
    } else {
      // A property that is back at its first value is dropped here, as its old and new values are
      // equal.
      fireChange(stored.prop, stored.valueOld.value(), stored.valueNew.value());
    }
  }
}

void Listeners::dispose() {
  forgetSubscriptions();
  dropListeners();
  if (!fPaused()) return m_pending.reset();
  // The pause count must survive: whoever has paused will resume.
  m_pending->rgpropchangePaused.clear();
  m_pending->rgpropchangeQueued.clear();
}

// Writes one line for each entry with its owner and property name. An asterisk marks a detailed
// listener, and the name stays empty for an id that the model doesn't know.
void Listeners::debugTrace() const {
  Output::debug("Listeners", "Listeners for ", Source(m_broadcast).name());
  for (int32_t i = 0; i < m_rgsubentry.length(); ++i) {
    const Subentry& entry = m_rgsubentry[i];
    const ModelMember* member = m_model->find(Prop(entry.id));
    const char* name = entry.id == int32_t(propGlobal) ? "[GLOBAL]" : member ? member->name : "";
    Output::debug("Listeners", "  ", Source(entry.objectOwner).name(), " ", name, entry.fDetailedCallback ? "*" : "");
  }
}

}  // namespace core
