#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

#include "base/Callback.h"

namespace display {

// Files that are read rather than shown, shared like textures. Each use is given back, by passing the bytes that came
// with it.
class CacheByteArray {
 public:
  using Loaded = Callback<void(std::string_view bytes)>;

  static CacheByteArray& instance();

  // Calls back later, never from inside the call; the bytes are empty if the file can't be loaded.
  void loadBytes(const std::string& url, const Loaded& functionComplete);
  // Counts another use of a file that is loaded, and returns its bytes.
  std::string_view getBytes(const std::string& url);
  void releaseBytes(std::string_view bytes);

 private:
  struct File;

  void onFile(const std::string& url, const std::string& bytes);

  std::unordered_map<std::string, Ref<File>> m_mp_url_file;
};

}  // namespace display
