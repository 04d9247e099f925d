#pragma once

#include "shell/ground/MavPopup.h"

namespace shell {

// The model of the camera. It exists while the player looks through it.
class MavCamera : public MavPopup {
 public:
  MavCamera(Autocleaner* owner, const Callback<void()>& functionClose) : MavPopup(owner, functionClose) {}

  const Trig trig_takePhoto = trigNext();
  COMMAND(command_takePhoto)
};

inline void MavCamera::command_takePhoto() {
  fire(trig_takePhoto);
}

}  // namespace shell
