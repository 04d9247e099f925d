/*
 * Copies and releases the part of a callback that doesn't depend on its signature: copies share
 * one Bound and one WeakAnchor through their counts.
 */
#include "base/Callback.h"

namespace base {

CallbackBase::CallbackBase(const CallbackBase& other) {
  copyFrom(other);
}

CallbackBase& CallbackBase::operator=(const CallbackBase& other) {
  // Bound values are released last, since that may run code which uses this callback.
  Bound* before = m_bound;
  WeakAnchor* anchorBefore = m_anchor;
  // The new counts go up before the old ones go down, so self-assignment takes a count from 1 to 2
  // and back, and frees nothing.
  copyFrom(other);
  drop(before, anchorBefore);
  return *this;
}

void CallbackBase::copyFrom(const CallbackBase& other) {
  m_call = other.m_call;
  m_target = other.m_target;
  m_anchor = other.m_anchor;
  m_member[0] = other.m_member[0];
  m_member[1] = other.m_member[1];
  m_bound = other.m_bound;
  if (m_bound) ++m_bound->cref;
  if (m_anchor) ++m_anchor->cref;
}

void CallbackBase::setReceiver(const Object* object) {
  if (!object) return;
  m_anchor = object->weakAnchor();
  // This count lets the anchor outlive its object, so fGone() can still read it.
  ++m_anchor->cref;
}

void CallbackBase::drop(Bound* bound, WeakAnchor* anchor) {
  if (anchor && --anchor->cref == 0) delete anchor;
  if (bound && --bound->cref == 0) delete bound;
}

}  // namespace base
