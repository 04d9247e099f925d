#pragma once

#include <string_view>

#include "base/Namespaces.h"

namespace glaze {

// How a drawn colour is combined with the colour below it. Colours are premultiplied. Modes are compared by address,
// and live as long as the program.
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

  // Finds a mode by its name: "normal", "none" (an opaque copy), "add", or a registered one. Null for an unknown name.
  static const BlendMode* get(std::string_view name);
  static const BlendMode* registerMode(std::string_view name, Factor source, Factor destination);

  Factor source, destination;
};

}  // namespace glaze
