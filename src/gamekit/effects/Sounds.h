#pragma once

#include <map>
#include <set>

#include "core/object_cleanup/Autoclean.h"
#include "services/audio/Ksound.h"

namespace gamekit {

// All that a game lets hear. Everything falls silent with its owner.
//
//   const Ref<Sounds> m_sounds = make<Sounds>(this, "i/zv/world/dice/sounds/");
//   m_sounds->play("roll.mp3");
//   m_sounds->loop(KsoundDice::Ambience);
class Sounds : public CancellableForAutoclean {
 public:
  // A row of a table, or a file of the game's folder. One that begins with "i/" lies where that says.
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

  // For those that mustn't come late.
  void load(const Sound& sound);
  void play(const Sound& sound);
  // One that is going on already isn't begun again.
  void loop(const Sound& sound);
  void stop(const Sound& sound);
  // In place of the game's music so far. The room's is heard again when there is none.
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
