#pragma once

#include <utility>

#include "base/Callback.h"

namespace testing {

// Lets a test pass a lambda with captures where a Callback is expected, which the program itself may not do. The object
// must live in the test's scope, and be declared before what calls it:
//
//   Calls changed([&] { ++count; });
//   listeners.add(mav.prop_level, &owner, changed);
template <class F>
class Calls {
 public:
  explicit Calls(F function) : m_function(std::move(function)) {}

  template <class R, class... Args>
  operator base::Callback<R(Args...)>() {
    return {this, &Calls::template call<R, Args...>};
  }

 private:
  template <class R, class... Args>
  R call(Args... args) {
    if constexpr (std::is_invocable_v<F, Args...>) {
      return m_function(std::forward<Args>(args)...);
    } else {
      return m_function();
    }
  }

  F m_function;
};

}  // namespace testing
