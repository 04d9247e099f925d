#pragma once

#include <string_view>

#include "base/Namespaces.h"

namespace glaze {

// How a drawn colour meets what is there. Colours are premultiplied. Compared by address; a mode lives as long as the
// program.
class BlendMode {
 public:
  enum class Factor : unsigned char {
    Zero,
    One,
    SourceColor,
    SourceAlpha,
    OneMinusSourceAlpha,
    DestinationColor,
    DestinationAlpha
  };

  static const BlendMode normal, none, add;

  // Named modes: "normal", "none" (an opaque copy), "add", and what is registered. Null for an unknown name.
  static const BlendMode* get(std::string_view name);
  static const BlendMode* registerMode(std::string_view name, Factor source, Factor destination);

  Factor source, destination;
};

}  // namespace glaze
