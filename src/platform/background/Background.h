#pragma once

#include <memory>

#include "base/Namespaces.h"

namespace platform {

// The way back into the frame loop. The program runs on one thread, and shared objects, `Ref` and `Callback` know no
// other. What takes long is done elsewhere, and what was finished there waits until the frame loop asks for it.

// Something that was finished on another thread.
class Finished {
 public:
  virtual ~Finished() = default;
  // On the frame loop's thread, between frames. The object is destroyed there too, right afterwards.
  virtual void finish() = 0;
};

// Work that no frame should wait for, such as reading a file or decoding a picture. `run()` is called on a worker
// thread. There it has the object's members to itself, but copies, takes and drops no references or callbacks and
// doesn't log. Several works run at once, started in the order given.
class Work : public Finished {
 public:
  virtual void run() = 0;
};

void startWork(std::unique_ptr<Work> work);
// Some work has been started and not been finished.
bool fWorkPending();
// From any thread: has `finish()` called on the frame loop's thread, in the order in which things were handed over.
void handOver(std::unique_ptr<Finished> finished);

// Hands over all that was finished since the last call, answers from the network and what arrived on sockets among it.
// Waits for at most so many milliseconds for something to come, and tells whether it came; with 0 it never waits. A
// window calls it before each frame (`FramePacer`); a program without one calls it itself. What one of them throws is
// reported (`Uncaught.h`), and the others still come.
bool handOverFinished(int msWait = 0);

}  // namespace platform
