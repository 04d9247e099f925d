#pragma once

#include "platform/picture/Picture.h"

namespace standin {

// Enlarges a picture in flat colours so that its edges stay as clear as if it had been drawn in that size. A smaller
// size is just scaled.
platform::Picture enlarged(const platform::Picture& picture, int width, int height);

}  // namespace standin
