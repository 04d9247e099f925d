#pragma once

#include "core/helpers/Delayer.h"

namespace shell {

// For a button that opens something and closes it again: the second click of a double click isn't meant to close what
// the first has opened.
class DoubleClick {
 public:
  explicit DoubleClick(core::Autocleaner* owner) : m_timer(owner) {}

  // Whether the click that is handled now is such a second one.
  bool fSecond(bool fOpen) {
    if (fOpen && m_timer.fPending()) return true;
    m_timer.start(400, [] {});
    return false;
  }

 private:
  core::Timer m_timer;
};

}  // namespace shell
