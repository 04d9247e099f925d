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

// One playback of a sound. It continues to its end even if nobody holds this.
class SoundChannel : public virtual Object {
 public:
  explicit SoundChannel(std::shared_ptr<Voice> voice) : m_voice(std::move(voice)) {}

  double volume() const;  // 0 to 1
  void setVolume(double volume);
  double pan() const;  // -1 is left, 1 is right
  void setPan(double pan);
  double dtickPosition() const;  // in milliseconds from the beginning of the sound
  // Stops without firing `ended`.
  void stop() { dispose(); }

  // Fired once, between frames, when the sound has been played to its end.
  Event<> ended;

 protected:
  void onDispose() override;

 private:
  friend class SoundPlayer;

  std::shared_ptr<Voice> m_voice;
};

// A sound file in memory: MP3, Ogg Vorbis or WAV, recognised by its content. It can be played any number of times at
// once. It is decoded while it plays, so an hour of music needs only as much memory as its file.
//
// If the file is invalid, that is logged, and the sound is silent and ends at once. If there is no audio device, or it
// is unplugged, sounds continue silently and end at the right time.
class Sound : public virtual Object {
 public:
  // `name` is for log messages.
  Sound(std::string bytes, std::string_view name);
  // A stream, which is played while it loads. Playback starts, and resumes after a gap, when `dtickBuffer` milliseconds
  // of sound are there.
  explicit Sound(std::string_view name, double dtickBuffer = 5000);

  void append(std::string bytes);
  // To be called when the file is complete, or no more data will come.
  void finish();
  bool fComplete() const;
  double dtickLength() const;  // length of the part that has come so far, in milliseconds

  // `loops` is the number of repetitions: 0 plays the sound once.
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

// The master volume, 0 to 1.
void setSoundVolume(double volume);

// While it exists, nothing is sent to the audio device, and sounds follow the client's clock. So a test can advance the
// clock, fire the frame event and see sounds end.
class ManualSound {
 public:
  ManualSound();
  ~ManualSound();
  ManualSound(const ManualSound&) = delete;

  // Plays for that many milliseconds, whatever the clock says, and returns the samples: pairs of left and right, 44,100
  // per second.
  std::vector<float> hear(double milliseconds);
  // Whether the master volume is 0.
  bool fMuted() const;

 private:
  std::unique_ptr<class SoundPlayer> m_player;
  SoundPlayer* m_playerBefore;
};

}  // namespace platform
