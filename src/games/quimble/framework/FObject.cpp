/*
 * Keeps an object's signals by name, creating each when it is first asked for, and drops their
 * listeners on disposal. Dispatching to a name that has no signal yet does nothing.
 */
#include "games/quimble/framework/FObject.h"

#include "core/debugging/Output.h"

namespace quimble {

void quimbleLog(std::string_view st) {
  Output::debug("Quimble", st);
}

SignalBase& FObject::getSignal(const std::string& name, SignalBase::Kind kind) {
  // Map entries don't move, so the reference stays valid when further signals are added.
  return m_signals.try_emplace(name, kind).first->second;
}

void FObject::dispatchSignal(const std::string& name, const Values& values) {
  if (auto found = m_signals.find(name); found != m_signals.end()) found->second.dispatch(values);
}

void FObject::removeAllSignalListeners() {
  for (auto& [name, signal] : m_signals) signal.removeAll();
}

void FObject::onDispose() {
  removeAllSignalListeners();
  SubscriberBase::onDispose();
}

}  // namespace quimble
