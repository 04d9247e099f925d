#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

#include "base/Callback.h"

namespace display {

// Files that are read rather than shown, shared like textures. Each use is given back, by the bytes that came with it.
class CacheByteArray {
 public:
  using Loaded = Callback<void(std::string_view bytes)>;

  static CacheByteArray& instance();

  // Calls back later, never from inside the call; without bytes when the file can't be had.
  void loadBytes(const std::string& url, const Loaded& functionComplete);
  // Another use of bytes that are there.
  std::string_view getBytes(const std::string& url);
  void releaseBytes(std::string_view bytes);

 private:
  struct File;

  void onFile(const std::string& url, const std::string& bytes);

  std::unordered_map<std::string, Ref<File>> m_mp_url_file;
};

}  // namespace display
