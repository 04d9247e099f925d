#pragma once

#include <string>

namespace glaze {
class Engine;
}

namespace walker {

class Screen;

// What on this screen is too small for a phone 15 cm wide, by a line each: letters lower than 15 pixels, and controls
// that take a finger in less than 56, where the screen is 1280 wide. Also texts that are larger than their boxes.
std::string listSmall(glaze::Engine& engine, const Screen& screen);

}  // namespace walker
