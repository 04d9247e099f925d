#include "base/Object.h"

#include <exception>
#include <map>
#include <new>
#include <utility>

#include "base/Log.h"

namespace base {

namespace object_cpp {

// Releases the objects in a list of kept ones, which may run any code.
void drop(WeakAnchor::Kept* first) {
  while (WeakAnchor::Kept* kept = first) {
    first = kept->following;
    kept->object->release();
    delete kept;
  }
}

// The object that was just destroyed by an exception in its constructor, and the number of remaining references.
struct {
  char* place = nullptr;
  int cref = 0;
} unborn;

// Replaces such an object, and frees the memory when the last reference is released.
struct Remains final : Object {
  static std::map<void*, void*>& mp_place_memory() {
    static auto* map = new std::map<void*, void*>;  // never freed, since references may outlive main()
    return *map;
  }
  static void operator delete(void* place) { ::operator delete(mp_place_memory().extract(place).mapped()); }
};
static_assert(sizeof(Remains) == sizeof(Object));

}  // namespace object_cpp

Object::~Object() {
  if (m_anchor) {
    m_anchor->object = nullptr;
    m_anchor->fAlive = false;
    object_cpp::drop(std::exchange(m_anchor->kept, nullptr));
    if (--m_anchor->cref == 0) delete m_anchor;
  }
  if (m_cref <= 1) return;
  if (std::uncaught_exceptions() > 0) {
    object_cpp::unborn = {reinterpret_cast<char*>(this), m_cref - 1};
  } else {
    logLine(LogLevel::Error, "Object", "Object: destroyed while others still refer to it");
  }
}

void Birth::fail() {
  auto [place, cref] = std::exchange(object_cpp::unborn, {});
  char* first = static_cast<char*>(m_memory);
  if (!place || place < first || place >= first + m_size) return ::operator delete(m_memory);
  Object* remains = ::new (place) object_cpp::Remains;
  remains->m_cref = cref;
  remains->m_fDisposed = true;
  object_cpp::Remains::mp_place_memory()[place] = m_memory;
}
void Object::dispose() {
  if (m_fDisposed) return;
  m_fDisposed = true;
  retain();
  struct Release {
    Object* object;
    ~Release() { object->release(); }
  } release{this};
  onDispose();
}

void Object::lastReferenceGone() const {
  if (m_anchor) m_anchor->fAlive = false;
  // During its disposal, the object has a reference again: the code may take and release others, and even keep one,
  // which then frees it later.
  m_cref = 1;
  try {
    const_cast<Object*>(this)->dispose();
  } catch (...) {
    // Exceptions can't be passed on here, since the last reference may be released in a destructor.
    logLine(LogLevel::Error, "Object", "Object: an exception left dispose() of an object whose last reference went");
  }
  if (--m_cref > 0) return;
  m_cref = 1;  // destructors may take and release references, too
  delete this;
}

WeakAnchor* Object::weakAnchor() const {
  if (!m_anchor) m_anchor = new WeakAnchor{const_cast<Object*>(this)};
  return m_anchor;
}

void Object::keep(const Object* other) const {
  other->retain();
  WeakAnchor::Kept* added = new WeakAnchor::Kept{other, weakAnchor()->kept};
  m_anchor->kept = added;
  WeakAnchor::Kept* dropped = nullptr;
  for (WeakAnchor::Kept** link = &added->following; *link;) {
    if ((*link)->object == other || (*link)->object->fDisposed()) {
      WeakAnchor::Kept* taken = std::exchange(*link, (*link)->following);
      taken->following = std::exchange(dropped, taken);
    } else {
      link = &(*link)->following;
    }
  }
  object_cpp::drop(dropped);
}

}  // namespace base
