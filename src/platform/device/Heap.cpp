#include "platform/device/Heap.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <cstdlib>

namespace platform {

void settleHeap() {
  constexpr int kMB = 1 << 20;
  mallopt(M_ARENA_MAX, 1);
  mallopt(M_MMAP_THRESHOLD, 32 * kMB);
  mallopt(M_TRIM_THRESHOLD, 1024 * kMB);
  // This reserves only addresses; memory is used when it is written to.
  mallopt(M_TOP_PAD, 256 * kMB);
  char* begin = static_cast<char*>(sbrk(0));
  void* volatile growing = std::malloc(16 * kMB);
  madvise(begin, std::size_t(static_cast<char*>(sbrk(0)) - begin), MADV_HUGEPAGE);
  std::free(growing);
}

void spareHeap() {
  malloc_trim(0);
}

}  // namespace platform
