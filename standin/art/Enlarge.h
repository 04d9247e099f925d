#pragma once

#include "platform/picture/Picture.h"

namespace standin {

// A larger picture whose edges are as clear as if it had been drawn in that size; for pictures in flat colours. Smaller
// ones are only scaled.
platform::Picture enlarged(const platform::Picture& picture, int width, int height);

}  // namespace standin
