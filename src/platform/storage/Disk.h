#pragma once

namespace platform {

// Whether the disk that holds the data folder has no room any more for what is to be kept.
bool fDiskFull();

}  // namespace platform
