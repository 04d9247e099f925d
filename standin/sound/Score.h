#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace standin {

class Tape;

// Of General MIDI, by their numbers from 0.
enum class Instrument : uint8_t {
  Piano = 0,
  ElectricPiano = 4,
  Harpsichord = 6,
  Celesta = 8,
  Glockenspiel = 9,
  Vibraphone = 11,
  Marimba = 12,
  TubularBells = 14,
  Organ = 16,
  RockOrgan = 18,
  NylonGuitar = 24,
  SteelGuitar = 25,
  UprightBass = 32,
  SynthBass = 38,
  TremoloStrings = 44,
  Pizzicato = 45,
  Harp = 46,
  Timpani = 47,
  Strings = 48,
  SynthStrings = 50,
  Aahs = 52,
  Oohs = 53,
  Trumpet = 56,
  MutedTrumpet = 59,
  Brass = 61,
  SynthBrass = 62,
  Clarinet = 71,
  Recorder = 74,
  Square = 80,
  Saw = 81,
  WarmPad = 89,
  Koto = 107,
  SteelDrums = 114,
  Sea = 122,
  Birds = 123,
  Applause = 126,
  Drums = 128,
};

// The keys of `Instrument::Drums`.
enum class Drum : uint8_t {
  Kick = 36,
  Rim = 37,
  Snare = 38,
  Clap = 39,
  HiHat = 42,
  OpenHiHat = 46,
  Crash = 49,
  Ride = 51,
  Tambourine = 54,
  Conga = 63,
  LowConga = 64,
  Maracas = 70,
};

// Notes for the instruments, in any order. Times are seconds.
class Score {
 public:
  // Everything but the drums sounds so many half tones higher.
  explicit Score(int tone = 0) : m_tone(tone) {}

  // `tone` counts half tones from the middle C, and `loud` goes up to 127.
  void note(Instrument instrument, double at, double seconds, int tone, int loud);
  // Words of one step each: "0 4 . 0+4+7*2" is C, E, a rest, and a chord that is held for two.
  void notes(Instrument instrument, double at, double secondsStep, std::string_view stNotes, int loud, int tone = 0);
  // Letters of one step each: "X.x." is a beat, a rest, a soft beat and a rest.
  void beats(Drum drum, double at, double secondsStep, std::string_view stBeats, int loud);
  // A MIDI message for a channel, as a file has it.
  void message(double at, uint8_t status, uint8_t first, uint8_t second);

  // As much of it as the tape holds.
  void playOnto(Tape& tape) const;

 private:
  struct Message {
    double at;
    uint8_t status, first, second;
  };
  uint8_t channelOf(Instrument instrument);

  int m_tone;
  std::vector<Message> m_rgmessage;
  std::vector<Instrument> m_rginstrument;  // by channel
};

}  // namespace standin
