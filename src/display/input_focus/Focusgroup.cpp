/*
 * Keeps the ring of inputs that the focus travels through. The group stores no focus of its own:
 * it asks its members each time, so their answers are the only state to keep right. A member
 * announces itself before it takes the focus, and the group then takes it from the previous
 * holder.
 */
#include "display/input_focus/Focusgroup.h"

#include <algorithm>

#include "core/debugging/Output.h"

namespace display {

int Focusgroup::indexOf(const Focusable* focusable) const {
  auto found = std::find(m_rgfocusable.begin(), m_rgfocusable.end(), focusable);
  return found == m_rgfocusable.end() ? -1 : int(found - m_rgfocusable.begin());
}

int Focusgroup::current() const {
  int icurrent = -1, cfocused = 0;
  for (int i = int(m_rgfocusable.size()) - 1; i >= 0; --i) {
    if (!m_rgfocusable[std::size_t(i)]->fFocused()) continue;
    icurrent = i;
    ++cfocused;
  }
  Assert::check(cfocused <= 1, "More than one thing has input focus.  This is not supported.");
  return icurrent;
}

void Focusgroup::add(Focusable* focusable) {
  // Removing first keeps an input from being listed twice, and moves a member to the end.
  remove(focusable);
  m_rgfocusable.push_back(focusable);
  focusable->onAddedToFocusgroup(this);
  current();
}

void Focusgroup::addRange(const std::vector<Focusable*>& rgfocusable) {
  for (Focusable* focusable : rgfocusable) add(focusable);
}

void Focusgroup::remove(Focusable* focusable) {
  int i = indexOf(focusable);
  if (i < 0) return;
  // The members hold the group, so the one that leaves may drop the last reference during its
  // callback.
  Ref<Focusgroup> alive = this;
  m_rgfocusable.erase(m_rgfocusable.begin() + i);
  focusable->onRemovedFromFocusgroup(this);
}

void Focusgroup::focusNext() {
  if (m_rgfocusable.empty()) return;
  Ref<Focusgroup> alive = this;
  // With three members, index 2 leads to 3 % 3 = 0, and -1 for no focus leads to 0 as well.
  m_rgfocusable[std::size_t(current() + 1) % m_rgfocusable.size()]->setFocused(true);
  current();
}

void Focusgroup::clearFocus() {
  int icurrent = current();
  if (icurrent >= 0) m_rgfocusable[std::size_t(icurrent)]->setFocused(false);
}

void Focusgroup::notifyPendingFocus(Focusable* focusable) {
  int icurrent = current();
  Assert::check(indexOf(focusable) >= 0, "Cannot set focus to an entry that is not in our group");
  if (icurrent >= 0 && m_rgfocusable[std::size_t(icurrent)] != focusable) {
    m_rgfocusable[std::size_t(icurrent)]->setFocused(false);
  }
}

}  // namespace display
