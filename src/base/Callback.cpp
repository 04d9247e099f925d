#include "base/Callback.h"

namespace base {

CallbackBase::CallbackBase(const CallbackBase& other) {
  copyFrom(other);
}

CallbackBase& CallbackBase::operator=(const CallbackBase& other) {
  // What was bound goes last: it may call anybody, and so look at this callback.
  Bound* before = m_bound;
  copyFrom(other);
  if (before) drop(before);
  return *this;
}

void CallbackBase::copyFrom(const CallbackBase& other) {
  m_call = other.m_call;
  m_target = other.m_target;
  m_receiver = other.m_receiver;
  m_member[0] = other.m_member[0];
  m_member[1] = other.m_member[1];
  m_bound = other.m_bound;
  if (m_bound) ++m_bound->cref;
}

void CallbackBase::drop(Bound* bound) {
  if (--bound->cref == 0) delete bound;
}

}  // namespace base
