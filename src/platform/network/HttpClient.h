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
  // Go into the address, or, in a POST without a body of its own, into a form-encoded body.
  UrlVariables variables;
  std::string body;  // sent as it is, with its kind, by a POST that names one
  std::string stContentType;
  // The server acts on it each time that it comes. It gets a connection of its own: one that was used before may have
  // ended unnoticed, and then the request is sent again.
  bool fOnce = false;
  // What it carries is for this address alone: a redirect isn't followed.
  bool fSecure = false;
  // The server itself shall answer, and no cache on the way to it.
  bool fPastCaches = false;
  // Ends a request that takes longer altogether. One that receives nothing for a minute ends in any case.
  int msLimit = 10 * 60'000;
  // Ends a request whose answer is larger, unpacked.
  int64_t cbyteLimit = 256 << 20;
};

enum class HttpFailure {
  None,
  Io,        // no answer came, or none that was whole within its limits
  Security,  // the server's certificate isn't good, or the request led to an address that isn't http or https
};

struct HttpAnswer {
  int status = 0;  // 0 when no answer came
  std::vector<std::pair<std::string, std::string>> headers;
  std::string body;
  HttpFailure failure = HttpFailure::None;
  std::string stError;  // what went wrong; never holds the address's query or the body
  bool fSent = true;    // false when nothing of the request has left for the server

  // The whole answer is there and says that the request was carried out.
  bool fSuccess() const { return failure == HttpFailure::None && status >= 200 && status < 300; }
  // The value of a header, whose name may be written in any case; empty when there is none.
  std::string_view header(std::string_view name) const;
};

// A request under way. It goes on when nobody holds this any more.
class HttpCall : public virtual Object {
 public:
  // Nothing is called afterwards. Without effect once the answer has come.
  void cancel() { dispose(); }
  // For what is used while it comes, such as music: what has come of the answer's body since the last call. The answer
  // holds only the rest then. Called from the progress callback.
  virtual std::string takeReceived() = 0;
};

// Sends requests, any number at once, and calls back from handOverFinished(), never from inside send(). Redirects are
// followed, but never from https to http; certificates are always checked.
class HttpClient {
 public:
  // Called once; may take the body out of the answer.
  using Finished = Callback<void(HttpAnswer& answer)>;
  // Called before `finished` whenever more has come. Both count the bytes as they are sent over the line; in all 0 when
  // the server doesn't say.
  using Progress = Callback<void(int64_t cbyteSoFar, int64_t cbyteInAll)>;

  virtual ~HttpClient() = default;
  virtual Ref<HttpCall> send(HttpRequest request, Finished finished, Progress progress = nullptr) = 0;
};

// The machine's, or a test's while a ScriptedHttp lives.
HttpClient& http();

// Takes the machine's place while it lives: a test looks at what was asked, and answers when it likes.
class ScriptedHttp : public HttpClient {
 public:
  ScriptedHttp();
  ~ScriptedHttp() override;
  Ref<HttpCall> send(HttpRequest request, Finished finished, Progress progress = nullptr) override;

  // All requests so far, cancelled ones too.
  int crequest() const { return int(m_rgcall.size()); }
  const HttpRequest& request(int irequest) const;
  bool fWaiting(int irequest) const;

  void progress(int irequest, int64_t cbyteSoFar, int64_t cbyteInAll);
  // A part of the answer's body comes, and is told as progress.
  void receive(int irequest, std::string_view bytes, int64_t cbyteInAll = 0);
  void answer(int irequest, HttpAnswer answer);
  void answer(int irequest, std::string_view body) { answer(irequest, {.status = 200, .body = std::string(body)}); }

 private:
  struct Call;

  std::vector<Ref<Call>> m_rgcall;
  HttpClient* m_httpBefore;
};

}  // namespace platform
