#pragma once

#include <string>

#include "platform/picture/Picture.h"

namespace standin {

// Writes a picture in the format for a desktop's GPU: an ".atf" file.
std::string writeBlockPicture(const platform::Picture& picture);

}  // namespace standin
