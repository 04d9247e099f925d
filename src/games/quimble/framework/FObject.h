#pragma once

#include <any>
#include <map>
#include <string>
#include <vector>

#include "base/Event.h"
#include "core/broadcasting/SubscriberBase.h"

namespace quimble {
using namespace gamekit;

void quimbleLog(std::string_view st);

using IDisposable = Object;
using Values = std::vector<std::any>;

class SignalBase {
 public:
  // By the number of values that it carries.
  enum Kind { Signal0, Signal1, Signal2, Signal3, SignalAny };
  using Listener = Callback<void(const Values&)>;

  explicit SignalBase(Kind kind) : kind(kind) {}

  const Kind kind;
  void add(const Listener& listener) { m_event.add(listener); }
  void remove(const Listener& listener) { m_event.remove(listener); }
  void removeAll() { m_event.clear(); }
  void dispatch(const Values& values = {}) { m_event.fire(values); }

 private:
  Event<const Values&> m_event;
};

// The base of the framework's objects, and of all that the object maps make. It has signals by name.
class FObject : public SubscriberBase {
 public:
  explicit FObject(Autocleaner* owner) : SubscriberBase(owner) {}

  void dispatchSignal(const std::string& name, const Values& values = {});
  void removeAllSignalListeners();

  // What its row of a map has set. One that names another row holds a `Ref<FObject>`.
  std::map<std::string, std::any> properties;

 protected:
  void onDispose() override;

  // A name keeps the kind that it was first asked for.
  SignalBase& getSignal0(const std::string& name) { return getSignal(name, SignalBase::Signal0); }
  SignalBase& getSignal1(const std::string& name) { return getSignal(name, SignalBase::Signal1); }
  SignalBase& getSignal2(const std::string& name) { return getSignal(name, SignalBase::Signal2); }
  SignalBase& getSignal3(const std::string& name) { return getSignal(name, SignalBase::Signal3); }
  SignalBase& getSignalAny(const std::string& name) { return getSignal(name, SignalBase::SignalAny); }

 private:
  SignalBase& getSignal(const std::string& name, SignalBase::Kind kind);

  std::map<std::string, SignalBase> m_signals;
};

// Disposes the object that a static member names, if any, and empties the member.
template <class T>
void endSingleton(Weak<T>& single) {
  if (Ref<T> object = single.get()) object->dispose();
  single = nullptr;
}

}  // namespace quimble
