#pragma once

#include "platform/network/HttpClient.h"
#include "platform/sound/Sound.h"

namespace platform {

// A sound that is loaded from a server, and can be played while it loads.
class SoundStream : public Sound {
 public:
  explicit SoundStream(const std::string& url, double dtickBuffer = 5000);

  // Either `loaded` or `failed` is fired once, between frames. After a failure, the part that has come can still be
  // played.
  Event<> loaded;
  Event<> failed;

  double pctDone() const { return m_pctDone; }  // 0 to 1; stays 0 if the server doesn't send the size
  int httpStatus() const { return m_httpStatus; }

 protected:
  // Stops loading. No events follow.
  void onDispose() override;

 private:
  void onProgress(int64_t cbyteSoFar, int64_t cbyteInAll);
  void onFinished(HttpAnswer& answer);

  Ref<HttpCall> m_call;
  double m_pctDone = 0;
  int m_httpStatus = 0;
};

}  // namespace platform
