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

// A sound effect, or a piece of music: a file on the content server, its volume, and the shortest time between two
// starts. It is declared once, usually in a feature's table, and played as often as needed:
//
//   struct KsoundPoker {
//     static const Ref<Ksound> Deal, Fold;
//   };
//   const Ref<Ksound> KsoundPoker::Deal = Ksound::mk("i/zv/world/poker/deal.mp3");
//
//   KsoundPoker::Deal->play(this);
//
// The file is loaded on behalf of owners (views, games), which the sound doesn't keep alive. It is freed with the last
// of them, and loaded again at the next play. What is playing by then goes on to its end.
class Ksound : public virtual Object {
 public:
  using Loaded = Callback<void(Ksound*)>;
  using Completed = Callback<void(Maribexsound*)>;

  // If two starts are less than `dtickBlockSound` milliseconds apart, the second is dropped, whoever asks for it; 0
  // allows all. `fPrependImagePathOffset` puts the image root before the address, which need not be known yet.
  explicit Ksound(std::string_view url, double volume = 1, double dtickBlockSound = 100,
                  bool fPrependImagePathOffset = false);
  // A sound by its address below the image root.
  static Ref<Ksound> mk(std::string_view url, double volume = 1, double dtickBlockSound = 100) {
    return make<Ksound>(url, volume, dtickBlockSound, true);
  }
  // The null sound: it is never heard, and ends in the next frame.
  static const Ref<Ksound>& Nil();
  bool fNil() const { return this == Nil().get(); }

  std::string url() const;
  double volume() const { return m_volume; }
  bool fLoadComplete() const { return m_fLoadComplete; }
  // The channel of the latest start, while that plays.
  platform::SoundChannel* soundchannel() const { return m_soundchannel; }

  // These call back in a later frame, even if a file can't be loaded.
  void load(Object* owner, const Loaded& functionLoaded = nullptr);
  static void loadGroup(Object* owner, const std::vector<Ref<Ksound>>& rgksound,
                        const Callback<void()>& functionComplete = nullptr);

  // `functionComplete` is called when the sound has played to its end or can't be played, but not when it was blocked
  // or stopped.
  Ref<Maribexsound> play(Object* owner, const Completed& functionComplete = nullptr);
  // `loops` is the number of repetitions; 2147483647 plays until it is stopped.
  Ref<Maribexsound> playWithLoop(Object* owner, int32_t loops, const Completed& functionComplete = nullptr);
  // Stops everything that plays this sound, or waits for its file.
  void stopAll();

  // Stops all and frees the file. Unlike other objects, a sound can be used again after that.
  virtual void dispose();

 protected:
  void onDispose() override;

  // The address, for tables that change a sound's file: dispose the sound, set this, and load it again.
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
  std::vector<Maribexsound*> m_rgmaribexsound;  // those that play or wait for the file; each keeps this alive
};

// One playback of a sound. It keeps itself alive until it ends.
class Maribexsound : public virtual Object {
 public:
  Ksound* ksound() const { return m_ksound; }
  // Whether the playback was dropped, because the sound had started just before.
  bool fBlocked() const { return m_fBlocked; }

  bool fMuted() const { return m_fMuted; }
  void fMuted(bool fMuted);
  // From 0 to 1; at first the sound's own volume.
  double volume() const { return m_volume; }
  void volume(double volume);
  double pan() const { return m_pan; }  // -1 is left, 1 is right
  void pan(double pan);

  // Null before the start and after the end.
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
