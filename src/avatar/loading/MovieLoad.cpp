#include "avatar/loading/MovieLoad.h"

#include "base/Error.h"
#include "base/Event.h"
#include "core/data_structures/DictionaryWeakValues.h"
#include "core/helpers/Delayer.h"
#include "platform/background/Calculation.h"
#include "platform/formats/Xml.h"
#include "platform/movie/Movie.h"
#include "services/loading/Qloadmgr.h"

namespace avatar {

class MovieLoad::File : public virtual Object {
 public:
  inline static DictionaryWeakValues<std::string, File> s_mp_url_file;

  File(const std::string& url, const Kloadfail* kloadfail) : m_url(url) {
    s_mp_url_file.setValue(url, this);
    m_qloader = Qloadmgr::addFile(url, {this, &File::onBytes},
                                  {.kloadfail = kloadfail, .functionProgress = {this, &File::onProgress}});
  }

  // When the last one has left who waited for it.
  void abandon() {
    if (fDone || done.fHasListeners()) return;
    forget();
    m_qloader->cancel();
  }

  platform::Movie movie;
  bool fDone = false;
  Event<> done;
  Event<double> progress;

 private:
  struct Read {
    platform::Movie movie;
    std::string stError;
  };

  static Read read(std::string& bytes) {
    try {
      return {platform::Movie::read(bytes), {}};
    } catch (const Error& error) {
      return {{}, error.what()};
    }
  }

  void onProgress(Qloader*, double fraction) { progress.fire(fraction); }

  void onBytes(const std::string& bytes) {
    if (bytes.empty()) return finish();
    platform::calculate(&read, bytes, {this, &File::onRead});
  }

  void onRead(Read& read) {
    if (!read.stError.empty()) Output::warn("MovieLoad", "can't read ", m_url, ": ", read.stError);
    movie = read.movie;
    finish();
  }

  void finish() {
    fDone = true;
    m_qloader = nullptr;
    if (movie.fEmpty()) forget();
    done.fire();
  }

  // The next one who asks tries anew.
  void forget() {
    if (s_mp_url_file.getValue(m_url) == this) s_mp_url_file.removeEntry(m_url);
  }

  const std::string m_url;
  Ref<Qloader> m_qloader;
};

MovieLoad::MovieLoad(const std::string& url, const Complete& functionComplete, const Kloadfail* kloadfail,
                     const Callback<void(double)>& functionProgress)
    : m_file(File::s_mp_url_file.getValue(url)),
      m_functionComplete(functionComplete),
      m_functionProgress(functionProgress) {
  if (!m_file) m_file = make<File>(url, kloadfail);
  if (m_file->fDone) {
    Delayer::nextFrame({m_file.get(), [](File* file) { file->done.fire(); }});
  } else if (functionProgress) {
    m_file->progress.add(functionProgress);
  }
  m_file->done.add({this, &MovieLoad::onRead});
}

void MovieLoad::onRead() {
  m_file->done.remove({this, &MovieLoad::onRead});
  Ref<platform::Clip> movie = m_file->movie.makeTree();
  m_functionComplete(movie);
}

void MovieLoad::onDispose() {
  m_file->done.remove({this, &MovieLoad::onRead});
  m_file->progress.remove(m_functionProgress);
  m_file->abandon();
}

std::vector<platform::Xml> readItemDocuments(const platform::Clip& movie) {
  auto* document = dynamic_cast<const platform::TextNode*>(movie.childByName("itemxml"));
  std::vector<platform::Xml> rgxml;
  if (document) rgxml = platform::Xml::parse(document->text).children("item");
  if (rgxml.empty()) throw Error("package.cask missing item.xml");
  return rgxml;
}

}  // namespace avatar
