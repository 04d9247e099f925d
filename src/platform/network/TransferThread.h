#pragma once

#include <curl/curl.h>

#include <atomic>

#include "platform/background/Background.h"

namespace platform {

// One exchange that libcurl carries out on the transfer thread: looking up names, shaking hands and checking
// certificates take tens of milliseconds, which no frame has. `finish()` is called on the frame loop's thread in any
// case, also after a cancel; what the transfer calls there is its own decision.
class Transfer : public Finished {
 public:
  // On the transfer thread: says what to do, and picks up what came of it.
  virtual void begin(CURL* easy) = 0;
  virtual void end(CURL* easy, CURLcode result) = 0;

  // On the frame loop's thread.
  void cancel();
  bool fCancelled() const { return m_fCancelled; }

 private:
  std::atomic<bool> m_fCancelled = false;
};

void startTransfer(std::unique_ptr<Transfer> transfer);

}  // namespace platform
