#pragma once

#include "base/Error.h"
#include "base/Ref.h"

namespace core {

// A weak reference to an object that several owners share. The object lives as long as any of them, and is freed with
// the last.
template <class T>
class WeakrefBase {
 public:
  // Null once no owner is left.
  Ref<T> value() const { return m_held ? m_held->value : Ref<T>(); }
  // Adds an owner. All owners now share this value.
  void add(const Object* owner, T* value) {
    if (!owner) throw Error("Must pass in an owner");
    Ref<Held> held = m_held ? Ref<Held>(m_held.get()) : make<Held>();
    m_held = held;
    owner->keep(held.get());
    Ref<T> before = std::exchange(held->value, Ref<T>(value));
  }
  // Forgets the owners and the value. `add` may be called again.
  void dispose() {
    if (Ref<Held> held = std::exchange(m_held, nullptr).get()) held->dispose();
  }

 private:
  // The part that the owners hold.
  struct Held : virtual Object {
    void onDispose() override { value = nullptr; }
    Ref<T> value;
  };

  Weak<Held> m_held;
};

}  // namespace core
