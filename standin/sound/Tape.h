#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

namespace standin {

struct Sound;

// A recording in stereo, on which sounds are mixed. In a loop, whatever continues beyond the end is heard at the
// beginning, so that there is no seam. Times are in seconds, and pitches in hertz.
class Tape {
 public:
  static constexpr int kRate = 32'000;

  Tape(double seconds, bool fLoop);
  // A tape with the sound's length, which transposes all pitches by its tone.
  explicit Tape(const Sound& sound);

  // A sound with an envelope: it swells for the share `rise` of its time, and fades for the rest.
  struct Stroke {
    double at = 0, seconds, from, to = from, loud = 1, rise = 0.02;
  };
  // Noise around a pitch, for air, paper or a crowd. The sharper it is, the narrower is its range.
  void noise(const Stroke& stroke, double sharper = 1);
  // A pure tone, or with `rough` up to 1 a buzzing one.
  void tone(const Stroke& stroke, double rough = 0);
  // The sound of something hard that is struck, and rings with these pitches.
  void strike(double at, double seconds, std::initializer_list<double> pitches, double loud = 1);
  void add(double at, std::span<const float> pairs);

  // A random number, which comes in the same sequence on every tape.
  double random(double least, double most);

  // How loud a recording is, in decibels below full scale.
  struct Levels {
    double peak;
    double loudest;  // the mean of its loudest fifth of a second
    double whole;
  };
  Levels levels() const;
  void amplify(double decibels);
  // Or what doesn't begin at rest ticks.
  void fadeIn(double seconds);
  void fadeOut(double seconds);

  double seconds() const { return double(m_samples.size() / 2) / kRate; }
  bool fLoop() const { return m_fLoop; }
  const std::vector<float>& samples() const { return m_samples; }
  std::string wav() const;

 private:
  template <class Wave>
  void addWave(const Stroke& stroke, Wave wave);

  std::vector<float> m_samples;
  bool m_fLoop;
  double m_pitch = 1;
  uint32_t m_seed = 1;
};

// A silent WAV file of this length, as small as possible.
std::string silentWav(double seconds);

}  // namespace standin
