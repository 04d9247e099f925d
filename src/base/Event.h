#pragma once

#include "base/Callback.h"
#include "base/Uncaught.h"
#include "base/VectorIterateModify.h"

namespace base {

// Something that the device layer announces: a frame, a key, the end of a sound. Listeners are borrowed: each is known
// by its callback, and is dropped once its shared object is gone; any other object takes its listeners back. They are
// called in the order in which they came, and may come and go during the call. What one throws is reported
// (`Uncaught.h`), and the next is called.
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
