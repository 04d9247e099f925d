#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/window/Window.h"

namespace client {

// What the command line says.
struct Options {
  static const char* const kUsage;
  // Throws an Error for what it doesn't understand.
  static Options read(const std::vector<std::string>& rgstArgument);

  platform::WindowSettings window{.title = "Corvella"};
  std::string stLink, stDevice, stProfile, stComponent;
  std::optional<std::string> stPageVariables;
  bool fFuture = false, fStandAlone = false, fDebugMenu = false, fNoPauses = false;
  bool fBench = false;
  std::string stSheet, stPicture;
};

}  // namespace client
