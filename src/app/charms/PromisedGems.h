#pragma once

#include <cstdint>

namespace app {

// Whether the player could only pay with Gems that he has promised to a charm party. If so, he is told.
bool fNeedsPromisedGems(int32_t gemPrice);

}  // namespace app
