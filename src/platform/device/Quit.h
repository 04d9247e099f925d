#pragma once

#include "base/Event.h"

namespace platform {

// Fire this to end the program. The frame loop listens, and stops after the frame.
Event<>& quitAsked();
// Fire this to end the program and start it again.
Event<>& restartAsked();

}  // namespace platform
