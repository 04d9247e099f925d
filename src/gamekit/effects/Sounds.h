#pragma once

#include <map>
#include <set>

#include "core/object_cleanup/Autoclean.h"
#include "services/audio/Ksound.h"

namespace gamekit {

// The sounds and the music of a game. Everything falls silent with its owner.
//
//   const Ref<Sounds> m_sounds = make<Sounds>(this, "i/zv/world/dice/sounds/");
//   m_sounds->play("roll.mp3");
//   m_sounds->loop(KsoundDice::Ambience);
class Sounds : public CancellableForAutoclean {
 public:
  // A sound: a row of a table, or a file in the game's folder. A name that begins with "i/" is a whole path.
  struct Sound {
    Sound(const Ref<Ksound>& ksound) : ksound(ksound) {}
    Sound(std::string file, double volume = 1, double dtickBlock = 100)
        : file(std::move(file)), volume(volume), dtickBlock(dtickBlock) {}
    Sound(const char* file) : Sound(std::string(file)) {}

    Ref<Ksound> ksound;
    std::string file;
    double volume = 1, dtickBlock = 100;
  };

  explicit Sounds(Autocleaner* owner, std::string folder = {});

  // Loads a sound beforehand, so that it doesn't start late.
  void load(const Sound& sound);
  void play(const Sound& sound);
  // Plays a sound again and again. Nothing happens if it is already playing.
  void loop(const Sound& sound);
  void stop(const Sound& sound);
  // Replaces the game's music. When there is none, the room's music is heard again.
  void playMusic(const Sound& sound);
  void stopMusic();

 protected:
  void onDispose() override;

 private:
  Ksound* find(const Sound& sound);

  const std::string m_folder;
  std::map<std::string, Ref<Ksound>> m_mp_url_ksound;
  std::set<Ksound*> m_setksoundLooping;
  Ref<Ksound> m_music;
};

}  // namespace gamekit
