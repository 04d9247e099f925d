/*
 * Collects notes as timed MIDI messages and renders them with FluidSynth into stereo samples for a
 * Tape. `notes` and `beats` parse their strings into calls of `note`, which gets a channel from
 * `channelOf` and queues a note-on and a note-off through `message`. Nothing sounds until
 * `playOnto`, which sorts a copy of the queue and then alternates between rendering up to the next
 * message and sending it. The synthesizer outlives the score, so `playOnto` has to reset it first.
 */
#include "standin/sound/Score.h"

#include <algorithm>
#include <cstdlib>
#include <sstream>
#include <string>

#include <fluidsynth.h>

#include "base/Error.h"
#include "standin/sound/Tape.h"

namespace standin {

namespace score_cpp {

constexpr const char* kInstruments = "/usr/share/sounds/sf2/TimGM6mb.sf2";
constexpr int kMiddleC = 60, kChannelOfDrums = 9;
constexpr double kSecondsRinging = 2;

enum Status : uint8_t { NoteOff = 0x80, NoteOn = 0x90, Control = 0xB0, Program = 0xC0, Bend = 0xE0 };
enum Controller : uint8_t { Pedal = 64, Reverb = 91 };

// The synthesizer. Each thread has its own, so that a jingle doesn't have to wait for a piece of music.
class Synthesizer {
 public:
  Synthesizer() {
    // Warnings are switched off: there would be one for each instrument that a piece uses and the sound font replaces.
    fluid_set_log_function(FLUID_WARN, nullptr, nullptr);
    fluid_settings_setnum(m_settings, "synth.sample-rate", Tape::kRate);
    fluid_settings_setint(m_settings, "synth.lock-memory", 0);
    fluid_settings_setint(m_settings, "synth.chorus.active", 0);
    m_synth = new_fluid_synth(m_settings);
    // A failed load is only remembered here, and `reset` throws the error before anything is
    // played.
    m_fLoaded = fluid_synth_sfload(m_synth, kInstruments, 1) != FLUID_FAILED;
  }
  ~Synthesizer() {
    delete_fluid_synth(m_synth);
    delete_fluid_settings(m_settings);
  }

  void reset() {
    if (!m_fLoaded) throw base::Error("Cannot read ", kInstruments, "; tools/setup installs it");
    fluid_synth_system_reset(m_synth);
    float rest[2 * 256];  // the end of what was played last
    write(rest, 256);
  }

  void send(int status, int first, int second) {
    int channel = status & 0x0F;
    switch (status & 0xF0) {
      case NoteOff:
        return void(fluid_synth_noteoff(m_synth, channel, first));
      case NoteOn:
        return void(fluid_synth_noteon(m_synth, channel, first, second));
      case Control:
        return void(fluid_synth_cc(m_synth, channel, first, second));
      case Program:
        return void(fluid_synth_program_change(m_synth, channel, first));
      case Bend:
        // A bend has 14 bits, the lower seven first: 0 and 64 give 64 << 7 = 8192, the middle,
        // which is no bend.
        return void(fluid_synth_pitch_bend(m_synth, channel, second << 7 | first));
    }
  }

  // The pedal comes up first, since a channel whose pedal is down would hold its notes even after
  // their release.
  void letGo() {
    for (int channel = 0; channel < 16; ++channel) {
      fluid_synth_cc(m_synth, channel, Pedal, 0);
      fluid_synth_all_notes_off(m_synth, channel);
    }
  }

  void write(float* pairs, std::size_t cpair) {
    fluid_synth_write_float(m_synth, int(cpair), pairs, 0, 2, pairs, 1, 2);
  }

 private:
  fluid_settings_t* m_settings = new_fluid_settings();
  fluid_synth_t* m_synth;
  bool m_fLoaded;
};

}  // namespace score_cpp

// A channel is the instrument's index in `m_rginstrument`. Nine instruments take 0 to 8; a tenth
// would get 9, the channel of the drums, and is refused. The program change is queued before the
// instrument's first note, so that it stays ahead even of a note at time 0.
uint8_t Score::channelOf(Instrument instrument) {
  using namespace score_cpp;
  if (instrument == Instrument::Drums) return kChannelOfDrums;
  auto channel = uint8_t(std::ranges::find(m_rginstrument, instrument) - m_rginstrument.begin());
  if (channel < m_rginstrument.size()) return channel;
  if (channel == kChannelOfDrums) throw base::Error("A score has too many instruments");
  m_rginstrument.push_back(instrument);
  message(0, Program | channel, uint8_t(instrument), 0);
  message(0, Control | channel, Reverb, 50);
  return channel;
}

void Score::message(double at, uint8_t status, uint8_t first, uint8_t second) {
  using namespace score_cpp;
  // Note-offs and note-ons move alike, so that a release still finds its key. Other messages have
  // no key in `first`, and a drum's key chooses the drum.
  bool fMoved = status < NoteOn + 16 && (status & 0x0F) != kChannelOfDrums;
  m_rgmessage.push_back({at, status, uint8_t(std::clamp(first + (fMoved ? m_tone : 0), 0, 127)), second});
}

void Score::note(Instrument instrument, double at, double seconds, int tone, int loud) {
  using namespace score_cpp;
  uint8_t channel = channelOf(instrument), key = uint8_t(kMiddleC + tone);
  message(at, NoteOn | channel, key, uint8_t(loud));
  message(at + seconds, NoteOff | channel, key, 0);
}

// In "0+4+7*2" the star makes the word two steps long, and reading integers gives 0, +4 and +7 and
// stops at the star. A word such as "." has no integer, so that only the time moves on. Notes end
// at 92% of their length, which releases a key before the next word strikes it again.
void Score::notes(Instrument instrument, double at, double secondsStep, std::string_view stNotes, int loud, int tone) {
  std::istringstream words{std::string(stNotes)};
  for (std::string word; words >> word;) {
    std::size_t istar = word.find('*');
    double seconds = secondsStep * (istar == word.npos ? 1 : std::atof(word.c_str() + istar + 1));
    std::istringstream chord(word);
    for (int each; chord >> each;) note(instrument, at, seconds * 0.92, tone + each, loud);
    at += seconds;
  }
}

void Score::beats(Drum drum, double at, double secondsStep, std::string_view stBeats, int loud) {
  for (char beat : stBeats) {
    int tone = int(drum) - score_cpp::kMiddleC;
    if (beat != '.') note(Instrument::Drums, at, secondsStep * 0.9, tone, beat == 'X' ? loud : loud * 2 / 3);
    at += secondsStep;
  }
}

void Score::playOnto(Tape& tape) const {
  using namespace score_cpp;
  thread_local Synthesizer synthesizer;
  synthesizer.reset();

  // In a loop, notes that are still heard at its end continue at its beginning.
  const double seconds = tape.seconds(), secondsInAll = seconds + (tape.fLoop() ? kSecondsRinging : 0);
  std::vector<float> pairs(2 * std::size_t(secondsInAll * Tape::kRate));
  std::size_t ipair = 0;
  // Renders from where the last call stopped. The end is computed from the absolute time, so that
  // rounding doesn't add up. Times must not decrease, or the unsigned difference would wrap
  // around; hence the sorting below.
  auto playUntil = [&](double at) {
    std::size_t ipairEnd = std::size_t(at * Tape::kRate);
    synthesizer.write(pairs.data() + 2 * ipair, ipairEnd - ipair);
    ipair = ipairEnd;
  };

  std::vector<Message> rgmessage = m_rgmessage;
  std::ranges::stable_sort(rgmessage, {}, &Message::at);
  for (const Message& each : rgmessage) {
    if (each.at > seconds - 0.001) break;
    playUntil(each.at);
    synthesizer.send(each.status, each.first, each.second);
  }
  playUntil(seconds);
  synthesizer.letGo();
  playUntil(secondsInAll);
  tape.add(0, pairs);
}

}  // namespace standin
