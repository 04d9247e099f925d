#pragma once

#include "core/helpers/Delayer.h"

namespace core {

// Calls back once the given number of tasks have finished; with none to wait for, in the next frame.
//
//   auto all = make<Countdown>(this, functionComplete, rgurl.size());
//   for (const std::string& url : rgurl) load(url, {all.get(), &Countdown::oneFinished});
class Countdown : public CancellableCallback<> {
 public:
  Countdown(Autocleaner* autocleaner, const Callback<void()>& functionCallback, std::size_t count)
      : CancellableCallback(autocleaner, functionCallback), m_cleft(count) {
    if (count == 0) doCallbackNextFrame();
  }
  void oneFinished() {
    if (--m_cleft == 0) doCallback();
  }

 private:
  std::size_t m_cleft;
};

}  // namespace core
