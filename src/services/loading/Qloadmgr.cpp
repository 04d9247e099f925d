#include "services/loading/Qloadmgr.h"

#include <algorithm>

#include "base/Error.h"
#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "platform/clock/Clock.h"
#include "services/loading/Qloaders.h"
#include "services/loading/Secrets.h"

namespace services {

using platform::HttpMethod, platform::UrlVariables;

namespace qloadmgr_cpp {

Ref<Qloader> makeLoader(std::string_view url, bool fAddClientVersion, const LoadOptions& options) {
  const Kfiletype* kfiletype = options.kfiletype ? options.kfiletype : Kfiletype::fromUrl(url);
  if (kfiletype == Kfiletype::Sound) return make<QloaderSound>(url, fAddClientVersion, options.kloadfail);
  if (kfiletype == Kfiletype::CASK || kfiletype == Kfiletype::Image) {
    return make<QloaderCask>(url, kfiletype, fAddClientVersion, options.kloadfail);
  }
  return make<QloaderData>(url, kfiletype, fAddClientVersion, options.kloadfail, options.read);
}

void logRequest(const Qloader* qloader) {
  Output::trace("Qloadmgr", "HTTP REQUEST:");
  Output::trace("Qloadmgr", "    url: ", withoutSecrets(qloader->url()), "\n");
  for (const auto& [name, value] : qloader->mp_stVariable_value) {
    Output::trace("Qloadmgr", "    ", name, ": ", withoutSecrets(name, value));
  }
}

void logAnswer(const Qloader* qloader, bool fSuccess) {
  std::string url = withoutSecrets(qloader->url());
  std::string stAnswer = withoutSecrets(qloader->asset().stForLog());
  Output::trace("Qloadmgr", "HTTP RESPONSE:");
  Output::trace("Qloadmgr", "    url: ", url);
  Output::trace("Qloadmgr", "    response:", stAnswer);
  if (!fSuccess) {
    qloader->kloadfail()->showError(text("HTTP RESPONSE ERROR:\n\turl: ", url, "\n\terror: ", stAnswer));
  }
}

}  // namespace qloadmgr_cpp

Qloadmgr::Queues& Qloadmgr::queues() {
  if (!s_queues) s_queues = new Queues;
  return *s_queues;
}

Qloadmgr* Qloadmgr::qloadmgrForUrl(std::string_view url) {
  const Kfiletype* kfiletype = Kfiletype::fromUrl(url);
  if (kfiletype == Kfiletype::CASK || kfiletype == Kfiletype::Image) return queues().asset;
  return kfiletype == Kfiletype::Sound ? queues().sound : queues().other;
}

Ref<Qloader> Qloadmgr::addFile(std::string_view url, const Complete& functionComplete, const LoadOptions& options) {
  return qloadmgrForUrl(url)->pushFile(url, functionComplete, options);
}

Ref<Qloader> Qloadmgr::addRequest(std::string_view url, UrlVariables mp_stVariable_value,
                                  const Complete& functionComplete, const LoadOptions& options, HttpMethod method) {
  Ref<Qloader> qloader = qloadmgr_cpp::makeLoader(url, false, options);
  qloader->method = method;
  qloader->fOnce = options.fOnce;
  qloader->fSecure = options.fSecure;
  qloader->mp_stVariable_value = std::move(mp_stVariable_value);
  if (Debugging::fLogHttpRequests) qloadmgr_cpp::logRequest(qloader);
  return queues().servlet->pushQloader(qloader, functionComplete, options);
}

Ref<Qloader> Qloadmgr::pushFile(std::string_view url, const Complete& functionComplete, const LoadOptions& options) {
  return pushQloader(qloadmgr_cpp::makeLoader(url, true, options), functionComplete, options);
}

Ref<Qloader> Qloadmgr::pushQloader(Ref<Qloader> qloader, const Complete& functionComplete, const LoadOptions& options) {
  if (qloader->m_qloadmgr) throw Error("This is already in the queue");
  if (fDisposed()) qloader->dispose();
  if (qloader->fDisposed()) return qloader;
  Ref<Qloadmgr> alive = this;
  qloader->m_qloadmgr = this;
  m_receiverKept = m_receiverAllComplete.get();
  m_rgloadreq.push_back({qloader, functionComplete, options.functionProgress, options.functionError, platform::tick(),
                         options.dtickStartDelay});
  startNext();
  return qloader;
}

// Starts at most one load. It is called after each load that is added or removed.
void Qloadmgr::startNext() {
  if (m_cstarted >= m_cqloaderSimultaneous || std::size_t(m_cstarted) >= m_rgloadreq.size()) return;
  const Loadreq& loadreq = m_rgloadreq[std::size_t(m_cstarted++)];
  int32_t dtickWaited = int32_t(uint32_t(platform::tick()) - uint32_t(loadreq.tickRequestMade));
  Ref<Qloader> qloader = loadreq.qloader;
  qloader->load(std::max(loadreq.dtickStartDelay - dtickWaited, 0));
}

std::size_t Qloadmgr::indexOf(const Qloader* qloader) const {
  auto found = std::find_if(m_rgloadreq.begin(), m_rgloadreq.end(),
                            [&](const Loadreq& loadreq) { return loadreq.qloader == qloader; });
  return std::size_t(found - m_rgloadreq.begin());
}

void Qloadmgr::onProgress(Qloader* qloader) {
  std::size_t index = indexOf(qloader);
  if (index == m_rgloadreq.size()) return;
  KeptCallback<void(Qloader*, double)> functionProgress = m_rgloadreq[index].functionProgress;
  functionProgress.callOnce(qloader, qloader->pctDone());
}

void Qloadmgr::onFinished(Qloader* qloader, bool fSuccess) {
  std::size_t index = indexOf(qloader);
  if (index == m_rgloadreq.size()) return;
  if (Debugging::fLogLoading) {
    Output::trace("Qloadmgr",
                  fSuccess ? "Qloader: Load Complete: " : "Qloader: Error: ", withoutSecrets(qloader->url()));
  }
  KeptCallback<void(const Asset&)> functionComplete = std::move(m_rgloadreq[index].functionComplete);
  KeptCallback<void(Qloader*)> functionError = std::move(m_rgloadreq[index].functionError);
  // An exception from a callback is passed on, after the load was removed, so that the queue goes on.
  try {
    if (Debugging::fLogHttpRequests && this == queues().servlet) qloadmgr_cpp::logAnswer(qloader, fSuccess);
    functionComplete.callOnce(qloader->asset());
    // `functionComplete` may have cancelled the load, or disposed the queue.
    if (!fSuccess && indexOf(qloader) < m_rgloadreq.size()) functionError.callOnce(qloader);
  } catch (...) {
    removeRequest(qloader);
    throw;
  }
  removeRequest(qloader);
}

void Qloadmgr::removeRequest(Qloader* qloader) {
  std::size_t index = indexOf(qloader);
  if (index == m_rgloadreq.size()) return;
  Loadreq loadreq = std::move(m_rgloadreq[index]);
  m_rgloadreq.erase(m_rgloadreq.begin() + std::ptrdiff_t(index));
  if (index < std::size_t(m_cstarted)) --m_cstarted;
  qloader->dispose();
  if (fDisposed()) return;
  if (!m_rgloadreq.empty()) return startNext();
  Ref<Object> receiver = std::move(m_receiverKept);
  if (receiver || !m_functionAllComplete.receiver()) m_functionAllComplete(this);
}

void Qloadmgr::cancel(Qloader* qloader) {
  if (indexOf(qloader) == m_rgloadreq.size()) return;
  Ref<Qloadmgr> alive = this;
  Ref<Qloader> aliveQloader = qloader;
  qloader->cancelInternal();
  removeRequest(qloader);
}

// The loads are cancelled from the end, so that none is started only to be cancelled.
void Qloadmgr::cancelAll() {
  Ref<Qloadmgr> alive = this;
  while (!m_rgloadreq.empty()) cancel(m_rgloadreq.back().qloader);
}

std::vector<Qloader*> Qloadmgr::rgqloader() const {
  std::vector<Qloader*> rgqloader;
  for (const Loadreq& loadreq : m_rgloadreq) rgqloader.push_back(loadreq.qloader);
  return rgqloader;
}

void Qloadmgr::onDispose() {
  cancelAll();
  Object::onDispose();
}

}  // namespace services
