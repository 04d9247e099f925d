#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "base/Callback.h"

namespace standin {

// The contents of a sound file whose path matches a line of sounds.txt. It is always a WAV, whatever the path's ending,
// since the client recognises sounds by their content.
std::optional<std::string> soundFile(std::string_view stPath);

// Makes sounds audible. Before that, all files are silence of the right length, which costs nothing: tests and walks
// have no listener.
void setSoundsAudible(bool fAudible);

// Tells whether `soundFile` would have to record the sound first, which takes up to a second. If so, it is recorded on
// another thread, and the function is called when it is ready.
bool fAwaitsSound(std::string_view stPath, const base::Callback<void()>& functionReady);

}  // namespace standin
