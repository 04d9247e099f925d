#pragma once

#include "base/Callback.h"
#include "base/Uncaught.h"
#include "base/VectorIterateModify.h"

namespace base {

// An event of the device layer: a frame, a key, the end of a sound. Listeners aren't kept alive. They are identified by
// their callback, and dropped once their shared object is gone; other objects must remove theirs. They are called in
// the order in which they were added, and may be added and removed during the call. An exception is reported
// (`Uncaught.h`), and the next listener is called.
template <class... Args>
class Event {
 public:
  using Listener = Callback<void(Args...)>;

  void add(Listener listener) {
    if (m_listeners.indexOf(listener) < 0) m_listeners.push(std::move(listener));
  }
  void remove(const Listener& listener) {
    int32_t ilistener = m_listeners.indexOf(listener);
    if (ilistener >= 0) m_listeners.removeAt(ilistener);
  }
  void clear() { m_listeners.dispose(); }
  bool fHasListeners() const { return !m_listeners.fEmpty(); }

  void fire(Args... args) {
    typename VectorIterateModify<Listener>::Iterator walk(m_listeners);
    while (const Listener* listener = walk.next()) {
      if (listener->fGone()) {
        m_listeners.removeAt(walk.ivalueCurrent());
        continue;
      }
      try {
        (*listener)(args...);
      } catch (...) {
        reportUncaught();
      }
    }
  }

 private:
  VectorIterateModify<Listener> m_listeners;
};

}  // namespace base
