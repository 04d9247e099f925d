#pragma once

#include <string>
#include <string_view>

#include "platform/formats/Json.h"

namespace platform {

// The binary object format of skeleton data, read into the same values as JSON. What JSON lacks becomes its nearest
// kind: undefined none, a date its milliseconds since 1970, XML its text, a byte array a text of these bytes, vectors
// lists; a dictionary, or an array that also has named members, an object; and objects lose their class name.
//
// Reads the one value at the beginning; bytes behind it are ignored. Throws an Error when the data is damaged or cut
// off, nests deeper than Json::kDepthMost, holds an object inside itself or one that only its class could read.
Json readAmf3(std::string_view bytes);

// Throws an Error for an object with a nameless member, for which the format has no form.
std::string writeAmf3(const Json& json);

}  // namespace platform
