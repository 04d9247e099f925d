#include "standin/art/Sounds.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <optional>
#include <vector>

#include "base/Text.h"
#include "standin/art/Brush.h"

namespace standin {

namespace sounds_cpp {

constexpr int kRate = 22050;

// Notes are counted in half tones from the middle C.
struct Note {
  double at, seconds, tone, loud;
};

class Tape {
 public:
  explicit Tape(double seconds) : m_samples(std::size_t(seconds * kRate)) {}

  // A struck bar, which rings out: higher tones in it sooner.
  void bell(const Note& note) {
    for (auto [overtone, loud, hold] : {Partial{1, 1, 1}, {2, 0.35, 0.6}, {3.01, 0.2, 0.35}, {5.4, 0.08, 0.15}}) {
      double hertz = 261.63 * std::pow(2, note.tone / 12) * overtone;
      add(note, [=, hold = hold, loud = loud](double t) {
        return loud * std::sin(2 * M_PI * hertz * t) * std::exp(-t * 5 / (note.seconds * hold));
      });
    }
  }
  // Swells and fades.
  void pad(const Note& note) {
    double hertz = 261.63 * std::pow(2, note.tone / 12);
    add(note, [=](double t) {
      double swell = std::sin(M_PI * t / note.seconds);
      return swell * swell *
             (std::sin(2 * M_PI * hertz * t) + 0.4 * std::sin(4 * M_PI * hertz * t + 1) +
              0.5 * std::sin(2 * M_PI * hertz * 1.004 * t));
    });
  }
  // Paper, air: `tone` 0 is dull, 1 is bright.
  void rustle(const Note& note) {
    uint32_t seed = 1;
    double smooth = 0;
    add(note, [=](double t) mutable {
      seed = seed * 1664525 + 1013904223;
      double noise = double(seed >> 8) / (1 << 23) - 1, share = t / note.seconds;
      smooth += (noise - smooth) * (0.08 + 0.6 * note.tone);
      return smooth * std::sin(M_PI * std::sqrt(share)) * (1 - share);
    });
  }

  std::string wav() const {
    std::string file = "RIFF....WAVEfmt ";
    auto number = [&](uint32_t value, int cbyte) {
      for (int i = 0; i < cbyte; ++i) file += char(value >> 8 * i);
    };
    number(16, 4), number(1, 2), number(1, 2), number(kRate, 4), number(kRate * 2, 4), number(2, 2), number(16, 2);
    file += "data";
    number(uint32_t(m_samples.size() * 2), 4);
    for (double sample : m_samples) number(uint32_t(int(std::tanh(sample) * 30000)), 2);
    for (int i = 0; i < 4; ++i) file[std::size_t(4 + i)] = char((file.size() - 8) >> 8 * i);
    return file;
  }

 private:
  struct Partial {
    double overtone, loud, hold;
  };
  template <class Wave>
  void add(const Note& note, Wave wave) {
    std::size_t ifirst = std::size_t(note.at * kRate);
    for (std::size_t i = ifirst; i < m_samples.size() && i < ifirst + std::size_t(note.seconds * kRate); ++i) {
      double t = double(i - ifirst) / kRate;
      m_samples[i] += note.loud * wave(t) * std::min(1., t * 400);
    }
  }
  std::vector<double> m_samples;
};

Tape click() {
  Tape tape(0.09);
  tape.rustle({0, 0.03, 0.9, 0.25});
  tape.bell({0, 0.08, 19, 0.3});
  return tape;
}

Tape coins() {
  Tape tape(0.9);
  tape.bell({0, 0.5, 35, 0.25}), tape.bell({0.08, 0.8, 40, 0.3});
  return tape;
}

Tape card() {
  Tape tape(0.16);
  tape.rustle({0, 0.15, 0.45, 0.9});
  return tape;
}

// A chord that climbs; the greater the win, the longer.
Tape win(int cnote) {
  Tape tape(0.12 * cnote + 1.2);
  constexpr double kChord[] = {12, 16, 19, 24, 28, 31, 36, 40};
  for (int i = 0; i < cnote; ++i) tape.bell({0.12 * i, 1.2, kChord[i % 8], 0.3});
  return tape;
}

Tape lose() {
  Tape tape(0.9);
  tape.bell({0, 0.5, 7, 0.3}), tape.bell({0.18, 0.7, 3, 0.3});
  return tape;
}

// Ticks of a wheel, to be repeated.
Tape turning() {
  Tape tape(0.96);
  for (int i = 0; i < 12; ++i) tape.bell({0.08 * i, 0.05, i % 2 ? 14. : 17., 0.14});
  return tape;
}

// Four bars that begin where they end, with other melodies each time.
constexpr double kSecondsMusic = 12.8;

Tape music(uint32_t seed, int ctime = 1) {
  Tape tape(kSecondsMusic * ctime);
  constexpr double kChords[][4] = {{0, 7, 16, 23}, {-3, 4, 12, 19}, {5, 9, 17, 24}, {-5, 7, 14, 17}};
  double key = double(seed % 7) - 3;
  for (int bar = 0; bar < 4 * ctime; ++bar) {
    const auto& chord = kChords[bar % 4];
    for (double tone : chord) tape.pad({bar * 3.2, 3.2, tone + key - 12, 0.09});
    for (int i = 0; i < 8; ++i) {
      double tone = chord[(i * 3 + seed + bar + bar / 4 * i) % 4];
      tape.bell({bar * 3.2 + i * 0.4, 0.7, tone + key + 12, i % 2 ? 0.035 : 0.06});
    }
  }
  return tape;
}

// A slot machine plays several loops at once. Only its music is a tune: the others are a hum, or a beat on one note.
std::optional<Tape> ofSlotMachine(const std::string& name, std::string_view stPath) {
  if (name == "music.mp3") return music(hashOf(stPath));
  Tape tape(name == "ambience.mp3" || name == "background_idle.mp3" ? 6.4 : name.ends_with("_loop.mp3") ? 1.6 : 0.6);
  if (name == "ambience.mp3") {
    for (int i = 0; i < 5; ++i) tape.rustle({i * 1.1, 2, 0, 0.05});
  } else if (name == "background_idle.mp3") {
    tape.bell({3.2, 1.5, 36, 0.015});
  } else if (name.ends_with("_loop.mp3")) {
    int cbeat = name.starts_with("super") || name.starts_with("jackpot") ? 16 : 8;
    for (int i = 0; i < cbeat; ++i) {
      tape.rustle({1.6 * i / cbeat, 0.06, 1, 0.12});
      if (i % 4 == 0) tape.bell({1.6 * i / cbeat, 0.2, name.starts_with("jackpot") ? 36. : -24., 0.2});
    }
  } else if (name == "reel_stop.mp3") {
    tape.rustle({0, 0.04, 0.5, 0.5}), tape.bell({0, 0.14, -17, 0.55});
  } else if (name == "background_payout.mp3") {
    for (int i = 0; i < 8; ++i) tape.bell({0.06 * i, 0.1, i % 2 ? 40. : 36., 0.07});
  } else if (name.size() == 10 && name.starts_with("bonus")) {
    tape.bell({0, 0.6, 19. + 3 * (name[5] - '0'), 0.4});  // a scatter: higher from reel to reel
  } else {
    return std::nullopt;
  }
  return tape;
}

}  // namespace sounds_cpp

std::string soundFile(std::string_view stPath) {
  using namespace sounds_cpp;
  std::string name = base::lowerCase(stPath.substr(stPath.rfind('/') + 1));
  auto fHas = [&](std::initializer_list<std::string_view> parts) {
    return std::any_of(parts.begin(), parts.end(),
                       [&](std::string_view part) { return name.find(part) != std::string::npos; });
  };
  if (stPath.find("/slotmachine_gpu/") != stPath.npos) {
    if (std::optional<Tape> tape = ofSlotMachine(name, stPath)) return tape->wav();
  }
  if (fHas({"spinning", "reel_spin", "wheel", "tick"})) return turning().wav();
  if (name.starts_with("radio")) return music(hashOf(name), int(kSecondsRadioTrack / kSecondsMusic)).wav();
  if (fHas({"music", "ambien", "background", "loop"})) return music(hashOf(name)).wav();
  if (fHas({"jackpot", "big", "mega", "bonus", "level", "intro"})) return win(8).wav();
  if (fHas({"win", "payout", "success", "earned", "achiev", "collect"})) return win(4).wav();
  if (fHas({"lose", "bust", "error", "fail", "denied"})) return lose().wav();
  if (fHas({"coin", "gem", "chip", "cash", "money", "buy", "bet"})) return coins().wav();
  if (fHas({"card", "deal", "flip", "slide", "whoosh", "open", "close"})) return card().wav();
  if (fHas({"notif", "message", "chat", "toast", "alert"})) return win(2).wav();
  return click().wav();
}

}  // namespace standin
