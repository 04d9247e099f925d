#include "base/Object.h"

#include "base/Log.h"

namespace base {

Object::~Object() {
  if (m_cref > 1) logLine(LogLevel::Error, "Object", "Object: destroyed while others still refer to it");
  if (!m_anchor) return;
  m_anchor->fAlive = false;
  if (--m_anchor->cref == 0) delete m_anchor;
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

}  // namespace base
