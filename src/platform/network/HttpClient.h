#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/Callback.h"
#include "platform/network/Url.h"

namespace platform {

enum class HttpMethod { Get, Post };

struct HttpRequest {
  std::string url;  // http or https
  HttpMethod method = HttpMethod::Get;
  // These are added to the address or, in a POST without a `body`, sent as a form.
  UrlVariables variables;
  std::string body;  // only for a POST with a `stContentType`
  std::string stContentType;
  // Whether the server acts on each request, so that it must arrive only once. It then gets a new connection: if a
  // reused one turns out to be closed, the request would be repeated.
  bool fOnce = false;
  // Whether the request has data that only this address may get, so that redirects aren't followed.
  bool fSecure = false;
  // Whether the answer must come from the server itself, and not from a cache.
  bool fPastCaches = false;
  // The limit for the whole request. If nothing is received for a minute, it ends in any case.
  int msLimit = 10 * 60'000;
  // The limit for the size of the answer when it is unpacked.
  int64_t cbyteLimit = 256 << 20;
};

enum class HttpFailure {
  None,
  Io,        // there was no answer, or no complete one within the limits
  Security,  // the server's certificate is invalid, or the address is neither http nor https
};

struct HttpAnswer {
  int status = 0;  // 0 if there was no answer
  std::vector<std::pair<std::string, std::string>> headers;
  std::string body;
  HttpFailure failure = HttpFailure::None;
  std::string stError;  // contains neither the address's query nor the body
  bool fSent = true;    // false if no part of the request was sent

  // Whether the answer is complete, and its status is a success.
  bool fSuccess() const { return failure == HttpFailure::None && status >= 200 && status < 300; }
  // The value of a header, whose name is case-insensitive; empty if it is missing.
  std::string_view header(std::string_view name) const;
};

// A running request. It continues even if nobody holds this.
class HttpCall : public virtual Object {
 public:
  // After this, nothing is called back. Does nothing once the answer has come.
  void cancel() { dispose(); }
  // For data that is used while it loads, such as music. Returns the part of the body that has come since the last
  // call, which the answer then no longer contains. To be called from the progress callback.
  virtual std::string takeReceived() = 0;
};

// Sends any number of requests at once, and calls back from handOverFinished(), never from inside send(). Redirects are
// followed, but never from https to http. Certificates are always checked.
class HttpClient {
 public:
  // Called once. It may move the body out of the answer.
  using Finished = Callback<void(HttpAnswer& answer)>;
  // Called before `finished` whenever more data has come. Both numbers count compressed bytes; `cbyteInAll` is 0 if the
  // server doesn't send it.
  using Progress = Callback<void(int64_t cbyteSoFar, int64_t cbyteInAll)>;

  virtual ~HttpClient() = default;
  virtual Ref<HttpCall> send(HttpRequest request, Finished finished, Progress progress = nullptr) = 0;
};

// The real client or, while there is a ScriptedHttp, that of the test.
HttpClient& http();

// Replaces the real client while it exists. A test can inspect the requests, and answer them when it wants.
class ScriptedHttp : public HttpClient {
 public:
  ScriptedHttp();
  ~ScriptedHttp() override;
  Ref<HttpCall> send(HttpRequest request, Finished finished, Progress progress = nullptr) override;

  // The number of requests so far, including cancelled ones.
  int crequest() const { return int(m_rgcall.size()); }
  const HttpRequest& request(int irequest) const;
  bool fWaiting(int irequest) const;

  void progress(int irequest, int64_t cbyteSoFar, int64_t cbyteInAll);
  // Delivers a part of the answer's body, and reports the progress.
  void receive(int irequest, std::string_view bytes, int64_t cbyteInAll = 0);
  void answer(int irequest, HttpAnswer answer);
  void answer(int irequest, std::string_view body) { answer(irequest, {.status = 200, .body = std::string(body)}); }

 private:
  struct Call;

  std::vector<Ref<Call>> m_rgcall;
  HttpClient* m_httpBefore;
};

}  // namespace platform
