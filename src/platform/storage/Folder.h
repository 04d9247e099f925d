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
  double date = 0;  // of the last change: milliseconds since 1 January 1970, UTC
};

// A folder of the client's and what lies below it. Files are named by their path in the folder, "sounds/bell.mp3". A
// name may come from outside: one that would lead elsewhere ("../x", "/x") is refused with a line in the log, as if the
// disk had refused it.
//
// Files are written whole or not at all: whoever reads one, also after a crash or when the disk was full, finds the old
// content or the new. Only their user can read them.
class Folder {
 public:
  explicit Folder(std::string path) : m_path(std::move(path)) {}

  const std::string& path() const { return m_path; }
  // The full path of a file, or empty when the name is refused.
  std::string pathOf(std::string_view name) const;

  bool fExists(std::string_view name) const;
  // Files and folders directly in a folder of this one, by default in itself, in order of name.
  std::vector<FileEntry> list(std::string_view name = {}) const;

  std::optional<std::string> read(std::string_view name) const;
  // Makes the folders that are missing.
  bool write(std::string_view name, std::string_view bytes) const;
  // A folder goes with everything in it. True when nothing is left, also when there was nothing.
  bool remove(std::string_view name) const;

  // The same without waiting for the disk. The callback comes from handOverFinished() and may take the bytes; it gets
  // none when the file can't be read.
  void readLater(std::string_view name, Callback<void(std::optional<std::string>& bytes)> callback) const;
  void writeLater(std::string_view name, std::string bytes, Callback<void(bool fWritten)> callback = nullptr) const;

 private:
  std::string m_path;
};

// What the client keeps between runs, in the user's own data folder; and what it could fetch again.
const Folder& dataFolder();
const Folder& cacheFolder();

// A folder that comes with the program: beside it, or up to three folders above it.
Folder programFolder(std::string_view name);
// The client's own.
const Folder& packagedFolder();

// While it lives, the data and cache folders are new, empty ones. They are deleted afterwards.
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
