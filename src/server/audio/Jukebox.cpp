/*
 * Holds the one radio and renews its player when something that decides about playing changes. The
 * constructor restores the switch and the chosen station from storage, then subscribes to its own
 * properties, so a change of availability, switch or station leads to `restart`. The chosen
 * station is merely remembered here; it is heard once a caller also passes it to `kstation`.
 */
#include "server/audio/Jukebox.h"

#include "core/debugging/Output.h"
#include "server/audio/TunemillPlayer.h"
#include "services/storage/HelperSharedObject.h"

namespace server {

const Kstation Kstation::ClassicRock{"rock", "qy.radio.station.rock", "classic_rock"};
const Kstation Kstation::Electronica{"electronic", "qy.radio.station.electronica", "electronica"};
const Kstation Kstation::Country{"country", "qy.radio.station.country", "country"};
const Kstation Kstation::NmPop{"pop", "qy.radio.station.nm_pop", "nm_pop"};
const Kstation Kstation::ZvPop{"pop", "qy.radio.station.pop", "zv_pop"};
const Kstation Kstation::Zv80s{"electronic", "qy.radio.station.80s", "zv_80s"};

namespace jukebox_cpp {

// Never freed, since rooms that close after the shell still call it.
Ref<Jukebox>& instance() {
  static auto& jukebox = *new Ref<Jukebox>;
  return jukebox;
}

}  // namespace jukebox_cpp

void Jukebox::initInstance(Autocleaner* owner) {
  Ref<Jukebox>& jukebox = jukebox_cpp::instance();
  bool fFirst = !jukebox || jukebox->fDisposed();
  Assert::check(fFirst, "Why is init being called twice?");
  // A radio that is still alive has to go first, or its player would sound beside the new one's.
  if (!fFirst) jukebox->dispose();
  jukebox = make<Jukebox>(owner);
}

Jukebox* Jukebox::instance() {
  return jukebox_cpp::instance();
}

Jukebox::Jukebox(Autocleaner* owner)
    : SubscriberAndBroadcastBase(owner),
      m_kstationUserSelected(
          Kstation::fromValueStorageKey(HelperSharedObject::readString(KstorageKey::JukeboxStation))) {
  // The lookup gives null both for a stored value that no station has and for the first run.
  if (!m_kstationUserSelected) m_kstationUserSelected = Kstation::ZvPop;
  // A missing entry counts as on. The value is set before `storeOn` subscribes, so restoring it
  // writes nothing back.
  fJukeboxOn_(!HelperSharedObject::hasValue(KstorageKey::JukeboxOn) ||
              HelperSharedObject::readBoolean(KstorageKey::JukeboxOn));
  subscribe(this, prop_fJukeboxOn, {this, &Jukebox::storeOn});
  subscribe(this, prop_fAvailable, {this, &Jukebox::restart});
  subscribe(this, prop_fJukeboxOn, {this, &Jukebox::restart});
  subscribe(this, prop_kstation, {this, &Jukebox::restart});
}

void Jukebox::onDispose() {
  SubscriberAndBroadcastBase::onDispose();
  disposeAndClear(m_radioplayer);
}

void Jukebox::kstationUserSelected(const Kstation* kstation) {
  m_kstationUserSelected = kstation;
  HelperSharedObject::write(KstorageKey::JukeboxStation, std::string(kstation->stValueStorageKey()), true);
}

void Jukebox::storeOn() {
  HelperSharedObject::write(KstorageKey::JukeboxOn, fJukeboxOn(), true);
}

void Jukebox::restart() {
  // The old player goes even if none follows; that is how switching off silences the radio.
  disposeAndClear(m_radioplayer);
  if (!fAvailable() || !fJukeboxOn() || !kstation()) return;
  m_radioplayer = make<TunemillPlayer>(kstation());
  m_radioplayer->play();
}

}  // namespace server
