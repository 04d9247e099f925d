#pragma once

#include <cstdint>

namespace display {

// So many things are shown beside the dialogs that the next Escape is meant for, such as an open menu.
inline int32_t cescapeElsewhere = 0;

}  // namespace display
