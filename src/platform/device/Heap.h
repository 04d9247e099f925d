#pragma once

namespace platform {

// Called once at the start. Each 4 KB that are new to the program cost a call of the system, and a texture of a
// software renderer takes a thousand of them in one frame. So the heap takes large pages, gives none back, and is one
// for all threads: the memory of a picture that has been uploaded is that of the next texture.
void settleHeap();
// Gives back what is free all the same. It takes some milliseconds, and what is taken later costs as at the start: for
// a screen before which the program may stand for hours.
void spareHeap();

}  // namespace platform
