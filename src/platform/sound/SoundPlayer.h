#pragma once

#include <vector>

#include "base/Ref.h"
#include "platform/sound/Mixer.h"

namespace platform {

class SoundChannel;

// Brings the mix to the loudspeakers and its ends to the frame loop. Where there are none, the clock moves the mix.
class SoundPlayer {
 public:
  explicit SoundPlayer(bool fSpeakers);
  ~SoundPlayer();

  void start(Ref<SoundChannel> channel);
  void onFrame();

  Mixer mixer;

 private:
  struct Opened;
  static Opened open(Mixer*& mixer);
  void onOpened(Opened& opened);
  void openSpeakers();
  void closeSpeakers();

  std::vector<Ref<SoundChannel>> m_rgchannel;
  bool m_fSpeakers, m_fOpening = false;
  uint32_t m_device = 0;
  double m_secondsClock = 0;
};

SoundPlayer*& soundPlayer();

}  // namespace platform
