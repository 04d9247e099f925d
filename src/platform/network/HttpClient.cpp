/*
 * Runs HTTP requests through libcurl and hands the results to callbacks. send() splits each
 * request in two: a CurlCall, which the caller gets and which keeps the callbacks, and a
 * CurlTransfer, which holds the request and the growing answer. begin() sets up the curl handle,
 * curl's callbacks fill the answer, end() decides on success or failure, and finish() passes the
 * answer to the call. The transfer holds a Ref to the call, while the call has only a plain
 * pointer back, which is cleared before the callback. A ScriptedHttp swaps the client that http()
 * returns, and plays the answers itself.
 */
#include "platform/network/HttpClient.h"

#include <algorithm>
#include <cstring>
#include <mutex>
#include <utility>

#include "base/Error.h"
#include "platform/network/Loopback.h"
#include "platform/network/TransferThread.h"

namespace platform {

namespace httpClient_cpp {

// With 10, the eleventh redirect ends the transfer with an error, so a loop of redirects becomes
// an Io failure.
constexpr long cRedirectLimit = 10;
constexpr long msConnectLimit = 30'000;
// Works with CURLOPT_LOW_SPEED_LIMIT, which is 1: a transfer that stays below one byte per second
// for this long is aborted.
constexpr long secondsSilenceLimit = 60;

// The sizes are compared first because strncasecmp() gets only one length: otherwise "Content"
// would match "Content-Type".
bool fSameName(std::string_view a, std::string_view b) {
  return a.size() == b.size() && strncasecmp(a.data(), b.data(), a.size()) == 0;
}

// A request from the caller's point of view.
class PendingCall : public HttpCall {
 public:
  PendingCall(HttpClient::Finished finished, HttpClient::Progress progress)
      : m_finished(std::move(finished)), m_progress(std::move(progress)) {}

  bool fWaiting() const { return m_fWaiting; }
  void progress(int64_t cbyteSoFar, int64_t cbyteInAll) { m_progress.callback()(cbyteSoFar, cbyteInAll); }
  // The state changes before the callback runs, so that code inside it already sees a call that
  // waits no longer.
  void finish(HttpAnswer& answer) {
    m_fWaiting = false;
    m_progress = nullptr;
    m_finished.callOnce(answer);
  }

 protected:
  void onDispose() override {
    m_fWaiting = false;
    m_finished = nullptr;
    m_progress = nullptr;
    HttpCall::onDispose();
  }

 private:
  KeptCallback<void(HttpAnswer&)> m_finished;
  KeptCallback<void(int64_t, int64_t)> m_progress;
  bool m_fWaiting = true;
};

class CurlTransfer;

class CurlCall : public PendingCall {
 public:
  using PendingCall::PendingCall;
  std::string takeReceived() override;

  CurlTransfer* m_transfer = nullptr;  // null after it has finished

 protected:
  void onDispose() override;
};

// Used by two threads: begin(), curl's callbacks and end() run on the transfer thread, finish()
// and News on the frame loop's. While the transfer runs, they share only the body, under its
// mutex, and the atomic progress fields.
class CurlTransfer : public Transfer {
 public:
  CurlTransfer(CurlCall* call, HttpRequest request, bool fProgress)
      : m_call(call), m_request(std::move(request)), m_fProgress(fProgress) {}
  // curl doesn't copy the header list, so it must last as long as the transfer and can't be freed
  // in begin().
  ~CurlTransfer() override { curl_slist_free_all(m_headers); }

  void begin(CURL* easy) override;
  void end(CURL* easy, CURLcode result) override;
  // The pointer is cleared first: if the callback cancels the call or asks for received data, the
  // call must no longer reach for this transfer.
  void finish() override {
    m_call->m_transfer = nullptr;
    m_call->finish(m_answer);
  }
  std::string takeReceived() {
    std::lock_guard lock(m_mutexBody);
    return std::exchange(m_answer.body, {});
  }

 private:
  // Reports the progress on the frame loop's thread, always before the end of the transfer.
  struct News : Finished {
    CurlTransfer* transfer;

    explicit News(CurlTransfer* transfer) : transfer(transfer) {}
    // The flag is cleared before the numbers are read. Progress that arrives in between then hands
    // over another News; in the opposite order it could go unreported.
    void finish() override {
      transfer->m_fNews = false;
      transfer->m_call->progress(transfer->m_cbyteSoFar, transfer->m_cbyteInAll);
    }
  };

  static size_t onHeader(char* bytes, size_t, size_t cbyte, CurlTransfer* transfer);
  static size_t onBody(char* bytes, size_t, size_t cbyte, CurlTransfer* transfer);
  static int onProgress(CurlTransfer* transfer, curl_off_t cbyteInAll, curl_off_t cbyteSoFar, curl_off_t, curl_off_t);

  Ref<CurlCall> m_call;
  HttpRequest m_request;
  std::mutex m_mutexBody;  // protects the body; the rest of the answer belongs to the transfer thread
  HttpAnswer m_answer;
  // Counts the whole body, including parts already taken by takeReceived(), so that taking them
  // doesn't extend the size limit.
  int64_t m_cbyteBody = 0;
  curl_slist* m_headers = nullptr;
  char m_stError[CURL_ERROR_SIZE] = {};
  bool m_fTooLarge = false;

  const bool m_fProgress;
  std::atomic<bool> m_fNews = false;  // progress that the frame loop hasn't got yet
  std::atomic<int64_t> m_cbyteSoFar = 0;
  std::atomic<int64_t> m_cbyteInAll = 0;
};

void CurlTransfer::begin(CURL* easy) {
  bool fPost = m_request.method == HttpMethod::Post;
  bool fOwnBody = fPost && !m_request.stContentType.empty();
  // A form POST carries its variables in the body and leaves the address alone. A GET, or a POST
  // with its own content type, carries them in the address.
  if (fPost && !fOwnBody) m_request.body = formEncoded(m_request.variables);
  std::string url =
      urlEncoded(fPost && !fOwnBody ? m_request.url : urlWithVariables(m_request.url, m_request.variables));

  curl_easy_setopt(easy, CURLOPT_URL, url.c_str());
  // A secure request may use plain http only to this machine. Otherwise curl reports
  // CURLE_UNSUPPORTED_PROTOCOL, which end() turns into a Security failure.
  curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, m_request.fSecure && !fOnThisMachine(url) ? "https" : "http,https");
  curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, urlScheme(url) == "https" ? "https" : "http,https");
  curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, long(!m_request.fSecure));
  curl_easy_setopt(easy, CURLOPT_MAXREDIRS, cRedirectLimit);
  curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");
  // Without this, an answer that isn't HTTP would give the same error as a forbidden scheme.
  curl_easy_setopt(easy, CURLOPT_HTTP09_ALLOWED, 1L);
  curl_easy_setopt(easy, CURLOPT_USERAGENT, "Corvella");
  // Requests to this machine never use a proxy, whatever the environment says.
  if (fOnThisMachine(url)) curl_easy_setopt(easy, CURLOPT_PROXY, "");
  curl_easy_setopt(easy, CURLOPT_FRESH_CONNECT, long(m_request.fOnce));

  curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, long(m_request.msLimit));
  curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT_MS, msConnectLimit);
  curl_easy_setopt(easy, CURLOPT_LOW_SPEED_LIMIT, 1L);
  curl_easy_setopt(easy, CURLOPT_LOW_SPEED_TIME, secondsSilenceLimit);

  if (m_request.fPastCaches) m_headers = curl_slist_append(nullptr, "Cache-Control: no-cache");
  if (fPost) {
    if (fOwnBody) m_headers = curl_slist_append(m_headers, ("Content-Type: " + m_request.stContentType).c_str());
    // Otherwise a larger body would wait for the status 100 (Continue), which many servers never send.
    m_headers = curl_slist_append(m_headers, "Expect:");
    // The size is given because curl would otherwise stop at the first zero byte.
    // CURLOPT_POSTFIELDS doesn't copy the data, so m_request.body must stay unchanged until the
    // transfer ends.
    curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(m_request.body.size()));
    curl_easy_setopt(easy, CURLOPT_POSTFIELDS, m_request.body.c_str());
  }

  curl_easy_setopt(easy, CURLOPT_HTTPHEADER, m_headers);

  curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, m_stError);
  curl_easy_setopt(easy, CURLOPT_HEADERFUNCTION, &onHeader);
  curl_easy_setopt(easy, CURLOPT_HEADERDATA, this);
  curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &onBody);
  curl_easy_setopt(easy, CURLOPT_WRITEDATA, this);
  if (m_fProgress) {
    curl_easy_setopt(easy, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(easy, CURLOPT_XFERINFOFUNCTION, &onProgress);
    curl_easy_setopt(easy, CURLOPT_XFERINFODATA, this);
  }
}

// curl calls this for one complete line at a time. "X-Kind:  odd \r\n" is stored as "X-Kind" and
// "odd"; lines without a colon, such as the blank one at the end, are skipped.
size_t CurlTransfer::onHeader(char* bytes, size_t, size_t cbyte, CurlTransfer* transfer) {
  std::string_view line(bytes, cbyte);
  auto& headers = transfer->m_answer.headers;
  // After a redirect, the headers of the next answer replace the previous ones.
  if (line.starts_with("HTTP/")) headers.clear();
  std::size_t icolon = line.find(':');
  if (icolon == std::string_view::npos) return cbyte;
  std::string_view value = line.substr(icolon + 1);
  value.remove_prefix(std::min(value.find_first_not_of(" \t"), value.size()));
  value = value.substr(0, value.find_last_not_of(" \t\r\n") + 1);
  headers.emplace_back(line.substr(0, icolon), value);
  return cbyte;
}

// Returning fewer bytes than were given makes curl abort the transfer. With a limit of 1000, a
// body of exactly 1000 bytes still passes.
size_t CurlTransfer::onBody(char* bytes, size_t, size_t cbyte, CurlTransfer* transfer) {
  transfer->m_cbyteBody += int64_t(cbyte);
  transfer->m_fTooLarge = transfer->m_cbyteBody > transfer->m_request.cbyteLimit;
  if (transfer->m_fTooLarge) return 0;
  std::lock_guard lock(transfer->m_mutexBody);
  transfer->m_answer.body.append(bytes, cbyte);
  return cbyte;
}

int CurlTransfer::onProgress(CurlTransfer* transfer, curl_off_t cbyteInAll, curl_off_t cbyteSoFar, curl_off_t,
                             curl_off_t) {
  if (cbyteSoFar == transfer->m_cbyteSoFar) return 0;
  transfer->m_cbyteSoFar = cbyteSoFar;
  transfer->m_cbyteInAll = cbyteInAll;
  // At most one News is under way: if three changes come before the frame loop gets to it, there
  // is one callback with the latest numbers. They are stored before the flag is set, so that the
  // News sees them.
  if (!transfer->m_fNews.exchange(true)) handOver(std::make_unique<News>(transfer));
  return 0;
}

void CurlTransfer::end(CURL* easy, CURLcode result) {
  long status = 0;
  curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
  m_answer.status = int(status);
  long cbyteSent = 0;
  curl_easy_getinfo(easy, CURLINFO_REQUEST_SIZE, &cbyteSent);
  m_answer.fSent = cbyteSent > 0;
  // A transfer can succeed for curl and still have no status, because begin() also allows answers
  // without HTTP headers. That counts as a failure below.
  if (result == CURLE_OK && status) return;

  bool fSecurity = result == CURLE_PEER_FAILED_VERIFICATION || result == CURLE_SSL_CACERT_BADFILE ||
                   result == CURLE_UNSUPPORTED_PROTOCOL || result == CURLE_SSL_ISSUER_ERROR;
  m_answer.failure = fSecurity ? HttpFailure::Security : HttpFailure::Io;
  // Throws away the incomplete body. The status and headers received so far stay in the answer.
  takeReceived();
  if (m_fTooLarge) {
    m_answer.stError = "The answer is too large";
  } else if (result == CURLE_OK) {
    m_answer.stError = "The answer is not HTTP";
  } else {
    // curl doesn't write a detailed message for every error; the general text for the code then
    // takes its place.
    m_answer.stError = m_stError[0] ? m_stError : curl_easy_strerror(result);
  }
}

std::string CurlCall::takeReceived() {
  return m_transfer ? m_transfer->takeReceived() : std::string();
}

// After the answer has come, m_transfer is null, and only the callbacks are left to drop.
void CurlCall::onDispose() {
  if (m_transfer) m_transfer->cancel();
  PendingCall::onDispose();
}

class CurlClient : public HttpClient {
 public:
  Ref<HttpCall> send(HttpRequest request, HttpClient::Finished finished, Progress progress) override {
    // Must be read before `progress` is moved away in the next line.
    bool fProgress = bool(progress);
    Ref<CurlCall> call = make<CurlCall>(std::move(finished), std::move(progress));
    auto transfer = std::make_unique<CurlTransfer>(call, std::move(request), fProgress);
    // Set before the start, which gives the transfer away.
    call->m_transfer = transfer.get();
    startTransfer(std::move(transfer));
    return call;
  }
};

HttpClient*& current() {
  static CurlClient client;
  static HttpClient* current = &client;
  return current;
}

}  // namespace httpClient_cpp

HttpClient& http() {
  return *httpClient_cpp::current();
}

struct ScriptedHttp::Call : httpClient_cpp::PendingCall {
  Call(HttpRequest request, HttpClient::Finished finished, HttpClient::Progress progress)
      : PendingCall(std::move(finished), std::move(progress)), request(std::move(request)) {}
  std::string takeReceived() override { return std::exchange(stReceived, {}); }

  const HttpRequest request;
  std::string stReceived;
  int64_t cbyteReceived = 0;
};

// Remembers the client it replaces, so that nested instances work if they are destroyed in reverse
// order.
ScriptedHttp::ScriptedHttp() : m_httpBefore(httpClient_cpp::current()) {
  httpClient_cpp::current() = this;
}

ScriptedHttp::~ScriptedHttp() {
  httpClient_cpp::current() = m_httpBefore;
}

Ref<HttpCall> ScriptedHttp::send(HttpRequest request, HttpClient::Finished finished, Progress progress) {
  m_rgcall.push_back(make<Call>(std::move(request), std::move(finished), std::move(progress)));
  return m_rgcall.back();
}

const HttpRequest& ScriptedHttp::request(int irequest) const {
  return m_rgcall.at(std::size_t(irequest))->request;
}

bool ScriptedHttp::fWaiting(int irequest) const {
  return m_rgcall.at(std::size_t(irequest))->fWaiting();
}

void ScriptedHttp::progress(int irequest, int64_t cbyteSoFar, int64_t cbyteInAll) {
  m_rgcall.at(std::size_t(irequest))->progress(cbyteSoFar, cbyteInAll);
}

void ScriptedHttp::receive(int irequest, std::string_view bytes, int64_t cbyteInAll) {
  // A Ref of its own, since the callback may send another request and so make m_rgcall move its
  // elements.
  Ref<Call> call = m_rgcall.at(std::size_t(irequest));
  call->stReceived += bytes;
  call->cbyteReceived += int64_t(bytes.size());
  call->progress(call->cbyteReceived, cbyteInAll);
}

void ScriptedHttp::answer(int irequest, HttpAnswer answer) {
  Ref<Call> call = m_rgcall.at(std::size_t(irequest));
  if (!call->fWaiting()) throw Error("ScriptedHttp: request ", irequest, " waits for no answer");
  // Puts the received part that nobody has taken in front: after receive() with "ab", an answer
  // "c" arrives as "abc".
  answer.body.insert(0, call->takeReceived());
  call->finish(answer);
}

// Returns the first match. The view points into this answer, and is valid only as long as its
// headers are unchanged.
std::string_view HttpAnswer::header(std::string_view name) const {
  for (const auto& [nameHeader, value] : headers) {
    if (httpClient_cpp::fSameName(nameHeader, name)) return value;
  }
  return std::string_view();
}

}  // namespace platform
