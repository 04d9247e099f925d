/*
 * Keeps the servers' time running between their answers, and sets the sound volume from the mute
 * switch and the window's focus. `setDateFromServer()` records the servers' date with this
 * machine's clock and date, and `timeCurrent()` and `fTimeOutdated()` calculate from these. Focus
 * events and changes of the switch both end in `updateVolume()`.
 */
#include "services/game_context/Systeminfo.h"

#include <cmath>

#include "core/debugging/Debugging.h"
#include "core/debugging/Output.h"
#include "core/helpers/Delayer.h"
#include "platform/clock/Clock.h"
#include "platform/sound/Sound.h"
#include "platform/window/Window.h"
#include "services/storage/HelperSharedObject.h"

namespace services {

Ref<Systeminfo> Systeminfo::s_instance;

void Systeminfo::init(platform::Window* window) {
  Assert::check(!s_instance, "Why is this being called twice?");
  if (s_instance) s_instance->dispose();
  s_instance = make<Systeminfo>(window);
}

Systeminfo* Systeminfo::instance() {
  Assert::check(fInit(), "Init must be called first");
  if (!s_instance) init();
  return s_instance;
}

Systeminfo::Systeminfo(platform::Window* window) : m_window(window) {
  if (window) {
    window->focusGained.add({this, &Systeminfo::onFocusGained});
    window->focusLost.add({this, &Systeminfo::onFocusLost});
  }
  // Applies the stored mute switch at once, without waiting for the first change of focus.
  updateVolume();
}

void Systeminfo::onDispose() {
  // The window is held weakly and may be gone by now; then there is nothing to detach from.
  if (platform::Window* window = m_window) {
    window->focusGained.remove({this, &Systeminfo::onFocusGained});
    window->focusLost.remove({this, &Systeminfo::onFocusLost});
  }
  m_functionUpdateTimeFromServer = nullptr;
  BroadcastBase::onDispose();
}

void Systeminfo::setActive(bool fActive) {
  fActiveApplication_(fActive);
  updateVolume();
}

bool Systeminfo::fMuteSound() {
  if (!m_fMuteSound) m_fMuteSound = HelperSharedObject::readBoolean(KstorageKey::MuteSound);
  return *m_fMuteSound;
}

void Systeminfo::fMuteSound(bool fMute) {
  // The getter reads the stored value if that hasn't happened yet, so an unchanged choice isn't
  // written again.
  if (fMute == fMuteSound()) return;
  m_fMuteSound = fMute;
  HelperSharedObject::write(KstorageKey::MuteSound, fMute);
  updateVolume();
}

void Systeminfo::updateVolume() {
  platform::setSoundVolume(fMuteSound() || !fActiveApplication() ? 0 : 1);
}

double Systeminfo::timeCurrent() const {
  Assert::check(bool(m_dateServer), "This is not available until initServerTime has finished.");
  if (!m_dateServer) return platform::clock().date();
  // If the servers' date 5,000,000 came at 40 s on the clock, then at 42.5 s the result is
  // 5,002,500.
  return m_dateServer->milliseconds + 1000 * (platform::clock().seconds() - m_secondsServer);
}

void Systeminfo::setDateFromServer(const Date& date) {
  m_dateServer = date;
  m_secondsServer = platform::clock().seconds();
  m_dateMachine = platform::clock().date();
}

bool Systeminfo::fTimeOutdated() const {
  constexpr double kMsApart = 1000;
  double msByClock = 1000 * (platform::clock().seconds() - m_secondsServer);
  // If the date has moved on by 3,660 s but the clock by 60 s, they are 3,600,000 ms apart, far
  // over the limit of 1,000. The absolute value also catches a date that was set back.
  return m_dateServer && std::abs(platform::clock().date() - m_dateMachine - msByClock) > kMsApart;
}

void Systeminfo::updateTimeFromServer(Autocleaner* autocleaner, const Callback<void()>& functionComplete) {
  // Both branches call back through this wrapper, which is tied to the owner. The second one also
  // serves when no function has been installed.
  auto complete = make<CancellableCallback<>>(autocleaner, functionComplete);
  if (Future::fEnabled() && m_functionUpdateTimeFromServer) {
    m_functionUpdateTimeFromServer.callback()({complete.get(), &CancellableCallback<>::doCallback});
  } else {
    complete->doCallbackNextFrame();
  }
}

}  // namespace services
