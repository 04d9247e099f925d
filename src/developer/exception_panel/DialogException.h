#pragma once

#include <string>

#include "developer/VellumView.h"

namespace developer {

// A panel that shows an error of the log, if exception panels are switched on. So a developer sees the error when it
// happens. Panels stack, and the game takes no touches until all of them are closed.
class DialogException : public VellumView {
 public:
  // Does nothing before there is a display list.
  static void show(const std::string& stText);

  DialogException(const std::string& stText, double width, double height);

 private:
  static void count(int32_t dcpanel);
  void onClose() { removeFromParent(true); }
};

}  // namespace developer
