#pragma once

#include <deque>
#include <string>

#include "platform/network/TextSocket.h"
#include "standin/Faults.h"
#include "standin/web/WebRequest.h"

namespace standin {

class StandIn;

// One connection of a client to the web port. It stays open for further requests.
class WebClient : public virtual Object {
 public:
  WebClient(StandIn* standin, platform::TextSocket* socket);

  // Sends what was held back and is due.
  void onFrame();

 protected:
  void onDispose() override;

 private:
  void onReceived(std::string_view bytes);
  void handleRequests();
  void onSoundReady();
  void handle(const WebRequest& request);
  WebAnswer answerTo(const WebRequest& request);
  // An answer that is late holds up only those that were asked for before it came.
  void send(std::string bytes, double secondsLate);

  struct Held {
    double seconds;
    std::string bytes;
  };

  StandIn* const m_standin;
  const Ref<platform::TextSocket> m_socket;
  WebRequestReader m_reader;
  std::optional<WebRequest> m_requestWaiting;  // for its sound; those behind it wait too
  std::deque<Held> m_rgheld;
};

}  // namespace standin
