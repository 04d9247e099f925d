#include "base/Object.h"

#include <utility>

#include "base/Log.h"

namespace base {

namespace object_cpp {

// Gives back what the entries of a list hold, which may call anybody.
void drop(WeakAnchor::Kept* first) {
  while (WeakAnchor::Kept* kept = first) {
    first = kept->following;
    kept->object->release();
    delete kept;
  }
}

}  // namespace object_cpp

Object::~Object() {
  if (m_cref > 1) logLine(LogLevel::Error, "Object", "Object: destroyed while others still refer to it");
  if (!m_anchor) return;
  m_anchor->fAlive = false;
  WeakAnchor::Kept* kept = std::exchange(m_anchor->kept, nullptr);
  if (--m_anchor->cref == 0) delete m_anchor;
  object_cpp::drop(kept);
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
  // While it is being disposed the object counts as owned once more: what it calls may take and give back references,
  // and may even keep one, which then frees it later.
  m_cref = 1;
  try {
    const_cast<Object*>(this)->dispose();
  } catch (...) {
    // Nobody is left who could hear of it: the reference was dropped in a destructor as likely as not.
    logLine(LogLevel::Error, "Object", "Object: an exception left dispose() of an object whose last reference went");
  }
  if (--m_cref > 0) return;
  m_cref = 1;  // destructors take and give back references, too
  delete this;
}

WeakAnchor* Object::weakAnchor() const {
  if (!m_anchor) m_anchor = new WeakAnchor;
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
