#pragma once

#include <cstddef>
#include <new>
#include <type_traits>
#include <utility>

#include "base/Object.h"

namespace base {

// Owns a shared object. It stores a pointer to the object's base class next to the typed one, so that a header can
// hold, copy and release a Ref<Room> with only a forward declaration of Room. To make one from a pointer, the full
// class is needed.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* value) : m_value(value), m_object(value) { retain(); }
  Ref(const Ref& other) : m_value(other.m_value), m_object(other.m_object) { retain(); }
  Ref(Ref&& other) noexcept : m_value(other.m_value), m_object(other.m_object) { other.forget(); }
  template <class U>
  requires requires(U* u, T*& t) { t = u; }
  Ref(const Ref<U>& other) : m_value(other.m_value), m_object(other.m_object) { retain(); }
  template <class U>
  requires requires(U* u, T*& t) { t = u; }
  Ref(Ref<U>&& other) noexcept : m_value(other.m_value), m_object(other.m_object) { other.forget(); }
  ~Ref() {
    if (m_object) m_object->release();
  }

  Ref& operator=(Ref other) noexcept {
    // The previous object is released by `other`.
    Object* before = m_object;
    m_value = other.m_value;
    m_object = other.m_object;
    other.m_object = before;
    return *this;
  }

  T* get() const { return m_value; }
  Object* object() const { return m_object; }
  T* operator->() const { return m_value; }
  std::add_lvalue_reference_t<T> operator*() const { return *m_value; }
  // Converts to a plain pointer for function arguments. For a temporary Ref, call get() explicitly, since it may be the
  // last reference.
  operator T*() const& { return m_value; }
  operator T*() && = delete;
  explicit operator bool() const& { return m_value; }
  explicit operator bool() && { return m_value; }

  // For containers that store objects of any type as Ref<void>, and know the actual type. Without an object, `value` is
  // only stored, so that it may also be a number.
  static Ref fromParts(T* value, Object* object) {
    Ref ref;
    ref.m_value = value;
    ref.m_object = object;
    ref.retain();
    return ref;
  }
  // Takes over the reference with which a new object begins.
  static Ref adopt(T* value) {
    Ref ref;
    ref.m_value = value;
    ref.m_object = value;
    return ref;
  }

 private:
  template <class U>
  friend class Ref;

  void retain() const {
    if (m_object) m_object->retain();
  }
  void forget() {
    m_value = nullptr;
    m_object = nullptr;
  }

  T* m_value = nullptr;
  Object* m_object = nullptr;
};

template <class T, class U>
bool operator==(const Ref<T>& a, const Ref<U>& b) {
  const void *valueA = a.get(), *valueB = b.get();
  return a.object() ? a.object() == b.object() : valueA == valueB;
}
template <class T, class U>
bool operator==(const Ref<T>& a, U* b) {
  return a.get() == b;
}
template <class T>
bool operator==(const Ref<T>& a, std::nullptr_t) {
  return !a.get();
}

// The only way to create shared objects.
template <class T, class... Args>
Ref<T> make(Args&&... args) {
  void* memory;
  if constexpr (requires { T::operator new(sizeof(T)); }) {
    memory = T::operator new(sizeof(T));
  } else {
    memory = ::operator new(sizeof(T));
  }
  Birth birth(memory, sizeof(T));
  T* object = ::new (memory) T(std::forward<Args>(args)...);
  birth.succeed();
  return Ref<T>::adopt(object);
}

// These end the object that a Ref holds, if any. The Ref is cleared first, since the call may lead back to it.
template <class T>
void cancelAndClear(Ref<T>& held) {
  if (Ref<T> taken = std::exchange(held, nullptr)) taken->cancel();
}
template <class T>
void disposeAndClear(Ref<T>& held) {
  if (Ref<T> taken = std::exchange(held, nullptr)) taken->dispose();
}

// A weak pointer to a shared object: it reads as null once the last Ref was released.
template <class T>
class Weak {
 public:
  Weak() = default;
  Weak(std::nullptr_t) {}
  Weak(T* value) : m_value(value), m_anchor(value ? value->weakAnchor() : nullptr) { retain(); }
  Weak(const Ref<T>& ref) : Weak(ref.get()) {}
  Weak(const Weak& other) : m_value(other.m_value), m_anchor(other.m_anchor) { retain(); }
  Weak(Weak&& other) noexcept : m_value(other.m_value), m_anchor(std::exchange(other.m_anchor, nullptr)) {}
  ~Weak() {
    if (m_anchor && --m_anchor->cref == 0) delete m_anchor;
  }

  Weak& operator=(Weak other) noexcept {
    std::swap(m_value, other.m_value);
    std::swap(m_anchor, other.m_anchor);
    return *this;
  }

  T* get() const { return m_anchor && m_anchor->fAlive ? m_value : nullptr; }
  T* operator->() const { return get(); }
  operator T*() const { return get(); }

 private:
  void retain() const {
    if (m_anchor) ++m_anchor->cref;
  }

  T* m_value = nullptr;
  WeakAnchor* m_anchor = nullptr;
};

}  // namespace base
