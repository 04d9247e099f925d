#pragma once

#include "platform/network/HttpClient.h"
#include "platform/sound/Sound.h"

namespace platform {

// A sound that is fetched from a server and can be played while it comes.
class SoundStream : public Sound {
 public:
  explicit SoundStream(const std::string& url, double dtickBuffer = 5000);

  // One of the two is fired once, between frames. What came before a failure can still be played.
  Event<> loaded;
  Event<> failed;

  double pctDone() const { return m_pctDone; }  // 0 to 1; stays 0 while the server doesn't say how much there is
  int httpStatus() const { return m_httpStatus; }

 protected:
  // Ends the transfer, and tells nothing more.
  void onDispose() override;

 private:
  void onProgress(int64_t cbyteSoFar, int64_t cbyteInAll);
  void onFinished(HttpAnswer& answer);

  Ref<HttpCall> m_call;
  double m_pctDone = 0;
  int m_httpStatus = 0;
};

}  // namespace platform
