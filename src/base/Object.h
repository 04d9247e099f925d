#pragma once

#include <cstddef>

#include "base/Namespaces.h"

namespace base {

class Object;

// The part of an object that weak pointers and callbacks refer to. It remains after the object as long as they do.
struct WeakAnchor {
  struct Kept {
    const Object* object;
    Kept* following;
  };

  Object* object;      // null after the object was destroyed
  bool fAlive = true;  // whether any reference is left
  int cref = 1;
  Kept* kept = nullptr;
};

// The base of all shared objects. It must be inherited virtually, since most classes implement several interfaces.
//
// An object ends in two steps. `dispose()` ends its work: it disposes what the object owns, removes listeners and
// cancels pending calls. Calling it again does nothing, and the members of a disposed object may still be called. When
// the last `Ref` is released, the memory is freed; an object that wasn't disposed before is disposed first.
//
// The object is kept alive until `dispose()` returns, so it may dispose itself, directly or through others. A class
// releases its resources in `onDispose()`, which runs once and must call that of the base class.
//
// The reference count isn't atomic, since there is one thread. A new object belongs to its creator (`make`), so
// references that are taken and released in its constructor don't free it.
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
  // Keeps another object alive until this one's memory is freed. Calling it again for the same object has no effect.
  // Objects that are disposed meanwhile may be released earlier.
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

// Holds the memory of an object while its constructor runs. If that throws after it has passed on references, the
// memory remains until the last of them is released, with a disposed object in it that ignores all calls.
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
