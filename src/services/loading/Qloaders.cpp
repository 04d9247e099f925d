/*
 * Turns the bytes of a load into what its receiver takes. Data files and pictures are converted by
 * static functions on a worker thread, which see only what is passed to them; the result returns
 * to a method of the loader that finishes the load, or has the file fetched once more if it was
 * unreadable. Sounds are instead filled while they load, unless there is a file cache.
 */
#include "services/loading/Qloaders.h"

#include <algorithm>

#include "base/Error.h"
#include "platform/background/Calculation.h"
#include "platform/clock/Clock.h"
#include "platform/formats/Json.h"
#include "platform/formats/Xml.h"
#include "platform/picture/PictureFile.h"
#include "platform/sound/Sound.h"
#include "services/game_context/Settings.h"
#include "services/game_context/URLs.h"
#include "services/loading/Secrets.h"

namespace services {

using platform::Json, platform::Picture, platform::Sound, platform::Xml;

namespace qloaders_cpp {

bool fUnder(std::string_view url, std::string_view urlFolder) {
  while (urlFolder.ends_with('/')) urlFolder.remove_suffix(1);
  return !urlFolder.empty() && url.starts_with(urlFolder) && url.substr(urlFolder.size()).starts_with('/');
}

bool fItemArt(std::string_view url) {
  const WebServerSettings* settings = WebServerSettings::instance();
  // Modules are ruled out first, since their folder may lie within one of the content folders
  // below.
  if (!settings || fUnder(url, URLs::urlModules())) return false;
  const std::string rgurlContent[] = {settings->cdn,
                                      settings->image,
                                      settings->gameImage,
                                      settings->cdnDynamicPersonal,
                                      settings->cdnDynamicPhotos,
                                      settings->cdnDynamicContests,
                                      settings->cdnDynamicCrews,
                                      settings->cdnDynamicCommon,
                                      URLs::urlS3ImageBucket()};
  return std::any_of(std::begin(rgurlContent), std::end(rgurlContent),
                     [&](const std::string& urlContent) { return fUnder(url, urlContent); });
}

}  // namespace qloaders_cpp

// A file on its way to a worker thread, which turns the bytes into an asset.
struct QloaderData::Document {
  const Kfiletype* kfiletype = nullptr;
  std::any (*read)(std::string&) = nullptr;
  std::string bytes;
  Asset asset;
};

void QloaderData::read(std::string bytes) {
  bool fParsed = m_read || m_kfiletype == Kfiletype::JSON || m_kfiletype == Kfiletype::XML;
  // Other types need no conversion and are delivered as they came, without a worker.
  if (!fParsed) return finish(Asset(std::move(bytes)));
  platform::calculate(&parse, {m_kfiletype, m_read, std::move(bytes), {}}, {this, &QloaderData::onParsed});
}

QloaderData::Document QloaderData::parse(Document& unread) {
  Document document;
  try {
    // The caller's own function takes precedence over the file type, so it also gets files that
    // end in ".json".
    document.asset = unread.read                           ? Asset(unread.read(unread.bytes))
                     : unread.kfiletype == Kfiletype::JSON ? Asset(Json::parse(unread.bytes))
                                                           : Asset(Xml::parse(unread.bytes));
  } catch (const Error&) {
    // The asset stays empty.
  }
  return document;
}

void QloaderData::onParsed(Document& document) {
  // An asset counts as present even if the caller's function returned an empty `std::any`; only an
  // exception leaves it empty.
  if (document.asset) return finish(document.asset);
  if (fFetchedAgain()) return;
  // The second copy was unreadable too. The load ends as finished, with an empty asset and this
  // report.
  finish({}, text("Qloadmgr - Cannot parse ", m_kfiletype->toString(), ": ", withoutSecrets(url())));
}

void QloaderData::onProgress(int64_t cbyteSoFar, int64_t cbyteInAll) {
  if (fCollectTimingInfo && !fCancelled()) {
    double date = platform::clock().date();
    // Ten different times are kept, and the next call switches the collection off. Calls within
    // the same clock reading count once.
    if (rgTimings.size() >= 10) {
      fCollectTimingInfo = false;
    } else if (std::find(rgTimings.begin(), rgTimings.end(), date) == rgTimings.end()) {
      rgTimings.push_back(date);
    }
  }
  Qloader::onProgress(cbyteSoFar, cbyteInAll);
}

struct QloaderCask::Decoded {
  Picture picture;
  std::string stError;
};

void QloaderCask::read(std::string bytes) {
  if (m_kfiletype == Kfiletype::Image) {
    platform::calculate(&decode, std::move(bytes), {this, &QloaderCask::onDecoded});
  } else if (qloaders_cpp::fItemArt(url())) {
    readArt(std::move(bytes));
  } else {
    fail("no item art is loaded from this address");
  }
}

QloaderCask::Decoded QloaderCask::decode(std::string& bytes) {
  Decoded decoded;
  decoded.picture = platform::decodePicture(bytes, decoded.stError);
  return decoded;
}

void QloaderCask::onDecoded(Decoded& decoded) {
  if (!decoded.picture.fEmpty()) return finish(Asset(std::move(decoded.picture)));
  // The first time the picture is fetched again and comes back through `read`; after that, the
  // decoder's message goes to `fail`.
  if (!fFetchedAgain()) fail(decoded.stError);
}

void QloaderSound::fetch() {
  // A repeated transfer starts from the first byte, so it needs a new sound. The old one is
  // closed, or its player would wait for more.
  if (m_sound) m_sound->finish();
  // With a file cache the bytes stay together, and `read` makes the sound from the whole file.
  m_sound = fFileCache() ? nullptr : make<Sound>(url());
  Qloader::fetch();
}

void QloaderSound::onProgress(int64_t cbyteSoFar, int64_t cbyteInAll) {
  // Done before the base class reports the progress, so that the sound already has these bytes by
  // then.
  if (m_sound && !fCancelled()) m_sound->append(takeReceived());
  Qloader::onProgress(cbyteSoFar, cbyteInAll);
}

void QloaderSound::read(std::string bytes) {
  if (m_sound) {
    // Follows the parts that `onProgress` has appended, and `finish` then marks the end.
    m_sound->append(std::move(bytes));
    m_sound->finish();
  } else {
    m_sound = make<Sound>(std::move(bytes), url());
  }
  finish(Asset(m_sound));
}

// Whatever plays the part that has come goes on to its end.
void QloaderSound::onDispose() {
  if (m_sound && !m_sound->fComplete()) m_sound->finish();
  m_sound = nullptr;
  Qloader::onDispose();
}

}  // namespace services
