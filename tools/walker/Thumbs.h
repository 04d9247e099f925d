#pragma once

#include <string>

namespace glaze {
class Engine;
}

namespace walker {

class Screen;

// Lists what on this screen is too small for a phone 15 cm wide: letters lower than 15 pixels, and controls on which a
// finger has less than 56 pixels, both on a screen that is 1280 wide. Texts that don't fit their boxes are listed, too.
std::string listSmall(glaze::Engine& engine, const Screen& screen);

}  // namespace walker
