#pragma once

#include <array>

#include "app/model_view/Mav.h"
#include "server/audio/Kstation.h"

namespace rooms {

// The radio's switch and station. Any station that plays while this exists is stored as the player's choice.
class MavJukebox : public Mav {
 public:
  static constexpr std::array<const Kstation*, 4> rgkstation{&Kstation::Electronica, &Kstation::Country,
                                                             &Kstation::ZvPop, &Kstation::ClassicRock};

  explicit MavJukebox(Autocleaner* owner);

  PROPERTY(bool, fJukeboxOn)
  PROPERTY_RW(const Kstation*, kstation)
  // The station's index among those that are offered, or -1.
  ACCESSOR(int32_t, ikstation)

  COMMAND(command_turnOnRadio)
  COMMAND(command_turnOffRadio)

 private:
  void followJukebox();
  void onStation();
};

}  // namespace rooms
