#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

namespace standin {

struct Sound;

// What a sound is recorded on: pairs of left and right samples, to which everything is added. What runs over the end
// of a loop comes in at its beginning, so that it has no seam. Times are seconds and pitches hertz.
class Tape {
 public:
  static constexpr int kRate = 32'000;

  Tape(double seconds, bool fLoop);
  // As long as the sound, and with all pitches moved by its tone.
  explicit Tape(const Sound& sound);

  // Something that sounds for a while. It swells for the share `rise` of its time and dies away in the rest.
  struct Stroke {
    double at = 0, seconds, from, to = from, loud = 1, rise = 0.02;
  };
  // Air, paper, a crowd: noise around a pitch, the narrower the `sharper`.
  void noise(const Stroke& stroke, double sharper = 1);
  // A plain tone, or a buzzing one with a `rough` of up to 1.
  void tone(const Stroke& stroke, double rough = 0);
  // Something hard is struck, and rings with these pitches.
  void strike(double at, double seconds, std::initializer_list<double> pitches, double loud = 1);
  void add(double at, std::span<const float> pairs);

  // The same ones on every tape.
  double random(double least, double most);

  // In decibels below full scale.
  struct Levels {
    double peak;
    double loudest;  // the mean of the loudest fifth of a second
    double whole;
  };
  Levels levels() const;
  void amplify(double decibels);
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

// As small as a file of that length can be.
std::string silentWav(double seconds);

}  // namespace standin
