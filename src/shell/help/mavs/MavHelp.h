#pragma once

#include "app/model_view/Mav.h"

namespace shell {

// The three ways to get help. Pages open in the browser.
class MavHelp : public Mav {
 public:
  explicit MavHelp(Autocleaner* owner) : Mav(owner) {}

  COMMAND(command_openHelpPage)
  // The tutorial videos.
  COMMAND(command_openZVU)
  // For members.
  COMMAND(command_openLiveChat)
};

}  // namespace shell
