#pragma once

#include <memory>

#include "base/Namespaces.h"

namespace platform {

// Worker threads. The program runs on one thread, and shared objects, `Ref` and `Callback` are not thread-safe. Long
// work is done on other threads, and its results wait until the frame loop asks for them.

// A result from another thread.
class Finished {
 public:
  virtual ~Finished() = default;
  // Called on the frame loop's thread, between frames. The object is destroyed there too, right afterwards.
  virtual void finish() = 0;
};

// Work that no frame should wait for, such as reading a file or decoding a picture. `run()` is called on a worker
// thread. There it may use the object's members, but must not copy, take or drop references or callbacks, and must not
// log. Several works run at once, started in the order in which they were passed.
class Work : public Finished {
 public:
  virtual void run() = 0;
};

void startWork(std::unique_ptr<Work> work);
// Whether any work has been started and not been finished.
bool fWorkPending();
// Has `finish()` called on the frame loop's thread, in the order of the calls. Thread-safe.
void handOver(std::unique_ptr<Finished> finished);

// Calls `finish()` for everything that other threads have finished since the last call, including answers from the
// network and data from sockets. Waits at most `msWait` milliseconds for something to come, and returns whether it
// came; with 0 it never waits. A window calls this before each frame (`FramePacer`); a program without one must call it
// itself. Exceptions are reported (`Uncaught.h`), and the others are still called.
bool handOverFinished(int msWait = 0);

}  // namespace platform
