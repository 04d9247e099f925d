#pragma once

#include "standin/Player.h"

namespace standin {

// Who has just signed up first looks around. Friends and presents come when they visit the hotel again.
inline Hook<Player&> onSecondVisit;

}  // namespace standin
