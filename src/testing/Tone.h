#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <string>
#include <utility>
#include <vector>

namespace testing {

// Makes a sound file with one tone, at half of the full volume.
inline std::string toneFile(double milliseconds = 250) {
  constexpr int kRate = 22050;
  std::string samples;
  for (int i = 0; i < int(milliseconds * kRate / 1000); ++i) {
    auto sample = int16_t(16383 * std::sin(2 * M_PI * 440 * i / kRate));
    samples.append(reinterpret_cast<const char*>(&sample), 2);
  }
  auto number = [](uint32_t value, std::size_t cbyte) {
    return std::string(reinterpret_cast<const char*>(&value), cbyte);
  };
  return "RIFF" + number(36 + uint32_t(samples.size()), 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) +
         number(kRate, 4) + number(2 * kRate, 4) + number(2, 2) + number(16, 2) + "data" +
         number(uint32_t(samples.size()), 4) + samples;
}

// The tone's volume between two moments of a mix, in milliseconds. It is 0.5 where one tone plays at full volume.
inline double loudness(const std::vector<float>& mix, double from, double to) {
  double sine = 0, cosine = 0;
  int first = int(from * 44.1), last = std::min(int(to * 44.1), int(mix.size() / 2));
  for (int i = first; i < last; ++i) {
    sine += mix[std::size_t(2 * i)] * std::sin(2 * M_PI * 440 * i / 44100);
    cosine += mix[std::size_t(2 * i + 1)] * std::cos(2 * M_PI * 440 * i / 44100);
  }
  return 2 * std::hypot(sine, cosine) / std::max(last - first, 1);
}

// The highest samples of the left and the right channel, in hundredths.
inline std::pair<int, int> heights(const std::vector<float>& mix) {
  float left = 0, right = 0;
  for (std::size_t i = 0; i + 1 < mix.size(); i += 2) {
    left = std::max(left, mix[i]);
    right = std::max(right, mix[i + 1]);
  }
  return {int(std::lround(100 * left)), int(std::lround(100 * right))};
}

}  // namespace testing
