#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/Event.h"

namespace platform {

class SoundData;
class Voice;

// One playing of a sound. It goes on when nobody holds this any more, until its end.
class SoundChannel : public virtual Object {
 public:
  explicit SoundChannel(std::shared_ptr<Voice> voice) : m_voice(std::move(voice)) {}

  double volume() const;  // 0 to 1
  void setVolume(double volume);
  double pan() const;  // from -1, heard on the left only, to 1, on the right only
  void setPan(double pan);
  double dtickPosition() const;  // milliseconds from the beginning of the sound
  // Without `ended`.
  void stop() { dispose(); }

  // It has been played to its end. Fired once, between frames.
  Event<> ended;

 protected:
  void onDispose() override;

 private:
  friend class SoundPlayer;

  std::shared_ptr<Voice> m_voice;
};

// A sound file in memory: MP3, Ogg Vorbis or WAV, told by its content. It can be played any number of times at once; it
// is decoded while it plays, so an hour of music takes no more memory than its file.
//
// A file that can't be read gives a line in the log and a sound that is silent and ends at once. Without a loudspeaker,
// or when it is unplugged, sounds run on unheard and end when they are due.
class Sound : public virtual Object {
 public:
  // `name` is for the log.
  Sound(std::string bytes, std::string_view name);
  // A stream, which is played while it comes. Playing begins, and goes on after a gap, when so many milliseconds have
  // come.
  explicit Sound(std::string_view name, double dtickBuffer = 5000);

  void append(std::string bytes);
  // All has come, or no more will.
  void finish();
  bool fComplete() const;
  double dtickLength() const;  // of what has come so far, in milliseconds

  // `loops` is how often it begins anew: 0 plays it once.
  Ref<SoundChannel> play(double dtickStart = 0, int loops = 0, double volume = 1, double pan = 0);

 protected:
  void onDispose() override;

 private:
  std::string m_name;
  std::shared_ptr<SoundData> m_data;
  double m_dtickBuffer = 0;
  mutable double m_dtickLength = 0;
  mutable std::size_t m_cbyteMeasured = 0;
};

// The volume of everything, 0 to 1.
void setSoundVolume(double volume);

// While it lives, sounds go nowhere and their time is the client's clock, so that a test that moves the clock and fires
// the frame event sees them end.
class ManualSound {
 public:
  ManualSound();
  ~ManualSound();
  ManualSound(const ManualSound&) = delete;

  // Plays on for so many milliseconds, whatever the clock says, and tells what is heard: pairs of a left and a right
  // sample, 44,100 pairs a second.
  std::vector<float> hear(double milliseconds);
  // The volume of everything is 0.
  bool fMuted() const;

 private:
  std::unique_ptr<class SoundPlayer> m_player;
  SoundPlayer* m_playerBefore;
};

}  // namespace platform
