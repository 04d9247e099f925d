#pragma once

#include <string>
#include <string_view>

namespace platform {
class Json;
}

namespace standin {

// The data beside a texture that is a skeleton: each armature shows the whole texture and moves it a little. Forms of
// both files: docs/formats.md.
std::string skeletonFile(std::string_view stTexture);
// The same with a feature's own list of armatures, whose bones call the texture "whole".
std::string skeletonFile(std::string_view stTexture, const platform::Json& armatures);

// An effect, as lively as its name.
std::string effectFile(std::string_view stName);

}  // namespace standin
