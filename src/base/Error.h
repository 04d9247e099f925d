#pragma once

#include <exception>
#include <string>

#include "base/Text.h"

namespace base {

// The exception for misuse and for invalid input from outside. The constructor's arguments are joined to its text.
class Error : public std::exception {
 public:
  template <class... Parts>
  explicit Error(const Parts&... parts) : m_message(text(parts...)) {}

  const char* what() const noexcept override { return m_message.c_str(); }

 private:
  std::string m_message;
};

}  // namespace base
