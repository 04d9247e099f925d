#pragma once

#include <string>

#include "platform/picture/Picture.h"

namespace standin {

// The picture as a desktop's GPU holds it: an ".atf" file.
std::string writeBlockPicture(const platform::Picture& picture);

}  // namespace standin
