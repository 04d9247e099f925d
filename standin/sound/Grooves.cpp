// Music in styles that the composed pieces don't have: patterns of drums, bass and chords, with a tune of four bars.

#include <algorithm>
#include <cmath>
#include <utility>

#include "standin/sound/Music.h"

namespace standin {

namespace grooves_cpp {

using enum Instrument;
using enum Drum;

// Each bar is read from its own strings, one character to a step. Since addFigure places character
// i at i steps after the start of the bar, a string of more than 16 characters would run into the
// next bar.
constexpr int kSteps = 16, kBars = 4;  // steps in a bar, and bars in a phrase

// The root counts semitones and may be negative. A chord is major unless it says otherwise: {-3,
// kMinor} has the tones -3, 0 and 4, and {-7} has -7, -3 and 0.
struct Chord {
  int root;
  bool fMinor = false;
};
constexpr bool kMinor = true;

struct Beat {
  Drum drum;
  std::string_view stBeats;
  int loud = 90;
};

// A pattern of one bar. 1, 3, 5 and 8 are these notes of the chord, C is the whole chord, and - holds the note before.
struct Figure {
  Instrument instrument;
  // Moves the chord by 12 semitones for each octave, so -2 puts a bass 24 below the root.
  int octave;
  // Any other character, such as a dot, is a rest and ends a held note. A dash at the very start
  // sounds nothing, since the bar before isn't looked at.
  std::string_view stSteps;
  int loud = 90;
};

struct Groove {
  std::string_view name;
  // A beat is a quarter note, thus four steps.
  double beatsPerMinute;
  // One chord for each bar of the phrase. The figures follow it, but the drums and the tunes
  // don't.
  Chord chords[kBars];
  Beat beats[4];
  // A groove may list fewer figures. The remaining ones have no steps, so addFigure adds no notes
  // for them.
  Figure figures[3];
  Instrument lead;
  // A tune is started once, at the first bar of its phrase, so it has 4 * 8 = 32 eighths to fill
  // before the next phrase begins.
  std::string_view tunes[2];  // in eighths, in the notation of `Score::notes`
};

constexpr Groove kGrooves[] = {
    {"house",
     124,
     {{-3, kMinor}, {-7}, {0}, {-5}},
     {{Kick, "X...X...X...X...", 120}, {Clap, "....X.......X..."}, {OpenHiHat, "..X...X...X...X.", 65}},
     {{SynthBass, -2, "..1-..1-..1-.18.", 110},
      {Piano, 0, "C-.C-.C-..C-.C-.", 80},
      {SynthStrings, 1, "5---------------", 55}},
     Square,
     {"16*2 . 12 16 19 16*2 17*2 . 12 9*4 16*2 . 12 16 19 24*2 23*2 19*2 14*4",
      "21 . 21 19 21*2 16*2 21 . 21 19 17*2 12*2 19 . 19 16 19*2 24*2 23*3 21 19*4"}},
    {"trance",
     138,
     {{2, kMinor}, {-2}, {-7}, {0}},
     {{Kick, "X...X...X...X...", 120}, {HiHat, "xxXxxxXxxxXxxxXx", 75}, {Clap, "....X.......X..x", 80}},
     {{SynthBass, -2, ".111.111.111.111", 105}, {Saw, 0, "1585158515851835", 60}, {WarmPad, 0, "C---------------", 75}},
     SynthBrass,
     {"21*3 17*3 14*2 22*3 17*3 14*2 21*3 17*3 24*2 19*6 16*2",
      "26*3 24*3 21*2 22*3 21*3 17*2 21*4 24*4 19*3 21*3 16*2"}},
    {"disco",
     116,
     {{4, kMinor}, {-3}, {2}, {-1, kMinor}},
     {{Kick, "X...X...X...X...", 115},
      {Snare, "....X.......X..."},
      {HiHat, "Xx..Xx..Xx..Xx..", 70},
      {OpenHiHat, "..X...X...X...X.", 65}},
     {{SynthBass, -2, "1.8.1.8.1.8.1858", 105}, {ElectricPiano, 0, "..C..C-...C..C-.", 85}},
     Strings,
     {"19*3 21 23*2 19*2 21*3 16 13*4 18*3 19 21*2 26*2 23*6 .*2",
      "28 26 23*2 . 19 21 23 25*2 21*2 16*4 26 25 21*2 . 18 19 21 23*4 18*4"}},
    {"lounge",
     104,
     {{0}, {-3, kMinor}, {2, kMinor}, {-5}},
     {{Rim, "X..X..X...X..X..", 60}, {Maracas, "X.x.X.x.X.x.X.x.", 55}, {Kick, "X.....x.X.....x.", 65}},
     {{UprightBass, -2, "1-----5-5-----1-", 110}, {NylonGuitar, 0, "C--C--C---C--C--", 65}},
     Vibraphone,
     {"16*3 19 23*2 21*2 19*3 16 12*4 17*3 21 24*2 21*2 19*2 17*2 14*4",
      ". 19 21 23 26*2 23*2 24*3 21 16*4 . 17 19 21 24*2 21*2 23*2 21*2 19*4"}},
    {"island",
     108,
     {{0}, {5}, {-5}, {0}},
     {{Conga, "..X..xX...X..xX.", 75}, {LowConga, "X......xX......x", 75}, {Maracas, "XxxxXxxxXxxxXxxx", 50}},
     {{UprightBass, -2, "1--3--5-1--3--5-", 110}, {SteelGuitar, 0, "..C-.CC-..C-.CC-", 60}},
     SteelDrums,
     {"16 19*2 16 19 21 19*2 17 21*2 17 21 24 21*2 19 23*2 19 17 16 14*2 16 14 12*4 .*2",
      "24*2 19 16 . 19 24*2 24*2 21 17 . 21 24*2 23 21 19 17 . 14 19*2 12*6 .*2"}},
    {"minstrel",
     96,
     {{2, kMinor}, {0}, {-2}, {-3, kMinor}},
     {{LowConga, "X.....x.X...x...", 70}, {Tambourine, "....X.......X.x.", 50}},
     {{Harp, -1, "1-5-8-5-3-5-8-5-", 90}, {Harpsichord, 0, "C-------C-------", 50}},
     Recorder,
     {"14*2 17 19 21*3 23 19*2 16 14 12*2 16*2 17*2 14 12 14*2 17*2 16*2 12*2 9*4",
      "26*3 24 21*2 17*2 24*3 21 19*2 16*2 22*2 21 19 17*2 14*2 16*3 12 16*4"}},
    {"orient",
     84,
     {{-3, kMinor}, {0}, {2, kMinor}, {-3, kMinor}},
     {{LowConga, "X.........x.X...", 65}, {Rim, "......x.......x.", 55}},
     {{Koto, -1, "1-5-8-5-1-5-8-58", 80}, {WarmPad, -1, "5---------------", 60}},
     Koto,
     {"21*2 19 16 19*2 21*2 24*2 21 19 16*4 14*2 16 19 21*2 14*2 12 14 9*6",
      "28*2 26 24 21*2 24*2 19 21 24*2 16*4 26*2 24 21 14*2 19*2 21*8"}},
    {"sleuth",
     92,
     {{0, kMinor}, {0, kMinor}, {5, kMinor}, {-5}},
     {{Ride, "X...X..xX...X..x", 50}, {Rim, "....x.......x...", 60}},
     {{UprightBass, -2, "1--.3--.5--.3--.", 115},
      {Pizzicato, 0, "....C......C....", 65},
      {TremoloStrings, 0, "5---------------", 45}},
     Clarinet,
     {". 7 12 15 18 19*3 . 18 19 15 12*4 . 12 17 20 19 17*3 14*2 11*2 7*4",
      "24*3 22 19*2 18 19 15*3 14 12*4 20*3 19 17*2 12*2 11 14 17*2 19*4"}},
};

// Adds one bar of a figure, which begins at `at`. The pattern stays the same from bar to bar, and
// only the chord changes its tones.
void addFigure(Score& score, const Figure& figure, Chord chord, double at, double secondsStep) {
  // For a minor chord on 2 and octave -2, the root is -22, the third -19 and the fifth -15.
  const int root = chord.root + 12 * figure.octave, third = root + (chord.fMinor ? 3 : 4), fifth = root + 7;
  for (std::size_t i = 0; i < figure.stSteps.size(); ++i) {
    char step = figure.stSteps[i];
    // The length in steps, up to the next character that isn't a dash. In "1--.3--5" the first
    // note gets 3 - 0 = 3 steps. If only dashes follow, the search finds nothing, and the minimum
    // makes the note last to the end of the string.
    std::size_t cstep = std::min(figure.stSteps.find_first_not_of('-', i + 1), figure.stSteps.size()) - i;
    // A C matches the first three pairs but not the 8, so it becomes three notes at once. Rests
    // and dashes match no pair.
    for (auto [letter, tone] : {std::pair{'1', root}, {'3', third}, {'5', fifth}, {'8', root + 12}}) {
      if (step != letter && (step != 'C' || letter == '8')) continue;
      // A note sounds for nine tenths of its steps, which leaves a gap before the next one.
      score.note(figure.instrument, at + double(i) * secondsStep, double(cstep) * secondsStep * 0.9, tone, figure.loud);
    }
  }
}

}  // namespace grooves_cpp

std::optional<Excerpt> groove(std::string_view name, double seconds, int tone) {
  using namespace grooves_cpp;
  const Groove* found = std::ranges::find(kGrooves, name, &Groove::name);
  if (found == std::end(kGrooves)) return std::nullopt;

  // The tune of each phrase, or none.
  constexpr int kNone = -1, kForm[] = {kNone, 0, 0, 1, 0, 1};
  // A step is a quarter of a beat, thus 60 / 4 = 15 divided by the tempo. At 124 beats a step is
  // about 0.121 seconds and a bar about 1.94.
  const double secondsStep = 15 / found->beatsPerMinute, secondsBar = kSteps * secondsStep;
  // Rounds up to whole phrases, so that a loop ends where the chords do. For 45 seconds of
  // "house", a phrase is about 7.74 seconds, which gives 6 phrases or about 46.5 seconds.
  const int cphrase = int(std::ceil(seconds / (kBars * secondsBar)));
  Excerpt excerpt{Score(tone), cphrase * kBars * secondsBar};
  for (int ibar = 0; ibar < cphrase * kBars; ++ibar) {
    // Computed from the number of the bar rather than summed up, so that rounding errors don't
    // grow.
    const double at = ibar * secondsBar;
    for (const Beat& beat : found->beats) excerpt.score.beats(beat.drum, at, secondsStep, beat.stBeats, beat.loud);
    for (const Figure& figure : found->figures) {
      addFigure(excerpt.score, figure, found->chords[ibar % kBars], at, secondsStep);
    }
    // Bars 0 to 3 are phrase 0, which has no tune, and bars 4 to 7 play tune 0. After six phrases
    // the form starts again, so bar 24 is without a tune too.
    int itune = kForm[ibar / kBars % std::ssize(kForm)];
    if (ibar % kBars == 0 && itune != kNone)
      excerpt.score.notes(found->lead, at, 2 * secondsStep, found->tunes[itune], 85);
  }
  return excerpt;
}

}  // namespace standin
