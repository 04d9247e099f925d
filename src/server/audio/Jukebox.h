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

// The radio: heard in places that offer it, while the player has it switched on.
//
// A place sets the station, then makes the radio available, and unavailable again when the player leaves.
class Jukebox : public SubscriberAndBroadcastBase {
 public:
  // For the shell, once.
  static void initInstance(Autocleaner* owner);
  // None before that.
  static Jukebox* instance();

  PROPERTY_RW(bool, fAvailable)
  // The player's switch, which is kept between runs.
  PROPERTY_RW(bool, fJukeboxOn)
  PROPERTY_RW(const Kstation*, kstation)

  // For the player's own home. Kept between runs; it changes nothing that plays.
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
