#pragma once

#include <string>
#include <string_view>

namespace standin {

// A short sound that suits the file's name, whatever its ending: the client knows sounds by their content.
std::string soundFile(std::string_view stPath);
// How long a track of the radio is; its name begins with "radio".
constexpr int kSecondsRadioTrack = 64;

}  // namespace standin
