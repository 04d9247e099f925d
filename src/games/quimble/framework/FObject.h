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
  // Kinds of signals, by the number of values that they carry.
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

// The base of the framework's objects, and of everything that the object maps create. Each has signals, which are known
// by name.
class FObject : public SubscriberBase {
 public:
  explicit FObject(Autocleaner* owner) : SubscriberBase(owner) {}

  void dispatchSignal(const std::string& name, const Values& values = {});
  void removeAllSignalListeners();

  // The properties that the object's row in a map has set. A property that refers to another row is a `Ref<FObject>`.
  std::map<std::string, std::any> properties;

 protected:
  void onDispose() override;

  // The signal of this name. The first call decides which kind it is.
  SignalBase& getSignal0(const std::string& name) { return getSignal(name, SignalBase::Signal0); }
  SignalBase& getSignal1(const std::string& name) { return getSignal(name, SignalBase::Signal1); }
  SignalBase& getSignal2(const std::string& name) { return getSignal(name, SignalBase::Signal2); }
  SignalBase& getSignal3(const std::string& name) { return getSignal(name, SignalBase::Signal3); }
  SignalBase& getSignalAny(const std::string& name) { return getSignal(name, SignalBase::SignalAny); }

 private:
  SignalBase& getSignal(const std::string& name, SignalBase::Kind kind);

  std::map<std::string, SignalBase> m_signals;
};

// Disposes of the object to which a static member points, if any, and resets the member.
template <class T>
void endSingleton(Weak<T>& single) {
  if (Ref<T> object = single.get()) object->dispose();
  single = nullptr;
}

}  // namespace quimble
