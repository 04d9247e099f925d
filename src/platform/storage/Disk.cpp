#include "platform/storage/Disk.h"

#include <cstdint>
#include <filesystem>

#include "platform/storage/Folder.h"

namespace platform {

bool fDiskFull() {
  constexpr std::uintmax_t kcbyteLeast = 1 << 20;
  std::error_code error;
  std::filesystem::space_info space = std::filesystem::space(dataFolder().path(), error);
  return !error && space.available < kcbyteLeast;
}

}  // namespace platform
