#include "platform/storage/Folder.h"

#include <fcntl.h>
#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstdlib>
#include <deque>
#include <filesystem>
#include <map>

#include "base/Error.h"
#include "base/Log.h"
#include "platform/background/Background.h"
#include "platform/storage/KeyValueStore.h"

namespace platform {

namespace folder_cpp {

// A file descriptor that is closed at the end of the scope.
struct Descriptor {
  const int number;

  explicit Descriptor(int number) : number(number) {}
  ~Descriptor() {
    if (number >= 0) ::close(number);
  }
  Descriptor(const Descriptor&) = delete;
};

std::string parentOf(const std::string& path) {
  std::size_t islash = path.find_last_of('/');
  return islash == std::string::npos ? std::string() : path.substr(0, islash);
}

bool makeFolders(const std::string& path) {
  if (mkdir(path.c_str(), 0700) == 0 || errno == EEXIST) return true;
  if (errno != ENOENT || path.empty() || !makeFolders(parentOf(path))) return false;
  return mkdir(path.c_str(), 0700) == 0 || errno == EEXIST;
}

std::optional<std::string> readWhole(const std::string& path) {
  Descriptor file(open(path.c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK));
  struct stat facts;
  if (file.number < 0 || fstat(file.number, &facts) || !S_ISREG(facts.st_mode)) return std::nullopt;
  std::string bytes(std::size_t(facts.st_size), '\0');
  std::size_t cbyte = 0;
  while (cbyte < bytes.size()) {
    ssize_t cread = ::read(file.number, bytes.data() + cbyte, bytes.size() - cbyte);
    if (cread < 0 && errno == EINTR) continue;
    if (cread < 0) return std::nullopt;
    if (cread == 0) break;
    cbyte += std::size_t(cread);
  }
  bytes.resize(cbyte);
  return bytes;
}

bool writeAll(int file, std::string_view bytes) {
  while (!bytes.empty()) {
    ssize_t cbyte = ::write(file, bytes.data(), bytes.size());
    if (cbyte < 0 && errno == EINTR) continue;
    if (cbyte < 0) return false;
    bytes.remove_prefix(std::size_t(cbyte));
  }
  return true;
}

// Writes the new content to the disk under another name first, and then replaces the old file by it.
bool writeWhole(const std::string& path, std::string_view bytes) {
  static std::atomic<unsigned> cfile = 0;
  std::string pathFolder = parentOf(path);
  std::string pathNew = text(pathFolder, "/.new-", getpid(), "-", ++cfile);
  if (path.empty() || !makeFolders(pathFolder)) return false;
  {
    Descriptor file(open(pathNew.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600));
    if (file.number < 0) return false;
    if (!writeAll(file.number, bytes) || fdatasync(file.number)) {
      unlink(pathNew.c_str());
      return false;
    }
  }
  if (rename(pathNew.c_str(), path.c_str())) {
    unlink(pathNew.c_str());
    return false;
  }
  Descriptor folder(open(pathFolder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
  fsync(folder.number);
  return true;
}

struct ReadWork : Work {
  std::string path;
  KeptCallback<void(std::optional<std::string>&)> callback;
  std::optional<std::string> bytes;

  void run() override { bytes = readWhole(path); }
  void finish() override { callback.callOnce(bytes); }
};

struct WriteWork : Work {
  std::string path;
  std::string bytes;
  KeptCallback<void(bool)> callback;
  bool fWritten = false;

  void run() override { fWritten = writeWhole(path, bytes); }
  void finish() override;
};

// Writes to the same file are done one after the other, so that the latest content remains. These wait for the running
// one.
std::map<std::string, std::deque<std::unique_ptr<WriteWork>>> mp_path_rgwaiting;

void WriteWork::finish() {
  auto waiting = mp_path_rgwaiting.find(path);
  if (waiting->second.empty()) {
    mp_path_rgwaiting.erase(waiting);
  } else {
    startWork(std::move(waiting->second.front()));
    waiting->second.pop_front();
  }
  callback.callOnce(fWritten);
}

std::string home() {
  if (const char* home = std::getenv("HOME"); home && *home == '/') return home;
  passwd* user = getpwuid(getuid());
  return user ? user->pw_dir : "";
}

// The client's folder in one of the user's. Only the user may enter it.
Folder ownFolder(const char* variable, std::string_view placeAtHome) {
  const char* given = std::getenv(variable);
  std::string path = text(given && *given == '/' ? std::string(given) : text(home(), placeAtHome), "/corvella");
  if (!makeFolders(path) || chmod(path.c_str(), 0700)) {
    logLine(LogLevel::Warn, "Folder", text("Folder: cannot make ", path, "; nothing will be kept"));
  }
  return Folder(path);
}

Folder findBeside(std::string_view name) {
  std::error_code error;
  std::filesystem::path beside = std::filesystem::read_symlink("/proc/self/exe", error).parent_path();
  std::filesystem::path place = beside;
  for (int i = 0; i < 4; ++i, place = place.parent_path()) {
    if (std::filesystem::is_directory(place / name, error)) return Folder(place / name);
  }
  return Folder(beside / name);
}

std::string newTemporaryFolder() {
  std::string path = std::filesystem::temp_directory_path() / "corvella-XXXXXX";
  if (!mkdtemp(path.data())) throw Error("Cannot make a temporary folder ", path);
  return path;
}

TemporaryFolders* temporary = nullptr;

}  // namespace folder_cpp

std::string Folder::pathOf(std::string_view name) const {
  bool fRefused = name.starts_with('/') || name.find('\0') != std::string_view::npos;
  for (std::string_view rest = name; !rest.empty() && !fRefused;) {
    std::string_view part = rest.substr(0, rest.find('/'));
    fRefused = part == "." || part == "..";
    rest.remove_prefix(std::min(part.size() + 1, rest.size()));
  }
  if (fRefused) {
    logLine(LogLevel::Warn, "Folder", text("Folder: a name that leads out of ", m_path, " is refused"));
    return std::string();
  }
  return name.empty() ? m_path : text(m_path, "/", name);
}

bool Folder::fExists(std::string_view name) const {
  std::string path = pathOf(name);
  return !path.empty() && access(path.c_str(), F_OK) == 0;
}

std::vector<FileEntry> Folder::list(std::string_view name) const {
  std::vector<FileEntry> rgentry;
  std::error_code error;
  std::filesystem::directory_iterator entries(pathOf(name), error);
  for (; !error && entries != std::filesystem::directory_iterator(); entries.increment(error)) {
    struct stat facts;
    if (stat(entries->path().c_str(), &facts)) continue;
    double date = double(facts.st_mtim.tv_sec) * 1000 + double(facts.st_mtim.tv_nsec / 1'000'000);
    rgentry.push_back({entries->path().filename(), S_ISDIR(facts.st_mode), facts.st_size, date});
  }
  std::sort(rgentry.begin(), rgentry.end(), [](const auto& a, const auto& b) { return a.name < b.name; });
  return rgentry;
}

std::optional<std::string> Folder::read(std::string_view name) const {
  return folder_cpp::readWhole(pathOf(name));
}

bool Folder::write(std::string_view name, std::string_view bytes) const {
  return folder_cpp::writeWhole(pathOf(name), bytes);
}

bool Folder::remove(std::string_view name) const {
  std::string path = pathOf(name);
  if (path.empty() || name.empty()) return false;
  std::error_code error;
  std::filesystem::remove_all(path, error);
  return !error;
}

void Folder::readLater(std::string_view name, Callback<void(std::optional<std::string>&)> callback) const {
  auto work = std::make_unique<folder_cpp::ReadWork>();
  work->path = pathOf(name);
  work->callback = std::move(callback);
  startWork(std::move(work));
}

void Folder::writeLater(std::string_view name, std::string bytes, Callback<void(bool)> callback) const {
  auto work = std::make_unique<folder_cpp::WriteWork>();
  work->path = pathOf(name);
  work->bytes = std::move(bytes);
  work->callback = std::move(callback);
  auto [waiting, fFree] = folder_cpp::mp_path_rgwaiting.try_emplace(work->path);
  if (fFree) {
    startWork(std::move(work));
  } else {
    waiting->second.push_back(std::move(work));
  }
}

const Folder& dataFolder() {
  if (folder_cpp::temporary) return folder_cpp::temporary->data;
  static Folder folder = folder_cpp::ownFolder("XDG_DATA_HOME", "/.local/share");
  return folder;
}

const Folder& cacheFolder() {
  if (folder_cpp::temporary) return folder_cpp::temporary->cache;
  static Folder folder = folder_cpp::ownFolder("XDG_CACHE_HOME", "/.cache");
  return folder;
}

Folder programFolder(std::string_view name) {
  return folder_cpp::findBeside(name);
}

const Folder& packagedFolder() {
  static Folder folder = programFolder("packaged");
  return folder;
}

TemporaryFolders::TemporaryFolders()
    : root(folder_cpp::newTemporaryFolder()),
      data(root.pathOf("data")),
      cache(root.pathOf("cache")),
      m_temporaryBefore(folder_cpp::temporary) {
  folder_cpp::makeFolders(data.path());
  folder_cpp::makeFolders(cache.path());
  folder_cpp::temporary = this;
}

TemporaryFolders::~TemporaryFolders() {
  closeStores(data);
  folder_cpp::temporary = m_temporaryBefore;
  std::error_code error;
  std::filesystem::remove_all(root.path(), error);
}

}  // namespace platform
