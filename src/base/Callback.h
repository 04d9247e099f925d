#pragma once

#include <cstring>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <utility>

#include "base/Ref.h"

namespace base {

// What a Callback is made of, whatever its signature: whom it calls, which member, and the values bound to it.
//
// Two callbacks are equal when they name the same member of the same object, or are copies of one callback that has
// bound values. Registries find their listeners by that, also across signatures.
class CallbackBase {
 public:
  CallbackBase() = default;
  CallbackBase(const CallbackBase& other);
  CallbackBase& operator=(const CallbackBase& other);
  ~CallbackBase() {
    if (m_bound || m_anchor) drop(m_bound, m_anchor);
  }

  explicit operator bool() const { return m_call; }
  // The shared object that is called, or none. The callback does not own it: who stores a call that is still to come
  // keeps this beside it (`KeptCallback`), a registry doesn't.
  Object* receiver() const { return m_anchor ? m_anchor->object : nullptr; }
  // That object has been destroyed: calls do nothing, and a registry may drop the callback.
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

// A bound value is kept as a copy; a pointer to a shared object as a reference to it, so that it outlives the wait.
template <class T>
struct BoundValue {
  using Type = std::decay_t<T>;
};
template <class T>
requires std::is_convertible_v<T*, Object*>
struct BoundValue<T*> {
  using Type = Ref<T>;
};

// Looks at text that belongs to somebody else, or at a shared object of which no reference can be kept.
template <class T>
constexpr bool fKeepable = !std::is_same_v<T, std::string_view> &&
                           (std::is_convertible_v<T, Object*> || !std::is_convertible_v<T, const Object*>);

// A function without captures, as a plain pointer.
template <class F>
concept PlainFunction = requires(F f) {
  +f;
}
&&std::is_function_v<std::remove_pointer_t<decltype(+std::declval<F>())>>;

template <class Signature>
class Callback;

// The one callable type of the program. It names an object and what to call there, and optionally values that are
// handed over first:
//
//   {this, &MavShop::onPlayerLevel}                            a member
//   {this, &MavShop::onBought, item}                           a member, called as onBought(item, arguments...)
//   {this, [](MavShop* mav, int tab) { mav->open(tab); }, 3}   a function without captures
//
// A member that takes no more than the bound values may be given where the caller passes arguments: it doesn't get
// them. Functions that capture are refused by the compiler, because what they captured by reference would be gone when
// they are called; bound values that only look at a text are refused, too.
//
// The object that is called stays alive until the call returns. An empty callback may be called and does nothing;
// so does one whose shared object is gone.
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

  // Calls with as many of the arguments as the function takes: all or none.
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
      // The callback may be dropped while it is called; what it calls with may not.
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

// A call that is still to come: keeps the object that it will call until it has run or is dropped.
template <class Signature>
class KeptCallback {
 public:
  KeptCallback() = default;
  KeptCallback(std::nullptr_t) {}
  KeptCallback(Callback<Signature> callback) : m_callback(std::move(callback)), m_receiver(m_callback.receiver()) {}

  explicit operator bool() const { return bool(m_callback); }
  const Callback<Signature>& callback() const { return m_callback; }

  // Runs the call, at most once: whatever happens meanwhile finds it gone.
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
