#pragma once

#include <string_view>

#include "platform/picture/Picture.h"

namespace platform {

// Reads a compressed texture (".atf") in the format of desktop GPUs: blocks of 4 by 4 pixels that share a few colours.
// Its sides are powers of two, and the picture is in the upper left corner. Throws an `Error`.
Picture readBlockPicture(std::string_view bytes);

}  // namespace platform
