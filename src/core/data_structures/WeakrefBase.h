#pragma once

#include "base/Error.h"
#include "base/Ref.h"

namespace core {

// A shared object that is held on behalf of owners: it lives while any of them does, and is freed with the last.
// Neither they nor it are kept by this.
template <class T>
class WeakrefBase {
 public:
  // Null once no owner is left.
  Ref<T> value() const { return m_held ? m_held->value : Ref<T>(); }
  // Adds an owner, and makes this the value of them all.
  void add(const Object* owner, T* value) {
    if (!owner) throw Error("Must pass in an owner");
    Ref<Held> held = m_held ? Ref<Held>(m_held.get()) : make<Held>();
    m_held = held;
    owner->keep(held.get());
    Ref<T> before = std::exchange(held->value, Ref<T>(value));
  }
  // Forgets the owners and the value. It may be used again.
  void dispose() {
    if (Ref<Held> held = std::exchange(m_held, nullptr).get()) held->dispose();
  }

 private:
  // What the owners share.
  struct Held : virtual Object {
    void onDispose() override { value = nullptr; }
    Ref<T> value;
  };

  Weak<Held> m_held;
};

}  // namespace core
