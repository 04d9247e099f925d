#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <memory>
#include <mutex>
#include <vector>

#include "platform/sound/SoundData.h"

struct _SDL_AudioStream;

namespace platform {

// One playback of a sound. Atomic members are used by both threads, and the others only by the mixing one.
class Voice {
 public:
  Voice(std::shared_ptr<const SoundData> data, double secondsStart, int loops, double secondsBuffer);
  ~Voice();

  std::atomic<float> volume = 1;
  std::atomic<float> pan = 0;
  std::atomic<bool> fStopped = false;  // fades out within a few milliseconds, since an abrupt end clicks
  std::atomic<bool> fEnded = false;
  std::atomic<double> secondsPosition;  // position in the sound

 private:
  friend class Mixer;

  void mix(float* samples, int cpair, float volumeOfAll);
  // Advances without producing samples, which is almost free.
  void skip(int64_t cpair);
  int read(float* samples, int cpair);
  bool refill();
  bool fReady();
  void await(double secondsBuffer);
  bool fAtEnd();
  void seek();
  int64_t cpairInPass() const { return m_decoder->cpair * rate() / m_decoder->rate; }
  void tellPosition();
  static constexpr int64_t rate() { return 44100; }

  std::shared_ptr<const SoundData> m_data;
  std::unique_ptr<SoundDecoder> m_decoder;
  _SDL_AudioStream* m_stream = nullptr;  // converts the sound's sample rate to the mixer's
  double m_secondsBuffer;
  std::size_t m_cbyteAwaited = 0;  // the size that the file must reach before playback continues; 0 while it plays
  int64_t m_cpass;                 // number of repetitions in all
  int64_t m_ipassDecoded = 0;
  int64_t m_ipairDecoded = 0;  // in the present repetition, at the sound's rate
  int64_t m_ipair;             // in all repetitions, at the mixer's rate
  bool m_fSeek = true;         // the decoder must be moved to the voice's position
  bool m_fFlushed = false;
  std::array<float, 2> m_rgvolumeNow = {-1, -1};  // left and right; negative before the first sample
};

// Mixes all voices into pairs of left and right samples, 44,100 per second.
class Mixer {
 public:
  static constexpr int kRate = 44100;

  void start(std::shared_ptr<Voice> voice);
  // Frees the voices that have ended. To be called by the frame loop, since the mixing thread must not free memory.
  void clean();
  void mix(float* samples, int cpair);
  void skip(int64_t cpair);

  std::atomic<float> volume = 1;

 private:
  void limit(float* samples, int cpair);

  float m_peak = 0;  // the recent peak of the mix
  std::mutex m_mutex;
  std::vector<std::shared_ptr<Voice>> m_rgvoice;
};

}  // namespace platform
