#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/window/Window.h"

namespace client {

// The options of the command line.
struct Options {
  static const char* const kUsage;
  // Throws an Error for options that it doesn't know.
  static Options read(const std::vector<std::string>& rgstArgument);

  platform::WindowSettings window{.title = "Corvella"};
  std::string stLink, stDevice, stProfile, stComponent;
  std::optional<std::string> stPageVariables;
  bool fFuture = false, fStandAlone = false, fDebugMenu = false, fNoPauses = false;
  bool fBench = false;
  std::string stSheet, stPicture;
};

}  // namespace client
