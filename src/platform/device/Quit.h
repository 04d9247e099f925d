#pragma once

#include "base/Event.h"

namespace platform {

// Fired by whoever wants the program to end. The frame loop listens and stops after the frame.
Event<>& quitAsked();
// The same, and then the program is to start anew.
Event<>& restartAsked();

}  // namespace platform
