#pragma once

#include <type_traits>
#include <utility>

#include "base/Namespaces.h"

namespace display {

enum class Kbuttonstate : unsigned char { Up, Over, Down, Disabled };

// What a button has for each state: a colour, a texture, a content. A state without one takes that of another: Down
// that of Over, and whatever is missing still, that of Up. A negative number, an empty text and a null are none.
template <class T>
struct PerState {
  T up{}, over{}, down{}, disabled{};

  // A state's own.
  const T& operator[](Kbuttonstate state) const {
    const T* const rgvalue[] = {&up, &over, &down, &disabled};
    return *rgvalue[int(state)];
  }
  T& operator[](Kbuttonstate state) { return const_cast<T&>(std::as_const(*this)[state]); }
  const T& of(Kbuttonstate state) const {
    const T& own = (*this)[state];
    if (fGiven(own)) return own;
    return state == Kbuttonstate::Down && fGiven(over) ? over : up;
  }

 private:
  static bool fGiven(const T& value) {
    if constexpr (std::is_arithmetic_v<T>) {
      return value >= 0;
    } else if constexpr (requires { value.empty(); }) {
      return !value.empty();
    } else {
      return bool(value);
    }
  }
};

}  // namespace display
