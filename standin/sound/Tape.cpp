/*
 * Renders sounds into one buffer of floats, in which left and right samples alternate, and turns
 * it into 16-bit WAV data. Noise and tones go through addWave, which gives them glide and envelope
 * in a buffer of their own, and add then sums that into the tape. Since sounds just add up, the
 * mix may exceed 1 until amplify lowers it, and wav clips what is still too loud. Levels, fades
 * and amplify work on what has been mixed so far, so they belong after the last sound.
 */
#include "standin/sound/Tape.h"

#include <algorithm>
#include <cmath>

#include "standin/sound/Sound.h"

namespace standin {

namespace tape_cpp {

// A WAV file with 16-bit samples, which are all 0.
std::string wavFile(uint32_t rate, uint32_t cchannel, std::size_t csample) {
  std::string file;
  auto number = [&](std::size_t value, int cbyte) {
    // Lowest byte first, as WAV demands: 32000 in four bytes becomes 00 7D 00 00.
    for (int i = 0; i < cbyte; ++i) file += char(value >> 8 * i);
  };
  // 36 is what remains of the 44-byte header after this number. csample counts the samples of all
  // channels together.
  file += "RIFF", number(36 + 2 * csample, 4);
  file += "WAVEfmt ", number(16, 4), number(1, 2), number(cchannel, 2);
  number(rate, 4), number(rate * cchannel * 2, 4), number(cchannel * 2, 2), number(16, 2);
  file += "data", number(2 * csample, 4);
  return file.append(2 * csample, '\0');
}

// The floor keeps silence at -120 dB instead of minus infinity.
double decibelsOfPower(double power) {
  return 10 * std::log10(std::max(power, 1e-12));
}

}  // namespace tape_cpp

// At least one pair, since add divides by the size and fadeOut takes the last sample.
Tape::Tape(double seconds, bool fLoop) : m_samples(2 * std::max<std::size_t>(1, seconds * kRate)), m_fLoop(fLoop) {}

Tape::Tape(const Sound& sound) : Tape(sound.seconds, sound.fLoop) {
  m_pitch = std::exp2(sound.tone / 12.);
}

double Tape::random(double least, double most) {
  // Wraps at 32 bits on purpose. The upper 24 bits give a fraction from 0 to just below 1.
  m_seed = m_seed * 1664525 + 1013904223;
  return least + (most - least) * (m_seed >> 8) / (1 << 24);
}

// Adds a wave. The function `wave` is given the step from one sample to the next, as a share of the pitch's period.
template <class Wave>
void Tape::addWave(const Stroke& stroke, Wave wave) {
  // The cap is 0.22 * 32000 = 7040 Hz. The step itself glides on uncapped, so a falling pitch
  // comes back below the cap at the right moment.
  constexpr double kHighest = 0.22;
  std::size_t cpair = std::size_t(stroke.seconds * kRate);
  std::vector<float> pairs(2 * cpair);
  double step = stroke.from * m_pitch / kRate, glide = std::pow(stroke.to / stroke.from, 1. / double(cpair));
  float* pair = pairs.data();
  for (std::size_t i = 0; i < cpair; ++i, pair += 2, step *= glide) {
    double share = double(i) / double(cpair);
    // Squared below, so with a rise of 0.02 the loudness is a quarter at 1% of the time. A rise of
    // 0 starts at full loudness, without dividing by it.
    double swell = share < stroke.rise ? share / stroke.rise : (1 - share) / (1 - stroke.rise);
    pair[0] = pair[1] = float(stroke.loud * swell * swell * wave(step < kHighest ? step : kHighest));
  }
  add(stroke.at, pairs);
}

void Tape::noise(const Stroke& stroke, double sharper) {
  double low = 0, band = 0, damping = 1 / std::max(sharper, 1.);
  addWave(stroke, [&](double step) {
    // For higher pitches the filter would become unstable.
    double pull = step < 0.17 ? 2 * M_PI * step : 2 * M_PI * 0.17;
    // The new low goes into band on the next line, so the order of the two matters.
    low += pull * band;
    band += pull * (random(-1, 1) - low - damping * band);
    return band * std::sqrt(damping / pull);  // equally loud at any pitch and width
  });
}

void Tape::tone(const Stroke& stroke, double rough) {
  double angle = 0;
  addWave(stroke, [&](double step) {
    // Summing the steps keeps the wave free of jumps while the pitch glides.
    angle += 2 * M_PI * step;
    return std::sin(rough > 0 ? angle + 3 * rough * std::sin(angle) : angle);
  });
}

// A click of 8 ms at the first pitch, then the ringing. The third pitch lasts 0.49 times as long
// as the first and is 0.36 times as loud. The list mustn't be empty.
void Tape::strike(double at, double seconds, std::initializer_list<double> pitches, double loud) {
  noise({at, 0.008, *pitches.begin(), *pitches.begin(), loud});
  for (double pitch : pitches) {
    tone({at, seconds, pitch, pitch, loud, 0.0005 / seconds});
    seconds *= 0.7, loud *= 0.6;
  }
}

void Tape::add(double at, std::span<const float> pairs) {
  const std::size_t csample = m_samples.size();
  float* samples = m_samples.data();
  // Rounded to a whole pair, or left and right would be swapped.
  std::size_t i = 2 * std::size_t(at * kRate);
  for (const float *from = pairs.data(), *end = from + pairs.size(); from != end; ++from, ++i) {
    if (i >= csample && !m_fLoop) return;
    if (i >= csample) i %= csample;
    samples[i] += *from;
  }
}

Tape::Levels Tape::levels() const {
  constexpr std::size_t kWindow = 2 * kRate / 5;
  const std::size_t csample = m_samples.size();
  const float* samples = m_samples.data();
  double peak = 0, loudest = 0, window = 0, whole = 0;
  for (std::size_t i = 0; i < csample; ++i) {
    double power = samples[i] * samples[i];
    whole += power;
    // A sliding sum over 12800 floats, a fifth of a second in stereo: the new sample enters and
    // the oldest leaves.
    window += i < kWindow ? power : power - samples[i - kWindow] * samples[i - kWindow];
    if (power > peak) peak = power;
    if (window > loudest) loudest = window;
  }
  using tape_cpp::decibelsOfPower;
  return {decibelsOfPower(peak), decibelsOfPower(loudest / kWindow), decibelsOfPower(whole / double(csample))};
}

void Tape::amplify(double decibels) {
  // 20 rather than 10, since this scales amplitude and not power: 6 dB is a factor of about 2.
  float factor = float(std::pow(10, decibels / 20));
  for (float *sample = m_samples.data(), *end = sample + m_samples.size(); sample != end; ++sample) *sample *= factor;
}

void Tape::fadeIn(double seconds) {
  std::size_t csample = std::min(m_samples.size(), std::size_t(2 * seconds * kRate));
  for (std::size_t i = 0; i < csample; ++i) m_samples[i] *= float(i) / float(csample);
}

void Tape::fadeOut(double seconds) {
  std::size_t csample = std::min(m_samples.size(), std::size_t(2 * seconds * kRate));
  float* last = &m_samples.back();
  for (std::size_t i = 0; i < csample; ++i) *(last - i) *= float(i) / float(csample);
}

std::string Tape::wav() const {
  std::string file = tape_cpp::wavFile(kRate, 2, m_samples.size());
  // Overwrites the zeros that wavFile has put behind the header.
  char* bytes = file.data() + file.size() - 2 * m_samples.size();
  for (float sample : m_samples) {
    int value = int(std::clamp(sample, -1.f, 1.f) * 32767);
    *bytes++ = char(value), *bytes++ = char(value >> 8);
  }
  return file;
}

// One channel at 1000 Hz takes 2 bytes per millisecond, so a second has 2044 bytes with the
// header.
std::string silentWav(double seconds) {
  constexpr int kLeastRate = 1000;
  return tape_cpp::wavFile(kLeastRate, 1, std::max<std::size_t>(1, seconds * kLeastRate));
}

}  // namespace standin
