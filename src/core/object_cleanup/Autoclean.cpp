#include "core/object_cleanup/Autoclean.h"

#include <algorithm>

#include "base/Log.h"
#include "core/debugging/Debugging.h"
#include "core/debugging/HelperStackTrace.h"
#include "core/debugging/Output.h"

namespace core {

namespace autoclean_cpp {
// The number of children from which on a set is used to look them up.
constexpr std::size_t kMany = 50;
}  // namespace autoclean_cpp

Autoclean::Autoclean(Autocleaner* autocleanerParent, Object* objectOwner) : m_objectOwner(objectOwner) {
  Assert::check(objectOwner, "You must pass in a valid objectOwner");
  if (autocleanerParent && objectOwner) {
    Autoclean& parent = autocleanerParent->autoclean();
    Assert::check(parent.m_objectOwner != objectOwner, "autocleanerParent and objectOwner cannot be the same object.");
    if (&parent != this) parent.trackObjectToDispose(objectOwner);
    // A parent that has ended tracks no children, and may be freed before this node.
    if (&parent != this && !parent.m_fDisposed) m_autocleanParent = &parent;
  }
  if (Debugging::fEnableCallstackLocationTracking()) {
    std::string trace = HelperStackTrace::getStacktTrace();
    m_callSite.reset(new CallSite{HelperStackTrace::getCallerLocation(trace),
                                  HelperStackTrace::getCallerLocation(trace, 1), HelperStackTrace::cleanup(trace, 3)});
  }
}

// The node is disposed here only if its owner never was: the constructor threw, or the owner lives on the stack.
Autoclean::~Autoclean() {
  while (!m_fDisposed) {
    try {
      dispose(m_objectOwner);
    } catch (...) {
      // This happens only in developer debug mode. The child that threw is off the list, so the loop goes on with the
      // others.
      logLine(LogLevel::Error, "Autoclean", "Autoclean: an exception left dispose() of an owned object");
    }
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
  // The search begins at the end, since the latest children leave first when the tree is disposed.
  auto found = std::find(m_rgdisposable.rbegin(), m_rgdisposable.rend(), disposable);
  if (found == m_rgdisposable.rend()) return false;
  m_rgdisposable.erase(std::next(found).base());
  m_setdisposable.remove(disposable);
  disposable->release();
  return true;
}

void Autoclean::letGo(Disposable* disposable) {
  if (!forget(disposable)) return;
  // The child must not call this node later, when it is gone.
  auto* owner = dynamic_cast<Autocleaner*>(disposable);
  if (owner && owner->autoclean().m_autocleanParent == this) owner->autoclean().m_autocleanParent = nullptr;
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
    try {
      Guard::run(m_objectOwner, "", [&] { child->dispose(); });
    } catch (...) {
      letGo(child);
      throw;
    }
    bool fStayed = !m_rgdisposable.empty() && m_rgdisposable.back() == child.get();
    std::size_t cleft = m_rgdisposable.size();
    letGo(child);
    if (fStayed) {
      Output::error(
          m_objectOwner,
          "Child object was disposed but did not notify its parent. Did you forget to call super.dispose() or "
          "autoclean.untrackObjectToDispose? Object: ",
          Source(child.get()).name());
    }
    if (cleft > cdisposable - 1) {
      Output::error(
          m_objectOwner,
          "Something weird happened during dispose.  Either the child object wasn't removed from our list or a "
          "new one was added: cdisposable: ",
          cdisposable, " rgdisposable.length: ", cleft);
    }
  }
  std::vector<Disposable*>().swap(m_rgdisposable);
  m_setdisposable.clear();
}

void OwnedBy::enter(Autocleaner* autocleaner, Disposable* owned) {
  if (!autocleaner) return;
  Autoclean& autoclean = autocleaner->autoclean();
  autoclean.trackObjectToDispose(owned);
  if (autoclean.fDisposed()) return;
  m_autoclean = &autoclean;
  m_owned = owned;
}

void OwnedBy::leave() {
  if (Autoclean* autoclean = std::exchange(m_autoclean, nullptr)) autoclean->untrackObjectToDispose(m_owned);
}

// Only an object whose constructor threw gets here without having left its owner.
OwnedBy::~OwnedBy() {
  if (m_autoclean && !m_owned->fDisposed()) leave();
}

}  // namespace core
