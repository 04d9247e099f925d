/*
 * Keeps the listener entries of a publisher and its links to the `Subscriptions` that track it.
 * Entries are found by callback and id, or removed together by owner. The links are mirrored on
 * both sides, so whichever side ends first removes itself from the other.
 */
#include "core/broadcasting/Publisher.h"

#include "core/broadcasting/Subscriptions.h"

namespace core {

Publisher::~Publisher() {
  forgetSubscriptions();
}

int32_t Publisher::removeOwner(const Object* objectOwner) {
  // Removed entries are freed last, since their callbacks may hold the last reference to this publisher.
  std::vector<Subentry> rgremoved;
  // Walks backwards, so that `removeAt(i)` shifts only entries already looked at.
  for (int32_t i = m_rgsubentry.length() - 1; i >= 0; --i) {
    if (m_rgsubentry[i].objectOwner == objectOwner) rgremoved.push_back(m_rgsubentry.removeAt(i));
  }
  if (!rgremoved.empty()) entriesRemoved();
  return int32_t(rgremoved.size());
}

bool Publisher::fHasOwner(const Object* objectOwner) const {
  for (int32_t i = 0; i < m_rgsubentry.length(); ++i) {
    if (m_rgsubentry[i].objectOwner == objectOwner) return true;
  }
  return false;
}

int32_t Publisher::indexOfEntry(const Subentry& entry, const char* stWrongKind) {
  if (!entry.functionListener) throw Error("Must pass in functionListener");
  for (int32_t i = 0; i < m_rgsubentry.length(); ++i) {
    if (!m_rgsubentry[i].functionListener.fGone()) continue;
    // `i--` makes the loop look at index i again, where the next entry has moved in.
    Subentry removed = m_rgsubentry.removeAt(i--);
    entriesRemoved();
  }
  for (int32_t i = 0; i < m_rgsubentry.length(); ++i) {
    const Subentry& present = m_rgsubentry[i];
    if (!(present.functionListener == entry.functionListener)) continue;
    if (present.objectOwner != entry.objectOwner) throw Error("A callback cannot have two owners");
    if (present.fDetailedCallback != entry.fDetailedCallback) throw Error(stWrongKind);
    // One callback may listen to several ids, as long as owner and kind agree, so a different id
    // only continues the search.
    if (present.id == entry.id) return i;
  }
  return -1;
}

bool Publisher::removeListener(int32_t id, const CallbackBase& functionListener) {
  for (int32_t i = 0; i < m_rgsubentry.length(); ++i) {
    if (m_rgsubentry[i].id != id || !(m_rgsubentry[i].functionListener == functionListener)) continue;
    Subentry removed = m_rgsubentry.removeAt(i);  // freed last, since it may hold the last reference to this publisher
    entriesRemoved();
    return true;
  }
  return false;
}

void Publisher::dropListeners() {
  m_rgsubentry.dispose();
}

// Ends because `untrack` calls back into `untrackSubscriptions`, which takes the entry out of this
// set.
void Publisher::forgetSubscriptions() {
  while (!m_setsubscriptions.fEmpty()) static_cast<Subscriptions*>(m_setsubscriptions.any())->untrack(this);
}

}  // namespace core
