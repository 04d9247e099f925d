#include "core/helpers/HelperEnterFrame.h"

#include <algorithm>
#include <vector>

#include "base/Error.h"
#include "base/Uncaught.h"
#include "core/debugging/Output.h"
#include "platform/clock/Clock.h"

namespace core {

namespace helperEnterFrame_cpp {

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

}  // namespace helperEnterFrame_cpp

void HelperEnterFrame::init() {
  helperEnterFrame_cpp::fInitialised = true;
  platform::frameEvent().add(&helperEnterFrame_cpp::dispatch);
}

uint32_t HelperEnterFrame::cframe() {
  return helperEnterFrame_cpp::cframe;
}

int32_t HelperEnterFrame::tick() {
  return helperEnterFrame_cpp::tick;
}

void HelperEnterFrame::addListener(const Listener& functionListener, bool fGiveWarning) {
  if (!helperEnterFrame_cpp::fInitialised) {
    throw Error("HelperEnterFrame.addListener - init needs to be called first");
  }
  if (!functionListener) {
    if (fGiveWarning) {
      Output::warn("HelperEnterFrame",
                   "HelperEnterFrame::addListener() was passed a null function; the listener will not be added.");
    }
  } else if (!fHasListener(functionListener)) {
    helperEnterFrame_cpp::rglistener.push_back(functionListener);
  }
}

void HelperEnterFrame::removeListener(const Listener& functionListener) {
  auto& rglistener = helperEnterFrame_cpp::rglistener;
  auto found = std::find(rglistener.begin(), rglistener.end(), functionListener);
  if (found == rglistener.end()) return;
  if (found - rglistener.begin() < helperEnterFrame_cpp::ilistenerCalling) --helperEnterFrame_cpp::ilistenerCalling;
  rglistener.erase(found);
}

bool HelperEnterFrame::fHasListener(const Listener& functionListener) {
  auto& rglistener = helperEnterFrame_cpp::rglistener;
  return std::find(rglistener.begin(), rglistener.end(), functionListener) != rglistener.end();
}

}  // namespace core
