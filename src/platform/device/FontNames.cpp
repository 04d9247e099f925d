#include "platform/device/FontNames.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>

namespace platform {

std::vector<std::string> fontNames() {
  namespace fs = std::filesystem;
  std::vector<fs::path> rgpath = {"/usr/share/fonts", "/usr/local/share/fonts"};
  if (const char* home = std::getenv("HOME")) rgpath.push_back(fs::path(home) / ".local/share/fonts");
  std::vector<std::string> rgname;
  for (const fs::path& path : rgpath) {
    std::error_code error;
    fs::recursive_directory_iterator entry(path, fs::directory_options::skip_permission_denied, error);
    for (; !error && entry != fs::recursive_directory_iterator(); entry.increment(error)) {
      std::string ending = entry->path().extension();
      if (ending == ".ttf" || ending == ".otf" || ending == ".ttc") rgname.push_back(entry->path().stem());
    }
  }
  std::sort(rgname.begin(), rgname.end());
  return rgname;
}

}  // namespace platform
