#include "base/Object.h"

#include <utility>

#include "base/Log.h"

namespace base {

namespace object_cpp {

// Takes the first entry out of the list, then gives its object back.
void drop(WeakAnchor::Kept*& link) {
  WeakAnchor::Kept* kept = std::exchange(link, link->following);
  kept->object->release();
  delete kept;
}

}  // namespace object_cpp

Object::~Object() {
  if (m_cref > 1) logLine(LogLevel::Error, "Object", "Object: destroyed while others still refer to it");
  if (!m_anchor) return;
  m_anchor->fAlive = false;
  WeakAnchor::Kept* kept = std::exchange(m_anchor->kept, nullptr);
  if (--m_anchor->cref == 0) delete m_anchor;
  while (kept) object_cpp::drop(kept);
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
  if (--m_cref == 0) delete this;
}

WeakAnchor* Object::weakAnchor() const {
  if (!m_anchor) m_anchor = new WeakAnchor;
  return m_anchor;
}

void Object::keep(const Object* other) const {
  other->retain();
  WeakAnchor::Kept* added = new WeakAnchor::Kept{other, weakAnchor()->kept};
  m_anchor->kept = added;
  for (WeakAnchor::Kept** link = &added->following; *link;) {
    if ((*link)->object == other || (*link)->object->fDisposed()) {
      object_cpp::drop(*link);
    } else {
      link = &(*link)->following;
    }
  }
}

}  // namespace base
