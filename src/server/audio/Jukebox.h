#pragma once

#include "core/broadcasting/SubscriberBase.h"
#include "server/audio/Kstation.h"

namespace server {

// Plays one station, from `play` until it is disposed.
class RadioPlayer : public virtual Object {
 public:
  virtual void setVolume(double factor) = 0;
  virtual bool play() = 0;
  virtual void stop() = 0;
};

// The radio. It plays in places that offer it, while the player has it switched on.
//
// A place first sets the station and then makes the radio available; when the player leaves, it makes it unavailable.
class Jukebox : public SubscriberAndBroadcastBase {
 public:
  // The shell calls this, once.
  static void initInstance(Autocleaner* owner);
  // Null before `initInstance`.
  static Jukebox* instance();

  PROPERTY_RW(bool, fAvailable)
  // Whether the player has switched the radio on; kept between runs.
  PROPERTY_RW(bool, fJukeboxOn)
  PROPERTY_RW(const Kstation*, kstation)

  // The station that the player has chosen for his own suite; kept between runs. Setting it doesn't change what is
  // playing.
  const Kstation* kstationUserSelected() const { return m_kstationUserSelected; }
  void kstationUserSelected(const Kstation* kstation);

 protected:
  void onDispose() override;

 private:
  friend Ref<Jukebox> base::make<Jukebox>(Autocleaner*&);
  explicit Jukebox(Autocleaner* owner);

  void storeOn();
  void restart();

  const Kstation* m_kstationUserSelected;
  Ref<RadioPlayer> m_radioplayer;
};

}  // namespace server
