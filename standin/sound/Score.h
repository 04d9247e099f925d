#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace standin {

class Tape;

// The instruments of General MIDI, numbered from 0.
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

// The keys that play `Instrument::Drums`.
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

// A piece of music: notes for the instruments, in any order. Times are in seconds.
class Score {
 public:
  // All instruments except the drums are transposed by so many semitones.
  explicit Score(int tone = 0) : m_tone(tone) {}

  // Adds a note. `tone` is in semitones from middle C, and `loud` goes up to 127.
  void note(Instrument instrument, double at, double seconds, int tone, int loud);
  // Adds notes from words of one step each: "0 4 . 0+4+7*2" is C, E, a rest, and a chord that lasts two steps.
  void notes(Instrument instrument, double at, double secondsStep, std::string_view stNotes, int loud, int tone = 0);
  // Adds beats from letters of one step each: "X.x." is a beat, a rest, a soft beat and a rest.
  void beats(Drum drum, double at, double secondsStep, std::string_view stBeats, int loud);
  // Adds a MIDI message with a channel, as in a MIDI file.
  void message(double at, uint8_t status, uint8_t first, uint8_t second);

  // Plays the music onto a tape, until that is full.
  void playOnto(Tape& tape) const;

 private:
  struct Message {
    double at;
    uint8_t status, first, second;
  };
  uint8_t channelOf(Instrument instrument);

  int m_tone;
  std::vector<Message> m_rgmessage;
  std::vector<Instrument> m_rginstrument;  // the instrument of each channel
};

}  // namespace standin
