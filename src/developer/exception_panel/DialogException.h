#pragma once

#include <string>

#include "developer/VellumView.h"

namespace developer {

// What an error in the log opens while exception panels are switched on, so that a developer sees it where it arises.
// Panels stack, and the game takes no touches until the last of them is closed.
class DialogException : public VellumView {
 public:
  // Nothing comes of it before there is a display list.
  static void show(const std::string& stText);

  DialogException(const std::string& stText, double width, double height);

 private:
  static void count(int32_t dcpanel);
  void onClose() { removeFromParent(true); }
};

}  // namespace developer
