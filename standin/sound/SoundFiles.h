#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "base/Callback.h"

namespace standin {

// The file at a path that sounds.txt has a line for: a WAV, whatever its ending, for the client knows sounds by their
// content.
std::optional<std::string> soundFile(std::string_view stPath);

// Nobody listens to a test or a walk, so files are silence of their length, which costs nothing, until this is called.
void setSoundsAudible(bool fAudible);

// A sound takes up to a second to record. If the path is one that hasn't been yet, this has it recorded on another
// thread, and calls back when `soundFile` won't keep anybody waiting.
bool fAwaitsSound(std::string_view stPath, const base::Callback<void()>& functionReady);

}  // namespace standin
