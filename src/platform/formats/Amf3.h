#pragma once

#include <string>
#include <string_view>

#include "platform/formats/Json.h"

namespace platform {

// Reads AMF3, the binary object format of skeleton data, into JSON values. Types that JSON lacks are converted:
// undefined to null, a date to milliseconds since 1970, XML to its text, a byte array to a text of these bytes, vectors
// to lists; dictionaries, and arrays with named members, to objects. Objects lose their class name.
//
// Reads the first value, and ignores the bytes after it. Throws an Error if the data is damaged or truncated, is nested
// deeper than Json::kDepthMost, contains a circular reference, or an object that only its own class can read.
Json readAmf3(std::string_view bytes);

// Throws an Error for an object with a nameless member, which the format can't express.
std::string writeAmf3(const Json& json);

}  // namespace platform
