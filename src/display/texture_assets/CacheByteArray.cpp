/*
 * Loads binary files and holds the bytes of each url once, with a count of their uses. The first
 * loadBytes for a url sends the request; later ones join its entry and wait for the file, or are
 * answered in the next frame if it is there. The last releaseBytes erases the entry.
 */
#include "display/texture_assets/CacheByteArray.h"

#include <algorithm>
#include <vector>

#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "services/loading/Qloadmgr.h"

namespace display {

struct CacheByteArray::File : virtual Object {
  std::string bytes;  // empty while they are on their way
  int32_t cref = 0;
  std::vector<KeptCallback<void(std::string_view)>> rgwaiting;

  void callWaiting() {
    // The list is taken out first, so a function added by a callback waits for the next round, and
    // a second call scheduled for the same frame finds nothing to do.
    for (auto& functionComplete : std::exchange(rgwaiting, {})) functionComplete.callOnce(std::string_view(bytes));
  }
};

CacheByteArray& CacheByteArray::instance() {
  static CacheByteArray* const instance = new CacheByteArray;
  return *instance;
}

void CacheByteArray::loadBytes(const std::string& url, const Loaded& functionComplete) {
  Ref<File>& file = m_mp_url_file[url];
  bool fNew = !file;
  if (fNew) file = make<File>();
  ++file->cref;
  file->rgwaiting.push_back(functionComplete);
  if (fNew) {
    Qloadmgr::addFile(url, {this, &CacheByteArray::onFile, url}, {.kfiletype = Kfiletype::Binary});
  } else if (!file->bytes.empty()) {
    Delayer::nextFrame({file.get(), &File::callWaiting});
  }
}

void CacheByteArray::onFile(const std::string& url, const std::string& bytes) {
  // This reference keeps the file alive when the entry is erased, here or by a callback that
  // releases its bytes.
  Ref<File> file = m_mp_url_file[url];
  if (bytes.empty()) {
    Output::warn("CacheByteArray", "CacheByteArray: Could not load url: ", url);
    // Erased before the callbacks run, so that one of them can request the url afresh.
    m_mp_url_file.erase(url);
  }
  file->bytes = bytes;
  file->callWaiting();
}

std::string_view CacheByteArray::getBytes(const std::string& url) {
  auto found = m_mp_url_file.find(url);
  bool fLoaded = found != m_mp_url_file.end() && !found->second->bytes.empty();
  Assert::check(fLoaded, "Cannot get bytes that have not been loaded");
  if (!fLoaded) return {};
  ++found->second->cref;
  return found->second->bytes;
}

void CacheByteArray::releaseBytes(std::string_view bytes) {
  auto found = std::find_if(m_mp_url_file.begin(), m_mp_url_file.end(), [&](const auto& entry) {
    // Compares addresses, not contents: a copy of the bytes won't be found.
    return !bytes.empty() && entry.second->bytes.data() == bytes.data();
  });
  Assert::check(found != m_mp_url_file.end(), "We do not have these bytes in our cache");
  if (found != m_mp_url_file.end() && --found->second->cref == 0) m_mp_url_file.erase(found);
}

}  // namespace display
