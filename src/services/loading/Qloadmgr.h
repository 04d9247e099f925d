#pragma once

#include <deque>

#include "services/loading/Qloader.h"

namespace services {

// Options of a load.
struct LoadOptions {
  // How severe a failure is; null: a warning.
  const Kloadfail* kloadfail = nullptr;
  // The type that the receiver gets; null: that of the file's extension. `Binary` gives the bytes of any file.
  const Kfiletype* kfiletype = nullptr;
  // Converts the file's bytes to what the receiver takes, on a worker thread. If it throws an Error, the file is loaded
  // once more.
  std::any (*read)(std::string& bytes) = nullptr;
  // Called with the fraction that has come, from 0 to 1.
  Callback<void(Qloader*, double)> functionProgress;
  // Called after `functionComplete` if the load has failed.
  Callback<void(Qloader*)> functionError;
  // Milliseconds to wait before the load begins, including the time in the queue.
  int32_t dtickStartDelay = 0;
  // For requests on which the server acts each time: they aren't repeated if they may have arrived.
  bool fOnce = false;
  // For requests that must follow no redirect.
  bool fSecure = false;
};

// A load queue: starts loads in the order in which they were added, so many at a time, and tells when it has become
// empty. All files and requests to the web server go through one, except avatars' animations (and `PathAnnotation`).
// These are fetched at once, past the queues and a phone's file cache; a failure is logged, and the file is requested
// again when it is to play next. Most callers need only this:
//
//   Qloadmgr::addFile(URLs::urlCdn() + "config/game_sorting.json", {this, &MavGames::onSorting});
//   void MavGames::onSorting(const Json& json)   // none when it couldn't be loaded
//
// `Asset` lists what can be taken in place of Json. The result may be kept to cancel the load; after that nothing is
// called back. Callbacks come between frames, never from inside these calls. A queue with loads in it keeps itself
// alive.
class Qloadmgr : public virtual Object {
 public:
  using Complete = Callback<void(const Asset&)>;

  // Loads a file through the queue for its type. Each of these queues runs 10 loads at once.
  static Ref<Qloader> addFile(std::string_view url, const Complete& functionComplete, const LoadOptions& options = {});
  // A request to the web server, whose answer comes as text. To call a servlet, use `Wreq`.
  static Ref<Qloader> addRequest(std::string_view url, platform::UrlVariables mp_stVariable_value,
                                 const Complete& functionComplete, const LoadOptions& options = {},
                                 platform::HttpMethod method = platform::HttpMethod::Get);
  static Qloadmgr* qloadmgrForUrl(std::string_view url);
  // The queue without a limit, for what the player is to hear or see at once.
  static Qloadmgr* qloadmgrAtOnce() { return queues().atOnce; }

  // `functionAllComplete` is called each time the queue becomes empty, whether the last load succeeded, failed or was
  // cancelled.
  explicit Qloadmgr(int32_t cqloaderSimultaneous, const Callback<void(Qloadmgr*)>& functionAllComplete = nullptr)
      : m_cqloaderSimultaneous(cqloaderSimultaneous),
        m_functionAllComplete(functionAllComplete),
        m_receiverAllComplete(functionAllComplete.receiver()) {}

  Ref<Qloader> pushFile(std::string_view url, const Complete& functionComplete, const LoadOptions& options = {});
  // Adds a loader that the caller has made, with a failure level and file type of its own.
  Ref<Qloader> pushQloader(Ref<Qloader> qloader, const Complete& functionComplete, const LoadOptions& options = {});

  void cancel(Qloader* qloader);
  void cancelAll();
  // The loads in the order in which they were added, running ones first.
  std::vector<Qloader*> rgqloader() const;

 protected:
  void onDispose() override;

 private:
  friend class Qloader;
  friend class testing::GameContext;

  struct Loadreq {
    Ref<Qloader> qloader;
    KeptCallback<void(const Asset&)> functionComplete;
    KeptCallback<void(Qloader*, double)> functionProgress;
    KeptCallback<void(Qloader*)> functionError;
    int32_t tickRequestMade, dtickStartDelay;
  };
  // The shared queues. They are created at the first use, and never freed.
  struct Queues {
    ~Queues() { asset->dispose(), sound->dispose(), other->dispose(), servlet->dispose(), atOnce->dispose(); }
    Ref<Qloadmgr> asset = make<Qloadmgr>(10), sound = make<Qloadmgr>(10), other = make<Qloadmgr>(10),
                  servlet = make<Qloadmgr>(10), atOnce = make<Qloadmgr>(INT32_MAX);
  };
  static Queues& queues();

  void onProgress(Qloader* qloader);
  void onFinished(Qloader* qloader, bool fSuccess);
  std::size_t indexOf(const Qloader* qloader) const;
  void startNext();
  void removeRequest(Qloader* qloader);

  const int32_t m_cqloaderSimultaneous;
  const Callback<void(Qloadmgr*)> m_functionAllComplete;
  Weak<Object> m_receiverAllComplete;
  Ref<Object> m_receiverKept;  // held while there are loads
  std::deque<Loadreq> m_rgloadreq;
  int32_t m_cstarted = 0;  // that many loads, from the beginning, are running

  inline static Queues* s_queues = nullptr;
};

}  // namespace services
