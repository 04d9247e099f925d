#pragma once

#include "platform/formats/Json.h"
#include "platform/formats/Xml.h"

namespace glaze {

// Atlases and skeletons are described either by XML documents or by JSON objects with the same names. This converts an
// object to XML: objects and lists of objects become child elements, and all other members attributes.
platform::Xml descriptionOf(const platform::Json& object);

// Reads a number attribute; the fallback is for a missing one. Throws an Error if it isn't a number, or is absurdly
// large.
double numberIn(const platform::Xml& element, std::string_view stAttribute, double fallback = 0);

}  // namespace glaze
