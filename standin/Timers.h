#pragma once

#include <cstdint>
#include <map>

#include "base/Callback.h"

namespace standin {

// Functions that are called later, by the clock that tests can move.
class Timers {
 public:
  using Id = int64_t;  // never 0

  Id add(const void* holder, double ms, base::Callback<void()> callback);
  // Cancels a timer. One that has run already, or id 0, is ignored.
  void cancel(Id id);
  void cancelAllOf(const void* holder);
  // Removes the earliest timer that is due, unless it was added after `idLast`, and returns its function.
  base::Callback<void()> takeDue(Id idLast);
  Id idLast() const { return m_idLast; }

 private:
  struct Timer {
    const void* holder;
    base::Callback<void()> callback;
  };
  std::map<std::pair<double, Id>, Timer> m_timers;  // by the seconds when they are due
  Id m_idLast = 0;
};

template <class Holder>
class HasTimers {
 public:
  // Calls `function(holder, values...)` once, unless the holder ends before that. Players may be passed as pointers.
  template <class Function, class... Values>
  Timers::Id after(double ms, Function function, Values... values) {
    using Plain = decltype(+function);
    auto call = [](Holder* holder, Plain plain, const Values&... bound) { plain(*holder, bound...); };
    return m_timers.add(this, ms, {static_cast<Holder*>(this), call, +function, std::move(values)...});
  }
  void cancel(Timers::Id id) { m_timers.cancel(id); }

 protected:
  explicit HasTimers(Timers& timers) : m_timers(timers) {}
  ~HasTimers() { m_timers.cancelAllOf(this); }
  HasTimers(const HasTimers&) = delete;

 private:
  Timers& m_timers;
};

}  // namespace standin
