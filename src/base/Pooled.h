#pragma once

#include <cstddef>
#include <new>

#include "base/Namespaces.h"

namespace base {

// For small objects that are created and freed all the time: freed memory is reused, the latest first.
//
//   class Delayer : public Cancellable, public Pooled<Delayer> { … };
//
// Under the address sanitizer memory isn't pooled, so that it can detect the use of freed objects.
template <class T>
class Pooled {
 public:
  static void* operator new(std::size_t size) {
#ifndef __SANITIZE_ADDRESS__
    if (s_free && size == sizeof(T)) {
      Free* free = s_free;
      s_free = free->next;
      return free;
    }
#endif
    return ::operator new(size);
  }
  static void operator delete(void* memory, std::size_t size) {
#ifndef __SANITIZE_ADDRESS__
    if (size == sizeof(T)) {
      s_free = new (memory) Free{s_free};
      return;
    }
#endif
    ::operator delete(memory, size);
  }

 private:
  struct Free {
    Free* next;
  };
  inline static Free* s_free = nullptr;
};

}  // namespace base
