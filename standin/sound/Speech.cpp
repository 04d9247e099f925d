// The speech of callers and dealers.

#include <memory>
#include <mutex>

#include <flite/flite.h>

#include "base/Error.h"
#include "standin/sound/Sound.h"
#include "standin/sound/Tape.h"

// The libraries with the voices have no headers.
extern "C" cst_voice* register_cmu_us_slt(const char* stFolder);
extern "C" cst_voice* register_cmu_us_rms(const char* stFolder);

namespace standin {

namespace speech_cpp {

// The voices of the library share their dictionary and state.
std::mutex mutex;

static_assert(Tape::kRate == 2 * 16'000);

template <cst_voice* (*voiceOf)(const char*)>
Tape speak(const Sound& sound) {
  std::lock_guard lock(mutex);
  static cst_voice* voice = (flite_init(), voiceOf(nullptr));
  std::unique_ptr<cst_wave, void (*)(cst_wave*)> wave(flite_text_to_wave(sound.stText.c_str(), voice), &delete_wave);
  if (!wave || wave->num_samples == 0) throw base::Error("Cannot say \"", sound.stText, "\"");

  // The voices have half the sample rate of the tape. They are converted here, since the library's own resampler
  // overwrites memory.
  const short* samples = wave->samples;
  std::vector<float> pairs(4 * std::size_t(wave->num_samples));
  float* pair = pairs.data();
  for (int i = 1; i + 2 < wave->num_samples; ++i, pair += 4) {
    pair[0] = pair[1] = samples[i] / 32768.f;
    pair[2] = pair[3] = float(9 * (samples[i] + samples[i + 1]) - samples[i - 1] - samples[i + 2]) / 16 / 32768;
  }
  Tape tape(double(wave->num_samples) / wave->sample_rate, false);
  tape.add(0, pairs);
  return tape;
}

}  // namespace speech_cpp

std::vector<SoundKind> speechKinds() {
  return {{"woman", 0, &speech_cpp::speak<register_cmu_us_slt>}, {"man", 0, &speech_cpp::speak<register_cmu_us_rms>}};
}

}  // namespace standin
