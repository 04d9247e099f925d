/*
 * Serves one connection of the web server. Received bytes go to a reader, handleRequests() takes
 * whole requests from it, and handle() gets each answer from answerTo(), applies a fault if one is
 * set, and sends. A request whose sound isn't ready stops the loop until onSoundReady(), so that
 * answers keep the order of the requests. Late answers wait in a queue that onFrame() empties.
 */
#include "standin/web/WebClient.h"

#include "base/Error.h"
#include "platform/clock/Clock.h"
#include "standin/Busy.h"
#include "standin/StandIn.h"
#include "standin/sound/SoundFiles.h"
#include "standin/web/Content.h"
#include "standin/web/Servlets.h"

namespace standin {

namespace webClient_cpp {

// The path of the main URL, below which servlets and settings are.
constexpr std::string_view kMain = "/qy/";

// Changes an answer as the fault says. Returns false if nothing is to be sent at all.
bool spoil(WebAnswer& answer, const Fault& fault) {
  switch (fault.how) {
    case Fault::Refuse:
      answer = {.status = 500, .stBody = "Refused"};
      break;
    case Fault::Error:
      answer = {.status = fault.value, .stBody = "Error"};
      break;
    case Fault::Malformed:
      // The status stays as it was for "short", which empties the body, and for "cut", which
      // leaves half: 1001 bytes become 500.
      if (fault.stDetail == "type")
        answer = {.stType = "text/html", .stBody = "<html><body>Out of order</body></html>"};
      answer.stBody.resize(fault.stDetail == "short" ? 0
                           : fault.stDetail == "cut" ? answer.stBody.size() / 2
                                                     : answer.stBody.size());
      break;
    case Fault::Twice:
    case Fault::Late:
    case Fault::Server:
      break;
    case Fault::Drop:
    case Fault::Silent:
    case Fault::Skip:
      return false;
  }
  return true;
}

}  // namespace webClient_cpp

WebClient::WebClient(StandIn* standin, platform::TextSocket* socket) : m_standin(standin), m_socket(socket) {
  m_socket->received.add({this, &WebClient::onReceived});
  m_socket->closed.add({this, [](WebClient* client) { client->dispose(); }});
}

void WebClient::onDispose() {
  m_socket->dispose();
  Object::onDispose();
}

void WebClient::onReceived(std::string_view bytes) {
  Busy busy;
  m_reader.add(bytes);
  handleRequests();
}

void WebClient::onSoundReady() {
  Busy busy;
  // The member has to be empty before handleRequests() runs, which does nothing while a request
  // waits. The request itself lives until handle() returns.
  handle(*std::exchange(m_requestWaiting, std::nullopt));
  handleRequests();
}

void WebClient::handleRequests() {
  try {
    // Asked before each request, since a fault in handle() can dispose of this client.
    while (!fDisposed() && !m_requestWaiting) {
      std::optional<WebRequest> request = m_reader.next();
      if (!request) break;
      if (fAwaitsSound(request->stPath, {this, &WebClient::onSoundReady})) {
        m_requestWaiting = std::move(request);
      } else {
        handle(*request);
      }
    }
    if (m_reader.fAsksToGoOn()) m_socket->send("HTTP/1.1 100 Continue\r\n\r\n");
  } catch (const Error& error) {
    // After a request that can't be read, it isn't known where the next one begins, so the
    // connection ends once the error is sent.
    m_standin->world.report(error.what());
    m_socket->send(writeWebAnswer({.status = 400, .stBody = error.what()}));
    m_socket->closeAfterSending();
  }
}

void WebClient::handle(const WebRequest& request) {
  using namespace webClient_cpp;
  std::string_view path = request.stPath;
  std::optional<Fault> fault = m_standin->faults.next(path.starts_with(kMain) ? path.substr(kMain.size()) : path);
  World::Turn turn(m_standin->world);
  WebAnswer answer;
  try {
    if (!fault || !fault->fInstead()) answer = answerTo(request);
  } catch (const std::exception& error) {
    m_standin->world.report(text(path, " failed: ", error.what()));
    answer = {.status = 500, .stBody = error.what()};
  }
  // Comes before sending, so the client never sees an answer whose changes aren't committed. It
  // also comes before spoil(): a servlet that ran has done its work even if its answer is then
  // lost.
  m_standin->world.commit();
  if (fault && !spoil(answer, *fault)) {
    if (fault->how == Fault::Drop) dispose();
    return;
  }
  // The value of a late fault is in milliseconds: 1500 becomes 1.5 seconds.
  send(writeWebAnswer(answer), fault && fault->how == Fault::Late ? fault->value / 1000.0 : 0);
}

WebAnswer WebClient::answerTo(const WebRequest& request) {
  using namespace webClient_cpp;
  std::string_view path = request.stPath;
  const Servlet* servlet = Servlet::find(path.starts_with(kMain) ? path.substr(kMain.size()) : path);
  if (servlet) {
    WebCall call{m_standin->world,
                 request,
                 m_standin->portWeb(),
                 m_standin->portGame(),
                 {.stBody = std::string(servlet->stAnswer)}};
    if (servlet->function) servlet->function(call);
    return call.answer;
  }
  if (std::optional<WebAnswer> file = contentOf(request.stPath)) return std::move(*file);
  if (path.ends_with(".mp3")) {
    m_standin->world.report(text("No line of a sounds.txt fits ", path));
  } else if (!fMayBeMissing(request.stPath)) {
    std::string variables;
    // Only the names of the variables are reported, not their values.
    for (const auto& [name, value] : request.variables) variables += " " + name;
    m_standin->world.report(text("Nothing is written yet for ", request.stMethod, " ", request.stPath,
                                 variables.empty() ? "" : " with", variables));
  }
  return {.status = 404, .stBody = "There is nothing here"};
}

void WebClient::send(std::string bytes, double secondsLate) {
  // While an answer is held, later ones join the queue even without a delay. Otherwise they would
  // overtake it, and HTTP/1.1 matches answers to requests by their order.
  if (secondsLate > 0 || !m_rgheld.empty()) {
    m_rgheld.push_back({platform::clock().seconds() + secondsLate, std::move(bytes)});
  } else {
    m_socket->send(bytes);
  }
}

void WebClient::onFrame() {
  double seconds = platform::clock().seconds();
  // Looks only at the front, so an answer due at second 5 behind one due at second 7 goes out
  // after it, in the same frame.
  for (; !m_rgheld.empty() && m_rgheld.front().seconds <= seconds; m_rgheld.pop_front()) {
    m_socket->send(m_rgheld.front().bytes);
  }
}

}  // namespace standin
