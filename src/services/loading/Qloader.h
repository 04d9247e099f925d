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

// Hears of every load, for the developers' tools. Nothing is told of a load after its cancel.
class Qloadtrack : public virtual Object {
 public:
  virtual void addQloader(Qloader* qloader) = 0;
  virtual void notifyQloaderProgress(Qloader* qloader, double fraction) = 0;
  virtual void notifyQloaderComplete(Qloader* qloader, bool fSuccess) = 0;
};

// Files that a phone keeps, by their addresses without the version. It decides itself which ones it takes.
class ICacheFiles : public virtual Object {
 public:
  virtual bool fInCache(const std::string& url) = 0;
  // Calls back later, never from inside the call; with no bytes when the file can't be read.
  virtual void load(const std::string& url, const Callback<void(std::string& bytes)>& callback) = 0;
  virtual void save(const std::string& url, const std::string& bytes) = 0;
};

// One load of one file, or one request to the web server. A queue (`Qloadmgr`) makes it, starts it, calls back and
// disposes it; callers only hold it to cancel it.
//
// Its bytes come from the phone's file cache or over HTTP; a transfer that fails is tried once more at once, unless the
// server might act on it twice. Then the kind of the loader makes an `Asset` of them, off the frame's thread where that
// may take long. Bytes that can't be read are fetched once more, past all caches.
class Qloader : public Cancellable {
 public:
  // As the caller gave it, without the version that is asked for.
  const std::string& url() const { return m_url; }
  const Kloadfail* kloadfail() const { return m_kloadfail; }
  bool fLoading() const { return m_fLoading; }
  bool fLoadFinished() const { return m_fLoadFinished; }
  bool fCancelled() const { return m_fCancelled; }
  double pctDone() const;  // 0 to 1
  const Asset& asset() const { return m_asset; }

  // Takes it out of its queue; nothing is called back. Without effect once it has finished.
  void cancel() override;

  // Of a request. A request is brought to its end also when it is cancelled, for the server acts on it.
  platform::HttpMethod method = platform::HttpMethod::Get;
  platform::UrlVariables mp_stVariable_value;
  bool fOnce = false, fSecure = false;

  // "(404) Not Found"
  static std::string descriptiveHttpStatus(int32_t httpStatus);
  // A load is waiting or under way.
  static bool fAnyLoadingInProgress() { return s_cqloaderRefCount > 0; }

  // For the start-up only.
  inline static bool fSilenceHttpsLoadFailures = false;
  static void setFileCache(Ref<ICacheFiles> cache) { s_state.cache = std::move(cache); }
  static Qloadtrack* qloadtrack() { return s_state.qloadtrack; }
  static void setQloadtrack(Ref<Qloadtrack> qloadtrack);

 protected:
  Qloader(std::string_view url, bool fAddClientVersion, const Kloadfail* kloadfail);
  void onDispose() override;

  // Called once all bytes are there; ends in one of the two below, now or later.
  virtual void read(std::string bytes) = 0;
  // Without an asset the file has come and is of no use, which the report says.
  void finish(Asset asset, std::string stReport = {});
  // For bytes that can't be read: true the first time, and then they are on their way again.
  bool fFetchedAgain();
  void fail(std::string_view stError);
  // What came from the network is kept in the file cache.
  virtual bool fKeptInCache() const { return true; }
  virtual void onProgress(int64_t cbyteSoFar, int64_t cbyteInAll);
  // Begins a transfer: the first, or another one after a failure.
  virtual void fetch();
  // For what is used while it comes.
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
  bool m_fTrackingProgress = false;  // the tracker has heard of it
  bool m_fRetryAttempted = false;
  bool m_fPastCaches = false;
  int64_t m_cbyteSoFar = 0, m_cbyteInAll = 0;
  Asset m_asset;
  Ref<Qloadmgr> m_qloadmgr;  // while it is in one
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
