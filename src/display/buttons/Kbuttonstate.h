#pragma once

#include <type_traits>
#include <utility>

#include "base/Namespaces.h"

namespace display {

enum class Kbuttonstate : unsigned char { Up, Over, Down, Disabled };

// A colour, texture or content for each state of a button. A state without one takes that of another: Down that of
// Over, and any that is still missing that of Up. A negative number, an empty text and a null count as missing.
template <class T>
struct PerState {
  T up{}, over{}, down{}, disabled{};

  // The value of the state itself, without falling back to another.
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
