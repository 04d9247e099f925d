#pragma once

#include <cstddef>

#include "base/Namespaces.h"

namespace base {

class Object;

// What weak pointers and callbacks know of an object. Outlives the object while they do.
struct WeakAnchor {
  struct Kept {
    const Object* object;
    Kept* following;
  };

  Object* object;      // none once it is destroyed
  bool fAlive = true;  // somebody owns it
  int cref = 1;
  Kept* kept = nullptr;
};

// The base of everything that is shared. Always inherited virtually, since most classes carry several interfaces.
//
// An object has two ends. `dispose()` ends its work: it runs down the ownership tree, drops listeners and cancels
// what is pending; a second call does nothing, and the members of a disposed object may still be called without
// harm. The last `Ref` that goes frees its memory; if nobody has disposed the object by then, it is disposed first.
//
// `dispose()` keeps the object alive until it returns, so an object may end itself, or be ended by what it calls.
// A class releases what it holds in `onDispose()`, which runs once and calls the base class's `onDispose()`.
//
// The count is a plain integer: there is one thread. A new object belongs to its creator (`make`), so references
// that are taken and given back while it is being constructed don't free it.
class Object {
 public:
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;

  void dispose();
  bool fDisposed() const { return m_fDisposed; }

  void retain() const { ++m_cref; }
  void release() const {
    if (--m_cref == 0) lastReferenceGone();
  }
  WeakAnchor* weakAnchor() const;
  // Owns another object from now until this one's memory is freed, once however often it is asked. What has been
  // disposed meanwhile may go earlier.
  void keep(const Object* other) const;

 protected:
  Object() = default;
  virtual ~Object();
  virtual void onDispose() {}

 private:
  friend class Birth;

  void lastReferenceGone() const;
  mutable WeakAnchor* m_anchor = nullptr;
  mutable int m_cref = 1;
  bool m_fDisposed = false;
};

// The memory of an object while its constructor runs. A constructor may have handed out references before it throws:
// the memory then stays until the last of them has gone, and holds an object that is disposed and hears no call.
class Birth {
 public:
  Birth(void* memory, std::size_t size) : m_memory(memory), m_size(size) {}
  ~Birth() {
    if (m_memory) fail();
  }
  Birth(const Birth&) = delete;

  void succeed() { m_memory = nullptr; }

 private:
  void fail();

  void* m_memory;
  std::size_t m_size;
};
}  // namespace base
