#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/PointerSet.h"
#include "base/Ref.h"

namespace core {

class Autoclean;

// Every shared object can be disposed.
using Disposable = Object;

// A pending operation. After `cancel()` it calls nothing back.
class Cancellable : public virtual Object {
 public:
  virtual void cancel() = 0;
};

// An object that owns others. They take it as their first constructor argument; null means that only whoever holds them
// disposes them.
class Autocleaner {
 public:
  virtual Autoclean& autoclean() = 0;

 protected:
  ~Autocleaner() = default;
};

// A node of the ownership tree, which the owning object has as a member. It keeps the objects that were made under its
// owner alive, and disposes them with it, the latest first.
//
// A class with a node constructs it from its owner and itself, and disposes it in `onDispose()`:
//
//   Foo::Foo(Autocleaner* owner) : m_autoclean(owner, this) {}
//   void Foo::onDispose() { m_autoclean.dispose(this); }
//
// An owned object without a node holds an `OwnedBy`.
class Autoclean : public Autocleaner {
 public:
  Autoclean(Autocleaner* autocleanerParent, Object* objectOwner);
  ~Autoclean();
  Autoclean(const Autoclean&) = delete;
  Autoclean& operator=(const Autoclean&) = delete;

  Autoclean& autoclean() override { return *this; }
  Autoclean* autocleanParent() const { return m_autocleanParent; }
  bool fDisposed() const { return m_fDisposed; }

  void trackObjectToDispose(Disposable* disposable);
  void untrackObjectToDispose(Disposable* disposable);
  // Leaves the parent and disposes all children. `objectOwner` must be the node's owner, so that nobody else disposes
  // it by mistake.
  void dispose(const Object* objectOwner);
  // Disposes all children now; the node stays usable.
  void disposeChildren();

  // The children in the order in which they came, for the framework's own walks over the tree.
  const std::vector<Disposable*>& rgdisposableSystemPrivate() const { return m_rgdisposable; }

  // The code that created the owner; empty unless call-site tracking was on at that time.
  std::string stCallerLocation() const { return m_callSite ? m_callSite->stCallerLocation : std::string(); }
  std::string stCallerLocationNext() const { return m_callSite ? m_callSite->stCallerLocationNext : std::string(); }
  std::string stLocationStackTrace() const { return m_callSite ? m_callSite->stLocationStackTrace : std::string(); }

 private:
  struct CallSite {
    std::string stCallerLocation, stCallerLocationNext, stLocationStackTrace;
  };

  bool fTracks(const Disposable* disposable) const;
  bool forget(Disposable* disposable);
  void letGo(Disposable* disposable);

  Object* m_objectOwner;
  Autoclean* m_autocleanParent = nullptr;
  std::vector<Disposable*> m_rgdisposable;  // each holds a reference
  PointerSet m_setdisposable;               // the same objects, for quick look-up once there are many
  std::unique_ptr<CallSite> m_callSite;
  bool m_fDisposed = false;
};

// The owner of an object that has no node of its own:
//
//   Foo::Foo(Autocleaner* owner) : m_owner(owner, this) {}
//   void Foo::onDispose() { m_owner.leave(); }
//
// Under an owner that has ended already, the object gets none: it belongs to whoever holds it.
class OwnedBy {
 public:
  OwnedBy() = default;
  OwnedBy(Autocleaner* autocleaner, Disposable* owned) { enter(autocleaner, owned); }
  ~OwnedBy();
  OwnedBy(const OwnedBy&) = delete;
  OwnedBy& operator=(const OwnedBy&) = delete;

  void enter(Autocleaner* autocleaner, Disposable* owned);
  void leave();
  // The owner's node, for other objects that shall have the same owner; null without an owner and after `leave`.
  Autoclean* get() const { return m_autoclean; }

 private:
  Autoclean* m_autoclean = nullptr;
  Disposable* m_owned = nullptr;
};

// A flag that asks a piece of work to stop.
class CancellableFlag : public Cancellable {
 public:
  bool fCancelled() const { return m_fCancelled; }
  void cancel() override { m_fCancelled = true; }

 private:
  bool m_fCancelled = false;
};

// A flag with an owner: it also reads as cancelled once the owner is disposed.
class CancellableForAutoclean : public Cancellable {
 public:
  explicit CancellableForAutoclean(Autocleaner* autocleaner = nullptr) : m_owner(autocleaner, this) {}
  bool fCancelled() const { return fDisposed(); }
  void cancel() override { dispose(); }

 protected:
  // For operations that have an owner only while they are pending.
  void joinOwner(Autocleaner* autocleaner) { m_owner.enter(autocleaner, this); }
  void leaveOwner() { m_owner.leave(); }
  void onDispose() override { leaveOwner(); }
  // Null without an owner, and once disposed.
  Autoclean* autocleanOwner() const { return m_owner.get(); }

 private:
  OwnedBy m_owner;
};

}  // namespace core
