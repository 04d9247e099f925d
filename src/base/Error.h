#pragma once

#include <exception>
#include <string>

#include "base/Text.h"

namespace base {

// What is thrown for misuse and for outside input that can't be read. Its text is put together from the parts given.
class Error : public std::exception {
 public:
  template <class... Parts>
  explicit Error(const Parts&... parts) : m_message(text(parts...)) {}

  const char* what() const noexcept override { return m_message.c_str(); }

 private:
  std::string m_message;
};

}  // namespace base
