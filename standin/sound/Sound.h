#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace standin {

class Tape;
struct Sound;

// What a sound is for, which decides how loud it is.
enum class Role { Effect, Background, Music };

// A kind of sound, which sounds.txt can name, and the function that makes it.
struct SoundKind {
  std::string_view name;
  double seconds;  // unless the line has another length
  Tape (*make)(const Sound& sound);
  Role role = Role::Effect;
  bool fLoop = role == Role::Background;
};

// What a file sounds like, according to its line in sounds.txt. README.md has the rules.
struct Sound {
  const SoundKind* kind = nullptr;
  std::string stText;  // the text that is spoken, or the name of the music
  double seconds = 0;
  double decibels = 0;  // added to the usual level of its role
  int tone = 0;         // in semitones
  bool fLoop = false;

  auto operator<=>(const Sound&) const = default;
};

const std::vector<SoundKind>& soundKinds();
// The sound for a line that only names its kind.
Sound usualSound(const SoundKind& kind);

// The sound of a file; none if no line matches its path.
std::optional<Sound> soundOf(std::string_view stPath);

// A line of sounds.txt: its pattern, and an example of its sounds.
struct SoundLine {
  std::string stPattern;
  Sound sound;
};
std::vector<SoundLine> soundLines();

// Records a sound at its proper level. It can be called from any thread.
Tape record(const Sound& sound);

// The kinds of sounds that Noises.cpp, Stings.cpp, Music.cpp and Speech.cpp define.
std::vector<SoundKind> noiseKinds();
std::vector<SoundKind> stingKinds();
std::vector<SoundKind> musicKinds();
std::vector<SoundKind> speechKinds();

}  // namespace standin
