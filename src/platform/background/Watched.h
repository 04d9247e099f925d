#pragma once

#include "base/Namespaces.h"

namespace platform {

// A descriptor that handOverFinished() watches, with the events of poll(2). For use inside the device layer.
class Watched {
 public:
  virtual int descriptor() const = 0;
  virtual short eventsAwaited() const = 0;
  // Told of its events, errors included, as long as they last. May stop watching itself and others.
  virtual void onEvents(short events) = 0;

  short m_eventsPending = 0;

 protected:
  ~Watched() = default;
};

void startWatching(Watched* watched);
void stopWatching(Watched* watched);

}  // namespace platform
