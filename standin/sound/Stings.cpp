// Bells, jingles and fanfares, which are short scores for instruments.

#include <algorithm>

#include "standin/sound/Score.h"
#include "standin/sound/Sound.h"
#include "standin/sound/Tape.h"

namespace standin {

namespace stings_cpp {

using enum Instrument;

// One instrument's part, written in the words that `Score::notes` reads.
struct Voice {
  Instrument instrument;
  std::string_view stNotes;
  int loud = 100;
};

// `secondsStep` belongs to the usual length `seconds`, and both are scaled together. Voices that a
// jingle doesn't fill in have empty notes; they add nothing and take no channel.
struct Sting {
  std::string_view name;
  double seconds, secondsStep;
  Voice voices[5];
};

// The kinds of jingles. For the drums, -11 is the crash cymbal, and -22 the snare.
constexpr Sting kStings[] = {
    {"bell", 0.8, 0.6, {{Glockenspiel, "19"}, {Celesta, "19", 80}}},
    {"pluck", 0.35, 0.3, {{Marimba, "12"}}},
    {"beep", 0.2, 0.12, {{Square, "21"}}},
    {"chime", 1, 0.12, {{Vibraphone, "19 24*5"}, {Celesta, "19 24*5", 70}}},
    {"prompt", 0.7, 0.09, {{Marimba, "7 14*4"}, {Vibraphone, ". 14*4", 70}}},
    {"yes", 0.6, 0.07, {{Marimba, "12 16 19*4"}}},
    {"no", 0.55, 0.12, {{Marimba, "3 -2*3"}, {Pizzicato, "-9 -14*3", 80}}},
    {"push", 0.8, 0.16, {{Vibraphone, "7+12 7+12*3"}}},
    {"lose", 1.4, 0.22, {{MutedTrumpet, "7 6 5 4*2.5"}, {Pizzicato, "-17 -18 -19 -20*2"}}},
    {"alarm", 1, 0.11, {{Square, "21 17 21 17 21 17 21 17"}}},
    {"mystery", 1.8, 0.14, {{Celesta, "9 12 15 18 21*6"}, {TremoloStrings, "-3+0+3*10", 70}}},
    {"sparkle", 1.1, 0.05, {{Celesta, "24 31 28 36 31 40 36 43*8"}, {Glockenspiel, ". . 28 . 31 . 36*8", 60}}},
    {"harp", 1.4, 0.045, {{Harp, "0*1 2 4 7 9 12 14 16 19 21 24*14"}}},
    {"start", 1.4, 0.11, {{Trumpet, "7 7 7 12*6"}, {Brass, ". . . 0+4+7*6", 85}, {Drums, "-22 -22 -22 -11", 70}}},
    {"charge", 1.9, 0.13, {{RockOrgan, "7 12 16 19*2 16 12+19*6"}, {Organ, "-5 0 4 7*2 4 -12+0+7*6", 80}}},
    {"win", 1.2, 0.08, {{Glockenspiel, "12 16 19 24*8", 90}, {Marimba, "0 4 7 4+7+12*8"}}},
    {"bonus",
     2.2,
     0.07,
     {{Harp, "0 4 7 12 2 6 9 14 4 8 11 16"},
      {Brass, "0+4+7*4 2+6+9*4 4+8+11+16*14", 90},
      {Glockenspiel, ".*8 28 32 35 40*8", 80},
      {Drums, ".*8 -11", 80}}},
    {"finale",
     2.4,
     0.15,
     {{Brass, "5+9+12*2 7+11+14*2 7+12+16*7"},
      {Strings, "-7+17*2 -5+19*2 -12+24*7", 85},
      {Timpani, "-19*2 -17*2 -12*6"},
      {Glockenspiel, ".*4 24 28 31 36*4", 75}}},
    {"fanfare",
     2.6,
     0.11,
     {{Trumpet, "7 12 16 19*2 16 19*10", 110},
      {Brass, ".*3 0+4+7*2 . 0+7+12+16*10", 90},
      {Timpani, ".*3 -17*2 -17 -12*6"},
      {Drums, ".*6 -11", 85}}},
    {"jackpot",
     4.8,
     0.12,
     {{Trumpet, "12 12 12 12*3 8*3 10*3 12*2 10 12*2 16 19 24*12", 115},
      {Brass, "0+4+7*6 -4+0+3*3 -2+2+5*3 0+4+7*7 0+7+12+16*12", 95},
      {Timpani, "-12 -12 -12 -12*3 -16*3 -14*3 -12*3 -17 -17 -17 -17 -12*8"},
      {TubularBells, ".*19 12*2 7*2 12*8", 90},
      {Drums, "-11*12 -11*3 -22 -22 -22 -22 -11", 90}}},
};

// For sounds that come from a score alone. Those that need the tape's random numbers while
// composing create the tape themselves.
Tape recorded(const Score& score, const Sound& sound) {
  Tape tape(sound);
  score.playOnto(tape);
  return tape;
}

// Plays a jingle. With another length than usual it is faster or slower.
Tape playSting(const Sound& sound) {
  // The search can't fail for a kind from `stingKinds`, which pairs this function only with names
  // from the table.
  const Sting& sting = *std::ranges::find(kStings, sound.kind->name, &Sting::name);
  Score score(sound.tone);
  for (const Voice& voice : sting.voices) {
    // Steps stretch with the length: "start" has steps of 0.11 seconds in 1.4, so at 2.8 seconds
    // they last 0.22.
    score.notes(voice.instrument, 0, sting.secondsStep * sound.seconds / sting.seconds, voice.stNotes, voice.loud);
  }
  return recorded(score, sound);
}

// How long keys are held. If the sound isn't a loop, some time is left for the notes to fade.
double secondsHeld(const Sound& sound) {
  return sound.fLoop ? sound.seconds : sound.seconds * 0.65;
}

// Plays 22 strokes a second: a roll of 2 seconds is held for 1.3 and gets 28 strokes. They swell
// from 50 towards 110, while a loop stays at 80 so that its end fits its beginning. Every second
// stroke is softer by 12, like the weaker hand. With no strokes the loop body doesn't run, so
// nothing is divided by zero.
Tape drumroll(const Sound& sound) {
  Score score;
  int cbeat = int(secondsHeld(sound) * 22);
  for (int i = 0; i < cbeat; ++i) {
    int loud = sound.fLoop ? 80 : 50 + 60 * i / cbeat;
    score.beats(Drum::Snare, i * secondsHeld(sound) / cbeat, 0.04, "X", loud - i % 2 * 12);
  }
  // The crash falls into the 35% of the length that `secondsHeld` leaves free.
  if (!sound.fLoop) score.beats(Drum::Crash, secondsHeld(sound), 0.5, "X", 100);
  return recorded(score, sound);
}

// Small bells without a beat, which fit any music.
Tape shimmer(const Sound& sound) {
  // All these are notes of C, D, G and A, two octaves and more above middle C, so that any order
  // of them sounds well.
  constexpr int kTones[] = {24, 26, 31, 33, 36, 38};
  Tape tape(sound);
  Score score(sound.tone);
  for (double at = 0; at < secondsHeld(sound); at += tape.random(0.04, 0.14)) {
    score.note(Celesta, at, 0.3, kTones[int(tape.random(0, 6))], int(tape.random(50, 100)));
  }
  score.playOnto(tape);
  return tape;
}

// One key would sound thin, so three are held together at different pitches. `cheer` gets them
// too, through `applause`.
void addApplause(Score& score, const Sound& sound) {
  for (int tone : {-3, 0, 4}) score.note(Applause, 0, secondsHeld(sound), tone, 120);
}

Tape applause(const Sound& sound) {
  Score score(sound.tone);
  addApplause(score, sound);
  return recorded(score, sound);
}

Tape birds(const Sound& sound) {
  Tape tape(sound);
  Score score(sound.tone);
  // No call starts in the last second. One that still lasts beyond the end is released there by
  // `playOnto`.
  for (double at = 0; at < sound.seconds - 1; at += tape.random(0.3, 1.1)) {
    score.note(Birds, at, tape.random(1, 2), int(tape.random(-4, 8)), int(tape.random(60, 110)));
  }
  score.playOnto(tape);
  return tape;
}

Tape sea(const Sound& sound) {
  Score score(sound.tone);
  // A wave comes every 2.5 seconds and lasts 4, so that it overlaps the next by 1.5. In 10 seconds
  // there are four, with the tones -6, -3, 0 and -6 again.
  for (int iwave = 0; iwave * 2.5 < sound.seconds; ++iwave) score.note(Sea, iwave * 2.5, 4, iwave % 3 * 3 - 6, 100);
  return recorded(score, sound);
}

// Adds many voices. Their pitch changes by the factor `glide`, while they sing the vowel at `formant`.
void addThroats(Tape& tape, double pitch, double glide, double formant) {
  const double seconds = tape.seconds();
  for (int i = 0; i < 9; ++i) {
    // Each voice has its own pitch, start and length, or the nine would melt into one. The latest
    // start, 15%, and the greatest length, 85%, together just fill the tape.
    double from = pitch * tape.random(0.7, 1.5);
    tape.tone({tape.random(0, 0.15) * seconds, seconds * tape.random(0.6, 0.85), from, from * glide, 0.006, 0.25}, 0.5);
  }
  // Two bands of noise, at the formant and at 1.7 times that, give the breath of the crowd. They
  // glide by the same factor as the voices.
  tape.noise({0, seconds, formant, formant * glide, 0.12, 0.2}, 3);
  tape.noise({0, seconds, formant * 1.7, formant * 1.7 * glide, 0.06, 0.2}, 3);
}

// The throats are added to the finished applause. Their pitches are fixed, so the sound's `tone`
// moves only the clapping. A short tone that rises from 2100 to 2900 stands out like a whistle
// after a quarter of the time.
Tape cheer(const Sound& sound) {
  Tape tape = applause(sound);
  addThroats(tape, 330, 1.2, 800);
  tape.tone({sound.seconds * 0.25, 0.4, 2100, 2900, 0.012, 0.4});
  return tape;
}

Tape boo(const Sound& sound) {
  Tape tape(sound);
  addThroats(tape, 140, 0.93, 330);
  return tape;
}

// The pitch falls much further than in `boo`: from 260 to 156, as against 140 to 130.
Tape groan(const Sound& sound) {
  Tape tape(sound);
  addThroats(tape, 260, 0.6, 720);
  return tape;
}

}  // namespace stings_cpp

std::vector<SoundKind> stingKinds() {
  using namespace stings_cpp;
  std::vector<SoundKind> kinds = {
      {"drumroll", 2, &drumroll},
      {"shimmer", 2, &shimmer},
      {"applause", 3, &applause},
      {"cheer", 3, &cheer},
      {"boo", 2, &boo},
      {"groan", 1.6, &groan},
      {"birds", 12, &birds, Role::Background},
      {"sea", 10, &sea, Role::Background},
  };
  // A new row in the table is enough for a new kind. These keep the default role, Effect, and so
  // don't loop by themselves, unlike the two backgrounds above.
  for (const Sting& sting : kStings) kinds.push_back({sting.name, sting.seconds, &playSting});
  return kinds;
}

}  // namespace standin
