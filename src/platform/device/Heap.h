#pragma once

namespace platform {

// Configures the heap; called once at the start. Each new page of 4 KB costs a system call, and a software renderer's
// texture takes a thousand of them in one frame. So the heap uses large pages, never returns memory to the system, and
// is shared by all threads: the memory of an uploaded picture is reused for the next texture.
void settleHeap();
// Returns free memory to the system after all. This takes some milliseconds, and new memory is slow again afterwards,
// so it suits a screen at which the program may wait for hours.
void spareHeap();

}  // namespace platform
