#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Callback.h"

namespace platform {

struct FileEntry {
  std::string name;
  bool fFolder = false;
  int64_t cbyte = 0;
  double date = 0;  // of the last change, in milliseconds since 1 January 1970, UTC
};

// A folder of the client, and everything in it. Files are named by their path in the folder, such as "sounds/bell.mp3".
// Names may come from outside: one that leads out of the folder ("../x", "/x") is refused and logged, and the call
// fails as if the disk had refused it.
//
// Writing is atomic: a reader finds either the old content or the new, also after a crash or when the disk was full.
// Only the user can read the files.
class Folder {
 public:
  explicit Folder(std::string path) : m_path(std::move(path)) {}

  const std::string& path() const { return m_path; }
  // The full path of a file; empty if the name is refused.
  std::string pathOf(std::string_view name) const;

  bool fExists(std::string_view name) const;
  // The files and folders directly in this folder, or in one inside it, sorted by name.
  std::vector<FileEntry> list(std::string_view name = {}) const;

  std::optional<std::string> read(std::string_view name) const;
  // Creates missing folders.
  bool write(std::string_view name, std::string_view bytes) const;
  // Removes a file, or a folder with everything in it. Returns true if nothing is left, also if there was nothing.
  bool remove(std::string_view name) const;

  // The same without blocking. The callback comes from handOverFinished(), and may move the bytes; it gets none if the
  // file can't be read.
  void readLater(std::string_view name, Callback<void(std::optional<std::string>& bytes)> callback) const;
  void writeLater(std::string_view name, std::string bytes, Callback<void(bool fWritten)> callback = nullptr) const;

 private:
  std::string m_path;
};

// The folder for data that must be kept between runs, below the user's data folder; and the one for data that can be
// loaded again.
const Folder& dataFolder();
const Folder& cacheFolder();

// A folder that is part of the program: next to the executable, or up to three folders above.
Folder programFolder(std::string_view name);
// The client's own program folder.
const Folder& packagedFolder();

// While it exists, the data and cache folders are new, empty ones, which are deleted afterwards.
class TemporaryFolders {
 public:
  TemporaryFolders();
  ~TemporaryFolders();
  TemporaryFolders(const TemporaryFolders&) = delete;
  TemporaryFolders& operator=(const TemporaryFolders&) = delete;

  const Folder root;
  const Folder data;
  const Folder cache;

 private:
  TemporaryFolders* m_temporaryBefore;
};

}  // namespace platform
