#pragma once

#include <string>
#include <vector>

#include "base/Callback.h"
#include "core/data_structures/WeakrefBase.h"

namespace platform {
class Sound;
class SoundChannel;
}  // namespace platform

namespace services {

class Maribexsound;

// A sound effect, or a piece of music: a file on the content server, its volume, and how soon after each other it may
// start. It is declared once, usually in a feature's table, and played as often as needed:
//
//   struct KsoundPoker {
//     static const Ref<Ksound> Deal, Fold;
//   };
//   const Ref<Ksound> KsoundPoker::Deal = Ksound::mk("i/zv/world/poker/deal.mp3");
//
//   KsoundPoker::Deal->play(this);
//
// The file is loaded for owners (views, games), whom this doesn't keep, and forgotten with the last of them; the next
// play loads it again. What plays by then goes on to its end.
class Ksound : public virtual Object {
 public:
  using Loaded = Callback<void(Ksound*)>;
  using Completed = Callback<void(Maribexsound*)>;

  // Of two starts less than `dtickBlockSound` milliseconds apart the second is dropped, whoever asks for it; 0 allows
  // all. The address may begin with the image root later, when that is known.
  explicit Ksound(std::string_view url, double volume = 1, double dtickBlockSound = 100,
                  bool fPrependImagePathOffset = false);
  // By its address below the image root.
  static Ref<Ksound> mk(std::string_view url, double volume = 1, double dtickBlockSound = 100) {
    return make<Ksound>(url, volume, dtickBlockSound, true);
  }
  // Stands for no sound: it is never heard, and over on the next frame.
  static const Ref<Ksound>& Nil();
  bool fNil() const { return this == Nil().get(); }

  std::string url() const;
  double volume() const { return m_volume; }
  bool fLoadComplete() const { return m_fLoadComplete; }
  // Of the latest start, while it plays.
  platform::SoundChannel* soundchannel() const { return m_soundchannel; }

  // They call back on a later frame, also when the file can't be had.
  void load(Object* owner, const Loaded& functionLoaded = nullptr);
  static void loadGroup(Object* owner, const std::vector<Ref<Ksound>>& rgksound,
                        const Callback<void()>& functionComplete = nullptr);

  // The callback is told when it has played to its end, or can't be played; not when it was refused or stopped.
  Ref<Maribexsound> play(Object* owner, const Completed& functionComplete = nullptr);
  // `loops` is how often it begins anew; 2147483647 goes on until it is stopped.
  Ref<Maribexsound> playWithLoop(Object* owner, int32_t loops, const Completed& functionComplete = nullptr);
  // Those too that wait for the file.
  void stopAll();

  // Stops all and forgets the file. Unlike other objects it can be used, and disposed, again.
  virtual void dispose();

 protected:
  void onDispose() override;

  // Tables may give it another file: dispose it, set this, and load it again.
  std::string urlOnlyUseForInitialization;

 private:
  friend class Maribexsound;
  struct Load;

  const bool m_fPrependImagePathOffset;
  const double m_volume, m_dtickBlockSound;
  int32_t m_tickLastSoundStart = 0;
  bool m_fLoadComplete = false;
  WeakrefBase<platform::Sound> m_sound;
  Weak<Load> m_load;
  Weak<platform::SoundChannel> m_soundchannel;
  std::vector<Maribexsound*> m_rgmaribexsound;  // playing, or waiting for the file; each keeps this
};

// One playing of a sound. It needs no holder: what plays is kept until its end.
class Maribexsound : public virtual Object {
 public:
  Ksound* ksound() const { return m_ksound; }
  // It never starts, because the sound had started just before.
  bool fBlocked() const { return m_fBlocked; }

  bool fMuted() const { return m_fMuted; }
  void fMuted(bool fMuted);
  // From 0 to 1; at the start the sound's own.
  double volume() const { return m_volume; }
  void volume(double volume);
  double pan() const { return m_pan; }  // -1 is left, 1 is right
  void pan(double pan);

  // None before the start and after the end.
  platform::SoundChannel* soundchannel() const { return m_soundchannel; }
  void stop() { dispose(); }

 protected:
  void onDispose() override;

 private:
  friend class Ksound;
  friend Ref<Maribexsound> base::make<Maribexsound>(services::Ksound*&&, const services::Ksound::Completed&);
  Maribexsound(Ksound* ksound, const Ksound::Completed& functionComplete);

  bool start(int32_t loops);
  void onLoaded(Object* owner, int32_t loops);
  void onEnded();
  void applyVolume();

  const Ref<Ksound> m_ksound;
  KeptCallback<void(Maribexsound*)> m_functionComplete;
  Weak<platform::SoundChannel> m_soundchannel;
  double m_volume, m_pan = 0;
  bool m_fBlocked = false, m_fMuted = false;
};

}  // namespace services
