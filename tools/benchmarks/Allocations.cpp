/*
 * Counts calls of the global operator new separately for each thread, so the difference between
 * two callocation readings covers the code between them; under the address sanitizer it stays 0.
 */
#include "Allocations.h"

#include <cstdlib>
#include <new>

namespace allocations_cpp {
constinit thread_local int64_t count = 0;
}

int64_t callocation() {
  return allocations_cpp::count;
}

// The address sanitizer replaces these operators itself.
#ifndef __SANITIZE_ADDRESS__
void* operator new(std::size_t size) {
  ++allocations_cpp::count;
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept {
  std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept {
  std::free(memory);
}
#endif
