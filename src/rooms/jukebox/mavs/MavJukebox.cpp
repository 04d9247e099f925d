/*
 * Mirrors the shared Jukebox in both directions. Changes there are copied in by followJukebox, and
 * a new station here goes back through onStation. The commands touch only the Jukebox, so
 * fJukeboxOn here changes by that way round.
 */
#include "rooms/jukebox/mavs/MavJukebox.h"

#include <algorithm>

#include "server/audio/Jukebox.h"

namespace rooms {

MavJukebox::MavJukebox(Autocleaner* owner) : Mav(owner) {
  Jukebox* jukebox = Jukebox::instance();
  subscribe(this, prop_kstation, {this, &MavJukebox::onStation});
  subscribe(jukebox, jukebox->prop_fJukeboxOn, {this, &MavJukebox::followJukebox});
  subscribe(jukebox, jukebox->prop_kstation, {this, &MavJukebox::followJukebox}, true);
}

void MavJukebox::followJukebox() {
  fJukeboxOn_(Jukebox::instance()->fJukeboxOn());
  kstation(Jukebox::instance()->kstation());
}

void MavJukebox::onStation() {
  Jukebox::instance()->kstation(kstation());
  // A null station is passed on above, but it isn't stored as a choice.
  if (kstation()) Jukebox::instance()->kstationUserSelected(kstation());
}

// Null isn't in the list either, so it gives -1 too; ZvPop gives 2.
int32_t MavJukebox::ikstation() const {
  auto found = std::ranges::find(rgkstation, kstation());
  return found == rgkstation.end() ? -1 : int32_t(found - rgkstation.begin());
}

void MavJukebox::command_turnOnRadio() {
  Jukebox::instance()->fJukeboxOn(true);
}

void MavJukebox::command_turnOffRadio() {
  Jukebox::instance()->fJukeboxOn(false);
}

}  // namespace rooms
