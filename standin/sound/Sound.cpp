/*
 * Finds out from sounds.txt what a requested path sounds like, and records such a sound at the
 * level of its role. `readLines` parses the text once into a list of patterns, each with a
 * prepared Sound; `soundOf` looks for the pattern that fits a path, and `soundBy` fills in what
 * depends on the name, such as pitch, ball number and length. `record` then lets the kind's own
 * function make a tape, and fades and amplifies it.
 */
#include "standin/sound/Sound.h"

#include <algorithm>
#include <cstdlib>
#include <iomanip>
#include <sstream>

#include "base/Error.h"
#include "base/Text.h"
#include "standin/DataFiles.h"
#include "standin/art/Brush.h"
#include "standin/sound/Tape.h"

namespace standin {

namespace sound_cpp {

// The levels of the roles, in decibels below full scale. For an effect it is that of its loudest part, and for the
// others the mean.
constexpr double kLevelEffect = -20, kLevelMusic = -28, kLevelBackground = -38;
// The highest peak, which leaves room for several sounds at the same time.
constexpr double kLevelPeak = -7;

// An estimate of how long speech lasts, for files of silence.
constexpr double kSecondsPerLetter = 0.06;

struct Line {
  std::string stPattern;
  Sound sound;
  bool fRising = false, fVaried = false;
};

// The reference stays valid, since the list of kinds is never destroyed. A line without a kind
// ends here too, with an empty name.
const SoundKind& kindOf(std::string_view name) {
  auto found = std::ranges::find(soundKinds(), name, &SoundKind::name);
  if (found == soundKinds().end()) throw base::Error("sounds.txt: there is no kind ", name);
  return *found;
}

// `strtod` leaves `unit` at the first character that isn't part of a number: "2.5s" gives 2.5 and
// "s". For a word like "loop" it is the whole word, which falls through to the comparisons. A
// length of 0 is refused, as 0 means that `soundBy` estimates it.
void applyWord(const std::string& token, Line& line) {
  char* unit;
  double number = std::strtod(token.c_str(), &unit);
  if (std::string_view(unit) == "s" && number > 0) {
    line.sound.seconds = number;
  } else if (std::string_view(unit) == "dB") {
    line.sound.decibels = number;
  } else if (token.starts_with("tone=")) {
    line.sound.tone = std::atoi(token.c_str() + 5);
  } else if (token == "loop") {
    line.sound.fLoop = true;
  } else if (token == "rising") {
    line.fRising = true;
  } else if (token == "varied") {
    line.fVaried = true;
  } else {
    throw base::Error("sounds.txt: what is ", token, " in the line of ", line.stPattern, "?");
  }
}

std::vector<Line> readLines() {
  std::vector<Line> lines;
  std::istringstream file(dataText("sounds.txt"));
  for (std::string stLine; std::getline(file, stLine);) {
    std::istringstream words(stLine);
    std::string stPatterns, stKind;
    if (!(words >> stPatterns) || stPatterns.starts_with('#')) continue;
    words >> stKind;
    Line line{stPatterns, usualSound(kindOf(stKind))};
    if ((words >> std::ws).peek() == '"') words >> std::quoted(line.sound.stText);
    for (std::string token; words >> token;) applyWord(token, line);

    // A line such as "flip|turn" becomes one entry for each pattern, with the same sound. Patterns
    // are in lower case because `soundOf` converts the path likewise.
    std::istringstream patterns(base::lowerCase(stPatterns));
    while (std::getline(patterns, line.stPattern, '|')) lines.push_back(line);
  }
  return lines;
}

// The text is read at the first call and kept until the program ends. If reading throws, the next
// call tries again.
const std::vector<Line>& lines() {
  static const auto& lines = *new auto(readLines());
  return lines;
}

// The last number in a name; 0 if there is none.
int numberIn(std::string_view name) {
  constexpr std::string_view kDigits = "0123456789";
  // For "claim10" this cuts behind the 0, then behind the "m", which leaves "10". Without digits
  // `npos + 1` is 0 and the name becomes empty. Only the first three digits count, so that the
  // number can't overflow.
  name = name.substr(0, name.find_last_of(kDigits) + 1);
  return std::atoi(std::string(name.substr(name.find_last_not_of(kDigits) + 1).substr(0, 3)).c_str());
}

// A tone on a scale whose notes all sound well together.
int toneOfStep(int step) {
  constexpr int kScale[] = {0, 2, 4, 7, 9}, kMostSteps = 13;
  step = std::min(step, kMostSteps);
  // Five steps make an octave: step 9 is 12 + 9 = 21 semitones and step 10 is 24. Steps above 13
  // stay at 24 + 7 = 31.
  return step / 5 * 12 + kScale[step % 5];
}

// A ball's number as it is called: "B, 12".
std::string callOfBall(int number) {
  return base::text(std::string_view("BINGO").substr(std::size_t(std::clamp((number - 1) / 15, 0, 4)), 1), ", ",
                    number);
}

Sound soundBy(const Line& line, std::string_view stPath, std::string_view name) {
  Sound sound = line.sound;
  if (line.fRising) sound.tone += toneOfStep(numberIn(name));
  if (line.fVaried) sound.tone += toneOfStep(int(hashOf(stPath) % 6));
  if (sound.stText == "{ball}") sound.stText = callOfBall(numberIn(name));
  // The length is estimated last, when "{ball}" has been replaced: "B, 12" has five characters and
  // gets 0.5 + 5 * 0.06 = 0.8 seconds.
  if (sound.seconds == 0) sound.seconds = 0.5 + kSecondsPerLetter * double(sound.stText.size());
  return sound;
}

}  // namespace sound_cpp

// Sounds point into this list and are compared by that pointer, so it is built once and must not
// change afterwards.
const std::vector<SoundKind>& soundKinds() {
  static const auto& all = *new auto([] {
    std::vector<SoundKind> all;
    for (const auto& kinds : {noiseKinds(), stingKinds(), musicKinds(), speechKinds()}) {
      all.insert(all.end(), kinds.begin(), kinds.end());
    }
    return all;
  }());
  return all;
}

Sound usualSound(const SoundKind& kind) {
  return {.kind = &kind, .seconds = kind.seconds, .fLoop = kind.fLoop};
}

std::optional<Sound> soundOf(std::string_view stPath) {
  using namespace sound_cpp;
  if (!stPath.starts_with("/i/") || !stPath.ends_with(".mp3")) return std::nullopt;
  std::string path = base::lowerCase(stPath.substr(0, stPath.size() - 4));
  std::string name = path.substr(path.rfind('/') + 1);
  // The search runs backwards, so that a later line overrides an earlier one. A pattern with a
  // slash must fit the whole path, which begins with "/i/"; any other pattern is held against the
  // file's name alone.
  for (auto line = lines().rbegin(); line != lines().rend(); ++line) {
    bool fWithFolder = line->stPattern.find('/') != std::string::npos;
    if (fMatches(line->stPattern, fWithFolder ? path : name)) return soundBy(*line, path, name);
  }
  return std::nullopt;
}

std::vector<SoundLine> soundLines() {
  std::vector<SoundLine> result;
  for (const sound_cpp::Line& line : sound_cpp::lines()) {
    result.push_back({line.stPattern, sound_cpp::soundBy(line, "", "1")});
  }
  return result;
}

Tape record(const Sound& sound) {
  using namespace sound_cpp;
  Tape tape = sound.kind->make(sound);
  // A loop isn't faded, as the fades would be heard at every repetition.
  if (!sound.fLoop) {
    tape.fadeIn(0.002);
    tape.fadeOut(std::min(tape.seconds() / 8, 3.));
  }
  Tape::Levels levels = tape.levels();
  double lacking = sound.kind->role == Role::Music        ? kLevelMusic - levels.whole
                   : sound.kind->role == Role::Background ? kLevelBackground - levels.whole
                                                          : kLevelEffect - levels.loudest;
  // The peak can limit the gain: music with a mean of -35 and a peak of -10 lacks 7 dB but gets
  // only 3. The line's own decibels come on top of that limit.
  tape.amplify(std::min(lacking, kLevelPeak - levels.peak) + sound.decibels);
  return tape;
}

}  // namespace standin
