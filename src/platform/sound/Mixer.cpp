#include "platform/sound/Mixer.h"

#include <algorithm>
#include <cmath>

#include "platform/window/Sdl.h"

namespace platform {

namespace mixer_cpp {
constexpr int kBlock = 256;                 // the number of samples over which a change of volume is spread
constexpr double kBytesPerSecond = 16'000;  // assumed for a stream whose format isn't known yet
// The limiter doesn't change samples up to the knee, and keeps louder ones below the ceiling.
constexpr float kKnee = 0.8f, kCeiling = 0.97f;
constexpr float kLoudest = 100;                         // a file with floating-point samples may contain any value
constexpr float kForgetting = 1 - 4.0f / Mixer::kRate;  // a peak decays within a quarter of a second
}  // namespace mixer_cpp

Voice::Voice(std::shared_ptr<const SoundData> data, double secondsStart, int loops, double secondsBuffer)
    : secondsPosition(secondsStart),
      m_data(std::move(data)),
      m_secondsBuffer(secondsBuffer),
      m_cpass(int64_t(std::max(loops, 0)) + 1),
      m_ipair(secondsStart > 0 ? int64_t(std::min(secondsStart, kMostSoundSeconds) * Mixer::kRate) : 0) {
  await(m_data->fComplete ? 0 : secondsBuffer);
  fReady();
}

Voice::~Voice() {
  if (m_stream) SDL_FreeAudioStream(m_stream);
}

void Voice::await(double secondsBuffer) {
  double bytesPerSecond =
      m_decoder ? double(m_decoder->cbyte) * m_decoder->rate / double(m_decoder->cpair) : mixer_cpp::kBytesPerSecond;
  m_cbyteAwaited = m_data->size() + std::size_t(secondsBuffer * bytesPerSecond) + 1;
}

// Returns false while there is nothing to play, because the data hasn't come yet or is invalid.
bool Voice::fReady() {
  if (m_cbyteAwaited == 0) return true;
  bool fComplete = m_data->fComplete;  // read before the size, which can't change after it is set
  if (fEnded || (!fComplete && m_data->size() < m_cbyteAwaited)) return false;
  m_cbyteAwaited = 0;
  auto decoder = openSoundDecoder(m_data);
  if (!decoder) {
    fComplete ? void(fEnded = true) : await(m_secondsBuffer);
    return false;
  }
  if (!m_stream) m_stream = SDL_NewAudioStream(AUDIO_F32SYS, 2, decoder->rate, AUDIO_F32SYS, 2, Mixer::kRate);
  m_decoder = std::move(decoder);
  m_decoder->seek(m_ipairDecoded);
  return true;
}

// Returns true if all that has come was played. The voice then ends, or waits for more.
bool Voice::fAtEnd() {
  bool fComplete = m_data->fComplete;
  if (m_ipair >= cpairInPass() && m_decoder->cbyte < m_data->size()) {
    await(0);
    if (!fReady()) return true;
  }
  int64_t cpairInAll = cpairInPass() * (fComplete ? m_cpass : 1);
  if (m_ipair < cpairInAll) return false;
  m_ipair = cpairInAll;
  fComplete ? void(fEnded = true) : await(m_secondsBuffer);
  return true;
}

// Moves the decoder to the voice's position.
void Voice::seek() {
  m_fSeek = false;
  m_fFlushed = false;
  m_ipassDecoded = m_ipair / cpairInPass();
  m_ipairDecoded = m_ipair % cpairInPass() * m_decoder->rate / Mixer::kRate;
  m_decoder->seek(m_ipairDecoded);
  SDL_AudioStreamClear(m_stream);
}

int Voice::read(float* samples, int cpair) {
  int cpairDone = 0;
  while (cpairDone < cpair && fReady()) {
    if (m_fSeek) {
      if (fAtEnd()) break;
      seek();
    }
    int cbyte = SDL_AudioStreamGet(m_stream, samples + 2 * cpairDone, (cpair - cpairDone) * 2 * int(sizeof(float)));
    if (cbyte > 0) {
      cpairDone += cbyte / (2 * int(sizeof(float)));
    } else if (!refill()) {
      break;
    }
  }
  m_ipair += cpairDone;
  return cpairDone;
}

// Decodes the next samples. Returns false at the end, or if more of the file must come first.
bool Voice::refill() {
  float samples[2 * 1024];
  int cpair = m_decoder->read(samples, 1024);
  if (cpair > 0) {
    m_ipairDecoded += cpair;
    return SDL_AudioStreamPut(m_stream, samples, cpair * 2 * int(sizeof(float))) == 0;
  }
  bool fComplete = m_data->fComplete;
  if (!fComplete || m_data->size() > m_decoder->cbyte) {
    await(m_secondsBuffer);
    return fComplete;
  }
  if (m_fFlushed) {
    fEnded = true;
    return false;
  }
  if (++m_ipassDecoded < m_cpass && m_ipairDecoded > 0) {
    m_ipairDecoded = 0;
    m_decoder->seek(0);
  } else {
    SDL_AudioStreamFlush(m_stream);
    m_fFlushed = true;
  }
  return true;
}

void Voice::skip(int64_t cpair) {
  if (!fReady()) return;
  m_ipair += cpair;
  m_fSeek = true;
  fAtEnd();
}

void Voice::mix(float* samples, int cpair, float volumeOfAll) {
  float volumeWhole = fStopped ? 0 : volume * volumeOfAll;
  std::array rgvolumeNext = {volumeWhole * std::min(1 - pan, 1.0f), volumeWhole * std::min(1 + pan, 1.0f)};
  if (m_rgvolumeNow[0] < 0) m_rgvolumeNow = rgvolumeNext;
  if (m_rgvolumeNow == std::array{0.0f, 0.0f} && volumeWhole == 0) {
    if (fStopped) fEnded = true;
    if (!fEnded) skip(cpair);
  } else {
    float own[2 * mixer_cpp::kBlock];
    int cpairRead = read(own, cpair);
    for (std::size_t side : {0, 1}) {
      float volumeNow = m_rgvolumeNow[side], step = (rgvolumeNext[side] - volumeNow) / float(cpair);
      for (std::size_t i = side; i < 2 * std::size_t(cpairRead); i += 2) samples[i] += own[i] * (volumeNow += step);
    }
    m_rgvolumeNow = rgvolumeNext;
  }
  tellPosition();
}

void Voice::tellPosition() {
  if (!m_decoder) return;
  bool fFirstPass = m_ipair <= cpairInPass();
  secondsPosition = double(fFirstPass ? m_ipair : m_ipair % cpairInPass()) / Mixer::kRate;
}

void Mixer::start(std::shared_ptr<Voice> voice) {
  std::lock_guard lock(m_mutex);
  m_rgvoice.push_back(std::move(voice));
}

void Mixer::clean() {
  std::vector<std::shared_ptr<Voice>> rgvoiceEnded;
  std::lock_guard lock(m_mutex);
  for (std::size_t i = m_rgvoice.size(); i-- > 0;) {
    if (!m_rgvoice[i]->fEnded) continue;
    rgvoiceEnded.push_back(std::move(m_rgvoice[i]));
    m_rgvoice.erase(m_rgvoice.begin() + std::ptrdiff_t(i));
  }
}

void Mixer::mix(float* samples, int cpair) {
  std::lock_guard lock(m_mutex);
  std::fill(samples, samples + 2 * cpair, 0.0f);
  for (int ipair = 0; ipair < cpair; ipair += mixer_cpp::kBlock) {
    int cpairBlock = std::min(mixer_cpp::kBlock, cpair - ipair);
    for (auto& voice : m_rgvoice) {
      if (!voice->fEnded) voice->mix(samples + 2 * ipair, cpairBlock, volume);
    }
  }
  limit(samples, cpair);
}

// A limiter: reduces the volume of the whole mix at a peak, and slowly restores it, so that the waveform isn't
// distorted.
void Mixer::limit(float* samples, int cpair) {
  using namespace mixer_cpp;
  for (float* pair = samples; pair != samples + 2 * cpair; pair += 2) {
    for (int i : {0, 1}) pair[i] = std::clamp(pair[i], -kLoudest, kLoudest);
    m_peak = std::max({kKnee, m_peak * kForgetting, std::abs(pair[0]), std::abs(pair[1])});
    if (m_peak == kKnee) continue;
    float allowed = kKnee + (kCeiling - kKnee) * std::tanh((m_peak - kKnee) / (kCeiling - kKnee));
    for (int i : {0, 1}) pair[i] *= allowed / m_peak;
  }
}

void Mixer::skip(int64_t cpair) {
  std::lock_guard lock(m_mutex);
  for (auto& voice : m_rgvoice) {
    if (voice->fStopped) voice->fEnded = true;
    if (voice->fEnded) continue;
    voice->skip(cpair);
    voice->tellPosition();
  }
}

}  // namespace platform
