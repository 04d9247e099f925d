#include "standin/Timers.h"

#include "platform/clock/Clock.h"

namespace standin {

Timers::Id Timers::add(const void* holder, double ms, base::Callback<void()> callback) {
  // The time is a tiny bit earlier, so that rounding errors in the sum of the frames don't delay the timer.
  double seconds = platform::clock().seconds() + ms / 1000 - 1e-6;
  m_timers.emplace(std::pair(seconds, ++m_idLast), Timer{holder, std::move(callback)});
  return m_idLast;
}

void Timers::cancel(Id id) {
  std::erase_if(m_timers, [&](const auto& entry) { return entry.first.second == id; });
}

void Timers::cancelAllOf(const void* holder) {
  std::erase_if(m_timers, [&](const auto& entry) { return entry.second.holder == holder; });
}

base::Callback<void()> Timers::takeDue(Id idLast) {
  auto first = m_timers.begin();
  if (first == m_timers.end() || first->first.first > platform::clock().seconds() || first->first.second > idLast) {
    return nullptr;
  }
  return m_timers.extract(first).mapped().callback;
}

}  // namespace standin
