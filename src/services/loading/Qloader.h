#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "core/object_cleanup/Autoclean.h"
#include "platform/network/HttpClient.h"
#include "services/loading/Asset.h"
#include "services/loading/Kfiletype.h"
#include "services/loading/Kloadfail.h"

namespace core {
class Delayer;
}
namespace testing {
class GameContext;
}

namespace services {

class Qloader;
class Qloadmgr;

// Is told of every load, for the developers' tools. A load that is cancelled reports nothing more.
class Qloadtrack : public virtual Object {
 public:
  virtual void addQloader(Qloader* qloader) = 0;
  virtual void notifyQloaderProgress(Qloader* qloader, double fraction) = 0;
  virtual void notifyQloaderComplete(Qloader* qloader, bool fSuccess) = 0;
};

// The files that a phone keeps, by their addresses without the version. The cache itself decides which ones it stores.
class ICacheFiles : public virtual Object {
 public:
  virtual bool fInCache(const std::string& url) = 0;
  // Calls back later, never from inside the call; the bytes are empty if the file can't be read.
  virtual void load(const std::string& url, const Callback<void(std::string& bytes)>& callback) = 0;
  virtual void save(const std::string& url, const std::string& bytes) = 0;
};

// One load of a file, or one request to the web server. A queue (`Qloadmgr`) creates, starts and disposes it, and makes
// the callbacks. Callers hold it only to cancel it.
//
// The bytes come from the phone's file cache or over HTTP. A transfer that fails is tried once more at once, unless the
// server might then act on the request twice. A subclass converts the bytes to an `Asset`, on a worker thread where
// that may take long. If they can't be converted, they are fetched once more, past all caches.
class Qloader : public Cancellable {
 public:
  // The address that the caller gave, without the version that is added to the request.
  const std::string& url() const { return m_url; }
  const Kloadfail* kloadfail() const { return m_kloadfail; }
  bool fLoading() const { return m_fLoading; }
  bool fLoadFinished() const { return m_fLoadFinished; }
  bool fCancelled() const { return m_fCancelled; }
  double pctDone() const;  // 0 to 1
  const Asset& asset() const { return m_asset; }

  // Removes the load from its queue, and calls nothing back. Does nothing once the load has finished.
  void cancel() override;

  // The HTTP method. A request other than GET is completed even when it is cancelled, since the server acts on it.
  platform::HttpMethod method = platform::HttpMethod::Get;
  platform::UrlVariables mp_stVariable_value;
  bool fOnce = false, fSecure = false;

  // A status as a text: "(404) Not Found".
  static std::string descriptiveHttpStatus(int32_t httpStatus);
  // Whether any load is waiting or running.
  static bool fAnyLoadingInProgress() { return s_cqloaderRefCount > 0; }

  // Only the start-up sets this.
  inline static bool fSilenceHttpsLoadFailures = false;
  static void setFileCache(Ref<ICacheFiles> cache) { s_state.cache = std::move(cache); }
  static Qloadtrack* qloadtrack() { return s_state.qloadtrack; }
  static void setQloadtrack(Ref<Qloadtrack> qloadtrack);

 protected:
  Qloader(std::string_view url, bool fAddClientVersion, const Kloadfail* kloadfail);
  void onDispose() override;

  // Called with the bytes when all have come. Must call `finish` or `fail`, now or later.
  virtual void read(std::string bytes) = 0;
  // Ends the load. If the file has come but can't be used, `asset` is empty, and `stReport` says why.
  void finish(Asset asset, std::string stReport = {});
  // Called for bytes that can't be read. Returns true the first time, after starting to fetch them again.
  bool fFetchedAgain();
  void fail(std::string_view stError);
  // Whether the file is stored in the phone's file cache.
  virtual bool fKeptInCache() const { return true; }
  virtual void onProgress(int64_t cbyteSoFar, int64_t cbyteInAll);
  // Starts a transfer, the first or one after a failure.
  virtual void fetch();
  // The bytes that have come since the last call, for files that are used while they load.
  std::string takeReceived() { return m_httpCall ? m_httpCall->takeReceived() : std::string(); }
  static bool fFileCache() { return bool(s_state.cache); }

 private:
  friend class Qloadmgr;
  friend class testing::GameContext;

  void load(int32_t dtickStartDelay);
  void cancelInternal();

  void loadThis();
  void onCached(std::string& bytes);
  void onAnswer(platform::HttpAnswer& answer);
  std::string composeURL() const;
  void callError(std::string stReport);
  void end(bool fSuccess, const std::vector<std::string>& rgstReport);

  const std::string m_url;
  const Kloadfail* const m_kloadfail;
  const bool m_fAddClientVersion;
  bool m_fLoading = false, m_fLoadFinished = false, m_fCancelled = false;
  bool m_fTrackingProgress = false;  // whether the tracker was told of this load
  bool m_fRetryAttempted = false;
  bool m_fPastCaches = false;
  int64_t m_cbyteSoFar = 0, m_cbyteInAll = 0;
  Asset m_asset;
  Ref<Qloadmgr> m_qloadmgr;  // null unless it is in a queue
  Ref<Delayer> m_delayerStart;
  Ref<platform::HttpCall> m_httpCall;

  struct State {
    Ref<ICacheFiles> cache;
    Ref<Qloadtrack> qloadtrack;
  };
  inline static State s_state;
  inline static int32_t s_cqloaderRefCount = 0;
};

}  // namespace services
