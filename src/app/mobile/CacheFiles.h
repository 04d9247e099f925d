#pragma once

#include <map>
#include <optional>

#include "core/helpers/Delayer.h"
#include "platform/storage/Folder.h"
#include "services/loading/Qloader.h"

namespace app {

// The disk cache of a phone's textures and sounds. It belongs to one version of the client; a new version starts with
// none. When the cache is made and has grown too large, the least recently used files are deleted.
class CacheFiles : public ICacheFiles {
 public:
  // Watermarks in bytes: trimming starts above the first and stops at the second.
  static constexpr int64_t mbMaxCacheSize = 104857600, mbIdeaCacheSize = 78643200;
  static constexpr int32_t cAccessesBeforeDictSave = 10, secondsBeforeDictSave = 60;
  inline static bool fCacheEnabled = true;

  CacheFiles();

  bool fInCache(const std::string& url) override;
  void load(const std::string& url, const Callback<void(std::string& bytes)>& callback) override;
  void save(const std::string& url, const std::string& bytes) override;
  int64_t size() const;
  void clear();
  void flush(int64_t cbyteMost = mbMaxCacheSize, int64_t cbyteWanted = mbIdeaCacheSize);

 private:
  struct FileStats {
    std::string name;
    int64_t cbyte;
    double ticksLastAccess;
  };

  void onDispose() override;
  static bool fCachedUrl(std::string_view url);
  static std::string nameOf(std::string_view url);
  void onRead(const std::string& url, const KeptCallback<void(std::string&)>& callback,
              std::optional<std::string>& bytes);
  std::vector<FileStats> listFiles(const std::string& stFolder = {}) const;
  void traceFiles(std::string_view stTitle) const;
  void recordAccess(const std::string& name);
  void saveAccesses();

  const platform::Folder m_folder;
  std::map<std::string, double> m_mp_name_ticksUnsaved;
  int32_t m_cAccessesUnsaved = 0;
  Ref<Delayer> m_delayerSave;
};

}  // namespace app
