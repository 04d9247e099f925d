/*
 * Takes one load from its start to its report. `load` leads, perhaps after a delay, to `loadThis`,
 * which chooses between the file cache and `fetch`. The bytes then go to the subclass's `read`,
 * which answers with `finish` or `fail`, and both of these lead to `end`, where the tracker and
 * the queue are told. Since answers may arrive after a cancellation, the steps that receive them
 * check `m_fCancelled` first. The cache, the tracker and the count of loaders are shared by all
 * loads.
 */
#include "services/loading/Qloader.h"

#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "services/error_dialogs/HelperErrorMessage.h"
#include "services/game_context/Kruntime.h"
#include "services/game_context/Version.h"
#include "services/loading/Qloadmgr.h"
#include "services/loading/Secrets.h"

namespace services {

using platform::HttpAnswer, platform::HttpFailure, platform::HttpMethod;

namespace qloader_cpp {

struct HttpStatus {
  int32_t code;
  std::string_view stReason;
};
constexpr HttpStatus kHttpStatuses[] = {
    {100, "Continue"},
    {101, "Switching Protocols"},
    {200, "OK"},
    {201, "Created"},
    {202, "Accepted"},
    {203, "Non-Authoritative Information"},
    {204, "No Content"},
    {205, "Reset Content"},
    {206, "Partial Content"},
    {300, "Multiple Choices"},
    {301, "Moved Permanently"},
    {302, "Found"},
    {303, "See Other"},
    {304, "Not Modified"},
    {305, "Use Proxy"},
    {306, "(Unused)"},
    {307, "Temporary Redirect"},
    {400, "Bad Request"},
    {401, "Unauthorized"},
    {402, "Payment Required"},
    {403, "Forbidden"},
    {404, "Not Found"},
    {405, "Method Not Allowed"},
    {406, "Not Acceptable"},
    {407, "Proxy Authentication Required"},
    {408, "Request Timeout"},
    {409, "Conflict"},
    {410, "Gone"},
    {411, "Length Required"},
    {412, "Precondition Failed"},
    {413, "Request Entity Too Large"},
    {414, "Request-URI Too Long"},
    {415, "Unsupported Media Type"},
    {416, "Requested Range Not Satisfiable"},
    {417, "Expectation Failed"},
    {500, "Internal Server Error"},
    {501, "Not Implemented"},
    {502, "Bad Gateway"},
    {503, "Service Unavailable"},
    {504, "Gateway Timeout"},
};

// Describes a failed transfer for those who run the servers.
std::string technicalText(const HttpAnswer& answer, std::string_view url) {
  // A 404 gets the same words as an I/O failure, as the file is missing in both cases as far as
  // the reader can tell.
  std::string report = answer.failure == HttpFailure::Security ? "WARNING: Security error. Failed to load asset."
                       : answer.failure == HttpFailure::Io || answer.status == 404
                           ? "WARNING: I/O error. Failed to load asset, usually caused by file not found."
                           : "WARNING: I/O error. Failed to load asset.";
  if (!answer.stError.empty()) report += "\n\n" + answer.stError;
  // Zero stands for no status, as when no answer has come.
  if (answer.status) report += "\n\nHTTP STATUS: " + Qloader::descriptiveHttpStatus(answer.status);
  return text(report, "\n\nURL: ", url);
}

}  // namespace qloader_cpp

std::string Qloader::descriptiveHttpStatus(int32_t httpStatus) {
  for (const auto& [code, stReason] : qloader_cpp::kHttpStatuses) {
    if (code == httpStatus) return text('(', code, ") ", stReason);
  }
  return text("Could not recognize http status of ", httpStatus);
}

void Qloader::setQloadtrack(Ref<Qloadtrack> qloadtrack) {
  // Null is accepted at any time and removes the tracker; a new one may be set only after that.
  Assert::check(!s_state.qloadtrack || !qloadtrack, "Why is this being set more than once?");
  s_state.qloadtrack = std::move(qloadtrack);
}

Qloader::Qloader(std::string_view url, bool fAddClientVersion, const Kloadfail* kloadfail)
    : m_url(url),
      m_kloadfail(kloadfail                                                ? kloadfail
                  : fSilenceHttpsLoadFailures && url.starts_with("https:") ? Kloadfail::Silent
                                                                           : Kloadfail::Warning),
      m_fAddClientVersion(fAddClientVersion) {
  // Taken back in `onDispose`, so a load that has finished still counts as in progress until it is
  // disposed.
  ++s_cqloaderRefCount;
}

void Qloader::onDispose() {
  --s_cqloaderRefCount;
  m_qloadmgr = nullptr;
  m_asset = Asset();
  Cancellable::onDispose();
}

double Qloader::pctDone() const {
  if (m_asset) return 1;
  // While the full size isn't known, the progress stays at 0.
  return m_cbyteInAll > 0 ? double(m_cbyteSoFar) / double(m_cbyteInAll) : 0;
}

void Qloader::cancel() {
  if (Ref<Qloadmgr> qloadmgr = m_qloadmgr) qloadmgr->cancel(this);
}

void Qloader::cancelInternal() {
  if (m_fLoadFinished) return;
  m_fLoading = false;
  m_fCancelled = true;
  if (m_delayerStart) m_delayerStart->cancel();
  // A request that posts or carries variables runs on. Its answer is dropped by the check in
  // `onAnswer`.
  bool fRequest = method == HttpMethod::Post || !mp_stVariable_value.empty();
  if (m_httpCall && !fRequest) m_httpCall->cancel();
  m_httpCall = nullptr;
}

void Qloader::load(int32_t dtickStartDelay) {
  m_fLoading = true;
  if (Ref<Qloadtrack> qloadtrack = s_state.qloadtrack) {
    // Remembered for this load, so that a tracker set later isn't told of the progress or end of a
    // load that it never saw begin.
    m_fTrackingProgress = true;
    qloadtrack->addQloader(this);
  }
  if (dtickStartDelay > 0) {
    m_delayerStart = Delayer::call(dtickStartDelay, {this, &Qloader::loadThis});
  } else {
    loadThis();
  }
}

void Qloader::loadThis() {
  m_delayerStart = nullptr;
  if (s_state.cache && !m_fPastCaches && s_state.cache->fInCache(m_url)) {
    s_state.cache->load(m_url, {this, &Qloader::onCached});
  } else {
    fetch();
  }
}

void Qloader::onCached(std::string& bytes) {
  if (m_fCancelled) return;
  // The cache had the file but couldn't read it, so it is fetched as if it weren't there.
  if (bytes.empty()) return fetch();
  read(std::move(bytes));
}

void Qloader::fetch() {
  std::string url = composeURL();
  Output::trace(this, withoutSecrets(url));
  m_httpCall = platform::http().send({.url = url,
                                      .method = method,
                                      .variables = mp_stVariable_value,
                                      .fOnce = fOnce,
                                      .fSecure = fSecure,
                                      .fPastCaches = m_fPastCaches},
                                     {this, &Qloader::onAnswer}, {this, &Qloader::onProgress});
}

std::string Qloader::composeURL() const {
  // The version goes into the request only. The cache and the reports use `m_url`, so a stored
  // file is found again under a new version.
  if (!m_fAddClientVersion) return m_url;
  bool fCore = m_url.find("games/info") != m_url.npos || m_url.find("/modules/") != m_url.npos;
  std::string_view stVersion = Kruntime::fMobile() ? Version::client()
                               : fCore             ? Version::serverCore()
                                                   : Version::serverMain();
  return text(m_url, m_url.find('?') == m_url.npos ? '?' : '&', "v=", stVersion);
}

void Qloader::onProgress(int64_t cbyteSoFar, int64_t cbyteInAll) {
  if (m_fCancelled) return;
  m_cbyteSoFar = cbyteSoFar;
  m_cbyteInAll = cbyteInAll;
  if (m_fTrackingProgress && s_state.qloadtrack) s_state.qloadtrack->notifyQloaderProgress(this, pctDone());
  if (Ref<Qloadmgr> qloadmgr = m_qloadmgr) qloadmgr->onProgress(this);
}

void Qloader::onAnswer(HttpAnswer& answer) {
  m_httpCall = nullptr;
  if (m_fCancelled) return;
  if (answer.fSuccess()) {
    // Must come before `read`, which takes the bytes away.
    if (s_state.cache && fKeptInCache()) s_state.cache->save(m_url, answer.body);
    read(std::move(answer.body));
  } else if (!m_fRetryAttempted && !(fOnce && answer.fSent)) {
    // Set before the new attempt, so that a second failure ends the load. A request with `fOnce`
    // gets here only if it was never sent.
    m_fRetryAttempted = true;
    loadThis();
  } else {
    callError(withoutSecrets(qloader_cpp::technicalText(answer, m_url)));
  }
}

void Qloader::finish(Asset asset, std::string stReport) {
  if (m_fCancelled) return;
  m_asset = std::move(asset);
  // Success means here that the file has come. The asset may be empty all the same, with the
  // reason in the report.
  end(true, {std::move(stReport)});
}

void Qloader::fail(std::string_view stError) {
  if (m_fCancelled) return;
  if (m_kloadfail != Kloadfail::Silent) {
    Output::warn(this, "QLoader Failure: ", withoutSecrets(m_url), ": ", stError);
  }
  // The reason has gone to the log above, so the report has just the general message.
  callError(std::string());
}

bool Qloader::fFetchedAgain() {
  // `exchange` comes last, so it marks the load only if that may be repeated. It returns the old
  // value: false the first time, which lets the fetch go ahead, and true from then on.
  if (m_fCancelled || fOnce || std::exchange(m_fPastCaches, true)) return false;
  Output::trace(this, "Can't be read, and is asked for again: ", withoutSecrets(m_url));
  fetch();
  return true;
}

void Qloader::callError(std::string stReport) {
  end(false, {std::move(stReport),
              text(HelperErrorMessage::genReloadMessage(), "\n\n-Could not load: ", withoutSecrets(m_url))});
}

void Qloader::end(bool fSuccess, const std::vector<std::string>& rgstReport) {
  // Comes first, so that a cancellation during the notices and reports below has no effect.
  m_fLoadFinished = true;
  if (m_fTrackingProgress && s_state.qloadtrack) s_state.qloadtrack->notifyQloaderComplete(this, fSuccess);
  // Held here because `m_qloadmgr` is cleared if this loader is disposed while the error is shown.
  Ref<Qloadmgr> qloadmgr = m_qloadmgr;
  if (!qloadmgr) return;
  // In developer debug mode reporting the error throws, but the queue must go on.
  try {
    for (const std::string& stReport : rgstReport) {
      if (!stReport.empty()) m_kloadfail->showError(stReport);
    }
  } catch (...) {
    qloadmgr->onFinished(this, fSuccess);
    throw;
  }
  qloadmgr->onFinished(this, fSuccess);
}

}  // namespace services
