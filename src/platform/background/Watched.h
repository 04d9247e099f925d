#pragma once

#include "base/Namespaces.h"

namespace platform {

// A file descriptor that handOverFinished() watches with poll(2). Only for use inside the device layer.
class Watched {
 public:
  virtual int descriptor() const = 0;
  virtual short eventsAwaited() const = 0;
  // Called with the events of the descriptor, errors included, as long as they last. May stop watching this and others.
  virtual void onEvents(short events) = 0;

  short m_eventsPending = 0;

 protected:
  ~Watched() = default;
};

void startWatching(Watched* watched);
void stopWatching(Watched* watched);

}  // namespace platform
