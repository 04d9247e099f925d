#pragma once

#include "app/model_view/Mav.h"

namespace shell {

// The model of the help dialog, with three ways to get help. Pages open in the browser.
class MavHelp : public Mav {
 public:
  explicit MavHelp(Autocleaner* owner) : Mav(owner) {}

  COMMAND(command_openHelpPage)
  // Opens the tutorial videos.
  COMMAND(command_openZVU)
  // Opens the live chat, which is for members.
  COMMAND(command_openLiveChat)
};

}  // namespace shell
