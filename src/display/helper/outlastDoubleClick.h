#pragma once

namespace core {
class Autocleaner;
}
namespace glaze {
class DisplayObject;
}

namespace display {

// What has come in place of something clicked takes no touches for a moment, so that a double click ends there.
void outlastDoubleClick(core::Autocleaner* autocleaner, glaze::DisplayObject* dob);

}  // namespace display
