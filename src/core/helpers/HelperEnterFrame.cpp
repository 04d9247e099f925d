#include "core/helpers/HelperEnterFrame.h"

#include <algorithm>
#include <vector>

#include "base/Error.h"
#include "base/Uncaught.h"
#include "core/debugging/Output.h"
#include "platform/clock/Clock.h"

namespace core {

namespace helperenterframe_cpp {

std::vector<HelperEnterFrame::Listener> rglistener;
int32_t ilistenerCalling = -1;
uint32_t cframe = 0;
int32_t tick = 0;
bool fInitialised = false;

void dispatch() {
  ++cframe;
  tick = platform::tick();
  for (ilistenerCalling = int32_t(rglistener.size()) - 1; ilistenerCalling >= 0; --ilistenerCalling) {
    HelperEnterFrame::Listener listener = rglistener[std::size_t(ilistenerCalling)];
    listener.fGone() ? HelperEnterFrame::removeListener(listener) : runReporting(listener);
  }
}

}  // namespace helperenterframe_cpp

void HelperEnterFrame::init() {
  helperenterframe_cpp::fInitialised = true;
  platform::frameEvent().add(&helperenterframe_cpp::dispatch);
}

uint32_t HelperEnterFrame::cframe() {
  return helperenterframe_cpp::cframe;
}

int32_t HelperEnterFrame::tick() {
  return helperenterframe_cpp::tick;
}

void HelperEnterFrame::addListener(const Listener& functionListener, bool fGiveWarning) {
  if (!helperenterframe_cpp::fInitialised) {
    throw Error("HelperEnterFrame.addListener - init needs to be called first");
  }
  if (!functionListener) {
    if (fGiveWarning) {
      Output::warn("HelperEnterFrame",
                   "HelperEnterFrame::addListener() was passed a null function; the listener will not be added.");
    }
  } else if (!fHasListener(functionListener)) {
    helperenterframe_cpp::rglistener.push_back(functionListener);
  }
}

void HelperEnterFrame::removeListener(const Listener& functionListener) {
  auto& rglistener = helperenterframe_cpp::rglistener;
  auto found = std::find(rglistener.begin(), rglistener.end(), functionListener);
  if (found == rglistener.end()) return;
  if (found - rglistener.begin() < helperenterframe_cpp::ilistenerCalling) --helperenterframe_cpp::ilistenerCalling;
  rglistener.erase(found);
}

bool HelperEnterFrame::fHasListener(const Listener& functionListener) {
  auto& rglistener = helperenterframe_cpp::rglistener;
  return std::find(rglistener.begin(), rglistener.end(), functionListener) != rglistener.end();
}

}  // namespace core
