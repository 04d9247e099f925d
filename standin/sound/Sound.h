#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace standin {

class Tape;
struct Sound;

// Says how loud a sound is made.
enum class Role { Effect, Background, Music };

// The maker of one kind, which sounds.txt names.
struct SoundKind {
  std::string_view name;
  double seconds;  // unless the line says otherwise
  Tape (*make)(const Sound& sound);
  Role role = Role::Effect;
  bool fLoop = role == Role::Background;
};

// What a file is to sound like, as its line in sounds.txt tells. README.md has the rules.
struct Sound {
  const SoundKind* kind = nullptr;
  std::string stText;  // what is said, or the piece that is played
  double seconds = 0;
  double decibels = 0;  // above what is usual for its role
  int tone = 0;         // in half tones
  bool fLoop = false;

  auto operator<=>(const Sound&) const = default;
};

const std::vector<SoundKind>& soundKinds();
// As a line has it that names only the kind.
Sound usualSound(const SoundKind& kind);

// Nothing if no line fits.
std::optional<Sound> soundOf(std::string_view stPath);

// For each line of the table its pattern, and a sound that it makes.
struct SoundLine {
  std::string stPattern;
  Sound sound;
};
std::vector<SoundLine> soundLines();

// At its level. Any thread may call it.
Tape record(const Sound& sound);

// The kinds, by file.
std::vector<SoundKind> noiseKinds();
std::vector<SoundKind> stingKinds();
std::vector<SoundKind> musicKinds();
std::vector<SoundKind> speechKinds();

}  // namespace standin
