#pragma once

#include <deque>
#include <string>

#include "platform/network/TextSocket.h"
#include "standin/Faults.h"
#include "standin/web/WebRequest.h"

namespace standin {

class StandIn;

// A connection of a client to the web port. It stays open for further requests.
class WebClient : public virtual Object {
 public:
  WebClient(StandIn* standin, platform::TextSocket* socket);

  // Sends answers that were held back and are due.
  void onFrame();

 protected:
  void onDispose() override;

 private:
  void onReceived(std::string_view bytes);
  void handleRequests();
  void onSoundReady();
  void handle(const WebRequest& request);
  WebAnswer answerTo(const WebRequest& request);
  // Sends an answer, perhaps late. Later answers wait for it.
  void send(std::string bytes, double secondsLate);

  struct Held {
    double seconds;
    std::string bytes;
  };

  StandIn* const m_standin;
  const Ref<platform::TextSocket> m_socket;
  WebRequestReader m_reader;
  std::optional<WebRequest> m_requestWaiting;  // waits for its sound to be recorded; the requests behind it wait too
  std::deque<Held> m_rgheld;
};

}  // namespace standin
