#pragma once

#include "platform/formats/Json.h"
#include "platform/formats/Xml.h"

namespace glaze {

// Atlases and skeletons are described by XML documents or by the objects of data files, with the same names. This gives
// an object the other form: its objects and lists of objects become child elements, all else attributes.
platform::Xml descriptionOf(const platform::Json& object);

// A number of a description; the fallback when it isn't there. Throws an Error for what is no number, or beyond all
// use.
double numberIn(const platform::Xml& element, std::string_view stAttribute, double fallback = 0);

}  // namespace glaze
