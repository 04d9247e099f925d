#pragma once

#include "standin/Player.h"

namespace standin {

// Fired when somebody comes for the second time after signing up. Friends and presents wait until then, so that new
// players can first look around.
inline Hook<Player&> onSecondVisit;

}  // namespace standin
