#pragma once

#include "base/Geometry.h"

namespace rooms {

// Where divers climb onto the board, on the room's floor.
constexpr base::Point kFootOfBoard{-1800, 2000};

}  // namespace rooms
