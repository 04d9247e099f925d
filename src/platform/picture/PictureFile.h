#pragma once

#include <string>
#include <string_view>

#include "platform/picture/Picture.h"

namespace platform {

// Reads a PNG, JPEG or ".atf" file, whose type is recognised by its content. If it is invalid, truncated or too large,
// logs that with `source` (such as its address), and returns an empty picture.
Picture readPicture(std::string_view bytes, std::string_view source);

// The same for worker threads: logs nothing, and returns the error in `stError`.
Picture decodePicture(std::string_view bytes, std::string& stError);

// `Small` compresses well, `Quick` fast.
enum class PngSize { Small, Quick };

std::string writePng(const Picture& picture, PngSize size = PngSize::Small);

}  // namespace platform
