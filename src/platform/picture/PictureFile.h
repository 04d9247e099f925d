#pragma once

#include <string>
#include <string_view>

#include "platform/picture/Picture.h"

namespace platform {

// Reads a PNG, JPEG or ".atf" file; its content tells which. A file that is broken, cut off or too large gives an empty
// picture and a line in the log that names the source (its address, say).
Picture readPicture(std::string_view bytes, std::string_view source);

// The same for the threads that decode: logs nothing and says what was wrong in `stError`.
Picture decodePicture(std::string_view bytes, std::string& stError);

// Small files are for keeping and sending, quick ones for what is looked at once.
enum class PngSize { Small, Quick };

std::string writePng(const Picture& picture, PngSize size = PngSize::Small);

}  // namespace platform
