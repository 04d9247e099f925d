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

// One playing of a sound. What is atomic belongs to both threads, the rest to whoever mixes.
class Voice {
 public:
  Voice(std::shared_ptr<const SoundData> data, double secondsStart, int loops, double secondsBuffer);
  ~Voice();

  std::atomic<float> volume = 1;
  std::atomic<float> pan = 0;
  std::atomic<bool> fStopped = false;  // fades out within a few milliseconds, since a sudden end clicks
  std::atomic<bool> fEnded = false;
  std::atomic<double> secondsPosition;  // in the sound

 private:
  friend class Mixer;

  void mix(float* samples, int cpair, float volumeOfAll);
  // Plays on unheard, which costs next to nothing.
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
  _SDL_AudioStream* m_stream = nullptr;  // from the sound's rate to the mixer's
  double m_secondsBuffer;
  std::size_t m_cbyteAwaited = 0;  // until so much has come, there is nothing to play
  int64_t m_cpass;                 // times that it is played in all
  int64_t m_ipassDecoded = 0;
  int64_t m_ipairDecoded = 0;  // in this pass, at the sound's rate
  int64_t m_ipair;             // played in all passes, at the mixer's rate
  bool m_fSeek = true;         // the decoder is elsewhere
  bool m_fFlushed = false;
  std::array<float, 2> m_rgvolumeNow = {-1, -1};  // left and right; before the first sample
};

// Adds up all voices: pairs of left and right samples at 44,100 a second.
class Mixer {
 public:
  static constexpr int kRate = 44100;

  void start(std::shared_ptr<Voice> voice);
  // Lets go of the voices that have ended. Called by the frame loop, so that the mixing thread frees nothing.
  void clean();
  void mix(float* samples, int cpair);
  void skip(int64_t cpair);

  std::atomic<float> volume = 1;

 private:
  void limit(float* samples, int cpair);

  float m_peak = 0;  // of what was mixed of late
  std::mutex m_mutex;
  std::vector<std::shared_ptr<Voice>> m_rgvoice;
};

}  // namespace platform
