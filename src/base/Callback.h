#pragma once

#include <cstring>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <utility>

#include "base/Ref.h"

namespace base {

// The base of all callbacks, whatever their signature: the receiver, the member function, and the bound values.
//
// Two callbacks are equal if they have the same member of the same object, or if they are copies of one callback with
// bound values. Registries use this to find listeners, even across signatures.
class CallbackBase {
 public:
  CallbackBase() = default;
  CallbackBase(const CallbackBase& other);
  CallbackBase& operator=(const CallbackBase& other);
  ~CallbackBase() {
    if (m_bound || m_anchor) drop(m_bound, m_anchor);
  }

  explicit operator bool() const { return m_call; }
  // The shared object whose member is called, or null. The callback doesn't own it: to store a call that is still to
  // come, use `KeptCallback`, which does. Registries of listeners don't.
  Object* receiver() const { return m_anchor ? m_anchor->object : nullptr; }
  // Whether the receiver was destroyed. Calls then do nothing, and a registry may drop the callback.
  bool fGone() const { return m_anchor && !m_anchor->object; }
  friend bool operator==(const CallbackBase& a, const CallbackBase& b) {
    return a.m_target == b.m_target && a.m_member[0] == b.m_member[0] && a.m_member[1] == b.m_member[1] &&
           a.m_bound == b.m_bound && a.m_anchor == b.m_anchor;
  }

 protected:
  struct Bound {
    int cref = 1;
    virtual ~Bound() = default;
  };

  using AnyFunction = void (*)();

  void setReceiver(const Object* object);

  AnyFunction m_call = nullptr;
  void* m_target = nullptr;
  WeakAnchor* m_anchor = nullptr;
  void* m_member[2] = {};
  Bound* m_bound = nullptr;

 private:
  void copyFrom(const CallbackBase& other);
  static void drop(Bound* bound, WeakAnchor* anchor);
};

// How a bound value is stored: as a copy, or for a pointer to a shared object as a reference, which keeps it alive.
template <class T>
struct BoundValue {
  using Type = std::decay_t<T>;
};
template <class T>
requires std::is_convertible_v<T*, Object*>
struct BoundValue<T*> {
  using Type = Ref<T>;
};

// Whether a value can be bound. A string_view can't, since it only refers to text, nor can a pointer to a const shared
// object, of which no reference can be kept.
template <class T>
constexpr bool fKeepable = !std::is_same_v<T, std::string_view> &&
                           (std::is_convertible_v<T, Object*> || !std::is_convertible_v<T, const Object*>);

// A lambda without captures, or another function that converts to a function pointer.
template <class F>
concept PlainFunction = requires(F f) {
  +f;
}
&&std::is_function_v<std::remove_pointer_t<decltype(+std::declval<F>())>>;

template <class Signature>
class Callback;

// The type for all callbacks of the program. It consists of an object, what to call there, and optionally bound values,
// which are passed first:
//
//   {this, &MavShop::onPlayerLevel}                            a member
//   {this, &MavShop::onBought, item}                           a member, called as onBought(item, arguments...)
//   {this, [](MavShop* mav, int tab) { mav->open(tab); }, 3}   a function without captures
//
// A member without further parameters may also be used where the caller passes arguments, which are then dropped.
// Lambdas with captures don't compile, because references that they capture may be invalid when they are called.
// Neither do bound values that only refer to text.
//
// The receiver is kept alive until the call returns. Calling an empty callback does nothing, and neither does calling
// one whose receiver is gone.
template <class R, class... Args>
class Callback<R(Args...)> : public CallbackBase {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}

  template <class C, class D, class F, class... Values>
  requires std::is_function_v<F> && std::is_convertible_v<C*, D*> Callback(C* object, F D::*member,
                                                                           Values&&... values) {
    bind<D>(object, member, std::forward<Values>(values)...);
  }
  template <class C, class F, class... Values>
  requires PlainFunction<F> Callback(C* object, F function, Values&&... values) {
    bind<C>(object, +function, std::forward<Values>(values)...);
  }
  template <class F>
  requires PlainFunction<F> Callback(F function) {
    auto pointer = +function;
    std::memcpy(m_member, &pointer, sizeof pointer);
    m_call = AnyFunction(&callFunction<decltype(pointer)>);
  }

  R operator()(Args... args) const {
    if (!m_call || fGone()) return R();
    struct Alive {
      Object* object;
      ~Alive() {
        if (object) object->release();
      }
    } alive{receiver()};
    if (alive.object) alive.object->retain();
    return reinterpret_cast<Call>(m_call)(*this, std::forward<Args>(args)...);
  }

 private:
  using Call = R (*)(const Callback&, Args...);

  template <class D, class C, class Member, class... Values>
  void bind(C* object, Member member, Values&&... values) {
    m_target = const_cast<std::remove_const_t<D>*>(static_cast<D*>(object));
    if constexpr (std::is_convertible_v<C*, const Object*>) setReceiver(object);
    if constexpr (sizeof...(Values) == 0) {
      static_assert(sizeof member <= sizeof m_member);
      std::memcpy(m_member, &member, sizeof member);
      m_call = AnyFunction(&callMember<D, Member>);
    } else {
      static_assert((fKeepable<std::decay_t<Values>> && ...), "what this points at may be gone when it is called");
      using Bound = BoundCall<D, Member, typename BoundValue<std::decay_t<Values>>::Type...>;
      m_bound = new Bound(member, std::forward<Values>(values)...);
      m_call = AnyFunction(&Bound::call);
    }
  }

  // Passes all arguments, or none if the function doesn't take them.
  template <class D, class Member, class... Values>
  static R invoke(D* target, Member member, Values&&... values) {
    if constexpr (std::is_member_function_pointer_v<Member>) {
      return (target->*member)(std::forward<Values>(values)...);
    } else {
      return member(target, std::forward<Values>(values)...);
    }
  }

  template <class D, class Member>
  static R callMember(const Callback& self, Args... args) {
    D* target = static_cast<D*>(self.m_target);
    Member member;
    std::memcpy(&member, self.m_member, sizeof member);
    if constexpr (std::is_invocable_v<Member, D*, Args...>) {
      return invoke(target, member, std::forward<Args>(args)...);
    } else {
      return invoke(target, member);
    }
  }

  template <class Function>
  static R callFunction(const Callback& self, Args... args) {
    Function function;
    std::memcpy(&function, self.m_member, sizeof function);
    if constexpr (std::is_invocable_v<Function, Args...>) {
      return function(std::forward<Args>(args)...);
    } else {
      return function();
    }
  }

  template <class D, class Member, class... Values>
  struct BoundCall : Bound {
    template <class... Given>
    BoundCall(Member member, Given&&... given) : member(member), values(std::forward<Given>(given)...) {}

    static R call(const Callback& self, Args... args) {
      // The callback may be dropped during the call, but its bound values must stay.
      Callback alive = self;
      auto& bound = static_cast<BoundCall&>(*alive.m_bound);
      D* target = static_cast<D*>(alive.m_target);
      return std::apply(
          [&](const Values&... values) -> R {
            if constexpr (std::is_invocable_v<Member, D*, const Values&..., Args...>) {
              return invoke(target, bound.member, values..., std::forward<Args>(args)...);
            } else {
              return invoke(target, bound.member, values...);
            }
          },
          bound.values);
    }

    Member member;
    std::tuple<Values...> values;
  };
};

// A callback for a call that is still to come. It keeps the receiver alive until it has been called or is dropped.
template <class Signature>
class KeptCallback {
 public:
  KeptCallback() = default;
  KeptCallback(std::nullptr_t) {}
  KeptCallback(Callback<Signature> callback) : m_callback(std::move(callback)), m_receiver(m_callback.receiver()) {}

  explicit operator bool() const { return bool(m_callback); }
  const Callback<Signature>& callback() const { return m_callback; }

  // Calls the callback at most once: it is cleared before the call.
  template <class... Args>
  void callOnce(Args&&... args) {
    KeptCallback taken = std::exchange(*this, KeptCallback());
    taken.m_callback(std::forward<Args>(args)...);
  }

 private:
  Callback<Signature> m_callback;
  Ref<Object> m_receiver;
};

}  // namespace base
