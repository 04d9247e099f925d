#pragma once

#include <curl/curl.h>

#include <atomic>

#include "platform/background/Background.h"

namespace platform {

// A transfer that libcurl does on a thread of its own: name look-up, handshakes and certificate checks take tens of
// milliseconds, which no frame has. `finish()` is always called on the frame loop's thread, also after a cancel; it
// must decide itself whether to call back then.
class Transfer : public Finished {
 public:
  // These are called on the transfer thread: the first sets libcurl's options, the second reads the result.
  virtual void begin(CURL* easy) = 0;
  virtual void end(CURL* easy, CURLcode result) = 0;

  // To be called on the frame loop's thread.
  void cancel();
  bool fCancelled() const { return m_fCancelled; }

 private:
  std::atomic<bool> m_fCancelled = false;
};

void startTransfer(std::unique_ptr<Transfer> transfer);

}  // namespace platform
