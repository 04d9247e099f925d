/*
 * Keeps downloaded files on disk under names derived from their URLs, next to a store with the
 * time of each file's last access. load() and save() both note an access, which waits in a map in
 * memory until saveAccesses() moves it to the store. A read ends in onRead(), which hands the
 * bytes to the caller's callback. flush() uses sizes and times together to choose what to delete,
 * and the constructor runs it once the folder of the current version is settled.
 */
#include "app/mobile/CacheFiles.h"

#include <algorithm>
#include <iterator>

#include "core/data_structures/Date.h"
#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "core/helpers/HelperString.h"
#include "platform/formats/Digest.h"
#include "platform/storage/KeyValueStore.h"
#include "services/game_context/Version.h"

namespace app {

namespace cacheFiles_cpp {

constexpr std::string_view stShardCacheLocation = "cache_age", stCacheRootDirName = "cache";
constexpr std::string_view stAssetFragment = "/i/assets/textures/", stSoundFragment = "i/qy/sounds/";

std::string stVersionedFolder() {
  return text(stCacheRootDirName, "/", VersionClient::version);
}

// The store of the time when each file was last saved or loaded. Null while the disk refuses.
Ref<platform::KeyValueStore> accessDates() {
  return platform::openStore(stShardCacheLocation);
}

template <class... Parts>
void diagnose(const Parts&... parts) {
  if (Debugging::fMobileCacheDiagnostics) Output::trace("CacheFiles", parts...);
}

}  // namespace cacheFiles_cpp

CacheFiles::CacheFiles() : m_folder(platform::cacheFolder().pathOf(cacheFiles_cpp::stVersionedFolder())) {
  using namespace cacheFiles_cpp;
  const platform::Folder& storage = platform::cacheFolder();
  // No folder for this version means a first run or a new version. The root is removed with the
  // folders of all other versions, and the dates go too: their keys hold no version, so they would
  // otherwise be taken for those of new files with the same names.
  if (!storage.fExists(stVersionedFolder())) {
    Output::trace(this, "Creating cache dir: ", m_folder.path());
    if (storage.fExists(stCacheRootDirName)) {
      Output::trace(this, "New version: ", VersionClient::version, " Blowing away current cache");
      storage.remove(stCacheRootDirName);
    }
    if (auto dates = accessDates()) dates->clear();
  }
  traceFiles("Cache Files At Startup");
  flush();
}

// Times that still wait in memory would be lost without this, and it also cancels the timer that
// would save them later.
void CacheFiles::onDispose() {
  saveAccesses();
}

bool CacheFiles::fCachedUrl(std::string_view url) {
  using namespace cacheFiles_cpp;
  return fCacheEnabled &&
         (HelperString::contains(url, stAssetFragment) || HelperString::contains(url, stSoundFragment));
}

// A texture keeps its path after the fragment, so a URL ending in "/i/assets/textures/shell/a.png"
// becomes "shell/a.png" and the cache has subfolders. A sound gets a hash of its URL from the
// fragment on.
std::string CacheFiles::nameOf(std::string_view url) {
  std::size_t ifragment = url.find(cacheFiles_cpp::stAssetFragment);
  if (ifragment != url.npos) return std::string(url.substr(ifragment + cacheFiles_cpp::stAssetFragment.size()));
  // Names of cached sounds leave out the server's name, which may change from run to run.
  ifragment = url.find(cacheFiles_cpp::stSoundFragment);
  return "sounds/" + platform::sha1(url.substr(ifragment == url.npos ? 0 : ifragment));
}

bool CacheFiles::fInCache(const std::string& url) {
  return fCachedUrl(url) && m_folder.fExists(nameOf(url));
}

void CacheFiles::load(const std::string& url, const Callback<void(std::string&)>& callback) {
  cacheFiles_cpp::diagnose("Attrs for url:", url, "  Cached:    ", fCachedUrl(url));
  recordAccess(nameOf(url));
  m_folder.readLater(nameOf(url), {this, &CacheFiles::onRead, url, KeptCallback<void(std::string&)>(callback)});
}

void CacheFiles::onRead(const std::string& url, const KeptCallback<void(std::string&)>& callback,
                        std::optional<std::string>& bytes) {
  // An empty file counts as a failed read. The callback still runs, with an empty string, so a
  // caller must take empty bytes as a failure.
  if (!bytes || bytes->empty()) {
    Output::warn(this, "Cache load failed with IO Error: ", url);
    m_folder.remove(nameOf(url));  // so that the file from the network takes its place
    bytes.emplace();
  }
  callback.callback()(*bytes);
}

void CacheFiles::save(const std::string& url, const std::string& bytes) {
  if (!fCachedUrl(url)) return cacheFiles_cpp::diagnose("file will not be saved: ", url);
  // A cached file is fetched again when the loader couldn't read it.
  if (fInCache(url)) Output::info(this, "ATTEMPT TO SAVE FILE THAT IS ALREADY IN THE CACHE: ", url);
  m_folder.writeLater(nameOf(url), bytes);
  recordAccess(nameOf(url));
}

// Goes down into subfolders and returns names relative to the cache's folder, in the form that
// nameOf() gives, so that they fit the keys of the dates. Files whose names start with a dot are
// skipped, and thus neither counted by size() nor deleted by flush(). Without the store, every
// time is 0.
std::vector<CacheFiles::FileStats> CacheFiles::listFiles(const std::string& stFolder) const {
  Ref<platform::KeyValueStore> dates = cacheFiles_cpp::accessDates();
  std::vector<FileStats> rgstats;
  for (const platform::FileEntry& entry : m_folder.list(stFolder)) {
    std::string name = stFolder.empty() ? entry.name : text(stFolder, "/", entry.name);
    if (entry.fFolder) {
      std::ranges::move(listFiles(name), std::back_inserter(rgstats));
    } else if (!entry.name.starts_with('.')) {
      rgstats.push_back({name, entry.cbyte, dates ? dates->read(name).number : 0});
    }
  }
  return rgstats;
}

void CacheFiles::traceFiles(std::string_view stTitle) const {
  if (!Debugging::fMobileCacheDiagnostics) return;
  Output::trace(this, stTitle);
  for (const FileStats& stats : listFiles()) {
    Output::trace(this, stats.name, "    ", stats.cbyte, " = ", stats.ticksLastAccess);
  }
}

int64_t CacheFiles::size() const {
  int64_t cbyte = 0;
  for (const FileStats& stats : listFiles()) cbyte += stats.cbyte;
  return cbyte;
}

void CacheFiles::clear() {
  platform::cacheFolder().remove(cacheFiles_cpp::stVersionedFolder());
  // Waiting times must go as well, or the next saveAccesses() would write dates for files that are
  // gone.
  m_mp_name_ticksUnsaved.clear();
  if (auto dates = cacheFiles_cpp::accessDates()) dates->clear();
}

// The distance between the two limits keeps deletions rare. With the defaults, a cache of
// 110,000,000 bytes shrinks to 78,643,200 or less, and can then grow by at least 26,214,400 before
// files are deleted again.
void CacheFiles::flush(int64_t cbyteMost, int64_t cbyteWanted) {
  // listFiles() takes its times from the store, so the waiting ones have to be there first; a file
  // used a moment ago could otherwise look old.
  saveAccesses();
  int64_t cbyte = size();
  if (cbyte <= cbyteMost) return;
  std::vector<FileStats> rgstats = listFiles();
  // A file without a date counts as the oldest.
  std::ranges::stable_sort(rgstats, {}, &FileStats::ticksLastAccess);
  for (const FileStats& stats : rgstats) {
    if (cbyte <= cbyteWanted) break;
    if (!stats.ticksLastAccess) Output::warn(this, "No access time found for file: ", m_folder.pathOf(stats.name));
    cacheFiles_cpp::diagnose("Clearing cache file: ", stats.name);
    cbyte -= stats.cbyte;
    m_folder.remove(stats.name);
    if (auto dates = cacheFiles_cpp::accessDates()) dates->remove(stats.name);
  }
  traceFiles("Cache Files After Flush");
}

// Gathers accesses so that the store isn't written for each one. The tenth saves at once; before
// that, a timer started by the first saves after 60 seconds, and later accesses don't put it off.
// Repeated use of one file counts each time, but leaves a single entry.
void CacheFiles::recordAccess(const std::string& name) {
  m_mp_name_ticksUnsaved[name] = Date::now().milliseconds;
  if (++m_cAccessesUnsaved >= cAccessesBeforeDictSave) return saveAccesses();
  if (!m_delayerSave) m_delayerSave = Delayer::call(secondsBeforeDictSave * 1000, {this, &CacheFiles::saveAccesses});
}

void CacheFiles::saveAccesses() {
  cancelAndClear(m_delayerSave);
  m_cAccessesUnsaved = 0;
  for (const auto& [name, ticks] : std::exchange(m_mp_name_ticksUnsaved, {})) {
    if (auto dates = cacheFiles_cpp::accessDates()) dates->write(name, ticks);
  }
}

}  // namespace app
