#include "platform/sound/SoundStream.h"

#include <algorithm>

namespace platform {

// The name for log messages leaves out the address's query, which may contain secrets.
SoundStream::SoundStream(const std::string& url, double dtickBuffer)
    : Sound(std::string_view(url).substr(0, url.find('?')), dtickBuffer) {
  m_call = http().send({.url = url}, {this, &SoundStream::onFinished}, {this, &SoundStream::onProgress});
}

void SoundStream::onProgress(int64_t cbyteSoFar, int64_t cbyteInAll) {
  if (cbyteInAll > 0) m_pctDone = std::min(double(cbyteSoFar) / double(cbyteInAll), 1.0);
  append(m_call->takeReceived());
}

void SoundStream::onFinished(HttpAnswer& answer) {
  m_call = nullptr;
  m_httpStatus = answer.status;
  if (answer.fSuccess()) {
    append(std::move(answer.body));
    m_pctDone = 1;
  }
  finish();
  (answer.fSuccess() ? loaded : failed).fire();
}

void SoundStream::onDispose() {
  if (m_call) m_call->cancel();
  m_call = nullptr;
  Sound::onDispose();
}

}  // namespace platform
