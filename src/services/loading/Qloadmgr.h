#pragma once

#include <deque>

#include "services/loading/Qloader.h"

namespace services {

// What a caller of a load may want beside the file. All of it may be left out.
struct LoadOptions {
  // Warning, unless given.
  const Kloadfail* kloadfail = nullptr;
  // As what the file is handed over; its ending tells, unless given. Binary gives the bytes of any file.
  const Kfiletype* kfiletype = nullptr;
  // Makes what the receiver takes of the file's bytes, on a worker thread. What it can't read it throws an Error for,
  // and the file is asked for once more.
  std::any (*read)(std::string& bytes) = nullptr;
  // The fraction that has come, 0 to 1.
  Callback<void(Qloader*, double)> functionProgress;
  // Called after `functionComplete` when the load has failed.
  Callback<void(Qloader*)> functionError;
  // Milliseconds to wait before the load begins; the time in the queue counts.
  int32_t dtickStartDelay = 0;
  // The server acts on the request each time that it comes: it isn't repeated once it may have got there.
  bool fOnce = false;
  // The request follows no redirect.
  bool fSecure = false;
};

// A load queue: starts loads in the order in which they came, so many at once, and tells when it has become empty.
// Files and requests to the web server go through one. Only avatars' animations (and `PathAnnotation`) wait for nobody:
// they are fetched past the queues and a phone's file cache, and one that fails is traced, and asked for again when it
// is to play next. Most callers need no more than:
//
//   Qloadmgr::addFile(URLs::urlCdn() + "config/game_sorting.json", {this, &MavGames::onSorting});
//   void MavGames::onSorting(const Json& json)   // none when it couldn't be loaded
//
// What can be taken in place of Json is told at `Asset`. The result may be kept to cancel the load; after that nothing
// is called back. Everything is called between frames, never from inside these calls. A queue with loads in it lives on
// when nobody holds it any more.
class Qloadmgr : public virtual Object {
 public:
  using Complete = Callback<void(const Asset&)>;

  // On the queue of the file's type; each of them runs 10 loads at once.
  static Ref<Qloader> addFile(std::string_view url, const Complete& functionComplete, const LoadOptions& options = {});
  // A request to the web server, whose answer comes as it is. Servlets are called by `Wreq`.
  static Ref<Qloader> addRequest(std::string_view url, platform::UrlVariables mp_stVariable_value,
                                 const Complete& functionComplete, const LoadOptions& options = {},
                                 platform::HttpMethod method = platform::HttpMethod::Get);
  static Qloadmgr* qloadmgrForUrl(std::string_view url);
  // Lets nothing wait: for what the player is to hear or see now.
  static Qloadmgr* qloadmgrAtOnce() { return queues().atOnce; }

  // `functionAllComplete` is called each time the last load has left, whether it succeeded, failed or was cancelled.
  explicit Qloadmgr(int32_t cqloaderSimultaneous, const Callback<void(Qloadmgr*)>& functionAllComplete = nullptr)
      : m_cqloaderSimultaneous(cqloaderSimultaneous),
        m_functionAllComplete(functionAllComplete),
        m_receiverAllComplete(functionAllComplete.receiver()) {}

  Ref<Qloader> pushFile(std::string_view url, const Complete& functionComplete, const LoadOptions& options = {});
  // A loader that the caller has made. It has its own failure level and file type.
  Ref<Qloader> pushQloader(Ref<Qloader> qloader, const Complete& functionComplete, const LoadOptions& options = {});

  void cancel(Qloader* qloader);
  void cancelAll();
  // In the order in which they came, those under way first.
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
  // Those that all share. Made when the first of them is needed, and never ended.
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
  Ref<Object> m_receiverKept;  // while there are loads
  std::deque<Loadreq> m_rgloadreq;
  int32_t m_cstarted = 0;  // so many from the beginning are under way

  inline static Queues* s_queues = nullptr;
};

}  // namespace services
