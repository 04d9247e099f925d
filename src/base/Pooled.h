#pragma once

#include <cstddef>
#include <new>

#include "base/Namespaces.h"

namespace base {

// For small objects that are made and dropped all the time: their memory is used again, the last freed first.
//
//   class Delayer : public Cancellable, public Pooled<Delayer> { … };
//
// Under the address sanitizer memory isn't pooled, so that it sees what is used after its end.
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
