#pragma once

#include <string>
#include <string_view>

namespace standin {

// The data beside a texture that is a skeleton: each armature shows the whole texture and moves it a little. Forms of
// both files: docs/formats.md.
std::string skeletonFile(std::string_view stTexture);

// An effect, as lively as its name.
std::string effectFile(std::string_view stName);

}  // namespace standin
