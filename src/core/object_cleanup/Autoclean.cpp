#include "core/object_cleanup/Autoclean.h"

#include <algorithm>

#include "core/debugging/Debugging.h"
#include "core/debugging/HelperStackTrace.h"
#include "core/debugging/Output.h"

namespace core {

namespace autoclean_cpp {
// From here on a set answers whether a child is tracked already.
constexpr std::size_t kMany = 50;
}  // namespace autoclean_cpp

Autoclean::Autoclean(Autocleaner* autocleanerParent, Object* objectOwner) : m_objectOwner(objectOwner) {
  Assert::check(objectOwner, "You must pass in a valid objectOwner");
  if (autocleanerParent && objectOwner) {
    Autoclean& parent = autocleanerParent->autoclean();
    Assert::check(parent.m_objectOwner != objectOwner, "autocleanerParent and objectOwner cannot be the same object.");
    if (&parent != this) {
      m_autocleanParent = &parent;
      parent.trackObjectToDispose(objectOwner);
    }
  }
  if (Debugging::fEnableCallstackLocationTracking()) {
    std::string trace = HelperStackTrace::getStacktTrace();
    m_callSite.reset(new CallSite{HelperStackTrace::getCallerLocation(trace),
                                  HelperStackTrace::getCallerLocation(trace, 1), HelperStackTrace::cleanup(trace, 3)});
  }
}

// Only an owner that nobody disposed gets here undisposed: one whose constructor threw, or one that lives on the stack.
Autoclean::~Autoclean() {
  if (m_fDisposed) return;
  try {
    dispose(m_objectOwner);
  } catch (...) {
    // Told already, where it arose.
  }
}

bool Autoclean::fTracks(const Disposable* disposable) const {
  if (!m_setdisposable.fEmpty()) return m_setdisposable.contains(disposable);
  return std::find(m_rgdisposable.begin(), m_rgdisposable.end(), disposable) != m_rgdisposable.end();
}

void Autoclean::trackObjectToDispose(Disposable* disposable) {
  Assert::check(!m_fDisposed, "Cannot track object after disposing");
  if (m_fDisposed || fTracks(disposable)) return;
  disposable->retain();
  m_rgdisposable.push_back(disposable);
  if (!m_setdisposable.fEmpty()) {
    m_setdisposable.add(disposable);
  } else if (m_rgdisposable.size() > autoclean_cpp::kMany) {
    for (Disposable* child : m_rgdisposable) m_setdisposable.add(child);
  }
}

void Autoclean::untrackObjectToDispose(Disposable* disposable) {
  Assert::check(!m_fDisposed, "Cannot untrack object after disposing");
  forget(disposable);
}

bool Autoclean::forget(Disposable* disposable) {
  // From the end: the youngest leave first when the tree is taken down.
  auto found = std::find(m_rgdisposable.rbegin(), m_rgdisposable.rend(), disposable);
  if (found == m_rgdisposable.rend()) return false;
  m_rgdisposable.erase(std::next(found).base());
  m_setdisposable.remove(disposable);
  disposable->release();
  return true;
}

void Autoclean::dispose(const Object* objectOwner) {
  Assert::check(objectOwner == m_objectOwner, "Somebody other than this autoclean's owner is trying to dispose of it");
  if (Autoclean* parent = std::exchange(m_autocleanParent, nullptr)) parent->untrackObjectToDispose(m_objectOwner);
  disposeChildren();
  m_fDisposed = true;
}

void Autoclean::disposeChildren() {
  while (!m_rgdisposable.empty()) {
    std::size_t cdisposable = m_rgdisposable.size();
    Ref<Disposable> child = m_rgdisposable.back();
    Guard::run(m_objectOwner, "", [&] { child->dispose(); });
    if (!m_rgdisposable.empty() && m_rgdisposable.back() == child.get()) {
      Output::error(
          m_objectOwner,
          "Child object was disposed but did not notify its parent. Did you forget to call super.dispose() or "
          "autoclean.untrackObjectToDispose? Object: ",
          Source(child.get()).name());
    }
    if (m_rgdisposable.size() > cdisposable - 1) {
      Output::error(
          m_objectOwner,
          "Something weird happened during dispose.  Either the child object wasn't removed from our list or a "
          "new one was added: cdisposable: ",
          cdisposable, " rgdisposable.length: ", m_rgdisposable.size());
    }
    if (!forget(child)) continue;
    // It would look for this node later, when it is gone.
    auto* owner = dynamic_cast<Autocleaner*>(child.get());
    if (owner && owner->autoclean().m_autocleanParent == this) owner->autoclean().m_autocleanParent = nullptr;
  }
  std::vector<Disposable*>().swap(m_rgdisposable);
  m_setdisposable.clear();
}

void CancellableForAutoclean::joinOwner(Autocleaner* autocleaner) {
  if (!autocleaner) return;
  m_autoclean = &autocleaner->autoclean();
  m_autoclean->trackObjectToDispose(this);
  // An owner that has ended tracks nothing more, and may be gone before this.
  if (m_autoclean->fDisposed()) m_autoclean = nullptr;
}

void CancellableForAutoclean::leaveOwner() {
  if (Autoclean* autoclean = std::exchange(m_autoclean, nullptr)) autoclean->untrackObjectToDispose(this);
}

}  // namespace core
