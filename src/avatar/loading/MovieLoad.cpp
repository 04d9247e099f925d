/*
 * Fetches a movie file, parses it on a worker thread and gives each requester a tree of its own. A
 * MovieLoad finds or makes the shared File for its address and listens to its done event; the File
 * owns the loader, which ends only after parsing has answered. Disposing a MovieLoad stops its
 * listening and cancels the transfer if nobody else waits.
 */
#include "avatar/loading/MovieLoad.h"

#include "base/Error.h"
#include "base/Event.h"
#include "core/data_structures/DictionaryWeakValues.h"
#include "core/helpers/Delayer.h"
#include "platform/background/Calculation.h"
#include "platform/formats/Xml.h"
#include "platform/movie/Movie.h"
#include "services/loading/Qloaders.h"
#include "services/loading/Qloadmgr.h"

namespace avatar {

namespace movieLoad_cpp {

// Keeps the load going until the file has also been read.
class QloaderMovie : public QloaderCask {
 public:
  QloaderMovie(std::string_view url, const Kloadfail* kloadfail) : QloaderCask(url, Kfiletype::CASK, true, kloadfail) {}

  platform::Movie movie;

 private:
  struct Read {
    platform::Movie movie;
    std::string stError;
  };

  void readArt(std::string bytes) override {
    platform::calculate(&readMovie, std::move(bytes), {this, &QloaderMovie::onRead});
  }
  // Runs on the worker, so it is static and touches no member of the loader. An error travels back
  // as text in the result.
  static Read readMovie(std::string& bytes) {
    try {
      return {platform::Movie::read(bytes), {}};
    } catch (const Error& error) {
      return {{}, error.what()};
    }
  }
  void onRead(Read& read) {
    movie = read.movie;
    // The result is already in `movie`, so the asset passed on is just an empty string.
    if (!movie.fEmpty()) return finish(Asset(std::string()));
    // Here the load is left open, neither finished nor failed.
    if (fFetchedAgain()) return;
    // With `Silent` a missing file isn't reported, but a damaged one is.
    if (kloadfail() == Kloadfail::Silent) Output::warn(this, "can't read ", url(), ": ", read.stError);
    fail(read.stError);
  }
};

}  // namespace movieLoad_cpp

class MovieLoad::File : public virtual Object {
 public:
  inline static DictionaryWeakValues<std::string, File> s_mp_url_file;

  File(const std::string& url, const Kloadfail* kloadfail)
      : m_qloader(make<movieLoad_cpp::QloaderMovie>(url, kloadfail)) {
    s_mp_url_file.setValue(url, this);
    Qloadmgr::qloadmgrForUrl(url)->pushQloader(m_qloader, {this, &File::onLoaded},
                                               {.functionProgress = {this, &File::onProgress}});
  }

  const platform::Movie& movie() const { return m_qloader->movie; }
  // Cancels the load when nobody waits for it any more.
  void abandon() {
    if (fDone || done.fHasListeners()) return;
    // Leaves the table before the cancel, so that a new request can't join a transfer that is
    // ending.
    forget();
    m_qloader->cancel();
  }

  bool fDone = false;
  Event<> done;
  Event<double> progress;

 private:
  void onProgress(Qloader*, double fraction) { progress.fire(fraction); }
  void onLoaded() {
    // The flag is set and a failed file forgotten before listeners run, so a listener that asks
    // again gets the finished movie or a fresh try.
    fDone = true;
    if (movie().fEmpty()) forget();
    done.fire();
  }
  // Forgets a failed file, so that the next request tries again.
  void forget() {
    // A newer File may hold this address by now, and its entry must stay.
    if (s_mp_url_file.getValue(m_qloader->url()) == this) s_mp_url_file.removeEntry(m_qloader->url());
  }

  const Ref<movieLoad_cpp::QloaderMovie> m_qloader;
};

MovieLoad::MovieLoad(const std::string& url, const Complete& functionComplete, const Kloadfail* kloadfail,
                     const Callback<void(double)>& functionProgress)
    : m_file(File::s_mp_url_file.getValue(url)),
      m_functionComplete(functionComplete),
      m_functionProgress(functionProgress) {
  if (!m_file) m_file = make<File>(url, kloadfail);
  if (m_file->fDone) {
    // The event has already fired, so it is fired again for the listener added below. Earlier
    // listeners removed themselves in onRead and aren't called twice.
    Delayer::nextFrame({m_file.get(), [](File* file) { file->done.fire(); }});
  } else if (functionProgress) {
    m_file->progress.add(functionProgress);
  }
  m_file->done.add({this, &MovieLoad::onRead});
}

void MovieLoad::onRead() {
  // Must go before the callback, since done can fire again for a later load of the same file.
  m_file->done.remove({this, &MovieLoad::onRead});
  Ref<platform::Clip> movie = m_file->movie().makeTree();
  m_functionComplete(movie);
}

void MovieLoad::onDispose() {
  // The listener has to be gone before abandon, which keeps the transfer while done has any.
  m_file->done.remove({this, &MovieLoad::onRead});
  m_file->progress.remove(m_functionProgress);
  m_file->abandon();
}

std::vector<platform::Xml> readItemDocuments(const platform::Clip& movie) {
  // A missing child and one that isn't a text node both give null here, and end in the same error
  // as a text without items.
  auto* document = dynamic_cast<const platform::TextNode*>(movie.childByName("itemxml"));
  std::vector<platform::Xml> rgxml;
  if (document) rgxml = platform::Xml::parse(document->text).children("item");
  if (rgxml.empty()) throw Error("package.cask missing item.xml");
  return rgxml;
}

}  // namespace avatar
