/*
 * Serves the contents of sound files, as silence or as recordings that are kept until the program
 * ends. `fAwaitsSound` can have a sound recorded in the background before `soundFile` is asked for
 * it; otherwise `soundFile` records it on the spot. Both look into the same map, whose key is the
 * whole Sound.
 */
#include "standin/sound/SoundFiles.h"

#include <map>

#include "base/Error.h"
#include "platform/background/Background.h"
#include "standin/Feature.h"
#include "standin/sound/Sound.h"
#include "standin/sound/Tape.h"

namespace standin {

namespace soundFiles_cpp {

bool fAudible = false;

struct Recorded {
  std::string bytes, stError;
};

// The recorded sounds. Many paths have the same one.
std::map<Sound, Recorded>& recorded() {
  static auto& recorded = *new std::map<Sound, Recorded>;
  return recorded;
}

// An exception becomes a text, so that it can be kept like a recording. `soundFile` throws it at
// each request instead of trying again.
Recorded recordFile(const Sound& sound) {
  try {
    return {.bytes = record(sound).wav()};
  } catch (const std::exception& error) {
    return {.stError = error.what()};
  }
}

class Recording : public platform::Work {
 public:
  Recording(Sound sound, const base::Callback<void()>& functionReady)
      : m_sound(std::move(sound)), m_functionReady(functionReady) {}

  // Writes only to this object and leaves the shared map to `finish`.
  void run() override { m_result = recordFile(m_sound); }
  void finish() override {
    // The entry must be there before the callback, which may ask for the file at once. If the same
    // sound was recorded meanwhile, `emplace` keeps that entry.
    recorded().emplace(m_sound, std::move(m_result));
    m_functionReady.callOnce();
  }

 private:
  const Sound m_sound;
  base::KeptCallback<void()> m_functionReady;
  Recorded m_result;
};

void letHear(World&, const Setting& value) {
  setSoundsAudible(value.fOn());
}

const Feature feature{setting("sounds", "on|off", "sounds are more than silence", &letHear)};

}  // namespace soundFiles_cpp

std::optional<std::string> soundFile(std::string_view stPath) {
  using namespace soundFiles_cpp;
  std::optional<Sound> sound = soundOf(stPath);
  if (!sound) return std::nullopt;
  if (!fAudible) return silentWav(sound->seconds);
  if (!recorded().contains(*sound)) recorded().emplace(*sound, recordFile(*sound));
  const Recorded& file = recorded().at(*sound);
  if (!file.stError.empty()) throw base::Error(file.stError);
  return file.bytes;
}

void setSoundsAudible(bool fAudible) {
  soundFiles_cpp::fAudible = fAudible;
}

bool fAwaitsSound(std::string_view stPath, const base::Callback<void()>& functionReady) {
  using namespace soundFiles_cpp;
  std::optional<Sound> sound = fAudible ? soundOf(stPath) : std::nullopt;
  if (!sound || recorded().contains(*sound)) return false;
  platform::startWork(std::make_unique<Recording>(std::move(*sound), functionReady));
  return true;
}

}  // namespace standin
